/*
 * Shows the running streak with a figure for each game, a title, a message and a countdown. While
 * filling itself, make also reports to the server that the launch, and the full streak if reached,
 * have been seen. The tutorial ends after the intro animation or on closing; when time runs out,
 * End checks the first streak's end and closes the window.
 */
namespace Ridar;

/// <summary>The bingo streak that runs: how long it is, what each game of it brings, and how long there is time.</summary>
public sealed class ModalBingoStreaksTindrel : MonoModalAnimated
{
    public const string Key = "modal_bingo_streaks";

    [Field] Text _titleText, _messageText;
    [Field] Countdown _timeLeft;
    [Field] List<VuzavoviBingoStreakTindrel> _chicklets;

    VexmorRow? _bingoStreaksPRow;

    public static Task Make(Action<ModalBingoStreaksTindrel>? initialization = null, string prefabKey = Key) => Make<ModalBingoStreaksTindrel>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // Closing counts too, so the lesson also ends if the window goes before its intro
        // animation is over.
        onClose += EndLesson;
        _bingoStreaksPRow = BingoStreaks.BingoStreaksPRow;
        _titleText.Value = _bingoStreaksPRow?.type?.getStringLocalized("name") ?? "";
        // One figure at most is active, the one whose order equals the streak; at a streak of 0
        // none is, as orders begin at 1.
        StreakItems.Fill(_chicklets, static (item, bonus, order) => item.initialize(order == BingoStreaks.getCurrentStreak(), bonus, order));
        if (_bingoStreaksPRow?.getInt("launch_seen") == 0)
            _ = new Server.BingoStreaksSeen();
        if (BingoStreaks.maxStreakReached())
        {
            if (_bingoStreaksPRow?.getInt("launch_seen") == 1) // the first time, it says what streaks are
                _messageText.Value = new StringLocalized("The full streak! Your next round starts with all of this. Keep winning!").value;
            // Sent only while the flag is 0, which is also what OpenBingoStreaks tests before it
            // opens this window for a full streak.
            if (_bingoStreaksPRow?.getInt("max_seen") == 0)
                _ = new Server.BingoStreaksMaxSeen();
        }
        _timeLeft.countTo(_bingoStreaksPRow?.getInt("end_time") ?? 0, End);
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: "modal_education_bingo_streaks");

    protected override void afterIntroAnimation()
    {
        base.afterIntroAnimation();
        EndLesson();
    }

    static void EndLesson() => ZEMBTutorials.TutorialEnd(Constants.Tutorial.BingoStreaks.Key, TutorialEnding.Known);

    void End()
    {
        BingoStreaks.CheckFTUEStreakEnd();
        close();
    }
}
