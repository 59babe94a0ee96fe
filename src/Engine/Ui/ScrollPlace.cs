namespace Engine;

/// <summary>Where in the window of a scroll view an item shows.</summary>
public enum ScrollPlace { Start, Center, End }
