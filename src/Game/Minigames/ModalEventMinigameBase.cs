namespace Ridar;

/// <summary>The base of the minigames that events bring.</summary>
public static class ModalEventMinigameBase // LATER
{
    /// <summary>Opens the minigame of that key for what a round brought.</summary>
    public static void Make(string key, PayoutsMilestones? milestones, ExchangeNode group, int amount, Action closed) => closed();
}
