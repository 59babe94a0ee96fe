namespace Ridar;

/// <summary>What happens each time that the player comes to the lobby, one after the other.</summary>
public sealed class LobbyMainQueue : ContextQueue
{
    /// <summary>Who comes when. Each of them is a <see cref="LobbyStep"/> in the folder of its feature.</summary>
    static readonly string[] Order =
    [
        "makeLobbyModal", "closeLoadingScreen", "checkActiveTutorial", "checkEpisodeComplete", "checkLevelUp", "checkGyrvane",
    ];

    protected override void addSteps()
    {
        foreach (LobbyStep step in Step.InOrder<LobbyStep>(Order))
            addStep(new(step.Name, () => step.IsDue ? step.Run() : Task.CompletedTask));
    }
}
