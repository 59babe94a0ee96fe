namespace Ridar;

/// <summary>What a name in a tutorial stands for.</summary>
public enum MemberType { Variable = 0, Property = 1, Method = 2 }
