using static Common.Constants.Tutorial;
using static Ridar.SharedMascot;

namespace Ridar;

/// <summary>What Ridar explains before the first ball of a kind of room, or when something new comes up.</summary>
public sealed class RoomLessons : RoomPart
{
    const float MascotFade = 0.25f;

    /// <summary>Where he stands, and where the small one: below the cards, or above what events collect at their feet.</summary>
    [Field] public SceneObject mascotAnchor { get; private set; }
    [Field] SceneObject _miniAnchor, _miniAnchorHigh, _miniAnchorTop;
    [Field] public TutorialDimAndHighlight tutorialDimAndHighlight { get; private set; }

    /// <summary>The small one, while he has something to say.</summary>
    SharedMascot? _mascotMini;

    /// <summary>A kind of event room: the list of those that it is, the tutorial, and what is said, with what is shown beside it.</summary>
    readonly record struct RoomLesson(string Setting, string Key, int Row, string Line1, string Condition, string? Line2, bool ShowsObstacle = false);

    static readonly RoomLesson[] _lessons =
    [
        new("bingo_room_tutorial_blackout_ids", BlackoutBingo.Key, BlackoutBingo.ID, BlackoutBingo.MascotDialog1, "blackout_bingo", BlackoutBingo.MascotDialog2),
        new("bingo_room_tutorial_obstacle_ids", ObstacleBingo.Key, ObstacleBingo.ID, ObstacleBingo.MascotDialog1, "normal_bingo", ObstacleBingo.MascotDialog2, true),
        new("bingo_room_tutorial_collect5_ids", Collect5Bingo.Key, Collect5Bingo.ID, Collect5Bingo.MascotDialog1, "collect5_bingo", Collect5Bingo.MascotDialog2),
        new("bingo_room_tutorial_wendrake_ids", WendrakeBingo.Key, WendrakeBingo.ID, WendrakeBingo.MascotDialog1, "path_bingo", null),
    ];

    ExchangeNode? EventGroup => bingoGameInfo.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups" } group ? group : null;

    internal void checkEventTutorials()
    {
        if (EventGroup is { } group)
            foreach (RoomLesson lesson in _lessons)
                if (Helpers.settingListInt(lesson.Setting).Contains(group.typeId) && ZEMBTutorials.TutorialAvailable(lesson.Key))
                {
                    Teach(lesson, group.typeRow, Intro.pregameComplete);
                    return;
                }
        if (ZEMBTutorials.TutorialAvailable(LastPuzzlePiece.Key) &&
            Cards.animatedBingoCards.FirstOrDefault(static view => view.bingoCard.puzzleItems.Any(static piece => piece is { isNew: true, isLast: true })) is { } card)
            triggerLastPuzzlePieceFtue(Intro.pregameComplete, card);
        else
            Intro.pregameComplete();
    }

    void Teach(RoomLesson lesson, TypeRow room, Action callback)
    {
        ZEMBTutorials.TutorialBegin(lesson.Key);
        ZEMBTutorials.LogStep(lesson.Key, 1);
        string helper = room.hasColumn("helper_animation") ? room.getString("helper_animation") : "empty";
        (BlurbIconType kind, string icon) = lesson.ShowsObstacle ? (BlurbIconType.Sprite, Given("obstacle_sprite", ""))
            : helper == "empty" ? (BlurbIconType.None, "") : (BlurbIconType.Helper, helper);
        Speak(Given("ftue_dialog_1", lesson.Line1), BlurbIconType.BingoCondition, lesson.Condition, lesson.Row, () =>
        {
            if (lesson.Line2 == null || _mascotMini?.wasHurried == true)
                End();
            else
                Speak(Given("ftue_dialog_2", lesson.Line2), kind, icon, lesson.Row, End);
        });

        void End()
        {
            HideMascot();
            ZEMBTutorials.TutorialEnd(lesson.Key);
            callback();
        }
    }

    /// <summary>A room may say it in its own words.</summary>
    string Given(string key, string otherwise) => Room.data?.GetValueOrDefault(key) is { } own ? Values.Text(own) : otherwise;

    /// <summary>One card could finish the picture: it is lifted for a moment.</summary>
    void triggerLastPuzzlePieceFtue(Action callback, AnimatedBingoCard card)
    {
        ZEMBTutorials.TutorialBegin(LastPuzzlePiece.Key);
        tutorialDimAndHighlight.Object.Active = true;
        tutorialDimAndHighlight.dimAndHightlight(card.Object);
        Come(card.Object.WorldRect.Center.Y < 0 ? _miniAnchorTop : _miniAnchor); // his bubble lies over other cards
        Speak(LastPuzzlePiece.Dialog1, BlurbIconType.PuzzlePiece, "", LastPuzzlePiece.ID, () =>
        {
            HideMascot();
            tutorialDimAndHighlight.cleanUpHighlight();
            ZEMBTutorials.TutorialEnd(LastPuzzlePiece.Key);
            callback();
        });
    }

    /// <summary>The first time that players may choose a cell. Their time begins when they know what to do.</summary>
    internal void wildDaubFtue(BingoPowerups.PowerupWildDaub powerup)
    {
        powerup.WaitForExplanation();
        ZEMBTutorials.TutorialBegin(WildDaub.Key);
        tutorialDimAndHighlight.Object.Active = true;
        tutorialDimAndHighlight.dim(0.25f, blocksRaycasts: true);
        Powerups.wildDaub.animateWildDaubFtue().Append(() => Speak(WildDaub.Dialog1, BlurbIconType.Sprite, powerup.picture, WildDaub.ID, () =>
        {
            HideMascot();
            tutorialDimAndHighlight.cleanUpHighlight();
            Powerups.wildDaub.continueWildDaubFtue(powerup.duration);
            powerup.startPowerupDuration();
            ZEMBTutorials.TutorialEnd(WildDaub.Key);
        }));
    }

    /// <summary>The small one comes, if he isn't there, and says a line.</summary>
    internal void Speak(string line, BlurbIconType iconType, string icon, int tutorial, Action? callback, bool stays = false)
    {
        if (_mascotMini == null)
            Come(EventGroup != null ? _miniAnchorHigh : _miniAnchor);
        bool mustHear = TypeSelect.Select("tutorials", tutorial) is { } row && row.hasColumn("disable_skip") && row.getBool("disable_skip");
        _mascotMini!.playLocalizationLowRoomFTUE(line, iconType, icon, callback, stayOnScreen: stays, disableSkip: mustHear);
    }

    void Come(SceneObject place)
    {
        _mascotMini = GetInstanceMini();
        _mascotMini.setData(new(place, CanvasManager.Layer.TopMost, facing: Facing.Right));
        Intro.host.IsAway = true;
        _mascotMini.animateIn(duration: MascotFade);
    }

    internal void HideMascot()
    {
        if (_mascotMini == null)
            return;
        _mascotMini.forceEndDialog();
        _mascotMini.animateOut(() => Intro.host.IsAway = false);
        _mascotMini = null;
    }
}
