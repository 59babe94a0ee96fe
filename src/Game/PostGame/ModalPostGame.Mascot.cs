using static Ridar.Constants.Tutorial;

namespace Ridar;

/// <summary>What Ridar says when all has been shown.</summary>
public sealed partial class ModalPostGame
{
    const int HintEpisode = 1, HintProgress = 3;
    const float WonTime = 1.5f;
    const string PuzzleHint = "postgame_mascot_almost_completed_puzzle";

    /// <summary>Where he stands.</summary>
    [Field] SceneObject _mascotAnchor;

    static SharedMascot Mascot => SharedMascot.GetInstance();

    int PuzzleProgress => (int)(_bingoGameInfo.bingoRoomExchange.parent?.getReq().progressHuman() ?? 0);

    /// <summary>The end of a player's first round.</summary>
    void SayGoodbye(Action done)
    {
        Settle();
        FillPurse(WonTime);
        SoundPlayer.PlaySound("kit/coins");
        bool mustHear = TypeSelect.Select("tutorials", MainFtue.ID) is { } row && row.hasColumn("disable_skip") && row.getBool("disable_skip");
        Speak(MainFtue.LocalizationMascotEnd, mustHear, done);
        ZEMBTutorials.TutorialEnd(MainFtue.Key);
    }

    void HintAtPuzzle(Action done) => Speak(PuzzleHint, true, done);

    void Speak(string line, bool mustHear, Action done)
    {
        Mascot.setData(new(_mascotAnchor, layer, facing: SharedMascot.Facing.Right));
        Mascot.animateIn(() => Mascot.playLocalizationHigh(line, done, disableSkip: mustHear));
    }
}
