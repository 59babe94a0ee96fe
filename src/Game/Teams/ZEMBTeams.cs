namespace Ridar;

/// <summary>What players do with teams, from whatever screen: join one, leave it, ask others into theirs.</summary>
public static class ZEMBTeams
{
    const int TeamsEventThread = 9, LeagueOfTeams = 5;
    const int Gone = -8, LevelTooLow = -7, Full = -6, IsClosed = -5, NeedsInvitation = -4, InvitedAlready = -5;

    /// <summary>What players read of a team that nobody is left in.</summary>
    internal const string NoLongerThere = "This team doesn't exist any more.";

    static string _allianceId = "";

    static ZEMBTeams() => Statics.OnReset(static () => (_allianceId, OnTeamChanged) = ("", null));

    /// <summary>The player's team is another one, or another may do other things in it.</summary>
    public static event Action? OnTeamChanged;

    public static bool IsUnlocked => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Teams);

    /// <summary>When teams open to the player.</summary>
    internal static string Opening => (Helpers.OpensLater(Constants.ExchangeNodeIds.FeatureUnlocks.Teams) ??
        new("teams_feature_locked_level_text", Helpers.GetFeatureUnlockLevel(Constants.ExchangeNodeIds.FeatureUnlocks.Teams))).value;

    /// <summary>What a team says of itself: in the player's language where the team is one of the game's own.</summary>
    internal static string Motto(string description) => Localizations2.Get($"motto: {description}") is { Length: > 0 } known ? known : description;

    /// <summary>Whether its rule lets the player in, who may know its pass code, or have a letter that invites them.</summary>
    internal static bool LetsIn(Alliance team, bool hasPassCode) =>
        team.joinRules == Constants.Teams.JoinRules.Open || team.joinRules == Constants.Teams.JoinRules.InviteOnly && (hasPassCode || IsInvited(team));

    static bool IsInvited(Alliance team) => Game.Me!.getRowSet("messages").Any(letter => letter.getInt("folder") == Constants.Messages.Folders.TeamsRecruitment &&
        Values.Text(Json.ParseMap(letter.getString("metadata"))?.GetValueOrDefault("id")) == team.id);

    internal static void TellOfChange() => OnTeamChanged?.Invoke();

    /// <param name="confirmCallback">Gets the reply, whatever it is.</param>
    /// <param name="closeCallback">The player would rather stay where they are.</param>
    public static void JoinTeam(int id, string passCode, Reply? confirmCallback, Action? closeCallback)
    {
        if (!IsUnlocked)
            return;
        _allianceId = Values.Text(id);
        if (Game.Me!.alliance is { } mine && VexmorAuthorityServer.Singleton.get(_allianceId, "alliance") is Alliance other)
            ModalConfirm.Make(new("modal_alliance_info_join_new_club_confirm", Text.Literal(mine.name), Text.Literal(other.name)), Join, closeCallback,
                static modal => modal.setLayer(CanvasManager.Layer.DoNotDestroy));
        else
            Join();

        void Join() => _ = new ServerBase.AlliancesJoin(id, passCode, reply =>
        {
            confirmCallback?.Invoke(reply);
            if (reply.wasSuccessful)
                Announce();
            else
                Say(reply.code switch
                {
                    Gone => NoLongerThere,
                    LevelTooLow => "team_join_failed_level_message",
                    Full => "team_join_failed_full_message",
                    IsClosed => "teams_closed_fail",
                    NeedsInvitation => "teams_invite_only_fail",
                    _ => "generic_game_error_message",
                });
        });
    }

    public static void LeaveTeam(Reply? onBeforeProcess, Reply? onAfterProcess)
    {
        _allianceId = Game.Me!.alliance?.id ?? "";
        _ = new ServerBase.AlliancesLeave(onAfterProcess, reply =>
        {
            onBeforeProcess?.Invoke(reply);
            if (!ModalMessage.TellsRefusal(reply))
                Announce();
        });
    }

    public static void InviteUser(int receiverId, Reply? callback) => _ = new Server.TeamsInvite(receiverId, reply =>
    {
        callback?.Invoke(reply);
        if (reply.wasSuccessful)
            SocketManager.P2PSendMessage(Values.Text(reply.parsed!.GetValueOrDefault("receiver_id")), "MSG_SYNC");
        else if (reply.code == InvitedAlready)
            ModalMessage.Refuse(new("message_team_invite_already_sent"));
        else if (reply.code != ReplyCode.NoSession)
            ModalMessage.Refuse(new("You can't invite {0} right now.", Text.Literal(VexmorAuthorityServer.Singleton.get<User>(Values.Text(receiverId))!.name)));
    });

    /// <summary>The player has given somebody one of their symbols, or tried to: both learn what became of it.</summary>
    public static Task TellOfGift(User who, ServerRequest reply)
    {
        if (!reply.wasSuccessful)
            return ModalMessage.Refuse(new("{0} can't accept this gift right now.", Text.Literal(who.name)));
        SocketManager.P2PSendMessage(who.id, "MSG_SYNC");
        SoundPlayer.PlaySound("kit/claim");
        return ModalMessage.Make(new("Your gift is on its way to {0}!", Text.Literal(who.name)));
    }

    /// <summary>Gives -1 when none is known.</summary>
    public static void GetNextTeamsEventStartTime(Action<int>? callback) => _ = new ServerBase.SchedulerGetNextEvent(TeamsEventThread,
        reply => callback?.Invoke(reply.wasSuccessful && reply.parsed!.GetValueOrDefault("event") is Map next ? next.GetValueForKey("start_time", -1) : -1));

    /// <summary>The games of others learn that this team has changed. What its members read of it comes from the server.</summary>
    internal static void Announce(string? team = null)
    {
        TellOfChange();
        SocketManager.InjectChatMessage(SocketManager.Quote.MessageType.System, Constants.Chat.Rooms.Global, "",
            Constants.Chat.Messages.TeamRecruitmentJoined, team ?? _allianceId);
    }

    /// <summary>The badge of a league of teams; none for whoever has not played there.</summary>
    public static void ShowLeague(Image badge, int league)
    {
        TypeRow? row = league > 0
            ? TypeSelect.Select("tournament_leagues")?.where("tournament_id", "=", LeagueOfTeams).where("league_id", "=", league).rows.FirstOrDefault() : null;
        badge.Object.Active = row != null;
        if (row != null)
            Helpers.SetContent(badge, row.getJsonDictionary("content")!["icon"]);
    }

    internal static void Say(string text) => ModalMessage.Refuse(new(text), static modal => modal.setLayer(CanvasManager.Layer.DoNotDestroy));
}
