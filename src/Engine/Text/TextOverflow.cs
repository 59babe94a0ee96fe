namespace Engine;

/// <summary>What happens to a text that is larger than its rectangle.</summary>
public enum TextOverflow { Visible, Ellipsis, Cut }
