namespace Ridar;

/// <summary>
/// For players in a hurry: as long as a screen only shows something, each tap lets that run faster. Whoever taps a button has time again.
/// <code>
/// using (Hurry.Through(window))
///     await ShowWhatTheRoundBrought();
/// </code>
/// </summary>
public sealed class Hurry : Component, IDisposable
{
    const float Faster = 2.5f, Fastest = 10;

    float _speed = 1;
    Action? _slowDown;

    /// <summary>For a game, which waits for the player again and again: then there is time.</summary>
    Func<bool>? _isTheirTurn;
    bool _wasTheirTurn;

    /// <summary>Who has hurried a game once needs no further taps for that between the next turns.</summary>
    float _pace = 1;

    /// <summary>Until this is disposed, or the screen has gone.</summary>
    public static Hurry Through(Component screen, bool atOnce = false)
    {
        Hurry made = screen.Object.Add<Hurry>();
        if (atOnce)
            made.SetSpeed(Faster);
        return made;
    }

    /// <summary>The same for a game: only until it is the player's turn, which is when the window can be tapped unless it says otherwise.</summary>
    public static Hurry BetweenTurns(MonoModal game, Func<bool>? isTheirTurn = null)
    {
        Hurry made = Through(game);
        made._isTheirTurn = isTheirTurn ?? (() => game.isInteractable);
        return made;
    }

    protected override void Update()
    {
        if (_isTheirTurn?.Invoke() == true)
        {
            SetSpeed(1);
            _wasTheirTurn = true;
            return;
        }
        if (_wasTheirTurn)
            SetSpeed(_pace);
        _wasTheirTurn = false;
        foreach (Pointer pointer in Input.Pointers)
            if (pointer.WentDown)
                Tapped(Input.ObjectAt(pointer.Position));
    }

    void Tapped(SceneObject? hit)
    {
        if (IsButton(hit))
        {
            SetSpeed(_pace);
            return;
        }
        SetSpeed(MathF.Min(_speed * Faster, Fastest));
        if (_isTheirTurn != null)
            _pace = Faster;
    }

    /// <summary>Something in a window that does something when it is tapped.</summary>
    internal static bool IsButton(SceneObject? hit) =>
        (hit?.GetAbove<IPointerPress>() ?? (object?)hit?.GetAbove<IPointerClick>()) is Component and not Control { IsUsable: false } and var button &&
        button.Object.GetAbove<MonoModal>() != null;

    void SetSpeed(float speed)
    {
        if (speed == _speed)
            return;
        _speed = speed;
        _slowDown?.Invoke();
        _slowDown = speed > 1 ? TweenSpeed.Set(speed) : null;
    }

    public void Dispose()
    {
        if (Exists(this))
            Remove();
    }

    protected override void OnDestroy() => SetSpeed(1);
}
