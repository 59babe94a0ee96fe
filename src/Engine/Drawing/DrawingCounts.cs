namespace Engine;

/// <summary>What the last picture of the window took.</summary>
/// <param name="Draws">Graphics that were in sight.</param>
/// <param name="Batches">How often the drawing library was asked, as equal pictures go together.</param>
/// <param name="Sheets">How many of those were pictures of a sheet.</param>
public readonly record struct DrawingCounts(int Draws, int Batches, int Sheets);
