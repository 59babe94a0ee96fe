namespace Engine;

/// <summary>Where lines stand between left and right. Justified ones fill the width, except the last of a paragraph.</summary>
public enum TextAlign { Left, Center, Right, Justified }

/// <summary>Where a text stands between top and bottom.</summary>
public enum TextPlace { Top, Middle, Bottom }
