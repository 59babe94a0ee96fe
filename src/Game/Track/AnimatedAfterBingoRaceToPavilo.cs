namespace Ridar;

/// <summary>With a new level the next prize of the level road is nearer: its bar fills. Prizes that were reached have the road itself to tell of them.</summary>
public sealed class AnimatedAfterBingoRaceToPavilo : AnimatedAfterBingo
{
    const float PopTime = 0.5f, FillTime = 0.5f, RestTime = 0.5f, LeaveTime = 0.25f;

    [Field] SceneObject _contentParent;
    [Field] ScrollView _road;
    [Field] Template _prizePrefab;
    [Field] Sound _itemPreviewSfx;

    VuzavoviRaceToPavilo _availableNodeVuzavovi = null!;

    public override string After => nameof(AnimatedAfterBingoGameStats);

    static TrackBalances Before => BingoGameInfo.playerBalancesBeforeGameEnd!.Of<TrackBalances>();

    public override bool IsDue(BingoGameInfo round) =>
        Game.Me!.getRowSet("stats").getOrCreate("games_completed").getInt("c") >= Helpers.settingInt("start_showing_post_game_pavilo", 3) &&
        LevelRoad.LevelWith(LevelRoad.Experience) > LevelRoad.LevelWith(Before.availableNodeProgress) && Before.availableNode is { } next && LevelRoad.Progress(next, LevelRoad.Experience) < 1;

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        foreach (ExchangeNode prize in LevelRoad.Prizes)
        {
            VuzavoviRaceToPavilo item = _prizePrefab.Create(_road.Content).Get<VuzavoviRaceToPavilo>()!;
            item.setExchangeNode(prize);
            item.updateXpProgressBar(Before.availableNodeProgress);
            item.showDetails(prize == Before.availableNode, 0);
            if (prize == Before.availableNode)
                _availableNodeVuzavovi = item;
        }
        _ = _road.ScrollTo(_availableNodeVuzavovi.Object, seconds: 0);
        _contentParent.Scale = default;
    }

    protected override async Task Show()
    {
        await Seen(new Sequence().Owner(this).AppendSound(_itemPreviewSfx).Append(_contentParent.ScaleTo(1, PopTime).Ease(AnimationEase.EaseOutElasticSoft)));
        _availableNodeVuzavovi.updateXpProgressBar(LevelRoad.Experience, tween: true);
        await Seen(new Sequence().Owner(this).AppendInterval(FillTime + RestTime).Append(_contentParent.ScaleTo(0, LeaveTime)));
    }
}
