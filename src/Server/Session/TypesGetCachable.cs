namespace GameServer;

/// <summary>The design tables that the client lacks or has in another version.</summary>
sealed class TypesGetCachable : Command
{
    internal override bool NeedsPlayer => false;

    protected override void Run()
    {
        Changes.Define();
        Map hashes = [];
        foreach (DesignTable table in Design.Shared)
        {
            hashes[table.Name] = table.Hash;
            if (Fields.GetValueOrDefault($"{table.Name}_hash") != table.Hash)
                Changes.Send(table);
        }
        Reply["hashes"] = hashes;
        if (Call.Player is { } player)
            World.RunningGames.Fetched(player);
    }
}
