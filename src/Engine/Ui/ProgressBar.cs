using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Shows how far something has come: its fill runs to each new value.</summary>
public sealed class ProgressBar : Component, ITemplateDefaults
{
    Tween running;

    /// <summary>From 0 to 1.</summary>
    [Field]
    public float Value
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            if (!IsRunning)
                return;
            running.Kill();
            running = Fill.FillTo(field, Seconds);
        }
    }

    /// <summary>For the way to a new value.</summary>
    [Field] public float Seconds { get; set; } = 0.5f;

    [Field, AllowNull] public Image Fill { get; set; } = null!;

    /// <summary>The child "fill".</summary>
    public void FillDefaults() => Fill ??= Object.Find("fill")?.Get<Image>()!;

    /// <summary>Shows a value at once.</summary>
    public void Jump(float value)
    {
        Value = value;
        running.Complete();
    }

    protected override void OnEnable()
    {
        running.Kill();
        Fill.Filled = Value;
    }
}
