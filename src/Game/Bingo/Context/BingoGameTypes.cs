/*
 * Chooses between event rooms and ordinary ones when a round starts.
 */
namespace Ridar;

public enum BingoGameTypes { Episodic = 0, Event = 1 }
