namespace Ridar;

public sealed partial class ModalSkelpin
{
    const int BallAmount = 75, BaseLuckyBallAmount = 3, PassLuckyBallAmount = 4;

    [Field] MonoTray2 _cups, _rats, _balls;
    [Field] TextLocalized _selectionText;
    [Field] Button _selectionButton;
    [Field] Sound? _ratSelectSfx, _ballSelectSfx, _refusedSfx;

    readonly List<int> _selectedBallIds = [];
    int _selectedRatId;

    static int LuckyBalls => Game.Me!.hasPass ? PassLuckyBallAmount : BaseLuckyBallAmount;

    public async void tapSelectionButton()
    {
        if (state is not StateRatSelection || _selectedRatId == 0 || _selectedBallIds.Count != LuckyBalls)
            return;
        Action release = interactabilityPause();
        ServerRequest reply = await new Server.SkelpinRatNumberSelection(Scheduler, _selectedRatId, Json.Write(_selectedBallIds.ConvertAll(static object? (ball) => ball)));
        release();
        if (!ModalMessage.TellsRefusal(reply) && !IsClosed)
            toState<StateLoading>();
    }

    void selectRat(VuzavoviSkelpinChoice chosen)
    {
        SoundPlayer.PlaySoundClip(_ratSelectSfx);
        foreach (VuzavoviSkelpinRat racer in _rats.Object.GetAllBelow<VuzavoviSkelpinRat>())
            racer.setSelected(racer == chosen);
        _selectedRatId = ((VuzavoviSkelpinRat)chosen).typeRow.id;
        ShowSelection();
    }

    void selectBall(VuzavoviSkelpinChoice chosen)
    {
        int number = ((VuzavoviSkelpinLuckyBall)chosen).number;
        bool isNew = !_selectedBallIds.Remove(number);
        if (isNew && _selectedBallIds.Count == LuckyBalls)
        {
            SoundPlayer.PlaySoundClip(_refusedSfx);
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
        int left = LuckyBalls - _selectedBallIds.Count;
        _selectionText.setKey(left switch { 0 => "Ready to go!", 1 => "Choose one more lucky ball", _ => "Choose {0} more lucky balls" }, false);
        _selectionText.apply(left);
        _selectionButton.Interactable = left == 0 && _selectedRatId > 0;
    }

    sealed class StateCupSelection : MonoState<ModalSkelpin>
    {
        public override async void enter(Map? parameters = null)
        {
            _m._cups.clear();
            _m._cups.fillWith<VuzavoviSkelpinCup, TypeRow>(TypeSelect.Select("skelpin_cups")!.rows, (item, cup) =>
            {
                item.initialize(cup);
                item.OnJoin += _ => _m.toState<StateLoading>();
            });
            await IPlaceReached.Tell(Constants.RollCallLocations.SkelpinModal);
        }
    }

    sealed class StateRatSelection : MonoState<ModalSkelpin>
    {
        public override void enter(Map? parameters = null)
        {
            _m._selectedBallIds.Clear();
            _m._rats.clear();
            _m._balls.clear();
            List<VuzavoviSkelpinRat> racers = _m._rats.fillWith<VuzavoviSkelpinRat, TypeRow>(TypeSelect.Select("skelpin_rats")!.rows, (item, racer) =>
            {
                item.initialize(racer);
                item.OnTap += _m.selectRat;
            });
            _m._balls.fillWith<VuzavoviSkelpinLuckyBall, int>(Enumerable.Range(1, BallAmount), (item, number) =>
            {
                item.initialize(number);
                item.OnTap += _m.selectBall;
            });
            int last = Skelpin.SkelpinRow!.getInt("rat_id") is > 0 and var before ? before : Helpers.settingInt("default_rat_id", 1);
            _m.selectRat(racers.Find(racer => racer.typeRow.id == last) ?? racers[0]);
        }
    }
}
