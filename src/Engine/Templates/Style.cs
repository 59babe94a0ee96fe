namespace Engine;

/// <summary>A named set of components and their values, on top of those of the style that it builds on.</summary>
sealed record Style(Given Name, string? From, ValueNode[] Components);
