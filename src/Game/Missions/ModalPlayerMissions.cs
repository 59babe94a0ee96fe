/*
 * Lists the missions of the chosen tab beside the rewards of the days and the track of the week.
 * make picks the daily tab, sets up the days and enters StateActive if both ends are known, else
 * StateLoading. Show refills the list and hooks each mission up with Listen, so a claim pauses the
 * window and ShowClaim plays it, refreshes the tracks and resumes. _dailyMissionsDisplayed and
 * _passOnlyVuzavovis describe the tab that is shown and change together in Show.
 */
namespace Ridar;

/// <summary>
/// The missions of the day and of the week. Daily ones fill the reward of their day; that and the weekly ones bring points, which fill the
/// track of the week. The window closes when the day is over.
/// </summary>
public sealed class ModalPlayerMissions : MissionWindow
{
    const string PlayerMissionsEducationPrefabKey = "modal_education_player_missions";
    const float FilterOnOffsetY = 10, FilterOffOffsetY = -5;

    [Field] PlayerMissionsDisplay _missionsDisplay;
    [Field] Countdown _dailyTimer, _weeklyTimer;

    /// <summary>The first day first.</summary>
    [Field] List<PlayerMissionsDayProgress> _dayProgress;
    [Field] Button _dailyTab, _weeklyTab;
    [Field] SceneObject _dailyAlert, _weeklyAlert;
    [Field] Image _glint;
    [Field] Sound? _glintSfx;
    [Field] SceneObject _info;

    /// <summary>
    /// Missions that were locked when the tab was filled. They stay in it after a pass is bought,
    /// so that ShowPassOnly can reveal them.
    /// </summary>
    readonly List<VuzavoviPlayerMissions> _passOnlyVuzavovis = [];
    /// <summary>
    /// Null before the first Show, so that call fills the list whichever tab it asks for.
    /// </summary>
    bool? _dailyMissionsDisplayed;
    bool _playFTUEMascot;

    static VexmorRow Week => PlayerMissions.WeeklyMissionsPayoutMilestone.vexmorRow;

    PlayerMissionsDayProgress? CurrentDay => _dayProgress.Find(static day => day.isActiveState);

    public static Task Make(Action<ModalPlayerMissions>? initialization = null, string prefabKey = "modal_player_missions") => Make<ModalPlayerMissions>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        // Scaled to zero, the light is out of sight until ShowClaim lets it grow.
        _glint.Object.Scale = default;
        _info.Active = Helpers.GetPrefabRow(PlayerMissionsEducationPrefabKey) != null;
        PlayerMissions.UpdateTracks();
        tapDailyMissions();
        InitializeDays();
        UpdateAlerts();
        Game.Me!.getRowSet(PlayerMissions.DailyMissionsTableName).OnFrameAfterChange += UpdateAlerts;
        Game.Me.getRowSet(PlayerMissions.WeeklyMissionsTableName).OnFrameAfterChange += UpdateAlerts;
        if (PlayerMissions.getNextDailyExpiryDate() != 0 && PlayerMissions.getNextWeeklyExpiryDate() != 0)
            toState<StateActive>();
        else
            toState<StateLoading>();
        if (Week.getInt("new_flag") == 1)
            GreetWeek();
        if (_playFTUEMascot)
        {
            // Say does not pause by itself, so the window is held here and let go when Ridar has
            // left.
            Pause();
            Say("ftue_missions_end_dialogue_2", Resume);
        }
        if (ZEMBTutorials.IsActive("ftue_missions"))
            ZEMBTutorials.TutorialEnd("ftue_missions");
    }

    /// <summary>To be called before it is opened: Ridar tells of the new missions.</summary>
    public void playFTUEMascot() => _playFTUEMascot = true;

    public void tapDailyMissions() => Show(daily: true);

    public void tabWeeklyMissions() => Show(daily: false);

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: PlayerMissionsEducationPrefabKey);

    void Show(bool daily)
    {
        if (_dailyMissionsDisplayed == daily)
            return;
        _dailyMissionsDisplayed = daily;
        ShowTab(_dailyTab, daily);
        ShowTab(_weeklyTab, !daily);
        // Must come before Listen, which adds the locked missions of the new tab.
        _passOnlyVuzavovis.Clear();
        _missionsDisplay.clearMissionsDisplay();
        if (daily)
            _missionsDisplay.fillWithDailyMissions();
        else
            _missionsDisplay.fillWithWeeklyMissions();
        foreach (VuzavoviPlayerMissions mission in _missionsDisplay.getAllVuzavovis())
            Listen(mission);
        HideSurplus();
    }

    static void ShowTab(Button tab, bool chosen)
    {
        tab.Object.Offset = tab.Object.Offset with { Y = chosen ? FilterOnOffsetY : FilterOffOffsetY };
        tab.Object.Find("on")!.Active = chosen;
    }

    protected override void Listen(VuzavoviPlayerMissions mission)
    {
        base.Listen(mission);
        mission.AfterPassClose += ShowPassOnly;
        if (PlayerMissions.IsPassLocked(mission.missionRow))
            _passOnlyVuzavovis.Add(mission);
    }

    /// <summary>Who has no pass sees one of the missions that are for those who have.</summary>
    void HideSurplus()
    {
        // Of three locked missions a player without a pass sees the one at 0; with a pass, all
        // three.
        for (int i = 0; i < _passOnlyVuzavovis.Count; i++)
            _passOnlyVuzavovis[i].Object.Active = i == 0 || Game.Me!.hasPass;
    }

    void ShowPassOnly()
    {
        HideSurplus();
        if (Game.Me!.hasPass)
            foreach (VuzavoviPlayerMissions mission in _passOnlyVuzavovis)
                mission.forceDetectState();
    }

    /// <summary>Light flies from the mission to the reward of its day, and the mission's own reward to its counter.</summary>
    protected override void ShowClaim(VuzavoviPlayerMissions mission, Action toBottom)
    {
        Sequence sequence = new Sequence().Owner(this);
        // The light flies for a daily mission while today's reward is not full; otherwise the
        // sequence starts with the claim itself. progressComplete is from the last showing, before
        // this claim is counted, so the claim that fills the reward still gets its light.
        if (_dailyMissionsDisplayed == true && CurrentDay is { progressComplete: false } day)
        {
            // In turn: placed at the icon, grown to 1 in 0.25 seconds, flown in 0.4, shrunk in
            // 0.3; the day's bar moves after that.
            SceneObject light = _glint.Object;
            sequence.Append(() => light.WorldPosition = mission.icon.Object.WorldPosition)
                .Append(light.ScaleTo(1, 0.25f).Ease(Ease.OutBack)).AppendSound(_glintSfx)
                .Append(() => ABAnimation.bezierTweenTransform(light, 0.4f, mission.icon.Object, day.dailyGlintTarget))
                .AppendInterval(0.4f).Append(light.ScaleTo(0, 0.3f))
                .Append(day.detectState);
        }
        sequence.Append(mission.animateClaim()).Append(() =>
        {
            toBottom();
            // The tracks are brought up to date before Resume, so a tap meets bars in their new
            // state.
            UpdateTracks();
            Resume();
            TryWildPiece();
        });
    }

    void InitializeDays()
    {
        // Zip pairs by position, so _dayProgress must also have the order of its objects in the
        // scene, for detectState goes by SiblingIndex.
        foreach ((PlayerMissionsDayProgress display, PayoutsMilestones day) in _dayProgress.Zip(PlayerMissions.DailyMissionsRows))
        {
            display.initialize(day);
            display.OnClaim += Pause;
            display.OnRefused += Resume;
            display.AfterClaim += () =>
            {
                UpdateTracks();
                Resume();
            };
        }
    }

    /// <summary>
    /// Needs InitializeDays first, as detectState reads the track that initialize sets. Before
    /// StateActive has filled the weekly bars, UpdateMilestones finds none and does nothing.
    /// </summary>
    void UpdateTracks()
    {
        foreach (PlayerMissionsDayProgress day in _dayProgress)
            day.detectState();
        UpdateMilestones();
    }

    void UpdateAlerts()
    {
        _dailyAlert.Active = PlayerMissions.checkMissions(PlayerMissions.DailyMissionsTableName);
        _weeklyAlert.Active = PlayerMissions.checkMissions(PlayerMissions.WeeklyMissionsTableName);
    }

    /// <summary>The last week has paid by itself what its player had not taken.</summary>
    async void GreetWeek()
    {
        // Read before the request goes out, which may change the row. The request is not waited
        // for.
        object leftOver = Week["left_over"];
        _ = new Server.MissionsClearWeeklyNewFlag();
        if (leftOver is List<object?> { Count: > 0 } paid)
            await ModalItemsReceived.MakeLeftOver(VexmorML.Make(paid), new("From last week"));
    }

    /// <summary>A first joker is explained in the lobby.</summary>
    void TryWildPiece()
    {
        // The window closes to the lobby, so that has to be open as well.
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.WildPuzzlePiece.Key) && OpenModals.Any(static modal => modal is ModalLobby))
            close();
    }

    protected override void OnDestroy()
    {
        // The row sets belong to the player and can outlast the window; left on, the handlers
        // would set the alerts of a destroyed one.
        Game.Me!.getRowSet(PlayerMissions.DailyMissionsTableName).OnFrameAfterChange -= UpdateAlerts;
        Game.Me.getRowSet(PlayerMissions.WeeklyMissionsTableName).OnFrameAfterChange -= UpdateAlerts;
        base.OnDestroy();
    }

    abstract class ParentState : MonoState<ModalPlayerMissions>;

    /// <summary>The server has not said yet when the missions end.</summary>
    sealed class StateLoading : ParentState
    {
        public override void frameUpdate()
        {
            if (PlayerMissions.getNextDailyExpiryDate() != 0 || PlayerMissions.getNextWeeklyExpiryDate() != 0)
                _m.toState<StateActive>();
        }
    }

    sealed class StateActive : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m.FillMilestones(PlayerMissions.WeeklyMissionsPayoutMilestone);
            _m.closeAt(PlayerMissions.getNextWeeklyExpiryDate(), _m._weeklyTimer);
            _m.closeAt(PlayerMissions.getNextDailyExpiryDate(), _m._dailyTimer);
        }
    }
}
