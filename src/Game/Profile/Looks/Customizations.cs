namespace Ridar;

/// <summary>What players can change about their looks, by places to wear something, and what they have on.</summary>
public static class Customizations
{
    static Dictionary<int, List<TypeRow>> _catalogue = [];

    static Customizations() => Statics.OnReset(() => _catalogue = []);

    /// <summary>Builds the catalogue once.</summary>
    public static void LoadBootStrap(Action callback)
    {
        if (_catalogue.Count == 0)
            _catalogue = (TypeSelect.Select("customizations")?.AsEnumerable() ?? []).OrderBy(static look => look.id)
                .GroupBy(static look => look.getInt("group")).ToDictionary(static slot => slot.Key, static slot => slot.ToList());
        callback();
    }

    /// <summary>All that there is for one place, in the order of their numbers.</summary>
    public static IReadOnlyList<TypeRow> Of(int slot)
    {
        LoadBootStrap(static () => { });
        return _catalogue.GetValueOrDefault(slot) ?? [];
    }

    /// <summary>What a player has on there; null when there is nothing for that place.</summary>
    /// <param name="user">Null for the player.</param>
    public static TypeRow? getCustomization(int slotId, User? user = null)
    {
        int equipped = (user ?? Game.Me!).getRowSet("customization_slots").get(slotId)?.getInt("equipped") ?? 0;
        return equipped > 0 && TypeSelect.Select("customizations", equipped) is { } look && look.getInt("group") == slotId
            ? look : TypeSelect.Select("customizations", Default(slotId));
    }

    public static bool customizationEquipped(int customization, User? user = null) =>
        TypeSelect.Select("customizations", customization) is { } look && getCustomization(look.getInt("group"), user) == look;

    public static bool customizationUnlocked(int customization, User? user = null) => (user ?? Game.Me!).getRowSet("customizations").get(customization)?.getInt("unlocked") switch
    {
        > 0 => true,
        < 0 => false,
        _ => TypeSelect.Select("customizations", customization) is { } look && Default(look.getInt("group")) == customization,
    };

    static int Default(int slot) => TypeSelect.Select("customization_slots", slot)?.getInt("default_customization") ?? 0;
}
