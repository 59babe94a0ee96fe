namespace GameServer;

/// <summary>Gives one of the player's symbols to a member of their team, also as the answer to a request.</summary>
sealed class TeamsCollectionSendSymbol : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        SymbolGifts gifts = new(team, Call);
        string to = Text("targetUserId");
        int symbol = Int("teamsCollectionSymbolId");
        if (to == Me.Id || team.Members.Find(to) == null || Me["teams_collection_symbols"].Find(symbol) is not { } mine || mine.Int("amount") < 1)
            throw new Refusal(ReplyCode.Refused, "the player has none, or that is no other member of the team");
        mine.Add("amount", -1);
        if (Int("requestId") > 0)
            gifts.Answer(gifts.Find(Int("requestId"), to, symbol), Me.Id);
        else
            gifts.Give(to, symbol);
    }
}
