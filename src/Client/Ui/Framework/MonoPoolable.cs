namespace Ridar;

/// <summary>A piece that is made once and used again and again, see <see cref="MonoPooler"/>.</summary>
public class MonoPoolable : MonoStateMachine
{
    /// <summary>The template that it was made from, whose pool it returns to.</summary>
    [Field] public string source { get; set; } = "";

    /// <summary>How often it was taken out.</summary>
    public int poolAge { get; private set; }

    internal bool IsPooled { get; set; }

    public event Action? onPoolEnter;
    public event Action? onPoolExit;

    public void returnToPool() => MonoPooler.Return(Object);

    public virtual void didEnterPool() => onPoolEnter?.Invoke();

    public virtual void didExitPool()
    {
        poolAge++;
        onPoolExit?.Invoke();
    }
}
