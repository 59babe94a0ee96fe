namespace Ridar;

/// <summary>The missions that the round has finished: their bars fill up, and they say so.</summary>
public sealed class AnimatedAfterBingoMissions : AnimatedAfterBingo
{
    const int MaxMissionShow = 4;
    const float FadeTime = 0.3f;

    [Field] PlayerMissionsDisplay _missionsDisplay;
    [Field] Template _dayMissionVuzavovi, _weekMissionVuzavovi, _ftueMissionVuzavovi;
    [Field] Sound? _missionsSlideInSfx, _missionsProgressFillSfx;
    [Field] float _animateInInterval = 0.2f;

    readonly List<VuzavoviPlayerMissions> _missionVuzavovis = [];

    public override string After => "AnimatedAfterBingoChests";

    static bool IsFirstTime => Helpers.settingBool("ftue_missions") && !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions);

    static IReadOnlyDictionary<VexmorRow, float> Before => BingoGameInfo.playerBalancesBeforeGameEnd!.Of<MissionBalances>().missionProgress;

    /// <summary>What was not there before the round is none of its.</summary>
    static IEnumerable<VexmorRow> Finished => Game.Me!.getRowSet(PlayerMissions.DailyMissionsTableName).Concat(Game.Me.getRowSet(PlayerMissions.WeeklyMissionsTableName))
        .Concat(IsFirstTime ? Game.Me.getRowSet(PlayerMissions.FTUEMissionsTableName) : [])
        .Where(static mission => mission.getInt("active") == 1 && !PlayerMissions.IsPassLocked(mission) && mission.type?.getVXM("req_ml") is { } goal && goal.canAfford() &&
            Before.TryGetValue(mission, out float before) && before < goal.targetHuman());

    public override bool IsDue(BingoGameInfo round) => (Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions) ||
        Helpers.settingBool("ftue_missions") && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.FTUEMissions)) && Finished.Any();

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _missionsDisplay.fillMissionsCustom([.. Finished.Take(MaxMissionShow)], Add, Make);
    }

    protected override Task Show() => Seen(Play());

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
        item.setProgressCustom(Before[mission]);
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
            ends.Join(item.playComplete());
        }
        return sequence.Append(fills).Append(ends);
    }
}
