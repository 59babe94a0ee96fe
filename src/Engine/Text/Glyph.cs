namespace Engine;

/// <summary>A shape of a font, with its measures in parts of the font size and y pointing down.</summary>
readonly record struct Glyph(int Char, ushort Id, float Advance, float X, float Y);
