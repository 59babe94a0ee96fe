/*
 * Fills a bar after a round with the way from the last prize on the road to the next, and warns of
 * what is at stake. Begin draws a tick for each step between the two prizes, picks the picture and
 * empties the bar. playProgressInitial and playProgressAfter share one path, which asks
 * getGameProgress for the share and fills the bar if it has changed.
 */
namespace Ridar;

/// <summary>The road of prizes: from the last prize to the next one.</summary>
public sealed class VuzavoviLuckyShotPostgameProgressMirrendo : AbstractLuckyShotProgressBar
{
    [Field] Image _prizeImage;
    [Field] Picture _grandPrizeSprite;
    [Field] SceneObject _tickBar;
    [Field] Template _tickPrefab;

    float _lastAnimatedStreak;

    public override bool isAvailable() => _bingoGameInfo != null && Mirrendo.DoesGameContributeToMirrendo(_bingoGameInfo.boostLevel);

    public override int lostOpportunity => Constants.LostOpportunity.Mirrendo;

    public override bool isAtStake => isShown && Mirrendo.GetCurrentStreak() >= 1;

    public override TooltipBase? Warn(SceneObject mouth) => Say("mirrendo_lost_op", Mirrendo.GetMirrendoGrandPrize(), mouth, "tooltip_prefab_mirrendo_lost_opportunity");

    protected override float getGameProgress()
    {
        TypeRow? next = Mirrendo.GetNextMirrendoStreakPayoutRow(out int last);
        // A bingo claimed in this round counts as one more step. With the last prize at 3, the
        // next at 7 and a streak of 4, a bingo makes it 5, and (5 - 3) / 4 fills half the bar.
        // Without a next prize the bar is full.
        int reached = Mirrendo.GetCurrentStreak() + (_bingoGameInfo!.bingosClaimed.Count > 0 ? 1 : 0);
        return next == null ? 1 : (reached - last) / (float)Math.Max(1, next.getInt("streak_number") - last);
    }

    protected override void Begin()
    {
        TypeRow? next = Mirrendo.GetNextMirrendoStreakPayoutRow(out int last);
        _tickBar.DestroyChildren();
        for (int i = last; i < (next?.getInt("streak_number") ?? last); i++)
            _tickPrefab.Create(_tickBar);
        bool grand = next != null && next == Mirrendo.GetMirrendoGrandPrizeTypeRow(Mirrendo.GetActiveMirrendo(skipCompleted: true));
        // The grand prize, a missing row and a row without a sprite column get the picture set in
        // the field.
        if (!grand && next?.hasColumn("sprite") == true)
            Helpers.SetContent(_prizeImage, next.getRaw("sprite"));
        else
            _prizeImage.Picture = _grandPrizeSprite;
        _progressBar.fillAmount = 0;
    }

    public override Sequence playProgressInitial() => playProgressAfter();

    public override Sequence playProgressAfter()
    {
        float progress = getGameProgress();
        // Begins at 0, so no progress plays nothing, and a second call with the same share gives
        // an empty sequence.
        if (progress == _lastAnimatedStreak)
            return new();
        _lastAnimatedStreak = progress;
        return Fill(progress);
    }

    public override void tapTooltip() => TooltipFactory.CreateTooltipTitleML(new StringLocalized("tooltip_mirrendo_progress_grand_prize").value, Mirrendo.GetMirrendoGrandPrize(),
        TooltipAnchor, _tooltipOrientation);
}
