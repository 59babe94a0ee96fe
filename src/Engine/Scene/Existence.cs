using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Whether something is there and was not destroyed. References to destroyed things stay set, so a test for null is not
/// enough. Imported everywhere: <c>if (Exists(panel))</c>.
/// </summary>
public static class Existence
{
    public static bool Exists([NotNullWhen(true)] SceneObject? o) => o is { IsGone: false };

    public static bool Exists([NotNullWhen(true)] Component? c) => c is { IsGone: false, Object.IsGone: false };
}
