namespace Ridar;

/// <summary>The missions that the round has brought on: their bars fill, and those that it has finished say so.</summary>
public sealed class AnimatedAfterBingoMissions : AnimatedAfterBingo
{
    const int MaxMissionShow = 4;
    const float FadeTime = 0.3f;

    [Field] PlayerMissionsDisplay _missionsDisplay;
    [Field] Template _dayMissionVuzavovi, _weekMissionVuzavovi, _ftueMissionVuzavovi;
    [Field] Sound? _missionsSlideInSfx, _missionsProgressFillSfx;
    [Field] float _animateInInterval = 0.5f;

    readonly List<VuzavoviPlayerMissions> _missionVuzavovis = [];
    List<VexmorRow> _updatedMissions = [];
    IReadOnlyDictionary<VexmorRow, float> _before = null!;

    public override string After => "AnimatedAfterBingoChests";

    static bool IsFirstTime => Helpers.settingBool("ftue_missions") && !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions);

    public override bool IsDue(BingoGameInfo round) => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions) ||
        Helpers.settingBool("ftue_missions") && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.FTUEMissions);

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _before = modalPostGame.playerBalance.Of<MissionBalances>().missionProgress;
        IEnumerable<VexmorRow> missions = Game.Me!.getRowSet(PlayerMissions.DailyMissionsTableName).Concat(Game.Me.getRowSet(PlayerMissions.WeeklyMissionsTableName));
        if (IsFirstTime)
            missions = missions.Concat(Game.Me.getRowSet(PlayerMissions.FTUEMissionsTableName));
        _updatedMissions = [.. missions.Where(mission => mission.getInt("active") == 1 && !PlayerMissions.IsPassLocked(mission) && Gain(mission) > 0).OrderByDescending(Gain).Take(MaxMissionShow)];
        _missionsDisplay.fillMissionsCustom(_updatedMissions, Add, Make);
        Object.Active = _updatedMissions.Count > 0;
    }

    protected override Task Show() => _updatedMissions.Count == 0 ? Task.CompletedTask : Seen(Play());

    /// <summary>As a share of what the mission asks for. What was not there before the round has none.</summary>
    float Gain(VexmorRow mission) => mission.type?.getVXM("req_ml") is { } goal && _before.TryGetValue(mission, out float before)
        ? (float)((Math.Min(goal.progressHuman(), goal.targetHuman()) - before) / Math.Max(1, goal.targetHuman()))
        : 0;

    VuzavoviPlayerMissions? Make(VexmorRow mission) => (mission.type!.table.name switch
    {
        PlayerMissions.WeeklyMissionsTableName => _weekMissionVuzavovi,
        PlayerMissions.FTUEMissionsTableName => _ftueMissionVuzavovi,
        _ => _dayMissionVuzavovi,
    }).Create().Get<VuzavoviPlayerMissions>();

    void Add(VuzavoviPlayerMissions item, VexmorRow mission)
    {
        _missionVuzavovis.Add(item);
        item.setMission(mission);
        item.setProgressCustom(_before[mission]);
        item.doFade(0);
    }

    Sequence Play()
    {
        Sequence sequence = new Sequence().Owner(this).AppendSound(_missionsSlideInSfx);
        for (int i = 0; i < _missionVuzavovis.Count; i++)
        {
            VuzavoviPlayerMissions item = _missionVuzavovis[i];
            sequence.Insert(i * _animateInInterval, () => item.fadeIn(FadeTime)).Insert(i * _animateInInterval, item.Object.ScaleTo(0.9f, FadeTime).From().Ease(Ease.OutBack));
        }
        sequence.AppendSound(_missionsProgressFillSfx);
        Sequence fills = new(), ends = new();
        foreach (VuzavoviPlayerMissions item in _missionVuzavovis)
        {
            fills.Join(item.animateProgressNew());
            if (item.missionTypeRow.getVXM("req_ml").canAfford())
                ends.Join(item.playComplete());
        }
        return sequence.Append(fills).Append(ends);
    }
}
