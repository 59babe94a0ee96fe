using System.Globalization;
using System.Reflection;

namespace Ridar;

/// <summary>
/// Puts an instance of a template in its own place, or inside itself, and hands it parameters: texts, which the public method
/// "make" of the component that is called like the template gets as what it asks for.
/// </summary>
public sealed class SharedItemSwapper : Component
{
    public enum InvokationStrategy { Awake = 0, Start = 1, Manual = 2 }

    public enum ReplacementStrategy { Replace = 0, Child = 1 }

    [Field] InvokationStrategy _invokeOn;
    [Field] List<string> _parameters = [];

    public event Action<SceneObject>? afterCreation;

    [Field] public Template sharedPrefab { get; set; } = null!;
    [Field] public ReplacementStrategy replacementStrategy { get; set; }

    /// <summary>The picture that marks the place in the template goes.</summary>
    [Field] public bool destroyImageOnChild { get; set; } = true;
    [Field] public bool callMake { get; set; } = true;

    public SceneObject run(IEnumerable<string> parameters)
    {
        _parameters = [.. parameters];
        return runInternal();
    }

    public SceneObject runInternal()
    {
        SceneObject instance = Helpers.CreateSceneObject(sharedPrefab)!;
        if (callMake)
            Make(instance);
        if (replacementStrategy == ReplacementStrategy.Replace)
        {
            int place = Object.SiblingIndex;
            instance.SetParent(Object.Parent);
            instance.SiblingIndex = place;
            Object.Destroy();
        }
        else
        {
            instance.SetParent(Object);
            if (destroyImageOnChild)
                Get<Image>()?.Remove();
            Remove();
        }
        afterCreation?.Invoke(instance);
        return instance;
    }

    protected override void OnCreate()
    {
        if (_invokeOn == InvokationStrategy.Awake)
            runInternal();
    }

    protected override void Start()
    {
        if (_invokeOn == InvokationStrategy.Start)
            runInternal();
    }

    void Make(SceneObject instance)
    {
        Component? component = instance.Components.FirstOrDefault(component => component.GetType().Name == instance.Name);
        if (component?.GetType().GetMethods().FirstOrDefault(method => method.Name == "make" && method.GetParameters().Length == _parameters.Count) is { } make)
            make.Invoke(component, BindingFlags.DoNotWrapExceptions, null,
                [.. make.GetParameters().Zip(_parameters, static (asked, text) => Read(text, asked.ParameterType))], null);
    }

    static object Read(string text, Type type) => type.IsEnum ? Enum.Parse(type, text) : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
}
