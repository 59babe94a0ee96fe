using System.Globalization;
using System.Reflection;

namespace Ridar;

/// <summary>
/// Finds the game's own classes and members for tutorials, which call them by name. A member is written as it reads in code,
/// <c>Void openShop(System.String)</c>, or as much of that as tells it from others.
/// </summary>
static class GameCode
{
    const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic;

    public static Type Class(string name) => Classes.Find(name, typeof(object)) ?? throw new MissingMemberException($"there is no class '{name}'");

    /// <summary>Of several that have the text in them, the one that is closest to it.</summary>
    /// <param name="filter">What they have in them, where that is less than the whole text.</param>
    public static MemberInfo Member(Type type, MemberType kind, string wanted, bool isStatic = false, string? filter = null)
    {
        BindingFlags scope = Any | (isStatic ? BindingFlags.Static | BindingFlags.FlattenHierarchy : BindingFlags.Instance);
        IEnumerable<MemberInfo> all = kind switch
        {
            MemberType.Variable => type.GetFields(scope),
            MemberType.Property => type.GetProperties(scope),
            _ => type.GetMethods(scope).Where(static method => !method.ContainsGenericParameters),
        };
        MemberInfo[] found = [.. all.Where(member => Matches($"{member}", filter ?? wanted))];
        return found.Length > 0
            ? found[Helpers.FindClosestMatchStringIndex(wanted, Array.ConvertAll(found, static member => $"{member}"))]
            : throw new MissingMemberException($"Couldn't find {kind} {wanted} on {type.Name}");
    }

    /// <summary>Reads a field or property, or calls a method.</summary>
    public static object? Value(MemberInfo member, object? owner, IReadOnlyList<string> parameters) => member switch
    {
        FieldInfo field => field.GetValue(owner),
        PropertyInfo property => property.GetValue(owner),
        MethodInfo method => method.Invoke(owner, [.. method.GetParameters().Select((parameter, i) =>
            i < parameters.Count ? To(parameter.ParameterType, parameters[i])
            : parameter.HasDefaultValue ? parameter.DefaultValue
            : throw new TargetParameterCountException($"{method} has more parameters than the {parameters.Count} that are given"))]),
        _ => null,
    };

    public static object? To(Type type, string text) => type.IsEnum ? Enum.Parse(type, text, ignoreCase: true) : Convert.ChangeType(text, type, CultureInfo.InvariantCulture);

    /// <summary>The first live component of a class, or the one on the object of that name or path.</summary>
    public static Component? Live(Type type, string gameObjectName = "") => gameObjectName.Length == 0
        ? AllLive(type).FirstOrDefault()
        : Helpers.findByPath(gameObjectName)?.Components.FirstOrDefault(type.IsInstanceOfType);

    public static IEnumerable<Component> AllLive(Type type) => Scene.Root.GetAllBelow<Component>().Where(type.IsInstanceOfType);

    /// <summary>The component of exactly that class on the root of the current context.</summary>
    public static Component? Module(Type type) => Exists(Game.Context) ? Game.Context.Object.Components.FirstOrDefault(component => component.GetType() == type) : null;

    static bool Matches(string signature, string wanted) =>
        signature.Contains(wanted, StringComparison.Ordinal) || signature.Replace("System.String", "String", StringComparison.Ordinal).Contains(wanted, StringComparison.Ordinal);
}
