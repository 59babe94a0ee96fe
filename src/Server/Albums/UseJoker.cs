namespace GameServer;

/// <summary>Gives the player something that they lack, for a joker that would otherwise run out.</summary>
abstract class UseJoker(int joker) : Command
{
    /// <summary>Takes the joker that has the least time left.</summary>
    protected void Fill(string rowSet, int id)
    {
        Row mine = Me[rowSet][id];
        if (mine.Int("amount") > 0)
            Refuse("the player has it already");
        Row used = Me["expirables"].Where(one => one.Int("type") == joker && one.Int("expiry") > Now).MinBy(static one => one.Int("expiry"))
            ?? throw new Refusal(ReplyCode.CantAfford, "the player has no joker");
        Me["expirables"].Delete(used);
        mine["amount"] = 1;
    }
}
