using GameServer;
using Call = GameServer.Call;

namespace GameTests;

/// <summary>What a changed game could ask for. Sets and commands are found by themselves: new ones are asked for, too.</summary>
public sealed class NothingForNothingTests : IDisposable
{
    /// <summary>Rewards that come back by the clock, and those for watching an advertisement, are everybody's. A draw that is paid with gems may win more of them.</summary>
    static readonly string[] _everybodys = [nameof(PayoutsTimedClaim), nameof(VideoAdsWatched), nameof(ChanceDropsPull)];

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

    /// <summary>What the player has more after the command, and didn't pay for.</summary>
    List<string> Gain(string command, Dictionary<string, string> fields)
    {
        Call call = new(world, player, new(fields), new(world, Values.Text(player)));
        world.Features.Command(command).Run(call);
        GameObject before = new(world.Database, "user", call.Me.Id);
        (string What, long More)[] changes = [.. from set in call.Me.Read.ToList() from row in set select ($"{set.Name} {row.Key}", row.Long("amount") - (before[set.Name].Find(row.Key)?.Long("amount") ?? 0))];
        call.Save();
        return changes.Any(static one => one.More < 0) ? [] : [.. changes.Where(static one => one.More > 0).Select(static one => $"{one.What} +{one.More}")];
    }

    /// <summary>
    /// Sends a command until it gives nothing more, so many times at most. Fields that it asks for are filled as they come.
    /// Nothing of it lasts.
    /// </summary>
    string? Take(string command, Dictionary<string, string> fields, Func<string>? fill = null, int times = 1)
    {
        world.Database.Run("begin");
        try
        {
            List<string> gain = [];
            while (times > 0)
                try
                {
                    gain = Gain(command, fields);
                    if (gain.Count == 0)
                        return null;
                    times--;
                }
                catch (Refusal refusal) when (fill != null && refusal.Message.Split('\'') is ["the field ", var missing, " is missing"])
                {
                    fields[missing] = fill();
                }
            return $"{command} {string.Join(" ", fields)}: {string.Join(", ", gain)}";
        }
        catch (Exception error) when (error is not Microsoft.Data.Sqlite.SqliteException)
        {
            return null; // refused, or failed: the server keeps nothing of either
        }
        finally
        {
            world.Database.Run("rollback");
        }
    }

    static void Nothing(string?[] given) => Assert.True(given.All(static one => one == null), string.Join('\n', given.OfType<string>().Distinct()));

    void Claims(int times)
    {
        string?[] given = [.. from set in world.Design["exchanges"] from node in world.Design[set.Text("type_table")]
            select Take(nameof(ExchangesComplete), new() { ["exchangesTypeId"] = Values.Text(set.Id), ["exchangeTypeId"] = Values.Text(node.Id), ["exchangeAllAvailable"] = "1" }, times: times)];
        Nothing(given);
    }

    void Commands(int times)
    {
        string[] texts = ["", "[]", "{}", "[1, 2, 3]", """[{"bingos": 4}]""", .. world.Design["exchanges"].Select(static set => set.Text("type_table"))];
        var chance = new Random(1);
        string Fill() => chance.Next(4) == 0 ? texts[chance.Next(texts.Length)] : Values.Text(chance.Next(chance.Next(2) == 0 ? 4 : 60));
        IEnumerable<string> commands = typeof(Command).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(Command)) && !type.IsAbstract).Select(static type => type.Name);
        string?[] given = [.. from command in commands.Except(times == 1 ? _everybodys : []) from _ in Enumerable.Range(0, 200) select Take(command, [], Fill, times)];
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
}
