/*
 * Follows a link from the player who shares it to the friend who starts the game with it, and on
 * to the reward for the first. Two games run side by side: play is the one who invites, ben the
 * one who comes, and inside ben.Do and ben.Get Game.Me is ben's player. Start enters a game with a
 * link, Reach reports a goal of the friend, and Code claims a reward and returns the server's
 * answer.
 */
using Ridar;

namespace GameTests;

/// <summary>Friends whom a player's link brings to the game.</summary>
public sealed class ReferralTests : IDisposable
{
    /// <summary>
    /// Ben reaches Early in the test below but not Late. Gems is the id of the currency in which
    /// the reward is paid.
    /// </summary>
    const int Early = 424601, Late = 424602, Gems = 27;

    readonly Play play = new(Give.Allow());
    readonly Neighbour ben;

    public ReferralTests() => ben = new(play);

    public void Dispose()
    {
        // Ben was built on play, so he has to go first.
        ben.Dispose();
        play.Dispose();
    }

    /// <summary>Starts the game with a link.</summary>
    static void Start(Play play, string link)
    {
        // The link has to be there before the game starts.
        Device.Link = link;
        Followers.Enter(play);
    }

    static string Link(string friend) => $"https://ridar.example/play?shareable=1&ref={friend}";

    /// <summary>
    /// The reply is dropped, so whether a goal has counted shows only in the friend's
    /// referral_goals.
    /// </summary>
    static void Reach(Play play, int reward) => play.Ask(done => _ = new ServerBase.ReferralsRewardReached(reward, _ => done()));

    static int Code(Play play, int friend, int reward)
    {
        int code = 0;
        // The code is stored before done is called, as it is read as soon as Ask returns.
        play.Ask(done => _ = new ServerBase.ReferralsRewardClaim(friend, reward, reply =>
        {
            code = reply.code;
            done();
        }));
        return code;
    }

    [Fact]
    public void Who_brings_a_friend_gets_something_for_how_far_they_come()
    {
        string him = ben.Get(static _ => Game.Me!.id);
        int before = Game.Me!.getRowSet("currencies").getOrCreate(Gems).getInt("amount");
        play.MakeLayers();
        ReferralLink link = Template.Create("links/ReferralLink", CanvasManager.GetLayer(CanvasManager.Layer.Modal)).Get<ReferralLink>()!;
        play.Host.Run(1);
        play.Host.Tap(link.Object.Find("copy")!);
        Assert.True(link.Object.Find("copied")!.Active);
        // Ben starts with the very text that the player sees, so making and reading the link are
        // tested as one.
        string copied = link.Object.Find("link")!.Get<Text>()!.Value;
        link.Object.Destroy();
        ben.Do(static (ben, given) =>
        {
            (string me, string link) = given;
            Give.Cell(ben, "tutorials", Constants.Tutorial.MainFtue.Key, "seen", 1);
            Start(ben, link);
            Assert.Equal(me, Game.Me!.personal.getString("referred_by"));
            Reach(ben, Early); // not yet
            Give.Cell(ben, "payouts_milestones", 1, "claims", 6);
            Scene.Add("Lobby").Add<ReferralAttribution>();
            ben.Host.Run(1);
            Reach(ben, Early); // once more
            // The first report came too early and left nothing, and the repeated one adds no
            // second entry.
            Assert.Equal("[424601]", Game.Me.personal.getString("referral_goals"));
        }, (Game.Me.id, copied));

        Give.Cell(play, "tutorials", Constants.Tutorial.MainFtue.Key, "seen", 1);
        Followers.Enter(play);
        Assert.Equal(before + 5, Game.Me!.getRowSet("currencies").getOrCreate(Gems).getInt("amount"));
        Assert.Equal(0, Context.Get<ReferralAttribution>()!.pendingPrizeCount);
        // Early has been paid on entering, and Late was never reached, so neither can be claimed.
        Assert.Equal([ReplyCode.Refused, ReplyCode.Refused], new[] { Early, Late }.Select(reward => Code(play, int.Parse(him), reward)));
    }

    [Theory]
    [InlineData("me")]
    [InlineData("1000001")] // a resident
    [InlineData("12")]
    [InlineData("1 or 1=1")]
    [InlineData("")]
    public void Nobody_else_has_brought_anybody(string friend)
    {
        // An attribute takes only constants, so "me" stands for the player's own id.
        Start(play, Link(friend == "me" ? Game.Me!.id : friend));
        // The attribution is settled all the same, just without a friend.
        Assert.Equal((1, 0), (Game.Me!.personal.getInt("attribution"), Game.Me.personal.getInt("referred_by")));
    }

    [Fact]
    public void Who_has_played_before_was_not_brought()
    {
        // One game played is enough to turn down even the link of a real friend.
        Give.Cell(play, "stats", "games_played", "c", 1);
        Start(play, Link(ben.Get(static _ => Game.Me!.id)));
        Assert.Equal((1, 0), (Game.Me!.personal.getInt("attribution"), Game.Me.personal.getInt("referred_by")));
    }
}
