namespace GameServer;

/// <summary>Asks the team for a symbol. Each can be asked for again after a while.</summary>
sealed class TeamsCollectionRequestSymbol : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        int symbol = Int("teamsCollectionSymbolId");
        if (Design["teams_collection_symbols"][symbol] == null || Me["teams_collection_symbols"][symbol].Int("request_expire_time") > Now)
            Refuse("there is no such symbol, or the player has asked for it not long ago");
        Me["teams_collection_symbols"][symbol]["request_expire_time"] = Now + Team.Setting(Call, "teams_symbol_request_cooldown");
        Reply["request_id"] = Values.IntOrZero(new SymbolGifts(team, Call).Ask(Me.Id, symbol, Now).Key);
    }
}
