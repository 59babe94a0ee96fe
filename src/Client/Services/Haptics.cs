namespace Ridar;

/// <summary>Short shakes that a hand feels. A phone would play them; nothing that a desktop game is played with can.</summary>
public static class Haptics
{
    public enum Kind { Selection = 0, Success = 1, Warning = 2, Failure = 3, LightImpact = 4, MediumImpact = 5, HeavyImpact = 6, None = 7 }

    public static void Play(Kind kind) { }
}
