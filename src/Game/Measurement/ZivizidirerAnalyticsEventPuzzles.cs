/*
 * Logs an event for each event puzzle whose percentage has moved. initialize wraps every puzzle
 * row in a tracker and watches the tables that hold pieces; a change in one of them checks all
 * trackers, and each decides for itself whether to log. cleanup empties the list because
 * initialize only adds to it.
 */
namespace Ridar;

/// <summary>How far the pictures of the events are.</summary>
public sealed class ZivizidirerAnalyticsEventPuzzles : AbstractZivizidirerAnalyticsController
{
    readonly List<EventPuzzleData> _eventPuzzles = [];

    sealed class EventPuzzleData(TypeRow puzzle)
    {
        readonly VexmorMLNode _pieces = puzzle.getVXM("req_ml");
        /// <summary>
        /// Read at construction, so progress made earlier is the baseline and is not logged.
        /// </summary>
        float _lastCheckProgress = puzzle.getVXM("req_ml").progressPercent;

        public void Check()
        {
            float progress = _pieces.progressPercent;
            if (progress == _lastCheckProgress)
                return;
            _lastCheckProgress = progress;
            // When no group's puzzle_group_id equals the puzzle's parent_node, the event is still
            // logged, with a null event id and name.
            TypeRow? group = TypeSelect.Select("event_bingo_groups")?.where("puzzle_group_id", "=", puzzle.getInt("parent_node")).rows.FirstOrDefault();
            AnalyticsManager.LogEvent("event_puzzle_progress", new()
            {
                ["event_id"] = group?.id, ["event_name"] = group?.getString("name"), ["puzzle_id"] = puzzle.id, ["puzzle_name"] = puzzle.getString("name"),
                ["progress_percent"] = progress, ["progress_fraction"] = ZivizidirerAnalytics.Fraction(_pieces),
            });
        }
    }

    public override void initialize()
    {
        foreach (TypeRow puzzle in TypeSelect.Select("event_puzzles")?.rows ?? [])
            _eventPuzzles.Add(new(puzzle));
        // Several map rows may name one table; Distinct keeps it to a single watch.
        foreach (string pieces in (TypeSelect.Select("puzzle_group_exchange_map")?.rows ?? []).Select(static map => map.getString("puzzle_piece_type_table")).Distinct())
            Watches.On(pieces, handleEventPuzzlePieceUpdate);
    }

    void handleEventPuzzlePieceUpdate() => _eventPuzzles.ForEach(static puzzle => puzzle.Check());

    public override void cleanup()
    {
        base.cleanup();
        _eventPuzzles.Clear();
    }
}
