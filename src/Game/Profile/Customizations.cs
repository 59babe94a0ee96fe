namespace Ridar;

/// <summary>What players can change about their looks, from the table "customizations".</summary>
public static partial class Customizations
{
    static Dictionary<int, TypeRow>? _catalogue;

    static Customizations() => Statics.OnReset(() => _catalogue = null);

    /// <summary>Builds the catalogue once.</summary>
    public static void LoadBootStrap(Action callback)
    {
        _catalogue ??= TypeSelect.Select("customizations")?.ToDictionary(row => row.id) ?? [];
        callback();
    }
}
