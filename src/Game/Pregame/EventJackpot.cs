namespace Ridar;

/// <summary>What can be won at most in the rooms of one event, for events that have a grand prize instead of a track.</summary>
public abstract class EventJackpot
{
    /// <summary>The key of the game that pays it. An event may have another one the next time.</summary>
    public abstract string PrefabKey { get; }

    /// <param name="cost">What the round costs.</param>
    public abstract VexmorML Of(ExchangeNode room, int cardCount, double cost);

    /// <summary>The coins alone.</summary>
    protected static VexmorML Coins(VexmorML payout)
    {
        VexmorMLNode coins = VexmorML.Make("[]");
        foreach (VexmorML token in payout.tokens)
            if (token is VexmorMLLeafCell { rowSet: "currencies" } cell && cell.rowKey == Values.Text(Constants.Currencies.BingoToken))
                coins.merge(token);
        return coins;
    }
}
