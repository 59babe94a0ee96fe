namespace Ridar;

/// <summary>A piece that templates move.</summary>
public sealed class VuzavoviAnimationPuzzlePiece : MonoVuzavovi;
