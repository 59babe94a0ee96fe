namespace Ridar;

/// <summary>How far the points of a round have brought the season's pass.</summary>
public sealed class AnimatedAfterBingoEventSeasons : AnimatedAfterBingo
{
    const float FillTime = 0.4f, PopTime = 0.3f;

    /// <summary>Where a round brings more levels than that, each comes faster.</summary>
    const float FewLevels = 3;

    [Field] Image _seasonLogo;
    [Field] SharedProgressBar _progressFill;
    [Field] Text _pointsText, _upcomingLevel;
    [Field] SceneObject _rankParent;
    [Field] Particles _updateEffect;
    [Field] Sound? _progressBarSfx, _counterUpSfx;

    public override string After => "AnimatedAfterBingoChests";

    static PayoutsMilestones? Track => TypeSelect.Select("payouts_milestones", Constants.PayoutsMilestones.SeasonPassPremium) == null
        ? null : PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassPremium);

    static double Points(BingoGameInfo round) =>
        VexmorML.Make(round.bingoGameEndResult?.parsed?.GetValueOrDefault("seasons_pass_points_payout") ?? "[]").tokens.Sum(static token => token.target());

    public override bool IsDue(BingoGameInfo round) => Points(round) > 0 && Track is { milestones.Count: > 0 };

    protected override async Task Show()
    {
        SeasonPassBalances before = _modalPostGame.playerBalance.Of<SeasonPassBalances>();
        PayoutsMilestones track = Track!;
        track.updateMilestoneTargets();
        int level = Math.Max(1, before.seasonsMilestoneNumber), last = track.nextApproachingMilestone?.number ?? track.milestones.Count;
        Helpers.SetContent(_seasonLogo, Seasons.SeasonsTheme?.getString("logo"));
        _pointsText.Value = $"+{Helpers.Number(Points(_bingoGameInfo))}";
        _upcomingLevel.Value = Values.Text(level);
        _progressFill.fillAmount = before.seasonPassProgressPercent;
        Sequence sequence = new Sequence().Owner(this);
        float pace = MathF.Min(1, FewLevels / Math.Max(1, last - level));
        for (; level < last; level++)
        {
            int reached = level + 1;
            _ = sequence.AppendSound(_progressBarSfx).Append(_progressFill.DOFillAmount(1, FillTime * pace)).AppendSound(_counterUpSfx).Append(() =>
            {
                _progressFill.fillAmount = 0;
                _upcomingLevel.Value = Values.Text(reached);
                _updateEffect.Restart();
            }).Append(_rankParent.PunchScale(new(0.4f), PopTime * pace));
        }
        await Seen(sequence.AppendSound(_progressBarSfx).Append(_progressFill.DOFillAmount(track.nextApproachingMilestone?.progressPercent ?? 1, FillTime)));
    }
}
