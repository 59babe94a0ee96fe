namespace Engine;

/// <summary>Where a partly filled picture begins.</summary>
public enum FillFrom { Left, Right, Bottom, Top, Middle }
