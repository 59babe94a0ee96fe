namespace Ridar;

/// <summary>With a new level the next prize of the level road is nearer: its bar fills. Prizes that were reached have the road itself to tell of them.</summary>
public sealed class AnimatedAfterBingoRaceToPavilo : AnimatedAfterBingo
{
    const float FillTime = 0.5f;

    [Field] VuzavoviRaceToPavilo _prize;
    [Field] Sound _itemPreviewSfx;

    public override string After => nameof(AnimatedAfterBingoGameStats);

    static TrackBalances Before => BingoGameInfo.playerBalancesBeforeGameEnd!.Of<TrackBalances>();

    public override bool IsDue(BingoGameInfo round) =>
        Game.Me!.getRowSet("stats").getOrCreate("games_completed").getInt("c") >= Helpers.settingInt("start_showing_post_game_pavilo", 3) &&
        LevelRoad.LevelWith(LevelRoad.Experience) > LevelRoad.LevelWith(Before.availableNodeProgress) &&
        Before.availableNode is { } next && LevelRoad.Progress(next, LevelRoad.Experience) < 1;

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _prize.setExchangeNode(Before.availableNode!);
        _prize.updateXpProgressBar(Before.availableNodeProgress);
    }

    protected override Task Show()
    {
        SoundPlayer.PlaySoundClip(_itemPreviewSfx);
        _prize.updateXpProgressBar(LevelRoad.Experience, tween: true);
        return Seen(new Sequence().Owner(this).AppendInterval(FillTime));
    }
}
