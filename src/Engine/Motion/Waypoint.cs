using System.Numerics;

namespace Engine;

/// <summary>A place on a path, and the direction in which the path runs there, in degrees.</summary>
readonly record struct Waypoint(Vector3 Position, float Angle);
