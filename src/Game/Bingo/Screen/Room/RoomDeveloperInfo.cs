/*
 * Fills a text area with the grade, the wanted bingos and the player's place in the grade plans,
 * if the player's row has dev_game_info set to 1. Begin writes the fixed part once, and Update
 * rewrites the ball count and time each frame. Both stop early while the area is off, so nothing
 * is looked up for other players.
 */
namespace Ridar;

/// <summary>What developers are told of the round.</summary>
public sealed class RoomDeveloperInfo : RoomPart
{
    [Field] SceneObject _devArea;
    [Field] Text _devText, _devInfoText;

    /// <summary>
    /// Seconds of play, counted from the first called ball until RoomEnd reports the round as over.
    /// </summary>
    float _gameTime;

    public override void Begin()
    {
        _devArea.Active = Game.Me!.personal.getInt("dev_game_info") == 1;
        if (!_devArea.Active)
            return;
        TypeRow grade = bingoGameInfo.bingoGameGrade;
        string name = grade.hasColumn("grade") ? $" - {grade.getString("grade")}" : "";
        _devText.Value = $"Grade: {grade.id}{name}, Daubs: {bingoGameInfo.Get<BingoGameGenerator>()!.daubTargetTotal:N0}\n{getDevStateInfo()}" +
            $"Bingos: {string.Concat(bingoCards.bingoCards.Select(static card => $"{card.desiredBingoTotal}, "))}";
    }

    protected override void Update()
    {
        if (!_devArea.Active)
            return;
        if (bingoBallCaller.numBallsCalled > 0 && !End.isOver)
            _gameTime += Clock.Delta;
        _devInfoText.Value = $"Balls Called: {bingoBallCaller.numBallsCalled}, Time: {MathF.Round(_gameTime, 2)}";
    }

    /// <summary>Where the player is in the plans from which the server takes the grades of rounds. The present entry is red.</summary>
    string getDevStateInfo()
    {
        VexmorRow me = Game.Me!.personal;
        int group = me.getInt("states_block_groups_id"), block = me.getInt("states_blocks_id");
        (string title, List<object?> timeline, int at) = Timeline();
        return $"State Block Group: {group}\n" +
            $"State Block:\n{List(Design("states_block_groups", group, "states_blocks_order"), Done("states_block_groups", group, "states_blocks_completed"))}" +
            $"State Order:\n{List(Design("states_blocks", block, "states_order"), Done("states_blocks", block, "states_completed"))}" +
            $"Game Grade Timeline\n{title}\n{List(timeline, at)}";
    }

    (string Title, List<object?> Entries, int At) Timeline()
    {
        // The streak plan counts only while it has an entry for the current streak: with five
        // entries, streak 4 shows the last one and streak 5 falls back to the normal plan.
        if (Helpers.RunningRow(DiamondDaubs.RowSet) is { } progress &&
            Design("progress_streaks_timelines", progress.getInt("current_timeline_id"), "game_grades_timeline") is { Count: > 0 } streak &&
            progress.getInt("current_streak") < streak.Count)
            return ("Progress Streaks Timeline", streak, progress.getInt("current_streak"));
        VexmorRow me = Game.Me!.personal;
        // The count of games is turned into an index from zero: 0 and 1 both give the first entry,
        // 3 gives index 2.
        return ("Normal Timeline", Design("states_grade_groups", me.getInt("states_grade_groups_id"), "game_grades_timeline"),
            Math.Max(0, me.getInt("games_played_in_state_group") - 1));
    }

    /// <summary>
    /// A missing row, column or list gives an empty list, so callers needn't check for null.
    /// </summary>
    static List<object?> Design(string table, int id, string column) =>
        TypeSelect.Select(table, id) is { } row && row.hasColumn(column) ? row.getJsonList(column) ?? [] : [];

    /// <summary>
    /// The row set is checked first, and 0 stands for one that the player lacks; getOrCreate then
    /// covers a missing key.
    /// </summary>
    static int Done(string rowSet, int key, string column) => Game.Me!.hasRowset(rowSet) ? Game.Me.getRowSet(rowSet).getOrCreate(key).getInt(column) : 0;

    /// <summary>
    /// An index past the end marks the last entry: 6 in a list of four gives index 3. An empty list
    /// prints as empty brackets.
    /// </summary>
    static string List(List<object?> entries, int at) =>
        $"[{string.Join(",", entries.Select((entry, i) => i == Math.Min(at, entries.Count - 1) ? $"<color=red>{Values.Text(entry)}</color>" : Values.Text(entry)))}]\n";
}
