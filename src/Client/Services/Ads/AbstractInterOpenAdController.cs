namespace Ridar;

/// <summary>Shows advertisements when the player comes back to the game, unless something claims that now is no time for it.</summary>
public abstract class AbstractInterOpenAdController : Component
{
    readonly Threader _disabled = new();

    static AbstractInterOpenAdController() => Statics.OnReset(() => Instance = null);

    public static AbstractInterOpenAdController? Instance { get; protected set; }

    protected bool isDisabled => !_disabled.isThreadClear;

    public void claimDisableInterAdThread() => _disabled.claim();

    public void releaseDisableInterAdThread() => _disabled.release();
}
