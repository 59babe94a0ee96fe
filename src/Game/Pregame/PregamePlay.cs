namespace Ridar;

/// <summary>What a round costs, and the button that begins it.</summary>
public sealed class PregamePlay : PregamePart
{
    [Field] MLDisplay _cardsSelectVxmDisplay;
    [Field] SceneObject _cardSelectFreeDisplay;
    [Field] Button _buttonPlay;

    /// <summary>What the button says that the round costs.</summary>
    internal VexmorMLNode cost { get; private set; } = null!;

    internal Button buttonPlay => _buttonPlay;

    ExchangeNode Room => Pregame.bingoRoom;

    protected override void OnCreate() => MonoModal.OnModalClose += ComeBack;

    /// <summary>What was opened in between, such as a new level, may have raised the price.</summary>
    void ComeBack(MonoModal closed)
    {
        if (cost != null && MonoModal.OpenModals.LastOrDefault() == Pregame)
            updateCost();
    }

    protected override void OnDestroy()
    {
        MonoModal.OnModalClose -= ComeBack;
        base.OnDestroy();
    }

    VexmorMLNode getRoomCost() => CostOf(Room, Pregame.cardCount);

    static VexmorMLNode CostOf(ExchangeNode room, int cards) => RoundCost.Of(RuleWorld.Instance, room.typeTableName, room.typeId, cards, RoundBoost.Of(room.typeRow));

    internal void updateLock() => _buttonPlay.Interactable = Pregame.Rooms.IsLevelOpen;

    internal void updateCost()
    {
        cost = getRoomCost();
        bool free = cost.target() <= 0;
        _cardSelectFreeDisplay.Active = free;
        _cardsSelectVxmDisplay.Object.Active = !free;
        if (free)
            _cardsSelectVxmDisplay.clear();
        else
            _cardsSelectVxmDisplay.fillDisplay(cost);
    }

    public void tapPlay() => Begin(isPrepared: false);

    void Begin(bool isPrepared)
    {
        if (!Room.getReq().canAfford() || !Pregame.Rooms.IsLevelOpen)
        {
            SoundPlayer.PlaySound("kit/locked");
            return;
        }
        if (!isPrepared && Features.Of<IPrecedesRound>().Any(static each => each.IsDue))
        {
            Prepare();
            return;
        }
        double shown = cost.target();
        updateCost();
        if (cost.target() != shown)
        {
            ModalMessage.Refuse(new("The price of this room has changed. Take another look!"));
            return;
        }
        if (cost.canAfford())
            startGame();
        else
            IHelpsToPay.For(cost, tapPlay, ShowCheaper);
    }

    /// <summary>Who still can't pay may have enough for fewer cards, or for a lower room level.</summary>
    void ShowCheaper()
    {
        if (!Exists(this))
            return;
        if (Pregame.Cards.Choices.LastOrDefault(choice => choice.CardNum < Pregame.cardCount && CostOf(Room, choice.CardNum).canAfford()) is { } fewer)
            PregameLessons.Hint("Fewer cards cost less.", fewer.tutorialTransform, TooltipBase.Orientation.North);
        else if (Pregame.Rooms.Choices.Any(room => room.sequenceNumber < Room.sequenceNumber && CostOf(room, 1).canAfford()))
            PregameLessons.Hint("Lower room levels cost less.", Pregame.Rooms.ButtonDown, TooltipBase.Orientation.North);
    }

    async void Prepare()
    {
        using (Pregame.Hold())
            foreach (IPrecedesRound each in Features.Of<IPrecedesRound>())
                if (each.IsDue)
                    await each.Run();
        if (Exists(this))
            Begin(isPrepared: true);
    }

    void startGame()
    {
        SoundPlayer.ClearAllPlayingSounds();
        Pregame.milestones.playSoundEffects = false;
        SoundPlayer.PlaySoundFromKey("play");
        if (Pregame.cardCount == Pregame.Cards.Choices.Count)
            ZEMBTutorials.TutorialEnd(Constants.Tutorial.FourCardUnlock.Key, TutorialEnding.Known);
        Action release = Pregame.interactabilityPause(0);
        Helpers.StartBingoGame(Room.exchange.exchangesId, Room.typeId, Pregame.cardCount, refused: () =>
        {
            Pregame.milestones.playSoundEffects = true;
            release();
        });
    }
}
