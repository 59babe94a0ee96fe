using System.Collections;

namespace Ridar;

/// <summary>A context that closes its windows before it goes, so that whoever waits for one of them is told.</summary>
public class ZEMBContext : Context
{
    public bool isContextUnloading { get; private set; }

    public override void contextWillUnload(Action? contextUnloadComplete)
    {
        isContextUnloading = true;
        base.contextWillUnload(contextUnloadComplete);
    }

    protected override IEnumerator Unload(Action? contextUnloadComplete)
    {
        foreach (MonoModal modal in MonoModal.OpenModals.Where(static modal => modal.layer != CanvasManager.Layer.DoNotDestroy).ToArray())
        {
            modal.enableModal(); // one that was covered closes like any other
            if (modal is MonoModalAnimated animated)
                animated.forceClose();
            else
                modal.close();
        }
        yield return base.Unload(contextUnloadComplete);
    }
}
