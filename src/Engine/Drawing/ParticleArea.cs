namespace Engine;

/// <summary>Where in the object's rectangle particles begin.</summary>
public enum ParticleArea { Middle, Box, BoxEdge, Ellipse, EllipseEdge }
