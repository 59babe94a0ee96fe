namespace Ridar;

/// <summary>Ridar, who calls the balls, where the room has a place for him.</summary>
public sealed class RoomHost : Component
{
    const string Idle = "idle";

    [Field] RigPlayer _figure;

    /// <summary>He went to explain something.</summary>
    public bool IsAway { set => _figure.Object.Active = !value; }

    /// <summary>He says what the ball is.</summary>
    public void Call()
    {
        if (Object.IsLive && _figure.Playing() == Idle)
            _figure.PlayAndReturn("talk");
    }

    public void Cheer()
    {
        if (Object.IsLive)
            _figure.PlayAndReturn("cheer");
    }
}
