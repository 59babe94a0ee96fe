namespace Ridar;

/// <summary>Shows advertisements when the player comes back to the game, unless something claims that now is no time for it.</summary>
public abstract class AbstractInterOpenAdController : Component
{
    readonly Threader disabled = new();

    static AbstractInterOpenAdController() => Statics.OnReset(() => Instance = null);

    public static AbstractInterOpenAdController? Instance { get; protected set; }

    protected bool isDisabled => !disabled.isThreadClear;

    public void claimDisableInterAdThread() => disabled.claim();

    public void releaseDisableInterAdThread() => disabled.release();
}
