namespace Ridar;

/// <summary>
/// One thing that the room shows, with what its template gives it for that. All of them hang beside <see cref="ModalBingo"/>, begin in
/// the order of its template when the round is known, and reach each other by their names.
/// </summary>
public abstract class RoomPart : Component
{
    protected ModalBingo Room { get; private set; } = null!;
    protected BingoGameInfo bingoGameInfo { get; private set; } = null!;
    protected BingoState gameState { get; private set; } = null!;
    protected BingoCards bingoCards { get; private set; } = null!;
    protected BingoCardItems bingoCardItems { get; private set; } = null!;
    protected BingoPowerups bingoPowerups { get; private set; } = null!;
    protected BingoBallCaller bingoBallCaller { get; private set; } = null!;

    protected RoomCards Cards => Get<RoomCards>()!;
    protected RoomPages Pages => Get<RoomPages>()!;
    protected RoomDaubs Daubs => Get<RoomDaubs>()!;
    protected RoomFinds Finds => Get<RoomFinds>()!;
    protected RoomPowerups Powerups => Get<RoomPowerups>()!;
    protected RoomProgress Progress => Get<RoomProgress>()!;
    protected RoomTrails Trails => Get<RoomTrails>()!;
    protected RoomIntro Intro => Get<RoomIntro>()!;
    protected RoomGuide Guide => Get<RoomGuide>()!;
    protected RoomLessons Lessons => Get<RoomLessons>()!;
    protected RoomEnd End => Get<RoomEnd>()!;

    protected static bool IsMainFtue => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    public void Join(ModalBingo room, BingoGameInfo round)
    {
        (Room, bingoGameInfo, bingoCardItems) = (room, round, round.bingoCardItems);
        (gameState, bingoCards, bingoPowerups, bingoBallCaller) = (round.Get<BingoState>()!, round.Get<BingoCards>()!, round.Get<BingoPowerups>()!, round.Get<BingoBallCaller>()!);
    }

    /// <summary>All of them have joined.</summary>
    public virtual void Begin() { }

    /// <summary>The screen closes; the round may go on a little.</summary>
    public virtual void Leave() { }

    protected override void OnDestroy() => Tweens.Kill(this);
}
