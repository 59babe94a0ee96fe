namespace Ridar;

/// <summary>What a roll call can show.</summary>
public class RollCallTypes
{
    /// <summary>What an <see cref="IRollCallFactory"/> makes.</summary>
    public const string Make = "Make";

    /// <summary>A template with a <see cref="RollCallModal"/>.</summary>
    public const string Prefab = "Prefab";

    /// <summary>A window of the table "prefabs".</summary>
    public const string PrefabKey = "PrefabKey";
}

/// <summary>What the game's own roll calls can show besides: offers, in the windows that the table "lto_templates" has for them.</summary>
public sealed class RollCallTypesZEMB : RollCallTypes
{
    /// <summary>The calendar says when.</summary>
    public const string ScheduledLTO = "ScheduledLTO";

    /// <summary>It begins with something that the player has done.</summary>
    public const string TriggeredLTO = "TriggeredLTO";

    public static bool IsOffer(string type) => type is ScheduledLTO or TriggeredLTO;
}
