/*
 * Tries to gain more than the rules allow, by leaving friends, switching teams and waiting for old
 * events to be forgotten. The tests call the server's classes directly on a World with a fixed
 * seed and a manual clock, without a network. Do wraps each action in a Call of its own and saves
 * it, so the next action works from stored data, as separate commands would.
 */
using GameServer;
using Call = GameServer.Call;

namespace GameTests;

/// <summary>Ways to get more than there is to win.</summary>
public sealed class LeakTests : IDisposable
{
    const int Day = 86400;

    readonly string folder = Directory.CreateTempSubdirectory("leak").FullName;
    readonly ManualTime time = new();
    readonly World world;

    public LeakTests() => world = new(new() { DataFolder = folder, Seed = 1, Time = time });

    /// <summary>
    /// The world goes first, because it has its database open in the folder.
    /// </summary>
    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    string Guest()
    {
        Map reply = world.Accounts.SignIn(Helpers.Base64Encode("""{"DeviceID": {"isLoggedIn": 0}}"""), "");
        return Values.Text(reply["userId"]);
    }

    Call As(string player) => new(world, int.Parse(player), new(new Dictionary<string, string>()), new(world, player));

    /// <summary>
    /// Saves after the work has returned; if it throws, including by a failed assertion, Save is
    /// not reached.
    /// </summary>
    void Do(string player, Action<Call> work)
    {
        Call call = As(player);
        work(call);
        call.Save();
    }

    [Fact]
    public void Friends_who_leave_make_no_room_for_others()
    {
        string ann = Guest();
        int brought = 0;
        // Each guest joins, is counted and leaves before the next one comes. If leaving made room,
        // all 25 would be accepted; the limit of 20 holds although the list is empty at the end.
        for (int i = 0; i < 25; i++)
            Do(Guest(), call =>
            {
                Referrals.Note(call.Me, ann);
                Referrals.Settle(call);
                brought += call.Me.Personal.Text("referred_by") == ann ? 1 : 0;
                Referrals.Forget(call);
            });
        Assert.Equal((20, 0), (brought, As(ann).Me["referred_users"].Count));
    }

    /// <summary>The best team has it easy to win, and everybody could come by for one reveal.</summary>
    [Fact]
    public void A_player_has_a_share_in_what_the_team_wins_for_which_they_did_most()
    {
        string ann = Guest();
        Do(ann, call =>
        {
            Occasion week = TeamCollection.Week(call)!;
            DesignRow item = world.Design["teams_collection_items"][1]!;
            // The share moves to a team when more was done there than in the present one: 3
            // reveals give it to the first, 1 leaves it there, and 5 take it to the third.
            foreach ((string id, int reveals) in new[] { ("1000001", 3), ("1000002", 1), ("1000003", 5) })
            {
                Team team = Team.Find(id, call)!;
                _ = team.Members[ann];
                TeamCollection collection = new(team, call);
                collection.Begin(week);
                collection.Reveal(ann, item, 0, reveals);
                Assert.Equal(id == "1000003" ? id : "1000001", call.Me["team_weeks"][week.Id].Text("team"));
            }
        });
    }

    [Fact]
    public void What_is_long_over_goes_once_it_is_settled()
    {
        string ann = Guest();
        Occasion[] all = [.. Calendar.Between(world.Design["calendar"], world.Now - 90 * Day, world.Now)];
        // One occasion from the beginning of the 90 days and the latest that is over, so that age
        // is what sets them apart once both have ended.
        Occasion old = all.First(static occasion => occasion.End > 0), last = all.Last(occasion => occasion.End < world.Now);
        Do(ann, call =>
        {
            foreach (Occasion occasion in new[] { old, last })
                (call.Me["scheduler_data"][occasion.Id]["started"], call.Me["scheduler_data"][occasion.Id]["ended"]) = (1, occasion.Id == old.Id ? 0 : 1);
            // The old row stays here, as it isn't marked as ended. It goes when it is long over,
            // has ended and has no left_over; the following steps meet these one by one.
            new ForgetPast { Call = call }.Begin(0);
            Assert.Equal(2, call.Me["scheduler_data"].Count);
            (call.Me["scheduler_data"][old.Id]["ended"], call.Me["scheduler_data"][old.Id]["left_over"]) = (1, new List<object?> { new Map() });
            new ForgetPast { Call = call }.Begin(0);
            Assert.Equal(2, call.Me["scheduler_data"].Count); // the player hasn't heard yet what it has paid
            call.Me["scheduler_data"][old.Id].Remove("left_over");
            new ForgetPast { Call = call }.Begin(0);
            // The recent one stays although it has ended and owes nothing.
            Assert.Equal($"{last.Id}", Assert.Single(call.Me["scheduler_data"]).Key);
        });
    }
}
