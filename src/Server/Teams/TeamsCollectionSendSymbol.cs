/*
 * Moves one symbol from the player to somebody else, once both have unlocked teams and the player
 * has one to give. Then it answers a team request, sends a gift to another player, or has a
 * resident send a random symbol back.
 */
namespace GameServer;

/// <summary>The player gives away one of their symbols. Residents send one back, when they have found it.</summary>
sealed class TeamsCollectionSendSymbol : Command
{
    /// <summary>
    /// Soonest and Latest are seconds: a resident's gift is dated some 2 to 30 minutes ahead.
    /// </summary>
    const int Sent = 1, SentBack = 2, Soonest = 120, Latest = 1800;

    protected override void Run()
    {
        string id = Text("targetUserId");
        DesignRow symbol = Design[Gifts.Symbols][Int("teamsCollectionSymbolId")] ?? throw new Refusal(ReplyCode.Refused, "there is no such symbol");
        if (id == Me.Id || Residents.Player(id, Call) is not { } other || Mailbox.IsClosed(Me, other))
            throw new Refusal(ReplyCode.Refused, "nobody takes gifts there");
        if (Me["feature_unlocks"][Unlocks.Teams].Int("claims") < 1 || other["feature_unlocks"][Unlocks.Teams].Int("claims") < 1)
            Refuse("one of the two has not come so far yet");
        Row mine = Me[Gifts.Symbols][symbol.Id];
        if (mine.Int("amount") < 1)
            Refuse("the player has none of them", ReplyCode.CantAfford);
        mine.Add("amount", -1);
        // A request id of 0 means that nobody asked, and the symbol goes as a plain gift.
        if (Int("requestId") is not 0 and var request)
        {
            SymbolGifts gifts = new(Team.Mine(Call), Call);
            gifts.Answer(gifts.Find(request, id, symbol.Id), Me);
        }
        else if (Residents.Find(Design, id) == null)
            Gifts.Send(other, Me, symbol, Sent, Now);
        else
            Gifts.Send(Me, other, Random.GetItems(Design[Gifts.Symbols].ToArray(), 1)[0], SentBack, Now + Random.Next(Soonest, Latest));
    }
}
