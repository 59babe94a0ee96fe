using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>What stands at the end of the map, until there are more episodes.</summary>
public sealed class VuzavoviBingoComingSoon : MonoVuzavovi
{
    [Field] Orientation _tooltipOrientation = Orientation.South;
    [Field] SceneObject _toolTipAnchor;

    public event Action? onTap;

    public void tapPlay()
    {
        TooltipFactory.CreateTooltipText(new StringLocalized("vuzavovi_bingo_episode_coming_soon_tooltip").value, _toolTipAnchor, _tooltipOrientation, duration: -1);
        onTap?.Invoke();
    }
}
