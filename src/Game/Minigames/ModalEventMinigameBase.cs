namespace Ridar;

/// <summary>The minigames that events bring. There is none yet, so the round goes on at once.</summary>
public static class ModalEventMinigameBase
{
    /// <summary>Opens the minigame of that key for what a round brought.</summary>
    public static void Make(string key, PayoutsMilestones? milestones, ExchangeNode group, int amount, Action closed) => closed();
}
