namespace Engine;

/// <summary>Children side by side, from left to right.</summary>
public sealed class RowLayout : LineLayout
{
    private protected override bool IsColumn => false;
}
