namespace Ridar;

/// <summary>A component that stays for as long as the program runs. There is one: each scene may bring its own, which then goes at once.</summary>
public abstract class Lasting<T> : Component where T : Lasting<T>
{
    static Lasting() => Statics.OnReset(static () => Instance = null);

    public static T? Instance { get; private set; }

    protected sealed override void OnCreate()
    {
        if (Exists(Instance))
        {
            Object.Destroy();
            return;
        }
        Instance = (T)this;
        Object.Survives = true;
        Settle();
    }

    /// <summary>It is the one.</summary>
    protected virtual void Settle() { }
}
