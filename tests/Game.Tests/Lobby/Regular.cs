using static Common.Constants;

namespace GameTests;

/// <summary>Somebody at level 12, who has seen all that is shown once, and has come far enough for most features.</summary>
static class Regular
{
    public static Play Come(Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null, params (string, string)[] tables)
    {
        string player = string.Join('\n', Design.Row(902, "payouts_milestones", "1", """{"claims": 12, "last_claim_target": 1210}"""),
            Design.Row(903, "currencies", "2", """{"amount": 1300}"""));
        Play play = new(Give.Allow(options => Design.With([.. tables, ("new_player", player)])(change?.Invoke(options) ?? options)));
        foreach (TypeRow tutorial in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", tutorial.getString("key_name"), "seen", 1);
        Give.Features(play);
        Give.Cell(play, "personal", "", "last_pavilo_claimed", 1);
        Give.Cell(play, "personal", "", "seen_first_picture", 1);
        Give.Cell(play, "feature_unlocks", ExchangeNodeIds.FeatureUnlocks.EventRooms, "seen_unlock", 1); // what leads there is in sight
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        return play;
    }
}
