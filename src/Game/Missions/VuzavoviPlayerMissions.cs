namespace Ridar;

/// <summary>
/// One daily, weekly or first-time mission: what it asks for, how far it is and what it pays. Its button leads to where it is played, or
/// claims it. The window around it says when it moves.
/// </summary>
public sealed partial class VuzavoviPlayerMissions : MonoVuzavovi, ILocalized
{
    public enum RoomType { None = 0, Event = 1, Episode = 2 }

    const int PregameSpriteIndex = 1;

    [Field] Text _description;
    [Field] SharedProgressBar _progressBar;
    [Field] PolishingTextTween _progressText;
    [Field] MLDisplay _payoutDisplay;
    [Field] Image _icon;
    [Field] MissionButton? _buttonStateMachine;

    /// <summary>All that moves when it has been claimed.</summary>
    [Field] SceneObject _content;

    /// <summary>Says that it is for players with a pass.</summary>
    [Field] SceneObject? _passFrame;
    [Field] SceneObject? _alert;

    VexmorMLNode _reqML = null!;
    bool _isReadyShown;

    public VexmorRow missionRow { get; private set; } = null!;
    public TypeRow missionTypeRow { get; private set; } = null!;

    /// <summary>Where light flies off to the reward of the day.</summary>
    public Image icon => _icon;
    public SceneObject content => _content;

    public bool isClaimable => missionRow.getInt("claims") < 1 && missionRow.getInt("active") == 1 && !PlayerMissions.IsPassLocked(missionRow) && _reqML.canAfford();

    string Table => missionTypeRow.table.name;

    public void setMission(VexmorRow mission)
    {
        (missionRow, missionTypeRow) = (mission, mission.type!);
        _reqML = missionTypeRow.getVXM("req_ml");
        _passFrame?.Active = mission.getInt("pass_only") == 1;
        ShowPrize();
        updateLanguage();
        if (Picture() is { } picture)
            Helpers.SetContent(_icon, picture);
        _icon.Enabled = Picture() != null;
        forceDetectState();
    }

    void ShowPrize() => _payoutDisplay.fillDisplay(missionTypeRow.getVXM("payout_ml", Helpers.GetEconomyMultiplier("missions_multiplier")));

    public void updateLanguage()
    {
        if (missionRow == null)
            return;
        string text = new StringLocalized(missionTypeRow.getString("display_description"), Helpers.Number(_reqML.targetHuman())).value;
        if (EventTheme() is { } theme)
            foreach ((string key, object? value) in new Map(theme.getJsonDictionary("mission_vars") ?? []) { ["game_name"] = theme.getString("name") })
                text = text.Replace($"%{key}%", new StringLocalized(Values.Text(value)).value);
        _description.Value = text;
    }

    public void forceDetectState()
    {
        double progress = Math.Min(_reqML.progressHuman(), _reqML.targetHuman());
        _progressText.setText("", $" / {Helpers.Number(_reqML.targetHuman())}");
        _progressText.setValue(progress, PolishingTextTween.AnimationMode.Never);
        _progressBar.fillAmount = Share(progress);
        detectState();
    }

    void detectState()
    {
        _alert?.Active = isClaimable;
        if (PlayerMissions.IsPassLocked(missionRow) || missionRow.getInt("active") != 1)
            toState<StatePassLocked>();
        else if (missionRow.getInt("claims") < 1)
        {
            toState<StateActive>();
            if (isClaimable && !_isReadyShown)
                Object.SiblingIndex = 0;
            _isReadyShown = isClaimable;
            _buttonStateMachine?.toState(isClaimable ? typeof(MissionButton.StateCanClaim) : typeof(MissionButton.StateInProgress));
        }
        else if (Table == PlayerMissions.FTUEMissionsTableName)
            Object.Destroy();
        else if (Table == PlayerMissions.WeeklyMissionsTableName)
        {
            toState<StateActive>();
            _buttonStateMachine?.toState<MissionButton.StateButtonClaimed>();
        }
        else
            toState<StateClaimed>();
    }

    float Share(double progress) => (float)(progress / Math.Max(1, _reqML.targetHuman()));

    /// <summary>Its own, or that of the place where it is played.</summary>
    object? Picture()
    {
        if (missionTypeRow.getString("mission_display_icon") is { Length: > 0 } own)
            return own;
        TypeRow? place = missionTypeRow.getEnum<RoomType>("room_type") == RoomType.Episode ? Helpers.GetCurrentEpisode()?.typeRow : EventTheme();
        return place != null && place.hasColumn("pregame_sprites") && place.getJsonList("pregame_sprites") is { Count: > PregameSpriteIndex } pictures
            ? pictures[PregameSpriteIndex] : null;
    }

    /// <summary>What the mission's event looks like; null when it has none.</summary>
    TypeRow? EventTheme() =>
        missionTypeRow.getEnum<RoomType>("room_type") == RoomType.Event && missionTypeRow.hasColumn("associated_event") &&
        TypeSelect.Select("event_bingo_groups", missionTypeRow.getInt("associated_event")) is { } group ? Helpers.EventTheme(group) : null;

    abstract class ParentState : MonoState<VuzavoviPlayerMissions>;

    /// <summary>Open; weekly ones also when they are claimed.</summary>
    sealed class StateActive : ParentState;

    /// <summary>For players with a pass, or one that comes later.</summary>
    sealed class StatePassLocked : ParentState;
}
