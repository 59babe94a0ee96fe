namespace Ridar;

/// <summary>
/// How far the round has brought the player on the level road: the bar of the next prize fills from before to now, and the lock of each that
/// was reached opens before the one behind it moves into the middle. The road itself hands them over.
/// </summary>
public sealed class AnimatedAfterBingoRaceToPavilo : AnimatedAfterBingo
{
    const float FocusTime = 0.5f, FillTime = 0.5f;

    [Field] ScrollView _exchangeTray;
    [Field] Template _prizePrefab;
    [Field] Sound _itemPreviewSfx;

    readonly List<VuzavoviRaceToPavilo> _chicklets = [];
    int _availableNode;

    public override string After => nameof(AnimatedAfterBingoGameStats);

    static TrackBalances Before => BingoGameInfo.playerBalancesBeforeGameEnd!.Of<TrackBalances>();

    public override bool IsDue(BingoGameInfo round) => round.daubsEarned > 0 && Before.availableNode != null &&
        Game.Me!.roundsPlayed >= Helpers.settingInt("start_showing_post_game_pavilo", 3);

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        foreach (ExchangeNode prize in LevelRoad.Prizes)
        {
            VuzavoviRaceToPavilo item = _prizePrefab.Create(_exchangeTray.Content).Get<VuzavoviRaceToPavilo>()!;
            item.setExchangeNode(prize);
            _chicklets.Add(item);
        }
        int next = _chicklets.FindIndex(static item => item.exchangeNode == Before.availableNode);
        foreach (VuzavoviRaceToPavilo item in _chicklets.Skip(next))
            item.showLocked(Before.availableNodeProgress);
        Focus(next, 0);
    }

    protected override async Task Show()
    {
        SoundPlayer.PlaySoundClip(_itemPreviewSfx);
        while (true)
        {
            VuzavoviRaceToPavilo prize = _chicklets[_availableNode];
            bool isReached = prize.updateXpProgressBar(LevelRoad.Experience, tween: true);
            await Seen(new Sequence().Owner(this).AppendInterval(FillTime));
            if (!isReached)
                return;
            await Seen(prize.playUnlockAnimation());
            if (_availableNode == _chicklets.Count - 1)
                return;
            Focus(_availableNode + 1, FocusTime);
            await Seen(new Sequence().Owner(this).AppendInterval(FocusTime));
        }
    }

    /// <summary>Only the one in the middle is written about.</summary>
    void Focus(int prize, float seconds)
    {
        _availableNode = prize;
        for (int i = 0; i < _chicklets.Count; i++)
            _chicklets[i].showDetails(i == prize, seconds);
        _ = _exchangeTray.ScrollTo(_chicklets[prize].Object, seconds: seconds);
    }
}
