namespace Ridar;

/// <summary>A host that outlives every context, for the routines of code that has no object of its own.</summary>
public sealed class CoroutineManager : Component
{
    static CoroutineManager? _c;

    static CoroutineManager() => Statics.OnReset(() => _c = null);

    public static CoroutineManager Make() => _c ??= new SceneObject("CoroutineManager", Scene.Root) { Survives = true }.Add<CoroutineManager>();
}
