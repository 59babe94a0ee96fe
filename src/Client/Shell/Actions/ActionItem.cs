using System.Reflection;

namespace Ridar;

/// <summary>One step of an <see cref="ActionSequence"/>. What it calls is named by its template, and is always one of the game's own classes.</summary>
public abstract class ActionItem : Component
{
    /// <summary>Values for what is called: texts, numbers, true and false.</summary>
    [Field] protected List<string> args = [];

    /// <summary>Does the step, then continues.</summary>
    public abstract void run(Action? callback = null);

    /// <summary>Calls the method or constructor that can take the values; parameters behind them keep their defaults.</summary>
    protected void Call(IEnumerable<MethodBase> candidates, string name, object? target)
    {
        if (candidates.FirstOrDefault(Fits) is not { } method)
        {
            Log.Error($"{this}: there is no public {name} that takes {args.Count} values.");
            return;
        }
        object?[] values = [.. method.GetParameters().Select((p, i) => i < args.Count ? Value(args[i], p.ParameterType) : p.DefaultValue)];
        if (method is ConstructorInfo constructor)
            constructor.Invoke(values);
        else
            method.Invoke(target, values);
    }

    bool Fits(MethodBase method) =>
        method.GetParameters() is var all && all.Length >= args.Count && Array.TrueForAll(all[args.Count..], static p => p.IsOptional);

    /// <summary>Other types than these can't be written in a template, so they get nothing.</summary>
    static object? Value(string text, Type type) =>
        type == typeof(string) ? text :
        type == typeof(int) ? Values.Int(text) :
        type == typeof(float) ? Values.Float(text) :
        type == typeof(double) ? Values.Double(text) :
        type == typeof(bool) ? text == "true" :
        null;
}
