/*
 * Compares running missions with the progress that MissionBalances noted before, and plays what
 * they gained. IsDue asks whether Updated yields any; init then has the display fill itself
 * through Make and Add, which leave the items at their old progress and faded out. Show plays one
 * sequence over _missionVuzavovis, so init has to run before it.
 */
namespace Ridar;

/// <summary>The missions that the round has brought on: their bars fill from before to now, and those that it has finished say so.</summary>
public sealed class AnimatedAfterBingoMissions : AnimatedAfterBingo
{
    const int MaxMissionShow = 4;
    const float SlideTime = 0.5f, Height = 100, ReadTime = 0.4f;

    [Field] PlayerMissionsDisplay _missionsDisplay;
    [Field] Template _dayMissionVuzavovi, _weekMissionVuzavovi, _ftueMissionVuzavovi;
    [Field] Sound? _missionsSlideInSfx, _missionsProgressFillSfx;
    [Field] float _animateInInterval = 0.5f;
    [Field] AnimationEase _tweenEase = AnimationEase.EaseOutElasticSoft;

    readonly List<VuzavoviPlayerMissions> _missionVuzavovis = [];

    public override string After => "AnimatedAfterBingoChests";

    static bool IsFirstTime => Helpers.settingBool("ftue_missions") && !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions);

    static IReadOnlyDictionary<VexmorRow, float> Before => BingoGameInfo.playerBalancesBeforeGameEnd!.Of<MissionBalances>().missionProgress;

    /// <summary>Those that count in small steps come first. What was not there before the round is none of its.</summary>
    static IEnumerable<VexmorRow> Updated => Game.Me!.getRowSet(PlayerMissions.DailyMissionsTableName).Concat(Game.Me.getRowSet(PlayerMissions.WeeklyMissionsTableName))
        .Concat(IsFirstTime ? Game.Me.getRowSet(PlayerMissions.FTUEMissionsTableName) : [])
        .Where(static mission => mission.getInt("active") == 1 && !PlayerMissions.IsPassLocked(mission) && Gain(mission) > 0).OrderBy(Gain).Take(MaxMissionShow);

    /// <summary>
    /// Progress is capped at the goal, so play beyond it doesn't count: with a goal of 10, 7 before
    /// and 12 now, the gain is 3. A mission without a type or an earlier figure gives 0, and
    /// Updated drops it.
    /// </summary>
    static double Gain(VexmorRow mission) => mission.type?.getVXM("req_ml") is { } goal && Before.TryGetValue(mission, out float before)
        ? Math.Min(goal.progressHuman(), goal.targetHuman()) - before : 0;

    /// <summary>
    /// The Missions unlock is enough by itself; without it, both the setting and the FTUEMissions
    /// unlock are needed.
    /// </summary>
    public override bool IsDue(BingoGameInfo round) => (Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions) ||
        Helpers.settingBool("ftue_missions") && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.FTUEMissions)) && Updated.Any();

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _missionsDisplay.fillMissionsCustom(Updated, Add, Make);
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
        // The entry exists, since Updated lets through only missions with a gain, and Gain is 0
        // for those that Before doesn't hold.
        item.setProgressCustom(Before[mission]);
        item.doFade(0);
    }

    Sequence Play()
    {
        Sequence sequence = new Sequence().Owner(this).AppendSound(_missionsSlideInSfx), fills = new(), ends = new();
        for (int i = 0; i < _missionVuzavovis.Count; i++)
        {
            VuzavoviPlayerMissions item = _missionVuzavovis[i];
            // With the default interval the third item enters at 2 * 0.5 = 1 s, just as the slide
            // of the second ends.
            sequence.Insert(i * _animateInInterval, () => item.fadeIn(SlideTime)).Insert(i * _animateInInterval, item.content.OffsetYTo(Height, SlideTime).From().Ease(_tweenEase));
            fills.Join(item.animateProgressNew());
            // Only missions whose goal is met by now get a completion; the others just fill.
            if (item.missionTypeRow.getVXM("req_ml").canAfford())
                ends.Join(item.playComplete());
        }
        // The bars fill together once the items are in, and completions wait for them, so none is
        // announced before its bar has moved. The interval leaves time to read.
        return sequence.AppendSound(_missionsProgressFillSfx).Append(fills).Append(ends).AppendInterval(ReadTime);
    }
}
