using Microsoft.Data.Sqlite;

namespace AppTests;

/// <summary>Compares what somebody has won, as the screen showed it, with what is counted, and what they leave behind with what they find again.</summary>
sealed class Books
{
    readonly List<string> faults = [];
    BingoGameInfo? round;
    BingoCards? cards;
    int counted;
    string running = "";
    Dictionary<string, int>? left;

    public IReadOnlyList<string> Faults => faults;

    public void Note(string fault) => faults.Add(fault);

    /// <summary>
    /// An honest game asks the server for nothing that it refuses. Only a round that was paid just when the program ended is reported once more.
    /// </summary>
    /// <param name="line">Of the log.</param>
    public void Hear(string line)
    {
        if (line.Contains("was refused") && !line.Contains("a test wants it so") && !line.Contains("the player is in no round"))
            faults.Add(line);
    }

    /// <summary>They begin anew with the first round of a week.</summary>
    const int LeagueTags = 340001;

    /// <summary>Of collections, passes and seasons. They begin anew with the next one, as soon as the server has heard of it; what they have earned is kept.</summary>
    static readonly int[] _points =
        [Constants.Currencies.PregamePoints, Constants.Currencies.BingoPassPoints, Constants.Currencies.SeasonPassPoints, Constants.Currencies.SeasonPoints];

    /// <summary>Which of those run.</summary>
    static string Running => string.Join(' ', new[] { "payouts_milestones", "seasons", "event_seasons" }.SelectMany(static set => Game.Me!.getRowSet(set))
        .Select(static row => $"{row.getInt("scheduler_id")}/{row.getInt("start_time")}/{row.getInt("current_pass")}"));

    static int Counted => Game.Me!.getRowSet("stats").getOrCreate("bingos").getInt("c");

    /// <summary>Looks at the round that is on, and at the one before when it is over.</summary>
    public void Look()
    {
        if (left != null && BootStrap.Complete)
            Arrive();
        BingoGameInfo? now = Context.Get<BingoGameInfo>() is { initialized: true } on ? on : null;
        if (now == round)
            return;
        if (round?.bingoGameEndResult is { wasSuccessful: true })
            End();
        (round, cards, counted) = (now, Context.Get<BingoCards>(), now == null ? 0 : Counted);
    }

    void End()
    {
        int won = cards!.bingoCards.Sum(static card => card.bingosClaimed);
        if (Counted != counted + won)
            faults.Add($"{won} bingos were seen in room {round!.bingoRoomExchange.typeId}, and {Counted - counted} were paid");
        foreach (IGrouping<int, KeyValuePair<int, int>> kind in round!.bingoCardResults.SelectMany(static card => card.cardItems).GroupBy(static item => item.Key))
            if (kind.Sum(static item => item.Value) is var collected && round.cardItemPayoutUnmerged.GetValueOrDefault(kind.Key)?.Count != collected)
                faults.Add($"{collected} of item {kind.Key} were collected in room {round.bingoRoomExchange.typeId}, " +
                    $"and {round.cardItemPayoutUnmerged.GetValueOrDefault(kind.Key)?.Count ?? 0} were paid");
    }

    /// <summary>The program ends, whether they want it or not. What the server is being asked for just then may cost something that is still there.</summary>
    public void Leave()
    {
        (left, running) = Game.Me != null && BootStrap.Complete && ServerRequest.ActiveRequests == 0 ? (Owned(), Running) : (null, "");
        round = null;
    }

    /// <summary>What belongs to an event may go with it.</summary>
    public void Sleep() => left = null;

    void Arrive()
    {
        Dictionary<string, int> found = Owned();
        left!.Remove($"currencies {Constants.Currencies.TeamsZobrikConversionCurrency}"); // a round that was reported late may have made a chip of them
        left.Remove($"currencies {Constants.Currencies.EventPoints}"); // they begin anew with the next event, and what was reached waits
        left.Remove($"currencies {LeagueTags}");
        if (running != Running)
            foreach (int points in _points)
                left.Remove($"currencies {points}");
        foreach (ExchangeNode events in Exchanges.Get(Constants.ExchangeIds.EventBingoGroups).rootNodes)
            if (EventPlays.TrackOf(events) is { } track && track.progressML.tokens.OfType<VexmorMLLeafCell>().FirstOrDefault() is { } counted &&
                $"{counted.rowSet} {counted.rowKey}" is var progress && left.GetValueOrDefault(progress) >= track.milestones[^1].target)
                left[progress] -= track.milestones[^1].target; // it begins anew after its last prize, with what is beyond that
        faults.AddRange(left.Where(thing => found.GetValueOrDefault(thing.Key) < thing.Value)
            .Select(thing => $"{thing.Value} of {thing.Key} were left, and {found.GetValueOrDefault(thing.Key)} found again"));
        left = null;
    }

    /// <summary>When they have been in the lobby once more, everything that they have paid for is theirs.</summary>
    /// <param name="server">Where the server has kept its data. It has ended.</param>
    public void CheckOrders(string server)
    {
        using SqliteConnection players = new($"Data Source={Path.Combine(server, "players.db")};Mode=ReadOnly;Pooling=False");
        players.Open();
        using SqliteCommand ask = players.CreateCommand();
        ask.CommandText = "select data from rows where row_set = 'orders' and data ->> 'credited' is not null and data ->> 'given' is null";
        using SqliteDataReader paid = ask.ExecuteReader();
        while (paid.Read())
            faults.Add($"paid for, and never given: {paid.GetString(0)}");
    }

    public static Dictionary<string, int> Owned() => Game.Me!.getRowSet("currencies").Concat(Game.Me.getRowSet("power_ups")).Where(static row => row.getInt("amount") != 0)
        .ToDictionary(static row => $"{row.rowSet.name} {row.rowKey()}", static row => row.getInt("amount"));
}
