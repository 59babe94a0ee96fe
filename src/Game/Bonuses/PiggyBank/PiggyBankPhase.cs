namespace Ridar;

/// <summary>Paid for and not yet broken, filling, full, full with something on top, and broken.</summary>
public enum PiggyBankPhase { Paid = 0, Filling = 1, Full = 2, Bonus = 3, Broken = 4 }
