namespace Ridar;

/// <summary>The picture of a prize and the light behind it: dim until the player has it.</summary>
public sealed class RaceToPaviloIconImage : Component
{
    const float ColorTime = 0.5f;

    [Field] Image _icon;
    [Field] Group _burstCanvas;

    public Tween setIconColor(Color color) => _icon.ColorTo(color, ColorTime).Ease(Ease.Linear);

    public void setBurstTransparency(float alpha) => _burstCanvas.Alpha = alpha;
}
