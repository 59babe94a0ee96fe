namespace Ridar;

/// <summary>Something on the screen that a tutorial shows, and how it is found.</summary>
public abstract class GuideStep
{
    public enum ReferenceType { Reference = 0, PathString = 1, HasComponent = 2, Function = 3 }
    public enum Behaviour { Forced = 0, Optional = 1 }

    const float Beat = 0.1f, Patience = 10;

    [Field] ReferenceType referenceType = ReferenceType.PathString;

    /// <summary>What an earlier step has kept it as.</summary>
    [Field] string referenceKey = "";

    /// <summary>Its path, or the class of a component that it has.</summary>
    [Field] string pathString = "";

    /// <summary>Which of the live components of that class.</summary>
    [Field] int componentIndex;

    /// <summary>The member of a component on the screen that gives it.</summary>
    [Field] string className = "", memberName = "";
    [Field] MemberType memberType = MemberType.Method;
    [Field] List<string> parameters = [];

    /// <summary>It swells and shrinks.</summary>
    [Field] protected bool imageFlash = true;

    /// <summary>Whether nothing else can be tapped.</summary>
    [Field] protected Behaviour behaviour;
    [Field] protected bool dimBackground;

    /// <summary>Throws when a class or member that it names is not there.</summary>
    public void check()
    {
        if (referenceType == ReferenceType.HasComponent)
            GameCode.Class(pathString);
        else if (referenceType == ReferenceType.Function)
            GameCode.Member(GameCode.Class(className), memberType, memberName);
    }

    /// <summary>Waits a while for it, since screens take their time.</summary>
    internal IEnumerable<Wait> Await(Tutorial tutorial, Action<SceneObject> found)
    {
        for (float waited = 0; ; waited += Beat)
        {
            if (Find(tutorial) is { IsLive: true } target)
            {
                found(target);
                yield break;
            }
            if (waited > Patience)
                throw new MissingMemberException($"there is no {this} to show");
            yield return Wait.Seconds(Beat);
        }
    }

    SceneObject? Find(Tutorial tutorial) => referenceType switch
    {
        ReferenceType.Reference => tutorial.retrieveFromCache(referenceKey) as SceneObject,
        ReferenceType.PathString => Helpers.findByPath(pathString),
        ReferenceType.HasComponent => GameCode.AllLive(GameCode.Class(pathString)).ElementAtOrDefault(componentIndex)?.Object,
        _ => GameCode.Live(GameCode.Class(className)) is { } component
            ? GameCode.Value(GameCode.Member(GameCode.Class(className), memberType, memberName), component, parameters) as SceneObject
            : null,
    };

    public override string ToString() => referenceType switch
    {
        ReferenceType.Reference => $"object with the key '{referenceKey}'",
        ReferenceType.Function => $"object from {className}.{memberName}",
        _ => $"'{pathString}'",
    };
}
