namespace GameServer;

/// <summary>
/// A team, as a command sees it. Who is in it stands in its "members" and in each player's "alliance". Teams of residents are set up
/// when somebody first looks, and what residents did meanwhile is written down then.
/// </summary>
sealed class Team
{
    public const int OpenToAll = 0, InviteOnly = 1, Closed = 2;

    const int ChatRoom = 2, Newcomer = 2, FirstFounded = 2_000_000, LettersOfPassCode = 8;

    const string AllTime = "team_points_all_time";

    /// <summary>What residents had earned for their team before anybody looked, for each of their levels.</summary>
    const int PointsBefore = 50;

    /// <summary>What a member has done for the team. Whoever comes back finds it again.</summary>
    static readonly string[] _scores = [AllTime, "reveals_booster", "zobrik_drops_weekly"];

    /// <summary>Whether a player was at the team's head when they left. They are again when they come back, unless another player is.</summary>
    const string Led = "led";

    readonly Call _call;

    Team(string id, Call call) => (_call, Data) = (call, call.Get("alliance", id));

    public GameObject Data { get; }
    public string Id => Data.Id;
    public RowSet Members => Data["members"];
    public bool IsFull => Members.Count >= Size(_call);
    public int JoinRule => Data.Main.Int("join_rules");

    /// <summary>One that a player has founded.</summary>
    public bool IsFounded => int.Parse(Id) >= FirstFounded;

    DesignTable Ranks => _call.Design["alliance_ranks"];

    /// <summary>The rank of the one who leads.</summary>
    int Head => Ranks.Max(static rank => rank.Id);

    /// <summary>The teams that players have founded, with their names.</summary>
    static RowSet Founded(Call call) => call.Get("directory", "teams")["founded"];

    static int Size(Call call) => Setting(call, "alliance_size");

    public static int Setting(Call call, string name) => call.Design.Setting(name)?.Int("value") ?? 0;

    public static bool MayUse(GameObject player) => player["feature_unlocks"].Find(Unlocks.Teams)?.Int("claims") >= 1;

    /// <summary>Null when there is none of that number.</summary>
    public static Team? Find(string id, Call call)
    {
        if (!Number.TryRead(id, out int number) || number <= 0)
            return null;
        if (Residents.FindTeam(call.Design, id) is { } row)
        {
            Team theirs = Introduce(row, call);
            if (theirs.Data["life"][""]["seen"] == null)
                theirs.Settle(row);
            return theirs.GoOn();
        }
        return Founded(call).Find(id) == null ? null : new Team(id, call).GoOn();
    }

    /// <summary>The team of the command's player, who is there now.</summary>
    public static Team Mine(Call call)
    {
        Team mine = Find(call.Me.Main.Text("alliance"), call) ?? throw new Refusal(ReplyCode.Refused, "the player has no team");
        Row member = mine.Members[call.Me.Id];
        (member["last_active"], member["name"]) = (call.World.Now, call.Me.Main["name"]);
        return mine;
    }

    /// <summary>Every team with what a list shows of it.</summary>
    public static IEnumerable<(Team Team, int Members)> All(Call call)
    {
        foreach (Row founded in Founded(call).ToList())
            if (Find(founded.Key, call) is { } team)
                yield return (team, team.Members.Count);
        foreach (DesignRow row in call.Design["resident_teams"])
            if (Introduce(row, call) is var team)
                yield return (team, team.Members.Count > 0 ? team.Members.Count : call.Design["residents"].Count(resident => resident.Int("team") == row.Id));
    }

    /// <summary>A new one, with the command's player at its head.</summary>
    public static Team Found(Call call)
    {
        RowSet founded = Founded(call);
        int last = Math.Max(FirstFounded, founded.Owner["numbers"][""].Int("last"));
        founded.Owner["numbers"][""]["last"] = last + 1;
        Team team = new(Values.Text(last + 1), call);
        (team.Data.Main["booster"], team.Data["life"][""]["seen"], team.Data["life"][""]["founded"]) = (1, call.World.Now, call.World.Now);
        founded[team.Id]["name"] = "";
        team.Add(call.Me, team.Head);
        team.ResetPassCode();
        return team.GoOn();
    }

    public void Rename(string name)
    {
        Data.Main["name"] = name;
        if (Founded(_call).Find(Id) is { } entry)
            entry["name"] = name;
    }

    /// <summary>Whether somebody knows the code that opens it to them. Only the whole one counts, or it could be guessed letter by letter.</summary>
    public bool IsOpenedBy(string passCode) => JoinRule == InviteOnly && Keys.Same(passCode.ToUpperInvariant(), Data.Personal.Text("passcode"));

    public void ResetPassCode() => Data.Personal["passcode"] = Keys.New()[..LettersOfPassCode].ToUpperInvariant();

    /// <summary>Whether another team is called so.</summary>
    public static bool IsTaken(string name, Call call, string except = "") =>
        Founded(call).Where(team => team.Key != except).Select(static team => team.Text("name"))
            .Concat(call.Design["resident_teams"].Select(row => Introduce(row, call)).Where(team => team.Id != except).Select(static team => team.Data.Main.Text("name")))
            .Any(other => PlayerTexts.LookAlike(other, name));

    static Team Introduce(DesignRow row, Call call)
    {
        Team team = new(Residents.TeamId(row), call);
        if (team.Data.Main["name"] == null)
            (team.Data.Main["name"], team.Data.Main["description"], team.Data.Main["image"],
                    team.Data.Main["booster"], team.Data.Main["min_level"], team.Data.Main["tournament_5_league"]) =
                (row["name"], row["motto"], row["logo"], 1, 1, row["league"]);
        return team;
    }

    /// <summary>Its residents come in. The best of them lead.</summary>
    void Settle(DesignRow row)
    {
        Data["life"][""]["seen"] = 0;
        ResetPassCode();
        foreach (DesignRow resident in _call.Design["residents"].Where(resident => resident.Int("team") == row.Id)
                     .OrderByDescending(static resident => resident.Int("level")))
            if (Residents.Player(Residents.Id(resident), _call) is { } player && player.Main.Text("alliance") == Id)
            {
                Add(player, Members.Count switch { 0 => 4, < 3 => 3, _ => Newcomer });
                Members[player.Id][AllTime] = resident.Int("level") * PointsBefore;
            }
    }

    Team GoOn()
    {
        new TeamLife(this, _call).GoOn();
        return this;
    }

    public void Add(GameObject player, int rank = Newcomer)
    {
        Row member = Members[player.Id], before = player["team_scores"][Id];
        (member["name"], member["rank"], member["rank_time"], member["last_active"]) = (player.Main["name"], rank, _call.World.Now, _call.World.Now);
        bool sameWeek = before.Int("week") == Data["life"][""].Int("week");
        foreach (string score in _scores)
            member[score] = score == _scores[0] || sameWeek ? before.Long(score) : 0;
        if (before.Int(Led) == 1 && Members.FirstOrDefault(other => other.Int("rank") == Head) is { } head && IsResident(head))
        {
            SetRank(head, Head - 1);
            SetRank(member, Head);
        }
        player.Main["alliance"] = int.Parse(Id);
        _call.Afterwards.Add(() => _call.World.Chat.ChangeTeam(player.Id, Id));
        player.Personal["last_teams_booster_seen"] = Data.Main.Int("booster");
        if (Data["invited"].Find(player.Id) is { } invitation)
            TakeBack(invitation);
    }

    /// <summary>Somebody goes, and the others read of it.</summary>
    public void Leave(GameObject player)
    {
        Remove(player.Id);
        Announce("alliance_chat_member_leave", player.Id, words: player.Main.Text("name"));
        TellOthers();
        if (player == _call.Me)
            return;
        Tell(player.Id);
    }

    public void Remove(string player)
    {
        if (Members.Find(player) is not { } member)
            return;
        GameObject gone = _call.Get("user", player);
        Row kept = gone["team_scores"][Id];
        foreach (string score in _scores)
            kept[score] = member.Long(score);
        kept["week"] = Data["life"][""].Int("week");
        kept[Led] = member.Int("rank") == Head ? 1 : 0;
        Members.Delete(member);
        if (gone.Main.Text("alliance") == Id)
        {
            (gone.Main["alliance"], gone.Personal["last_teams_booster_seen"]) = (0, 0);
            _call.Afterwards.Add(() => _call.World.Chat.ChangeTeam(player, ""));
        }
        if (Members.Count > 0)
            FillRanks();
        else if (Founded(_call).Find(Id) is { } entry)
        {
            Founded(_call).Delete(entry);
            _call.Afterwards.Add(() => _call.World.Chat.TellAll("teamGone", new() { ["team"] = Id }));
            foreach (Row invitation in Data["invited"].ToList())
                TakeBack(invitation);
        }
    }

    /// <summary>The letter that invites somebody is gone, too.</summary>
    void TakeBack(Row invitation)
    {
        GameObject player = _call.Get("user", invitation.Key);
        if (player["messages"].Find(invitation.Int("letter")) is { } letter)
        {
            player["messages"].Delete(letter);
            Tell(player.Id);
        }
        Data["invited"].Delete(invitation);
    }

    /// <summary>What the rank of a member allows, as the table "alliance_ranks" says it.</summary>
    public int Right(string player, string right) => Members.Find(player) is { } member ? Ranks[member.Int("rank")]?.Int(right) ?? 0 : 0;

    public void Need(string right)
    {
        if (Right(_call.Me.Id, right) < 1)
            throw new Refusal(ReplyCode.Refused, "the player's rank doesn't allow it");
    }

    public bool HasRoomAt(DesignRow rank) => rank.Int("max_count") is -1 or 0 || Members.Count(member => member.Int("rank") == rank.Id) < rank.Int("max_count");

    public void SetRank(Row member, int rank) => (member["rank"], member["rank_time"]) = (rank, _call.World.Now);

    /// <summary>
    /// Moves up whoever is next where a rank has too few, such as after its head has left: players before residents, and nobody who would
    /// have to step down again at once, as long as there are others.
    /// </summary>
    public void FillRanks()
    {
        foreach (DesignRow rank in Ranks.OrderByDescending(static rank => rank.Id))
            while (Members.Count(member => member.Int("rank") == rank.Id) < rank.Int("min_count") &&
                   Members.Where(member => member.Int("rank") < rank.Id).OrderBy(member => IsIdle(member, rank, "idle_demote")).ThenBy(IsResident)
                       .ThenByDescending(static member => member.Int("rank")).ThenByDescending(static member => member.Long("team_points_all_time")).FirstOrDefault() is { } next)
                SetRank(next, rank.Id);
    }

    public bool IsResident(Row member) => Residents.Find(_call.Design, member.Key) != null;

    /// <summary>Whether a member has been away for longer than that rule of their rank allows.</summary>
    public bool IsIdle(Row member, string rule) => Ranks[member.Int("rank")] is { } rank && IsIdle(member, rank, rule);

    bool IsIdle(Row member, DesignRow rank, string rule) => rank.Int(rule) > 0 && _call.World.Now - member.Int("last_active") > rank.Int(rule);

    public DesignRow? RankAbove(Row member) => Ranks[member.Int("rank") + 1];

    /// <summary>Lets somebody's game look at the team again, because another player did something for them or about them.</summary>
    public void Tell(string player) => _call.Afterwards.Add(() => _call.World.Chat.Tell(player, "teamSync"));

    /// <summary>The same for all others who are in it now.</summary>
    public void TellOthers() => _call.Afterwards.Add(() => _call.World.Chat.TellTeam(Id, "teamSync", _call.Me.Id));

    /// <summary>Says something of a player in the team's room. The words are put into the text's places.</summary>
    public void Announce(string text, string about, int kind = 1, string metaData = "", params List<object?> words) =>
        _call.Afterwards.Add(() => _call.World.Chat.Rooms.Announce(ChatRoom, Id, text, about, kind, metaData, words));

    /// <summary>Everything that the game shows of it, also what only members may see.</summary>
    public void Show()
    {
        _call.Resynced.AddRange(Data.All(_call.World.RowSets.Of("alliance")));
        foreach (Row member in Members)
            if (member.Key != _call.Me.Id && _call.Get("user", member.Key) is var player)
                _call.Resynced.AddRange([player["users"], player["payouts_milestones"], player["name_tags"]]);
    }
}
