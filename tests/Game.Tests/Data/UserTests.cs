/*
 * Checks what is told to the analytics service about the player, and what a team says of itself.
 * `Notes` takes the service's place and keeps each call as a line, while `Receive` hands in one
 * row as the server would send it. The first test relies on its order: the terms are unaccepted
 * and `Notes` is in place before the scene loads, so that the silence before acceptance can be
 * seen.
 */
namespace GameTests;

/// <summary>What players and teams say about themselves, and what the analytics services are told of the player.</summary>
public class UserTests
{
    sealed class Notes : IMeasuringService
    {
        public bool IsEnabled { get; set; }
        public List<string> Lines { get; } = [];

        public void Event(string name, Map? data) => Lines.Add(name);

        public void Attribute(string name, object value) => Lines.Add($"{name} = {Values.Text(value)}");
    }

    static void Receive(string type, string id, string rowSet, string key, string data) => ServerRequest.ProcessResponse(Json.ParseMap(
        $$"""{"ins": [{"0": "update", "meta": {"object": "{{type}}", "object_id": "{{id}}", "row_set": "{{rowSet}}", "key": "{{key}}"}, "data": {{data}}}]}""")!);

    [Fact]
    public void Attributes_follow_the_rows_of_the_player_alone()
    {
        using var play = new Play(Give.Allow());
        Give.Cell(play, "personal", "", "tos_accepted", 0);
        Notes notes = new();
        MeasuringServices.Messages = notes;
        Scene.Load("Game");
        play.Host.Until(() => BootStrap.Complete);
        string me = Game.Me!.id;
        Assert.Empty(notes.Lines);
        play.Ask(static done => _ = new ServerBase.TermsAccept(_ => done()));
        Assert.Contains("player_level = 1", notes.Lines);

        notes.Lines.Clear();
        Receive("user", me, "users", "", """{"name": "Mia", "alliance": 5, "vip_tier_id": 4}""");
        Receive("user", me, "users", "", """{"name": "Mia", "alliance": 5, "vip_tier_id": 4}""");
        Receive("user", "1", "users", "", """{"name": "Ben", "alliance": 6}""");
        // The same row came twice: the alliance is told once, as it did not change, but the tier
        // at each update. Ben's row, which belongs to another player, tells nothing.
        Assert.Equal(["player_alliance = 5", "vip_tier = 4", "vip_tier = 4"], notes.Lines);
        Assert.Equal("qx_zemb_vip_4", Game.Me.GetSupportTags()[0]);

        notes.Lines.Clear();
        Receive("user", me, "expirables", "1", """{"type": 3, "expiry": 100}""");
        Receive("user", me, "expirables", "2", """{"type": 3, "expiry": 200}""");
        play.Host.Step();
        // Two rows of type 3 give one line, with the later expiry of 200, so they are gathered by
        // type before being told.
        Assert.Equal("expirable_3_last_expire_time = 200", Assert.Single(notes.Lines));
    }

    [Fact]
    public void A_team_that_was_never_sent_is_empty()
    {
        using var play = new Play();
        Alliance team = VexmorAuthorityServer.Singleton.get<Alliance>("5")!;
        // A team without rows can still be asked: its name reads as "0" and its numbers as 0, so
        // callers get no null or exception here.
        Assert.Equal(("0", 0, "", 0), (team.name, team.joinRules, team.descriptionPrivate, team.rank));
        Receive("alliance", "5", "alliances", "", """{"name": "Owls", "booster": -1}""");
        // The player's rank is taken from the team's member row stored under the player's own id.
        Receive("alliance", "5", "members", Game.Me!.id, $$"""{"userid": {{Game.Me.id}}, "rank": 3}""");
        TypeSelect.Singleton.append("teams_boosters", Json.ParseMap("""{"1": {}}"""));
        // A booster of -1 still leads to booster row 1.
        Assert.Equal(("Owls", 3, 1), (team.name, team.rank, team.booster!.id));
    }
}
