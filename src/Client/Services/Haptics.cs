namespace Ridar;

/// <summary>Short shakes that a hand feels. A phone would play them; nothing that a desktop game is played with can.</summary>
public static class Haptics
{
    public enum Kind { Selection = 0, Success = 1, Warning = 2, Failure = 3, LightImpact = 4, MediumImpact = 5, HeavyImpact = 6, None = 7 }

    public static void Play(Kind kind) { }

    /// <summary>The one for an event of the game, by its number in the table "haptics", unless the player wants none.</summary>
    public static void Vibrate(int typeId)
    {
        if (TypeSelect.Select("haptics", typeId) is { } row && Enum.TryParse(row.getString("vibration"), out Kind kind) && kind != Kind.None)
            Helpers.Vibrate(kind);
    }
}
