namespace Ridar;

/// <summary>
/// What is held for the length of a block. It ends with the block, or before that with whoever holds it, and only once:
/// <code>
/// using (Hold())                                       // a window's taps
///     reply = await new Server.GiftTake(_gift);
/// using (Held.By(this, MonoShared.PauseUpdates(-1)))   // or anything else that an action lets go
///     await ShowGift();
/// </code>
/// </summary>
public sealed class Held : Component, IDisposable
{
    Action? _release;

    public static Held By(Component holder, Action release)
    {
        var held = new Held { _release = release };
        if (Exists(holder))
            holder.Object.Add(held);
        else
            held.Dispose();
        return held;
    }

    /// <summary>For somebody who goes on holding it, such as the window in which a prize is shown, and who lets it go.</summary>
    public Action HandOver()
    {
        Action release = _release ?? (static () => { });
        _release = null;
        return release;
    }

    public void Dispose()
    {
        HandOver()();
        if (Exists(this))
            Remove();
    }

    protected override void OnDestroy() => HandOver()();
}
