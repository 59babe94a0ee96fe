using System.Numerics;

namespace Engine;

/// <summary>How a control shows its states.</summary>
public sealed class ControlLook
{
    /// <summary>These multiply into the control and everything below.</summary>
    [Field] public Color Normal { get; set; } = Color.White;
    [Field] public Color Hover { get; set; } = Color.White;
    [Field] public Color Pressed { get; set; } = new(0.88f, 0.88f, 0.93f);
    [Field] public Color Selected { get; set; } = Color.White;
    [Field] public Color Disabled { get; set; } = new(0.85f, 0.85f, 0.92f);

    /// <summary>How much of its colours a disabled one loses, from 0 to 1.</summary>
    [Field] public float DisabledGrey { get; set; } = 0.85f;

    /// <summary>Where a press pushes the face, usually down onto its foot.</summary>
    [Field] public Vector2 Push { get; set; } = new(0, -6);

    /// <summary>Of the whole control.</summary>
    [Field] public float HoverScale { get; set; } = 1.03f;

    /// <summary>Of the face alone.</summary>
    [Field] public float PressedScale { get; set; } = 0.97f;

    public Color ColorOf(ControlState state) => state switch
    {
        ControlState.Hover => Hover,
        ControlState.Pressed => Pressed,
        ControlState.Selected => Selected,
        ControlState.Disabled => Disabled,
        _ => Normal,
    };
}
