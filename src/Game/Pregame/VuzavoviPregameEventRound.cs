/*
 * Shows one round of an event's track by comparing its index, from 0, with how many rounds are
 * completed. One init works that count out from the claims on a milestone track, the other from
 * the player's current round. Both find the event's theme first, because the icons come from it,
 * then enter the state for the kind of event, and leave ShowRound for last, since it may replace
 * that state with the locked one.
 */
namespace Ridar;

/// <summary>One of an event's rounds on its track: done, being played, or still ahead; some events show a number with it.</summary>
public sealed class VuzavoviPregameEventRound : MonoVuzavovi
{
    /// <summary>
    /// Thimsel's track starts over after this many claims, while Pelmar's needs several claims for
    /// each round.
    /// </summary>
    const int _thimselTotalRounds = 5, _pelmarMilestonesPerRound = 3;

    /// <summary>What the event's game still hides.</summary>
    const string Unknown = "?";

    [Field] ClaimState _claimStateController;

    [Field] Text _quaddleNumText, _lunnetNumText, _pelmarNumText;
    [Field] List<Image> _roundIcons;

    /// <summary>Which round it is, from 0 on.</summary>
    [Field] int _index;

    TypeRow _eventThemeTypeRow = null!;

    /// <summary>
    /// Creates the player's row for the event when there is none, so callers needn't check for
    /// null.
    /// </summary>
    static VexmorRow Player(TypeRow group) => Game.Me!.getRowSet("event_bingo_groups").getOrCreate(group.id);

    public void init(TypeRow eventTypeRow, PayoutsMilestones milestones)
    {
        FindTheme(eventTypeRow);
        int track = milestones.typeRow.id, claims = milestones.vexmorRow.getInt("claims");
        // Seven claims are two completed rounds for Pelmar (7 / 3) and also for Thimsel (7 % 5);
        // elsewhere they are seven. Thimsel's fifth claim gives 0 again, so its first round is
        // then the one being played.
        int completed = track switch
        {
            Constants.PayoutsMilestones.PelmarMilestone => claims / _pelmarMilestonesPerRound,
            Constants.PayoutsMilestones.ThimselMilestone => claims % _thimselTotalRounds,
            _ => claims,
        };
        switch (track)
        {
            case Constants.PayoutsMilestones.PelmarMilestone:
                toState<StatePelmar>();
                // The digit is given away only once its round is done; the round being played
                // still shows the question mark.
                _pelmarNumText.Value = _index < completed ? DigitOf("pel_mar_number") : Unknown;
                break;
            case Constants.PayoutsMilestones.QuaddleEvent:
                toState<StateQuaddle>();
                _quaddleNumText.Value = _index < completed ? DigitOf("event_quaddle_number") : Unknown;
                break;
            case Constants.PayoutsMilestones.LunnetMilestone:
                toState<StateLunnet>();
                // Here the price decides and not the completed count: a missing entry reads as 0
                // and, like any price that isn't positive, shows as unknown.
                _lunnetNumText.Value = Prices().ElementAtOrDefault(_index) is > 0 and var price ? Values.Text(price) : Unknown;
                break;
            default:
                toState<StateDefault>();
                break;
        }
        ShowRound(completed);
    }

    /// <summary>For events that count their rounds themselves.</summary>
    public void init(TypeRow eventTypeRow)
    {
        FindTheme(eventTypeRow);
        toState<StateDefault>();
        // The current round counts from 1 and the index from 0: in round 3 two are completed, so
        // index 2 is being played.
        ShowRound(Player(eventTypeRow).getInt("current_round") - 1);
    }

    void ShowRound(int completed)
    {
        // With two completed, indexes 0 and 1 are done, 2 is active, and 3 onwards are locked. A
        // locked round returns before its claim state or icon is touched.
        if (_index > completed)
        {
            toState<StateLocked>();
            return;
        }
        bool done = _index < completed;
        if (done)
            _claimStateController.toState<ClaimState.StateClaimed>();
        else
            _claimStateController.toState<ClaimState.StateActive>();
        setRoundIcon(done);
    }

    void setRoundIcon(bool completed)
    {
        // A theme without a picture for completed rounds uses its ordinary one; with neither, the
        // images stay as they are.
        object? icon = completed ? Look("pregame_round_complete_sprite") ?? Look("pregame_round_sprite") : Look("pregame_round_sprite");
        if (icon != null)
            foreach (Image image in _roundIcons)
                Helpers.SetContent(image, icon);
    }

    /// <summary>
    /// A missing column and an empty one both count as no picture, which lets the caller fall back
    /// with ??.
    /// </summary>
    object? Look(string column) => _eventThemeTypeRow.hasColumn(column) && _eventThemeTypeRow.getString(column).Length > 0 ? _eventThemeTypeRow.getRaw(column) : null;

    /// <summary>
    /// A player whose theme is still 0 gets theme 1.
    /// </summary>
    void FindTheme(TypeRow group) => _eventThemeTypeRow = TypeSelect.Select(group.getString("theme_table"), Math.Max(1, Player(group).getInt("theme")))!;

    /// <summary>The player's number for this round; nothing where it is shorter.</summary>
    string DigitOf(string column) => Game.Me!.personal.getString(column) is var number && _index < number.Length ? number[_index..(_index + 1)] : "";

    static List<int> Prices() =>
        (Json.ParseList(Game.Me!.getRowSet("event_bingo_groups").getOrCreate(Constants.EventBingoRoomGroups.Lunnet).getString("cached_price")) ?? []).ConvertAll(Values.Int);

    sealed class StateDefault : MonoState<VuzavoviPregameEventRound>;

    sealed class StateQuaddle : MonoState<VuzavoviPregameEventRound>;

    sealed class StateLunnet : MonoState<VuzavoviPregameEventRound>;

    sealed class StatePelmar : MonoState<VuzavoviPregameEventRound>;

    sealed class StateLocked : MonoState<VuzavoviPregameEventRound>;

    /// <summary>Whether it is done or being played.</summary>
    public sealed class ClaimState : MonoStateMachine
    {
        public sealed class StateClaimed : MonoState<ClaimState>;

        public sealed class StateActive : MonoState<ClaimState>;
    }
}
