using GameServer;
using Call = GameServer.Call;

namespace GameTests;

/// <summary>What a changed game could ask for. Sets and commands are found by themselves: new ones are asked for, too.</summary>
public sealed class NothingForNothingTests : IDisposable
{
    /// <summary>
    /// Rewards that come back by the clock, those for watching an advertisement, and what lies in the inbox, are everybody's. A draw that is
    /// paid with gems may win more of them.
    /// </summary>
    static readonly string[] _everybodys = [nameof(PayoutsTimedClaim), nameof(VideoAdsWatched), nameof(ChanceDropsPull), nameof(MessagesOpenAttachment)];

    /// <summary>Commands that threw something else than a refusal, and what they were asked for.</summary>
    readonly Dictionary<string, string> _failed = [];

    readonly string folder = Directory.CreateTempSubdirectory("nothing").FullName;
    readonly World world;
    readonly long player;

    public NothingForNothingTests()
    {
        world = new(new() { DataFolder = folder, Seed = 1, Time = new ManualTime() });
        Map reply = world.Database.Whole(() => world.Accounts.SignIn(Helpers.Base64Encode("""{"DeviceID": {"isLoggedIn": 0}}"""), ""));
        player = Values.Int(reply["userId"]);
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What the player has more after the command, and didn't pay for. It is stored.</summary>
    static List<string> Gain(Call call)
    {
        GameObject before = new(call.World.Database, "user", call.Me.Id);
        (string What, long More)[] changes = [.. from set in call.Me.Read.ToList() from row in set
            select ($"{set.Name} {row.Key}", row.Long("amount") - (before[set.Name].Find(row.Key)?.Long("amount") ?? 0))];
        call.Save();
        return changes.Any(static one => one.More < 0) ? [] : [.. changes.Where(static one => one.More > 0).Select(static one => $"{one.What} +{one.More}")];
    }

    /// <summary>Runs a command, so many times, and looks at what it did each time. Fields that it asks for are filled as they come. Nothing of it lasts.</summary>
    void Try(string command, Dictionary<string, string> fields, Action<Call> look, Func<string>? fill = null, int times = 1)
    {
        world.Database.Run("begin");
        try
        {
            while (times > 0)
                try
                {
                    Call call = new(world, player, new(fields), new(world, Values.Text(player)));
                    world.Features.Command(command).Run(call);
                    look(call);
                    times--;
                }
                catch (Refusal refusal) when (fill != null && refusal.Message.Split('\'') is ["the field ", var missing, " is missing"])
                {
                    fields[missing] = fill();
                }
        }
        catch (Refusal) { }
        catch (Exception error) when (error is not Microsoft.Data.Sqlite.SqliteException)
        {
            _failed.TryAdd($"{command}: {error.Message}", string.Join(" ", fields)); // the server keeps nothing of this, either
        }
        finally
        {
            world.Database.Run("rollback");
        }
    }

    /// <summary>What a command gives, if it gives something each time.</summary>
    string? Take(string command, Dictionary<string, string> fields, Func<string>? fill = null, int times = 1)
    {
        List<string> last = [];
        int given = 0;
        Try(command, fields, call => given += (last = Gain(call)).Count > 0 ? 1 : 0, fill, times);
        return given == times ? $"{command} {string.Join(" ", fields)}: {string.Join(", ", last)}" : null;
    }

    static void Nothing(string?[] given) => Assert.True(given.All(static one => one == null), string.Join('\n', given.OfType<string>().Distinct()));

    void Claims(int times)
    {
        string?[] given = [.. from set in world.Design["exchanges"] from node in world.Design[set.Text("type_table")]
            select Take(nameof(ExchangesComplete),
                new() { ["exchangesTypeId"] = Values.Text(set.Id), ["exchangeTypeId"] = Values.Text(node.Id), ["exchangeAllAvailable"] = "1" }, times: times)];
        Nothing(given);
    }

    static IEnumerable<string> Commands() => typeof(Command).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Command)) && !type.IsAbstract).Select(static type => type.Name);

    void Commands(int times)
    {
        string[] texts = ["", "[]", "{}", "[1, 2, 3]", """[{"bingos": 4}]""", .. world.Design["exchanges"].Select(static set => set.Text("type_table"))];
        var chance = new Random(1);
        string Fill() => chance.Next(4) == 0 ? texts[chance.Next(texts.Length)] : Values.Text(chance.Next(chance.Next(2) == 0 ? 4 : 60));
        string?[] given = [.. from command in Commands().Except(times == 1 ? _everybodys : []) from _ in Enumerable.Range(0, 200) select Take(command, [], Fill, times)];
        Nothing(given);
    }

    [Fact]
    public void Who_has_done_nothing_gets_nothing()
    {
        Claims(times: 1);
        Commands(times: 1);
    }

    /// <summary>Somebody of a high level has many rights, but each thing is given so and so often.</summary>
    [Fact]
    public void Nothing_comes_free_without_end()
    {
        Call call = new(world, player, new(new Dictionary<string, string>()), new(world, ""));
        call.Me["payouts_milestones"][1]["claims"] = 100;
        foreach (string count in (ReadOnlySpan<string>)["games_completed", "bingos", "first_missions"])
            call.Me["stats"][count]["c"] = 10000;
        world.Database.Whole(() =>
        {
            call.Save();
            return 0;
        });
        Claims(times: 30);
        Commands(times: 30);
    }

    /// <summary>By somebody who may do everything, and is in a team and a round. What is thrown otherwise reads like a fault of the server.</summary>
    [Fact]
    public void Whatever_is_asked_for_is_done_or_refused()
    {
        Call call = new(world, player, new(new Dictionary<string, string>()), new(world, ""));
        call.Me["payouts_milestones"][1]["claims"] = 60;
        foreach (DesignRow feature in world.Design["feature_unlocks"])
            call.Me["feature_unlocks"][feature.Id]["claims"] = 1;
        foreach (string things in (ReadOnlySpan<string>)["currencies", "power_ups"])
            foreach (DesignRow thing in world.Design[things])
                call.Me[things][thing.Id]["amount"] = 1_000_000;
        foreach (DesignRow group in world.Design["event_bingo_groups"])
            (call.Me["event_bingo_groups"][group.Id]["start_time"], call.Me["event_bingo_groups"][group.Id]["end_time"]) = (1, int.MaxValue);
        Team.Found(call);
        world.Database.Whole(() =>
        {
            call.Save();
            return 0;
        });
        Call round = new(world, player, new(new Dictionary<string, string> { ["bingoRoomsExchange"] = "2", ["bingoRoomsType"] = "1", ["cardCount"] = "2" }), new(world, ""));
        world.Database.Whole(() =>
        {
            world.Features.Command(nameof(BingoGameBegin)).Run(round);
            round.Save();
            return 0;
        });
        string[] texts =
        [
            "", "0", "-1", "[]", "{}", "[1, 2, 3]", "[[]]", "[null]", """[{"bingos": 4, "items": {"1": 1}}]""", """{"a": 1}""", "null", "9999999",
            .. world.Design["exchanges"].Select(static set => set.Text("type_table")),
        ];
        var chance = new Random(1);
        string[] tutorials = [.. world.Design["tutorials"].Select(static row => row.Text("key_name"))];
        foreach (string command in Commands())
            for (int i = 0; i < 60; i++)
            {
                string tutorial = tutorials[i / 2 % tutorials.Length];
                Try(command, i % 2 == 0 ? [] : new() { ["tutorial"] = tutorial, ["key"] = tutorial }, static _ => { },
                    () => chance.Next(3) == 0 ? texts[chance.Next(texts.Length)] : Values.Text(chance.Next(chance.Next(2) == 0 ? 4 : 60)));
            }
        Assert.True(_failed.Count == 0, string.Join('\n', _failed));
    }

    /// <summary>Numbers that belong to nothing, and endless texts, would fill the server's disk.</summary>
    [Fact]
    public void What_a_game_makes_up_is_not_kept()
    {
        const string number = "7654321";
        string text = new('w', 3000);
        SortedSet<string> kept = [];
        string[] all = ["1", number, text, $"[{number}]", $$"""{"{{number}}": "{{text}}"}"""];
        var chance = new Random(1);
        foreach (string command in Commands().Where(static command => command != "ErrorLog")) // its last few reports are kept as they are
            for (int i = 0; i < 40; i++)
                Try(command, [], call =>
                {
                    call.Save();
                    if (world.Database.Value("""
                            select row_set || ' ' || substr(key, 1, 20) || ' ' || substr(data, 1, 80) from rows where key = ?1 or key || data like ?2
                            """, number, $"%{text}%") is string row)
                        kept.Add($"{command}: {row}");
                }, () => all[chance.Next(all.Length)]);
        Assert.True(kept.Count == 0, string.Join('\n', kept));
    }
}
