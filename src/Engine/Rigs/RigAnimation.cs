namespace Engine;

/// <summary>One movement of a rig. Tracks name their bone or slot by its index.</summary>
sealed class RigAnimation(string name)
{
    public string Name { get; } = name;
    public float Length { get; init; }
    public (int Bone, Track Track)[] Turns { get; init; } = [];
    public (int Bone, Track Track)[] Moves { get; init; } = [];
    public (int Bone, Track Track)[] Scales { get; init; } = [];
    public (int Slot, Track Track)[] Colors { get; init; } = [];
    public (int Slot, Track Track)[] Orders { get; init; } = [];
    public (int Slot, (float Time, Picture? Art)[] Keys)[] Arts { get; init; } = [];
    public (float Time, string Name)[] Events { get; init; } = [];
}
