/*
 * Shows a team that looks for members and keeps its join button in step with the team. The data
 * comes from a chat line through Begin, or from a letter that calls initialize itself. What the
 * message says is shown first; after the server has answered, the team's own rows are followed,
 * and each change runs determineState again. Unfollow ends this before another team is shown and
 * when the object goes.
 */
namespace Ridar;

/// <summary>A team that looks for members, in a line of the chat or a letter: what it is, and a button that lets the player in.</summary>
public sealed class ChatMessageTeamRecruitment : MonoStateMachine
{
    /// <summary>The line that it stands in; none in a letter.</summary>
    [Field] VuzavoviChatMessage? _chatMessageVuzavovi;
    [Field] Text _minimumLevelText;
    [Field] List<Text> _teamNameTexts;
    [Field] List<Image> _teamIcons, _teamLeagues;
    [Field] SharedAvatar? _fromAvatar;

    /// <summary>Whether a pass code that came along opens the team.</summary>
    [Field] bool _allowInviteOnly;

    Alliance? _alliance;
    int _minLevel;
    string _passCode = "";

    public event Action? onJoined;

    public async void initialize(Map messageData)
    {
        // initialize can run again for another message, so the former team's listeners go first;
        // otherwise its changes would still set the state here.
        Unfollow();
        toState<StateLoadingTeam>();
        _fromAvatar?.make(Text("user_id"));
        // Without a positive id, or when no team is found for it, the whole offer is hidden.
        if (Values.IntOrZero(messageData.GetValueOrDefault("id")) <= 0 || VexmorAuthorityServer.Singleton.get(Text("id"), "alliance") is not Alliance team)
        {
            Object.Active = false;
            return;
        }
        (_alliance, _passCode) = (team, Text("passcode"));
        // The level from the message serves until the team's row changes; Changed then puts the
        // current one in its place.
        ShowLevel(Values.IntOrZero(messageData.GetValueOrDefault("min_level")));
        foreach (Image icon in _teamIcons)
            Alliance.loadAvatar(icon, Text("avatar"));
        foreach (Text name in _teamNameTexts)
            name.Value = Text("name");
        foreach (Image league in _teamLeagues)
            ZEMBTeams.ShowLeague(league, Values.IntOrZero(messageData.GetValueOrDefault("league")));
        await new ServerBase.AlliancesQuickView(team.id);
        // During the wait the object may have been destroyed or given another team, and then this
        // call must not add listeners for the old one.
        if (!Exists(this) || _alliance != team)
            return;
        team.getRowSet("members").OnFrameAfterChange += determineState;
        team.defaultRow.OnFrameAfterChange += Changed;
        Game.Me!.getRowSet("messages").OnFrameAfterChange += determineState; // an invitation may come
        determineState();

        string Text(string key) => Values.Text(messageData.GetValueOrDefault(key));
    }

    /// <summary>
    /// The pass code goes along only where _allowInviteOnly is set; elsewhere an empty one is sent.
    /// </summary>
    public void tapJoin() => ZEMBTeams.JoinTeam(Values.Int(_alliance!.id), _allowInviteOnly ? _passCode : "", reply =>
    {
        if (!reply.wasSuccessful || !Exists(this))
            return;
        Object.GetAbove<SharedChat>()?.setRoom(Constants.Chat.Rooms.Team); // where the others say hello
        determineState();
        onJoined?.Invoke();
    }, null);

    public void tapMessage()
    {
        Object.GetAbove<SharedChatContainer>()?.hideChat();
        ModalAllianceInfo.MakeAlliance(_alliance!, _allowInviteOnly ? _passCode : "");
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _chatMessageVuzavovi?.onQuoteSet += Begin;
    }

    protected override void OnDestroy()
    {
        Unfollow();
        base.OnDestroy();
    }

    void Begin(SocketManager.Quote quote)
    {
        if (Json.ParseMap(quote.metaData) is not { } about)
        {
            Object.Active = false;
            return;
        }
        // initialize reads the writer's id from the same map as the team's data, so it is put in
        // here from the quote.
        about["user_id"] = quote.userId;
        initialize(about);
    }

    void Unfollow()
    {
        // Nothing is followed without a team. Taking off a listener that was not added yet does no
        // harm, so this also works while initialize still waits.
        if (_alliance == null)
            return;
        _alliance.getRowSet("members").OnFrameAfterChange -= determineState;
        _alliance.defaultRow.OnFrameAfterChange -= Changed;
        Game.Me?.getRowSet("messages").OnFrameAfterChange -= determineState;
        _alliance = null;
    }

    void Changed(VexmorRow team)
    {
        ShowLevel(team.getInt("min_level"));
        determineState();
    }

    void ShowLevel(int level)
    {
        // A missing or zero level counts as 1.
        _minLevel = Math.Max(1, level);
        _minimumLevelText.Value = new StringLocalized("From level {0}", _minLevel).value;
    }

    void determineState()
    {
        // The order of the checks decides: the player's own team comes before all else, and a
        // player of level 12 sees StateRequirementsNotMet for a team from level 20, even if it is
        // full as well. With a size of 50, 49 members leave room, while 50 or 0 give
        // StateFullTeam.
        int members = _alliance!.getRowSet("members").count;
        if (_alliance == Game.Me!.alliance)
            toState<StateSameTeam>();
        else if (!ZEMBTeams.IsUnlocked || Game.Me.playerLevel < _minLevel || !ZEMBTeams.LetsIn(_alliance, _allowInviteOnly))
            toState<StateRequirementsNotMet>();
        else if (members > 0 && members < Helpers.settingInt("alliance_size"))
            toState<StateJoinTeam>();
        else
            toState<StateFullTeam>(); // or nobody is left in it
    }

    public sealed class StateLoadingTeam : MonoState<ChatMessageTeamRecruitment>;

    public sealed class StateJoinTeam : MonoState<ChatMessageTeamRecruitment>;

    public sealed class StateFullTeam : MonoState<ChatMessageTeamRecruitment>;

    public sealed class StateSameTeam : MonoState<ChatMessageTeamRecruitment>;

    public sealed class StateRequirementsNotMet : MonoState<ChatMessageTeamRecruitment>;
}
