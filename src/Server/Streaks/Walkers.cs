namespace GameServer;

/// <summary>The others on a road of prizes. How far each of them comes is settled from the start.</summary>
static class Walkers
{
    const int Count = 99;
    const double Least = 0.72, BySkill = 0.2;

    public static List<object?> All(DesignTables design, int road)
    {
        DesignRow[] all = [.. design["residents"]];
        new Random(road).Shuffle(all);
        return [.. all.Take(Count).Select(Residents.Id)];
    }

    /// <summary>Falls before that step. Who plays well comes further.</summary>
    public static bool HasFallen(DesignTables design, int road, string id, int step)
    {
        if (Residents.Find(design, id) is not { } walker)
            return true;
        Random luck = new(unchecked(road * 31 + walker.Id));
        double chance = Least + BySkill * walker.Number("skill");
        for (int i = 1; i <= step; i++)
            if (luck.NextDouble() > chance)
                return true;
        return false;
    }
}
