namespace Engine;

/// <summary>Keeps its object at a bone of the rig above it: a sign in a hand, a bubble at a mouth.</summary>
public sealed class RigFollower : Component
{
    RigPlayer? _player;

    [Field] public string Bone { get; set; } = "";

    /// <summary>Whether the object turns with the bone.</summary>
    [Field] public bool Turns { get; set; } = true;

    protected override void OnEnable() => _player = Object.Parent?.GetAbove<RigPlayer>();

    protected override void Update()
    {
        if (_player == null)
            return;
        var place = _player.PlaceOf(Bone, out float angle);
        Object.WorldPosition = new(_player.Object.ToWorld(place), Object.WorldPosition.Z);
        if (Turns)
            Object.Angle = angle;
    }
}
