namespace GameServer;

/// <summary>Everybody who is still on the road.</summary>
sealed class MirrendoUserDataSync : RoadCommand
{
    protected override void Run(IRuleRow road)
    {
        foreach (object? id in road.Value("cached_avatar_ids") as List<object?> ?? [])
            if (Residents.Player(Values.Text(id), Call) is { } walker)
                Show(walker);
    }
}
