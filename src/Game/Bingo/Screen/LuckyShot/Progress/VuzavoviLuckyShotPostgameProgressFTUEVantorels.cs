/*
 * Compares the number of claimed bingos with the number at the start and shows what has been
 * added. Begin stores that first number, so it has to run before playProgressAfter. The base class
 * runs it only when isAvailable is true, which needs a round, so the methods after it read
 * _bingoGameInfo without a null check.
 */
namespace Ridar;

/// <summary>The player's first round of the climbing game: every bingo counts.</summary>
public sealed class VuzavoviLuckyShotPostgameProgressFTUEVantorels : AbstractVuzavoviLuckyShotPostgameProgress
{
    [Field] Text _progressText, _oneUpText;
    [Field] Image _oneUpIcon;
    [Field] Shape _backgroundImage;
    [Field] Particles _sparkleBurst;

    int _prevBingosClaimed;

    public override bool isAvailable() => _bingoGameInfo?.isFTUEVantorelGame == true;

    public override int lostOpportunity => Constants.LostOpportunity.FTUEVantorels;

    public override TooltipBase? Warn(SceneObject mouth) => Say(Constants.Tutorial.Vantorels.LostOp, mouth, "tooltip_prefab_text");

    public override void tapTooltip() => TooltipFactory.CreateTooltipText(new StringLocalized(Constants.Tutorial.Vantorels.LostOp).value, TooltipAnchor, _tooltipOrientation);

    protected override float getGameProgress() => _bingoGameInfo!.bingosClaimed.Count;

    protected override void Begin()
    {
        _prevBingosClaimed = _bingoGameInfo!.bingosClaimed.Count;
        (_oneUpText.Object.Active, _oneUpIcon.Object.Active) = (false, false);
        ShowCount();
    }

    void ShowCount() => _progressText.Value = Helpers.Number(getGameProgress());

    public override Sequence playProgressInitial() => new();

    /// <summary>What has come since the shots began rises from it.</summary>
    public override Sequence playProgressAfter()
    {
        if (_bingoGameInfo!.bingosClaimed.Count == _prevBingosClaimed)
            return new();
        ShowCount();
        // Counted from Begin, not from the last shot: with 2 bingos at the start it says "+1" at 3
        // and "+2" at 4.
        _oneUpText.Value = $"+{_bingoGameInfo.bingosClaimed.Count - _prevBingosClaimed}";
        _ = ABAnimationZEMB.oneUp(_oneUpIcon.Object, _oneUpText.Object, 0, 50, 1).Owner(this);
        _ = Object.PunchScale(new(0.2f), 0.2f, 1, 0.5f).Ease(Ease.InOutSine);
        _ = _backgroundImage.DOFlashWhite(0.25f);
        _sparkleBurst.Restart();
        // The animations above aren't part of what is returned, so whoever waits for this sequence
        // doesn't wait for them.
        return new();
    }
}
