namespace Ridar;

/// <summary>The round has brought the player on along the level road: the bar of the next prize fills, and its lock opens when they have come there.</summary>
public sealed class AnimatedAfterBingoRaceToPavilo : AnimatedAfterBingo
{
    const float FocusTime = 0.5f, FillTime = 0.5f;

    [Field] ScrollView _road;
    [Field] Template _prizePrefab;
    [Field] Sound _itemPreviewSfx;

    readonly List<VuzavoviRaceToPavilo> _chicklets = [];
    VuzavoviRaceToPavilo _availableNodeVuzavovi = null!;

    public override string After => nameof(AnimatedAfterBingoGameStats);

    static TrackBalances Before => BingoGameInfo.playerBalancesBeforeGameEnd!.Of<TrackBalances>();

    /// <summary>Not for a step that nobody would see.</summary>
    public override bool IsDue(BingoGameInfo round) =>
        Game.Me!.getRowSet("stats").getOrCreate("games_completed").getInt("c") >= Helpers.settingInt("start_showing_post_game_pavilo", 3) &&
        round.daubsEarned > 0 && Before.availableNode is { } next && LevelRoad.Percent(next, LevelRoad.Experience) > LevelRoad.Percent(next, Before.availableNodeProgress);

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        foreach (ExchangeNode prize in LevelRoad.Prizes)
        {
            VuzavoviRaceToPavilo item = _prizePrefab.Create(_road.Content).Get<VuzavoviRaceToPavilo>()!;
            item.setExchangeNode(prize);
            item.updateXpProgressBar(Before.availableNodeProgress);
            _chicklets.Add(item);
        }
        Focus(_chicklets.Find(static item => item.exchangeNode == Before.availableNode)!, 0);
    }

    protected override async Task Show()
    {
        SoundPlayer.PlaySoundClip(_itemPreviewSfx);
        while (_availableNodeVuzavovi.updateXpProgressBar(LevelRoad.Experience, tween: true))
        {
            await Seen(new Sequence().Owner(this).AppendInterval(FillTime).Append(_availableNodeVuzavovi.playUnlockAnimation()));
            if (_availableNodeVuzavovi.exchangeNode!.siblingNext == null)
                break;
            Focus(_chicklets[_chicklets.IndexOf(_availableNodeVuzavovi) + 1], FocusTime);
            await Seen(new Sequence().Owner(this).AppendInterval(FocusTime));
        }
        await Seen(new Sequence().Owner(this).AppendInterval(FillTime));
    }

    void Focus(VuzavoviRaceToPavilo item, float seconds)
    {
        _availableNodeVuzavovi = item;
        foreach (VuzavoviRaceToPavilo other in _chicklets)
            other.showDetails(other == item, seconds);
        _ = _road.ScrollTo(item.Object, seconds: seconds);
    }
}
