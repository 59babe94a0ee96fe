using System.Collections;

namespace Ridar;

/// <summary>Work behind a loading screen, as a number from 0 to 1.</summary>
public abstract class AbstractLoadingController
{
    public delegate void AbstractLoadingControllerDelegate(AbstractLoadingController controller);

    public event AbstractLoadingControllerDelegate? OnLoadingComplete;

    protected AbstractLoadingController() => CoroutineManager.Make().Run(Watch());

    public abstract float progress { get; }
    public virtual bool loadingComplete => progress >= 1;

    /// <summary>The screen covers everything: the work can begin.</summary>
    public virtual void OnLoadingScreenOpen() { }

    IEnumerator Watch()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Until(() => loadingComplete);
        OnLoadingComplete?.Invoke(this);
    }
}
