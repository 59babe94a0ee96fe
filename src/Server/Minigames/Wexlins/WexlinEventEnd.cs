namespace GameServer;

/// <summary>The minigame has closed by itself.</summary>
sealed class WexlinEventEnd() : OccasionEnd("wexlin");
