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

    void Fit() => Object.Stretch(Screen.Margins.Left, Screen.Margins.Top, Screen.Margins.Right, Screen.Margins.Bottom);
}
