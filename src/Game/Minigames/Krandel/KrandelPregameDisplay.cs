namespace Ridar;

/// <summary>Beside the choice of cards: what the money tiles can pay after a round there. It takes all cards.</summary>
public sealed class KrandelPregameDisplay : MonoStateMachine
{
    const int Cards = 4;

    [Field] Text _amountText;

    /// <summary>All that is seen, which leads over to the cards.</summary>
    [Field] SceneObject _connectingGraphic;

    ModalPregame1? _pregame;
    (ExchangeNode? Room, int Cards) _shown;

    protected override void Start() => _pregame = Object.GetAbove<ModalPregame1>();

    protected override void Update()
    {
        base.Update();
        if (_pregame is { bingoRoom: { } room, cardCount: var cards } && _shown != (room, cards))
            updateBingoRoom(room, cards);
    }

    public void updateBingoRoom(ExchangeNode room, int cardCount)
    {
        _shown = (room, cardCount);
        int reward = MoneyTiles.RewardOf(room.typeRow);
        _connectingGraphic.Active = cardCount >= Cards && reward > 0;
        if (reward > 0)
            _amountText.Value = Helpers.Number(GyrvaneResult.Worth(MoneyTiles.Payout(RuleWorld.Instance, reward, 1, room.typeTableName == "event_bingo_rooms")));
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: OpenKrandelEducation.Key);
}
