namespace Engine;

/// <summary>Fills the part of the screen that no notch or rounded corner covers. Its parent is as large as the screen.</summary>
public sealed class SafeArea : Component
{
    protected override void OnEnable()
    {
        Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => Screen.Resized -= Fit;

    void Fit()
    {
        Rect safe = Screen.SafeArea;
        Object.Stretch(safe.Left / Screen.Scale, (Screen.Height - safe.Top) / Screen.Scale, (Screen.Width - safe.Right) / Screen.Scale, safe.Bottom / Screen.Scale);
    }
}
