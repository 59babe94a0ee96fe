namespace Ridar;

/// <summary>Where a mission can be played: the button "Go" of missions with that "go_action" leads there.</summary>
public interface IMissionPlace
{
    string GoAction { get; }

    void Go(TypeRow mission);
}
