/*
 * Plays the gain in season pass points after a round. IsDue() wants points in the round's end
 * result and a track with milestones. init() then sets logo, level and bar to the balance from
 * before the round, and Show() animates from there to the present state of the track. LevelBefore
 * is the common starting point of both, so the animation begins where the still picture stood.
 */
using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>The points that a round has brought for the season's pass fly into its bar, which fills level by level.</summary>
public sealed class AnimatedAfterBingoEventSeasons : AnimatedAfterBingo
{
    const float GlintTime = 0.5f, ShrinkTime = 0.25f, FillTime = 0.4f, PopTime = 0.3f;

    /// <summary>Where a round brings more levels than that, each comes faster.</summary>
    const float FewLevels = 3;

    [Field] Image _seasonLogo;
    [Field] MLDisplay _passPointDisplay;
    [Field] Glint _glint;
    [Field] SharedProgressBar _progressFill;

    /// <summary>The points within the level, and how many it takes.</summary>
    [Field] PolishingTextTween _progressTextTween;
    [Field] Text _upcomingLevel;
    [Field] SceneObject _rankParent;
    [Field] Particles _updateEffect;
    [Field] Sound? _eventPointsBurstSfx, _progressBarSfx, _counterUpSfx;

    public override string After => "AnimatedAfterBingoChests";

    static PayoutsMilestones? Track => TypeSelect.Select("payouts_milestones", Constants.PayoutsMilestones.SeasonPassPremium) == null
        ? null : PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassPremium);

    /// <summary>Those of all bingos together.</summary>
    static VexmorMLNode Points(BingoGameInfo round)
    {
        // A round without an end result, or without this key, counts as an empty list.
        VexmorMLNode points = VexmorML.Make("[]");
        points.merge(VexmorML.Make(round.bingoGameEndResult?.parsed?.GetValueOrDefault("seasons_pass_points_payout") ?? "[]"));
        return points;
    }

    public override bool IsDue(BingoGameInfo round) => Points(round).target() > 0 && Track is { milestones.Count: > 0 };

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        SeasonPassBalances before = modalPostGame.playerBalance.Of<SeasonPassBalances>();
        Helpers.SetContent(_seasonLogo, RunningSeason.Theme(bingoGameInfo.rules)?.Value("logo"));
        _passPointDisplay.fillDisplay(Points(bingoGameInfo));
        ShowLevel(LevelBefore, before.seasonPassProgressAmountOnly);
        _progressFill.fillAmount = before.seasonPassProgressPercent;
    }

    /// <summary>
    /// Milestone numbers count from 1 and the list from 0: number 3 gives index 2, while 0 and 1
    /// both give the first level.
    /// </summary>
    PayoutsMilestone LevelBefore => Track!.milestones[Math.Max(1, _modalPostGame.playerBalance.Of<SeasonPassBalances>().seasonsMilestoneNumber) - 1];

    void ShowLevel(PayoutsMilestone level, int points)
    {
        _upcomingLevel.Value = Helpers.Number(Seasons.NumberOfStep(level));
        _progressTextTween.setText("", $" / {Helpers.Number(level.targetRelative)}");
        _progressTextTween.setValue(Math.Min(points, level.targetRelative), PolishingTextTween.AnimationMode.Never);
    }

    protected override async Task Show()
    {
        await Seen(new Sequence().Owner(this).Append(_glint.Sweep).AppendInterval(GlintTime).AppendSound(_eventPointsBurstSfx));
        _ = _passPointDisplay.Object.ScaleTo(0, ShrinkTime).Owner(this);
        await Await.Callback(done =>
        {
            // Handed to the flight as its callback and also appended to its end, so it can be
            // called repeatedly; Once lets only the first call end the wait.
            Action landed = Release.Once(done);
            _ = _passPointDisplay.aToB(_ => landed(), duration: 0.5f, disableOrigin: true, radius: 35, offset: 20).Append(landed);
        });
        PayoutsMilestones track = Track!;
        track.updateMilestoneTargets();
        // With no milestone left to approach, the last one of the track is the end point.
        PayoutsMilestone level = LevelBefore, last = track.nextApproachingMilestone ?? track.milestones[^1];
        // Six levels give 3 / 6 = 0.5, so a fill takes 0.2 seconds in place of 0.4. Up to three
        // levels keep the full time, and Max avoids a division by zero when no level was gained.
        float pace = MathF.Min(1, FewLevels / Math.Max(1, last.number - level.number));
        // Passed over when the round stayed within its level; then only the fill below the loop
        // runs.
        for (; level.number < last.number; level = level.milestoneNext!)
        {
            await Fill(level, 1, FillTime * pace);
            ShowLevel(level.milestoneNext!, 0);
            _progressFill.fillAmount = 0;
            _updateEffect.Restart();
            await Seen(new Sequence().Owner(this).AppendSound(_counterUpSfx).Append(_rankParent.PunchScale(new(0.4f), PopTime * pace)));
        }
        await Fill(last, last.progressPercent, FillTime);
    }

    Task Fill(PayoutsMilestone level, float share, float seconds)
    {
        // Capped at the target, so a level that was overshot, say 130 of 100, counts up to 100 and
        // no further.
        _progressTextTween.setValue(Math.Min(level.progressRelative, level.targetRelative), PolishingTextTween.AnimationMode.Always, duration: seconds);
        return Seen(new Sequence().Owner(this).AppendSound(_progressBarSfx).Append(_progressFill.DOFillAmount(share, seconds)));
    }
}
