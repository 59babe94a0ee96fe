using System.Numerics;

namespace Ridar;

/// <summary>On screens that are higher than the design windows get larger, unless they reach to its edges anyway.</summary>
public sealed class WindowGrowth : ScreenFitter
{
    const float Most = 1.25f, Margin = 20;

    static readonly Vector2 _middle = new(0.5f);

    protected override void Fit()
    {
        float reach = 0;
        foreach (SceneObject part in Object.Children)
        {
            if (part.AnchorMin != _middle || part.AnchorMax != _middle)
                return;
            Vector2 from = new Vector2(part.Position.X, part.Position.Y) + part.Rect.Min;
            reach = MathF.Max(reach, MathF.Max(-from.X, from.X + part.Size.X));
        }
        if (reach > 0)
            Object.Scale = new(Math.Clamp(MathF.Min(Screen.Size.Y / Screen.Design.Y, (Screen.Design.X / 2 - Margin) / reach), 1, Most));
    }
}
