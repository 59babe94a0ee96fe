/*
 * Holds the states of the race window in which the player looks at the cups or the grand final, or
 * picks a racer and lucky balls. The choice lives in _selectedRatId and _selectedBallIds, which
 * the tap handlers change and StateRatSelection fills in advance. After a change ShowSelection
 * sets text, pass offer and button from them. Joining a cup and sending the choice both lead to
 * StateLoading.
 */
namespace Ridar;

public sealed partial class ModalSkelpin
{
    const int BallAmount = 75, BaseLuckyBallAmount = 3, PassLuckyBallAmount = 4;

    /// <summary>The first cup, whose price all others have.</summary>
    const int CheddarTournamentTypeId = 7;

    [Field] MonoTray2 _cups, _final, _rats, _balls;

    /// <summary>Below the cups: what comes next.</summary>
    [Field] TextLocalized _description;

    /// <summary>One for each cup that leads to the grand final.</summary>
    [Field] List<SceneObject> _cupMarks;
    [Field] TextLocalized _selectionText;
    [Field] Button _selectionButton;
    [Field] SceneObject _passOffer;
    [Field] Sound? _ratSelectSfx, _ballSelectSfx, _refusedSfx;

    readonly List<int> _selectedBallIds = [];
    int _selectedRatId;

    /// <summary>
    /// Read at each use and not kept, since a pass bought during the selection raises the number
    /// from 3 to 4 at once.
    /// </summary>
    static int LuckyBalls => Game.Me!.hasPass ? PassLuckyBallAmount : BaseLuckyBallAmount;

    public async void tapSelectionButton()
    {
        // Repeats the button's condition and asks for the state as well, so a tap that comes after
        // the state has changed sends nothing.
        if (state is not StateRatSelection || _selectedRatId == 0 || _selectedBallIds.Count != LuckyBalls)
            return;
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new Server.SkelpinRatNumberSelection(Scheduler, _selectedRatId, Json.Write(_selectedBallIds.ConvertAll(static object? (ball) => ball)));
        // After a refusal the state and the choice stay as they are, so the player can send them
        // again.
        if (!ModalMessage.TellsRefusal(reply) && !IsClosed)
            toState<StateLoading>();
    }

    void selectRat(VuzavoviSkelpinChoice chosen)
    {
        SoundPlayer.PlaySoundClip(_ratSelectSfx);
        // Goes through all racers in the tray, so the one chosen before loses its mark without
        // having to be remembered.
        foreach (VuzavoviSkelpinRat racer in _rats.Object.GetAllBelow<VuzavoviSkelpinRat>())
            racer.setSelected(racer == chosen);
        _selectedRatId = ((VuzavoviSkelpinRat)chosen).typeRow.id;
        ShowSelection();
    }

    /// <summary>Those with a pass have one ball more.</summary>
    public async void tapActivatePass()
    {
        await BingoPass.Offer();
        if (!IsClosed)
            ShowSelection();
    }

    void selectBall(VuzavoviSkelpinChoice chosen)
    {
        int number = ((VuzavoviSkelpinLuckyBall)chosen).number;
        // Remove is also the test: true means the ball was chosen and has just been given back, so
        // a second tap undoes the first.
        bool isNew = !_selectedBallIds.Remove(number);
        // With 3 of 3 chosen, a fourth ball is refused and not added. Without a pass the offer
        // opens, and once it is taken the ball has to be tapped again.
        if (isNew && _selectedBallIds.Count == LuckyBalls)
        {
            SoundPlayer.PlaySoundClip(_refusedSfx);
            if (!Game.Me!.hasPass)
                tapActivatePass();
            return;
        }
        if (isNew)
            _selectedBallIds.Add(number);
        chosen.setSelected(isNew);
        SoundPlayer.PlaySoundClip(_ballSelectSfx);
        ShowSelection();
    }

    void ShowSelection()
    {
        // With 3 balls chosen and a pass just bought this is 4 - 3 = 1, so the button locks again
        // until one more is chosen.
        int left = LuckyBalls - _selectedBallIds.Count;
        _selectionText.setKey(left == 0 ? "Ready to go!" : "Choose {0} more lucky balls", false);
        _selectionText.apply(left);
        _passOffer.Active = !Game.Me!.hasPass;
        _selectionButton.Interactable = left == 0 && _selectedRatId > 0;
    }

    void joinTournament(TournamentSync.Tournament joined) => toState<StateLoading>();

    sealed class StateCupSelection : MonoState<ModalSkelpin>
    {
        public override async void enter(Map? parameters = null)
        {
            _m._description.setKey(IsFinalFirst(null) ? "modal_skelpin_win_to_qualify_2" : "modal_skelpin_join_and_wait", true);
            _m._tickets.Active = true;
            _m._cups.refillWith<VuzavoviSkelpinCup, TypeRow>(TypeSelect.Select("skelpin_cups")!.rows.Where(static cup => !cup.getBool("premium_cup")), (item, cup) =>
            {
                item.initialize(cup);
                item.OnJoin += _m.joinTournament;
            });
            await IPlaceReached.Tell(Constants.RollCallLocations.SkelpinModal);
        }
    }

    /// <summary>The grand final: what it takes to race in it, and what it gives.</summary>
    sealed class StateGrandBrix : MonoState<ModalSkelpin>
    {
        public override async void enter(Map? parameters = null)
        {
            _m._tickets.Active = true;
            _m._final.refillWith<VuzavoviSkelpinCup, TypeRow>([Skelpin.SkelpinGrandBrieTypeRow!], (item, cup) =>
            {
                item.initialize(cup);
                item.OnJoin += _m.joinTournament;
            });
            TypeRow[] cups = [.. TypeSelect.Select("skelpin_cups")!.rows.Where(static cup => !cup.getBool("premium_cup"))];
            // Cups and marks are paired by position, so the marks must stand in the order of the
            // table's rows; Zip stops at the shorter of the two.
            foreach ((TypeRow cup, SceneObject mark) in cups.Zip(_m._cupMarks))
                mark.Find("done")!.Active = cup.getVXM("complete_ml").canAfford();
            _m.ShowMilestones(_m._finalMilestones);
            await IPlaceReached.Tell(Constants.RollCallLocations.SkelpinModal);
        }
    }

    sealed class StateRatSelection : MonoState<ModalSkelpin>
    {
        public override void enter(Map? parameters = null)
        {
            _m._tabs.Active = false;
            // Emptied before the balls are made, because the callback below puts numbers back in
            // and counts them against the limit.
            _m._selectedBallIds.Clear();
            _m._balls.clear();
            List<VuzavoviSkelpinRat> racers = _m._rats.refillWith<VuzavoviSkelpinRat, TypeRow>(TypeSelect.Select("skelpin_rats")!.rows, (item, racer) =>
            {
                item.initialize(racer);
                item.OnTap += _m.selectRat;
            });
            _m._balls.fillWith<VuzavoviSkelpinLuckyBall, int>(Enumerable.Range(1, BallAmount), (item, number) =>
            {
                item.initialize(number);
                item.OnTap += _m.selectBall;
                // The limit matters: with 4 numbers where 3 are allowed, ShowSelection would get
                // -1 and keep the button locked until one is given back.
                if (Skelpin.checkBonusBalls(number) && _m._selectedBallIds.Count < LuckyBalls) // as in the last cup
                {
                    _m._selectedBallIds.Add(number);
                    item.setSelected(true);
                }
            });
            // A rat_id of 0 or less counts as no earlier choice and gives way to the setting,
            // which is 1 if nothing else is set.
            int last = Skelpin.SkelpinRow!.getInt("rat_id") is > 0 and var before ? before : Helpers.settingInt("default_rat_id", 1);
            // Comes last, because selectRat looks for the racers in the tray and ShowSelection
            // counts the balls. An id that no row has gives the first racer, so the table must not
            // be empty.
            _m.selectRat(racers.Find(racer => racer.typeRow.id == last) ?? racers[0]);
        }
    }
}
