/*
 * Finds a member by class and name, reads or calls it on the component of exactly that class at
 * the context's root, and can keep the result in the tutorial's cache for later steps.
 */
using System.Collections;
using System.Reflection;

namespace Ridar;

/// <summary>Asks a component of the context for something, and may keep it for later steps.</summary>
public sealed class ModuleMethod : TutorialStep
{
    public enum ActionType { Action = 0, Store = 1 }

    [Field] ActionType actionType;
    [Field] MemberType memberType = MemberType.Method;
    [Field] string className = "", memberName = "", cacheKey = "";
    [Field] List<string> parameters = [];

    public override string getTypeName() => "Module Method";

    public override void check() => Member();

    protected override IEnumerator Steps()
    {
        object? value = GameCode.Module(GameCode.Class(className)) is { } module ? GameCode.Value(Member(), module, parameters) : null;
        // Without such a component the value is null: Action passes over that silently, while
        // Store throws rather than cache a null.
        if (actionType == ActionType.Store)
            parent.saveToCache(cacheKey, value ?? throw new InvalidOperationException($"Module Method [{displayName}] returned a null value!"));
        yield break;
    }

    MemberInfo Member() => GameCode.Member(GameCode.Class(className), memberType, memberName);
}
