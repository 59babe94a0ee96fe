/*
 * Fills a server with ten fixed players and lets a test act for any of them through the one
 * connection that it has. Come has to run first, since it creates the accounts; after that Let
 * wraps a command and its fields into InTheirName, which runs it on the server as that player.
 * Has, Found, Stand, Enter, Reveal and Say are built on Let, so a refused command fails the test
 * at once. Join, InTheirName and SayAloud are the server's side, and are called by their class
 * names.
 */
using GameServer;

namespace GameTests;

/// <summary>
/// Players who are the same each time, and no two alike, on a server without anybody else. They do what their games would ask for:
/// <c>Company.Let(play, Company.Ben, "FriendsListAsk", ("userId", Game.Me!.id))</c>.
/// </summary>
static class Company
{
    /// <summary>
    /// Numbers written as text: the server reads them as long, and tests also parse them as int for
    /// requests that want a number.
    /// </summary>
    public const string Ada = "200000001", Ben = "200000002", Cleo = "200000003", Dina = "200000004", Emil = "200000005", Fay = "200000006",
        Gus = "200000007", Hana = "200000008", Ivo = "200000009", Jule = "200000010";

    /// <summary>Emil has never left the first league.</summary>
    static readonly (string Id, string Name, string Picture, int Level, int League)[] _all =
    [
        (Ada, "Ada", "avatar/owl", 31, 5), (Ben, "Ben", "avatar/bear", 9, 2), (Cleo, "Cleo", "avatar/cat", 17, 3), (Dina, "Dina", "avatar/frog", 24, 4),
        (Emil, "Emil", "avatar/pig", 12, 0), (Fay, "Fay", "avatar/lion", 42, 6), (Gus, "Gus", "avatar/fox", 28, 5), (Hana, "Hana", "avatar/panda", 19, 3),
        (Ivo, "Ivo", "avatar/koala", 37, 6), (Jule, "Jule", "avatar/tiger", 22, 4),
    ];

    /// <summary>Residents go on with their lives: what they do hangs on the hour.</summary>
    public static ServerOptions Alone(ServerOptions options) => Design.Dye(Give.Allow(Design.With(
        ("residents", """{"name": "text", "avatar": "text", "level": "int", "rounds_a_day": "int", "skill": "number", "first_hour": "int", "team": "int"}"""),
        ("resident_teams", """{"name": "text", "motto": "text", "logo": "int", "league": "int"}""")))(options));

    /// <summary>They begin to play, and have come as far as they will.</summary>
    public static void Come(Play play)
    {
        foreach ((string id, string name, string picture, int level, int league) in _all)
        {
            // The account has to exist before Has can act in its name.
            play.Ask(done => _ = new Sent(nameof(Join), ("id", id), ("name", name), ("picture", picture), _ => done()));
            Has(play, id, "payouts_milestones", 1, "claims", level);
            Has(play, id, "users", "", "tournament_1_league", league);
            Has(play, id, "feature_unlocks", 16, "claims", 1);
            Has(play, id, "currencies", 1, "amount", 9000);
        }
    }

    /// <summary>
    /// Sets the value by running the Give command as that player. An empty key is passed for tables
    /// such as "users"; with isOfTeam the value goes to the player's team, so they must be in one.
    /// </summary>
    public static void Has(Play play, string who, string rowSet, object key, string column, int value, bool isOfTeam = false) =>
        Let(play, who, nameof(Give), ("rowSet", rowSet), ("key", key), ("column", column), ("value", value), ("team", isOfTeam ? 1 : 0));

    /// <param name="won">How often the team was first; it has more of the other trophies.</param>
    public static void Found(Play play, string who, string name, string motto, int logo, int level, int points, int won, int league)
    {
        // The team is created first, because the points, the league and the trophies below are
        // written to the team of its founder.
        Let(play, who, "AlliancesCreate", ("name", name), ("joinRules", 0), ("news", ""), ("description", motto), ("avatarId", logo), ("minLevel", level));
        Stand(play, who, points, league);
        // The squares keep the four amounts apart: with won = 2 they are 3, 6, 11 and 18.
        for (int place = 1; place <= 4; place++)
            Has(play, who, "teams_trophies", place, "amount", won + place * place, isOfTeam: true);
    }

    /// <summary>How far somebody's team is this week, and in which league.</summary>
    public static void Stand(Play play, string who, int points, int league)
    {
        Has(play, who, "currencies", Constants.Currencies.TeamPoints, "amount", points, isOfTeam: true);
        Has(play, who, "alliances", "", "tournament_5_league", league, isOfTeam: true);
    }

    public static void Enter(Play play, string who, string team) => Let(play, who, "AlliancesJoin", ("allianceId", team), ("passcode", ""));

    /// <summary>Somebody finds what the day has, so many times.</summary>
    public static void Reveal(Play play, string who, int times)
    {
        // The week is the highest id among the joins of the local player's team. So the local
        // player has to be in a team that has joined one, or this throws.
        int week = Game.Me!.alliance!.getRowSet("tournament_joins").Max(static join => join.getInt("id"));
        // The local player starts the week too, since today's item is looked up in their own rows
        // further down.
        play.Ask(done => _ = new Server.TeamsCollectionStart(week, after: _ => done()));
        Let(play, who, "TeamsCollectionStart", ("schedulerId", week));
        // Each of the five symbols is there as often as there are to be reveals; the claim below
        // asks for all that are available in one go.
        for (int symbol = 1; symbol <= 5; symbol++)
            Has(play, who, "teams_collection_symbols", symbol, "amount", times);
        // The first item that hasn't ended yet is today's; those of earlier days lie before it.
        int today = Game.Me.getRowSet("teams_collection_items").First(static item => item.getInt("end_time") > ServerTime.Now).getInt("type");
        Let(play, who, "ExchangesComplete", ("exchangesTypeId", Constants.ExchangeIds.TeamsCollectionItems), ("exchangeTypeId", today), ("exchangeAllAvailable", 1));
    }

    public static void Let(Play play, string who, string command, params (string Name, object Value)[] fields)
    {
        ServerRequest? reply = null;
        // The fields travel as one piece of JSON, all values as text, because Sent takes exactly
        // three fields and commands differ in how many they need.
        play.Ask(done => _ = new Sent(nameof(InTheirName), ("who", who), ("does", command),
            ("fields", Json.Write(fields.ToDictionary(static field => field.Name, static field => (object?)Values.Text(field.Value)))), answer =>
            {
                reply = answer;
                done();
            }));
        // The message quotes the latest refusal in the server's log, which tells more than the
        // name of the command.
        Assert.True(reply!.wasSuccessful, $"{command} was refused: {play.Lines.FindLast(static line => line.Contains("refused"))}");
    }

    /// <param name="room">The row of "chat_rooms".</param>
    /// <param name="kind">The row of "chat_messages".</param>
    public static void Say(Play play, string who, int room, string words, int kind = Constants.Chat.Messages.Default) =>
        Let(play, who, nameof(SayAloud), ("room", room), ("words", words), ("kind", kind));

    sealed class Sent(string command, (string, object) one, (string, object) two, (string, object) three, Action<ServerRequest> after)
        : ServerBase.ServerCommand(command, null, after, one, two, three);
}

sealed class Join : Command
{
    protected override void Run()
    {
        // The account is written straight to the database, with a digest of the id as its key, and
        // then the player is fetched by that id to be named.
        World.Database.Run("insert into accounts (id, key, created) values (?1, ?2, ?3)", Int("id"), Keys.Digest(Text("id")), Now);
        GameObject player = Get("user", Text("id"));
        (player.Main["name"], player.Main["image"], player.Personal["create_time"]) = (Text("name"), Text("picture"), Now);
    }
}

/// <summary>A command of somebody else, as if their game had sent it.</summary>
sealed class InTheirName : Command
{
    protected override void Run()
    {
        string who = Text("who");
        // Values become text again, as the command would find them in a request.
        Dictionary<string, string> fields = Json.ParseMap(Text("fields"))!.ToDictionary(static field => field.Key, static field => Values.Text(field.Value));
        // A call of its own, with the other player's number, so that the command sees them and not
        // the sender as the one who acts.
        GameServer.Call call = new(World, long.Parse(who), new(fields), new(World, who));
        World.Features.Command(Text("does")).Run(call);
        // The inner call has to be saved here. What it wants done afterwards is handed to the
        // outer call, which would otherwise know nothing of it.
        call.Save();
        Call.Afterwards.AddRange(call.Afterwards);
    }
}

sealed class SayAloud : Command
{
    protected override void Run()
    {
        // A connection without a socket, good for speaking only. A team of "0" means none and
        // becomes an empty text.
        ChatConnection voice = new(null!, null!, World.Waiting) { Player = Me.Id, Language = "en", Team = Me.Main.Text("alliance") is var team and not "0" ? team : "" };
        voice.Show(Me.Main);
        World.Chat.Rooms.JoinAll(voice);
        // Rooms are known only after JoinAll. Somebody without a room of this kind, such as a
        // team's room without a team, ends in an exception here.
        string room = voice.Rooms.Find(room => room.Kind == Int("room"))!.Name;
        Map line = new() { ["room"] = room, ["body"] = Text("words"), ["message_id"] = Int("kind") };
        // The line is spoken in a later turn, so the voice has to stay in its rooms until then;
        // that is why it leaves inside the turn and not after this call.
        World.Turns.Take(new(Call.Post.From, WaitingLine.Kinds.Chat), () => // when this command is over
        {
            World.Chat.Rooms.Speak(voice, line);
            World.Chat.Rooms.LeaveAll(voice);
            return true;
        }, default);
    }
}
