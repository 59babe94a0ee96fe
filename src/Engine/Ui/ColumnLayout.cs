namespace Engine;

/// <summary>Children below each other, from top to bottom.</summary>
public sealed class ColumnLayout : LineLayout
{
    private protected override bool IsColumn => true;
}
