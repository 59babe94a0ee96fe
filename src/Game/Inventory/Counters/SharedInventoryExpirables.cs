namespace Ridar;

/// <summary>Counts the things of one kind that the player has for a while, such as magnet balls.</summary>
public sealed class SharedInventoryExpirables : SharedInventoryVexmorRowSet
{
    [Field] int _expirableTypeId;

    protected override string CountedName => $"expirables:{_expirableTypeId}";

    public override long getCurrentValue() => SharedExpirableDisplay.Balance(_expirableTypeId);

    public override bool checkML(VexmorML ml, out long tokenValue)
    {
        tokenValue = 0;
        foreach (VexmorML token in Tokens(ml))
            if (token is VexmorMLLeafRow row && row.data.GetValueOrDefault("rowSet") is "expirables" && row.data.GetValueOrDefault("data") is Map given &&
                given.GetValueForKey("type", 0) == _expirableTypeId)
                tokenValue += (long)row.target();
        return tokenValue > 0;
    }
}
