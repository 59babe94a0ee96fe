using GameServer;

namespace GameTests;

/// <summary>What holds for the small games of all events.</summary>
public class EventGameTests
{
    /// <summary>Every event that has a game.</summary>
    public static TheoryData<int> Groups => [.. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "content/design/events/event_bingo_groups.jsonl"))
        .Where(static line => line.Contains("\"minigame_prefab\": \"")).Select(static line => Json.ParseMap(line)!).Where(static row => row.ContainsKey("id")).Select(static row => Values.Int(row["id"]))];

    static Play Begin(Func<ServerOptions, ServerOptions>? change = null, string? folder = null)
    {
        Play play = new(Give.Allow(change), folder);
        play.MakeLayers();
        return play;
    }

    /// <summary>From the first play to the last prize, and on to the first round again.</summary>
    [Theory, MemberData(nameof(Groups))]
    public void Players_who_go_on_win_every_prize(int group)
    {
        using Play play = Begin();
        var player = new EventGamePlayer(play, group);
        HashSet<int> claimed = [];
        player.Track?.vexmorRow.onUpdate += row => claimed.Add(row.getInt("last_claim_target"));
        for (int rounds = 0; player.Track != null && claimed.Count <= player.Track.milestones.Count; rounds++)
        {
            Assert.True(rounds < 100, $"After {rounds} rounds the track is at {player.Track.progress}.");
            player.Open(bingos: 2);
            player.Play();
            Assert.False(player.HasPlays);
        }
    }

    /// <summary>Every command is refused once, or every answer gets lost once.</summary>
    [Theory, MemberData(nameof(Groups))]
    public void No_play_is_lost_when_the_server_refuses_or_says_nothing(int group)
    {
        bool refuses = false, loses = false, isOn = false;
        using Play play = Begin(options => options with
        {
            Refuses = _ => isOn && !loses && (refuses = !refuses),
            AlterReply = (_, reply) => isOn && (loses = !loses) ? null : reply,
        });
        var player = new EventGamePlayer(play, group);
        player.Open(bingos: 3);
        isOn = true;
        player.Play();
        isOn = false;
        Assert.False(player.HasPlays);
    }

    [Theory, MemberData(nameof(Groups))]
    public void A_game_that_was_left_goes_on_where_it_was(int group)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            for (int i = 0; i < 4; i++)
            {
                using Play play = Begin(folder: folder);
                var player = new EventGamePlayer(play, group);
                player.Open(bingos: i == 0 ? 3 : 0);
                player.Play(taps: i < 3 ? 2 : int.MaxValue);
                Assert.Equal(i < 3, player.HasPlays);
            }
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Theory, MemberData(nameof(Groups))]
    public void It_can_be_looked_at_without_a_play(int group)
    {
        using Play play = Begin();
        new EventGamePlayer(play, group).Open(bingos: 0, looks: true);
        play.Host.Run(5);
        Assert.NotNull(EventGamePlayer.Game);
        play.Host.Tap(EventGamePlayer.Game.Object.Find("close")!);
        play.Host.Run(1);
        Assert.Null(EventGamePlayer.Game);
    }
}
