/*
 * Gives the window two closing turns for its queue, a farewell and a puzzle hint, which both go
 * through Speak and pass on done, since the queue waits for it.
 */
using static Common.Constants.Tutorial;

namespace Ridar;

/// <summary>What Ridar says when all has been shown.</summary>
public sealed partial class ModalPostGame
{
    const int HintEpisode = 1, HintProgress = 3;
    const float WonTime = 1.5f, AsideTime = 0.4f;
    const string PuzzleHint = "postgame_mascot_almost_completed_puzzle";

    /// <summary>Where he stands, and where he does after the first round.</summary>
    [Field] SceneObject _mascotAnchor, _guideAnchor;

    static SharedMascot Mascot => SharedMascot.GetInstance();

    /// <summary>
    /// Fractions are cut off, and a room without a parent counts as 0.
    /// </summary>
    int PuzzleProgress => (int)(_bingoGameInfo.bingoRoomExchange.parent?.getReq().progressHuman() ?? 0);

    /// <summary>The end of a player's first round.</summary>
    void SayGoodbye(Action done)
    {
        // Has to come before FillPurse, which adds the counted total to the coins from before:
        // with 100 before and 30 not yet counted, the purse would stop at 100 instead of 130.
        Settle();
        FillPurse(WonTime);
        SoundPlayer.PlaySound("kit/coins");
        // A missing row or column means that the line can be skipped.
        bool mustHear = TypeSelect.Select("tutorials", MainFtue.ID) is { } row && row.hasColumn("disable_skip") && row.getBool("disable_skip");
        _puzzleFrame.OffsetTo(_besideGuide, AsideTime).Ease(Ease.OutBack);
        Speak(MainFtue.LocalizationMascotEnd, mustHear, done, _guideAnchor, SharedMascot.Facing.Left);
        ZEMBTutorials.TutorialEnd(MainFtue.Key);
    }

    void HintAtPuzzle(Action done) => Speak(PuzzleHint, true, done, _mascotAnchor, SharedMascot.Facing.Right);

    void Speak(string line, bool mustHear, Action done, SceneObject place, SharedMascot.Facing facing)
    {
        Mascot.setData(new(place, layer, facing: facing));
        Mascot.animateIn(() => Mascot.playLocalizationHigh(line, done, disableSkip: mustHear));
    }
}
