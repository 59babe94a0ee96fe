using Common;
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Benchmarks;

/// <summary>
/// Somebody who plays as people do in an evening: they arrive, play six rounds, claim what there is to claim, and come back. Their game asks
/// for what the real one asks for, in its order. Only time goes some five times as fast: a round lasts as long as the quickest that is paid.
/// </summary>
sealed class Evening(Visitor player, int number, Waits waits)
{
    const int Rounds = 6;

    /// <summary>What each level of the player asks for.</summary>
    static readonly string[] _levels = ["35", "85", "150", "230"];

    readonly Random _random = new(number);
    int _level;

    /// <summary>What the game knows of the tables that it has.</summary>
    (string, string)[] _tables = [];

    /// <summary>Answers that no honest game should get.</summary>
    public List<string> Faults { get; } = [];

    public async Task Play(CancellationToken end)
    {
        await Pause(20); // they don't all begin at once
        while (!end.IsCancellationRequested)
        {
            using var leaves = CancellationTokenSource.CreateLinkedTokenSource(end);
            Task chat = number % 2 == 0 ? player.Listen(leaves.Token) : Task.CompletedTask;
            for (int round = 0; round < Rounds && !end.IsCancellationRequested; round++)
                await Round();
            await leaves.CancelAsync();
            await chat;
            await Arrive();
        }
    }

    /// <summary>
    /// Plays a round now and then. In between they are away for longer than the server remembers what somebody has asked for, and every other
    /// time it is somebody new who comes.
    /// </summary>
    public async Task Pass(CancellationToken end)
    {
        try
        {
            await Task.Delay(TimeSpan.FromSeconds(200 * _random.NextDouble()), end);
            for (bool isNew = true; ; isNew = !isNew)
            {
                await Arrive(isNew);
                await Round();
                await Task.Delay(TimeSpan.FromSeconds(170), end);
            }
        }
        catch (OperationCanceledException) { }
    }

    public async Task Arrive(bool isNew = false)
    {
        player.Leave();
        if (isNew)
            (_level, _tables) = (0, []);
        string tables = await Ask("TypesGetCachable", _tables);
        if (_tables.Length == 0)
            _tables = [.. ((Map)Json.ParseMap(tables)!["hashes"]!).Select(static table => ($"{table.Key}_hash", Values.Text(table.Value)))];
        while (await waits.Time(async () => (isNew ? await player.SignIn() : await player.ComeBack()).Auth) == "" && isNew)
            await Pause(1); // only so many may begin at once
        await Ask("GetMe");
        await Ask("LogSession");
        await AskTogether(("EmptyRequest", []), ("EventsSync", []), ("TournamentsSync", []), ("LoginRewardsGroupSync", []),
            ("SchedulerSync", [("hindsight", "259200"), ("foresight", "259200")]));
        await AskTogether(("PESaveKeys", [("payload", "e30=")]), ("FriendsListSync", []));
        await AskTogether(("TrialStoreUnfinished", []), ("SalePackagesGet", []), ("MissionsSync", []));
        await Pause(1);
        await Ask("PayoutsTimedClaim", ("payoutTimedId", "1"));
        await Pause(2);
    }

    async Task Round()
    {
        string begun = await Ask("BingoGameBegin", ("bingoRoomsExchange", "2"), ("bingoRoomsType", "1"), ("cardCount", "1"), ("fourCardLayoutEnabled", "1"));
        if (!Worked(begun))
        {
            Faults.Add(begun);
            await Pause(10);
            return;
        }
        var card = (Map)Json.ParseList(Values.Text(Json.ParseMap(begun)!["data"]))![0]!;
        Map items = ((Map)card["items"]!).ToDictionary(static item => item.Key, static item => ((Map)item.Value!)["amount"]);
        await Task.Delay(14_000);
        string ended = await Ask("BingoGameEnd", ("bingoRoomsExchange", "2"), ("bingoRoomType", "1"), ("daubs", "6"), ("doubleXP", "0"), ("luckyShotsUsed", "0"),
            ("card_results", Json.Write(new List<object?> { new Map { ["bingos"] = card["bingos"], ["card_num"] = 0, ["items"] = items } })));
        if (!Worked(ended))
            Faults.Add(ended);
        await Ask("BingoSetFastForwardSetting", ("fast_forward", "0"));
        await Pause(1);
        await AskTogether(("EventsSync", []), ("TournamentsSync", []), ("BingoStreaksConfirm", []));
        if (Worked(await Ask("PayoutsMilestonesClaim", ("payoutMilestonesId", "1"), ("claimTarget", _levels[_level]))))
            _level = Math.Min(_level + 1, _levels.Length - 1);
        await Pause(3);
    }

    async Task<string> Ask(string command, params (string, string)[] fields)
    {
        string answer = await waits.Time(() => player.Send(command, fields));
        if (answer.Contains($"\"code\":{ReplyCode.TooLarge}"))
            Faults.Add(answer);
        return answer;
    }

    Task<string> AskTogether(params (string Command, (string, string)[] Fields)[] all) =>
        Ask(Envelope.Batch, (Envelope.Batches, Json.Write(all.Select(static one => one.Fields.Append((Envelope.Command, one.Command)).ToDictionary()))));

    /// <summary>Whether a single command has done what it was to do.</summary>
    static bool Worked(string answer) => Values.IntOrZero(Json.ParseMap(answer)?["code"]) == ReplyCode.Success;

    /// <summary>Half as long to half as long again.</summary>
    Task Pause(double seconds) => Task.Delay(TimeSpan.FromSeconds(seconds * (0.5 + _random.NextDouble())), CancellationToken.None);
}
