namespace Ridar;

/// <summary>
/// Sends a command that needs nothing but to be sent ("ServerBase.TermsAccept"), lets a component know of the reply, and
/// continues then.
/// </summary>
public sealed class InstantiateServerCommand : ActionItem
{
    [Field] string _className = "";
    [Field] Component? _callbackComponent;
    [Field] string _callbackMethod = "";

    public override void run(Action? callback = null)
    {
        Reply after = _ =>
        {
            if (Exists(_callbackComponent))
                _callbackComponent.GetType().GetMethod(_callbackMethod, [])?.Invoke(_callbackComponent, null);
            callback?.Invoke();
        };
        if (Classes.Find(_className, typeof(ServerBase.ServerCommand))?.GetConstructor([typeof(Reply)]) is { } constructor)
            constructor.Invoke([after]);
        else
            Log.Error($"{nameof(InstantiateServerCommand)} on '{Object.Path}': there is no command '{_className}' that can be sent without values.");
    }
}
