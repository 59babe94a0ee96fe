using GameServer;

namespace GameTests;

/// <summary>
/// Brings players to where they come in everything after a while: all that is counted is more than anybody asks for, half of each collection is
/// complete and the other has gaps. What can be taken then waits, or half of it was taken, and its next time has begun.
/// </summary>
sealed class Advance : Command
{
    const int Much = 2007;

    static readonly string[] _collected = ["seasons_collectables", "event_hyper_collectables", "bingo_episode_items", "event_puzzle_pieces"];

    /// <summary>What opens features and rooms is no prize.</summary>
    static readonly string[] _doors = ["feature_unlocks", "bingo_rooms", "event_bingo_groups", "event_bingo_rooms"];

    /// <summary>Players have but a few of them, which follow each other.</summary>
    static readonly string[] _few = [MissionBook.Daily, MissionBook.Weekly];

    public static void Finish(Play play) => Give.Ask(play, static done => _ = new Sent(isTaken: false, _ => done()));

    public static void Take(Play play) => Give.Ask(play, static done => _ = new Sent(isTaken: true, _ => done()));

    protected override void Run()
    {
        foreach (Row counter in Me["stats"])
            foreach (string column in (string[])["c", "day", "week"])
                counter.Add(column, Much);
        foreach (string table in _collected)
            foreach ((int place, DesignRow thing) in Design[table].Index())
                Me[table][thing.Id]["amount"] = place < Design[table].Count / 2 ? 1 + place % 3 : place % 2;
        foreach (DesignRow thing in Design["expirables"])
        {
            Row mine = Me["expirables"].Add();
            (mine["type"], mine["expiry"]) = (thing.Id, Now + 2 * Seconds.Day);
        }
        Row today = Me["payouts_milestones"][MissionBook.FirstDayTrack + Me["payouts_milestones"][MissionBook.WeekTrack].Int("active_day")];
        today["missions"] = Much;
        if (Int("taken") == 0)
            return;
        (today["claims"], today["last_claim_target"]) = (1, Much);
        foreach (DesignRow tree in Design["exchanges"])
            if (tree.Text("type_table") is var table && !_doors.Contains(table) && Design.TryGet(table, out DesignTable? nodes))
                foreach ((int place, DesignRow node) in nodes.Index())
                    if (_few.Contains(table) ? place % 2 == 0 : place < (nodes.Count + 1) / 2)
                        (Me[table][node.Id]["claims"], Me[table][node.Id]["last_claim_time"], Me["exchanges"][tree.Id]["last_claimed"]) = (1, Now, node.Id);
        DesignRow here = Design["bingo_episodes"].First(place => Me["bingo_episodes"][place.Id].Int("claims") == 0);
        Me["bingo_episode_items"][Design["bingo_episode_items"].First(piece => piece.Int("episode") == here.Id).Id]["amount"] = 0; // or the lobby would end that place
        (Me["seasons"][1]["has_prestiged"], Me["event_seasons"][1]["has_prestiged"]) = (1, 1);
    }

    sealed class Sent(bool isTaken, Action<ServerRequest> after) : ServerBase.ServerCommand("Advance", null, after, ("taken", isTaken ? 1 : 0));
}
