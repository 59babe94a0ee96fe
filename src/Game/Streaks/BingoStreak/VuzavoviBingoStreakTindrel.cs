namespace Ridar;

/// <summary>One game of a streak, as something that stands there or doesn't yet, with the bonus that it earns.</summary>
public sealed class VuzavoviBingoStreakTindrel : MonoVuzavovi
{
    [Field] AnimationSequenceSkeleton _figure;
    [Field] SceneObject _toolTipAnchor;
    [Field] TooltipBase.Orientation _tooltipOrientation = TooltipBase.Orientation.South;
    [Field] Image _powerUpIcon;
    [Field] Text _name;

    /// <summary>The next round has it.</summary>
    [Field] SceneObject _earned;

    TypeRow _streakBonusTypeRow = null!;

    /// <param name="active">The streak is just as long.</param>
    /// <param name="order">From 1 on.</param>
    public void initialize(bool active, TypeRow bonus, int order)
    {
        _streakBonusTypeRow = bonus;
        Helpers.SetContent(_powerUpIcon, bonus.getRaw("sprite"));
        _name.Value = bonus.getStringLocalized("name");
        _earned.Active = order <= BingoStreaks.getCurrentStreak();
        bool alternative = BingoStreaks.useAltPowerUps;
        string look = (alternative ? BingoStreaks.AnimKeys.AltStreakPrefix : "") + (active ? "idle_modal" : "inactive");
        _figure.skeleton.Play(Constants.TindrelPhasePrefix[order] + look + (alternative && order == BingoStreaks.LargeCartId ? BingoStreaks.GetAnimPostFix : ""), loop: true);
    }

    public void tapCreateToolTip() => TooltipFactory.CreateTooltipText(_streakBonusTypeRow.getStringLocalized("localized_tooltip"), _toolTipAnchor, _tooltipOrientation);
}
