namespace GameTests;

/// <summary>Players who follow links.</summary>
static class Followers
{
    /// <summary>In the lobby, with every feature open and every lesson behind them.</summary>
    /// <param name="link">That has started the game.</param>
    public static Play Everything(string link = "")
    {
        Play play = new(Give.Allow(Design.With(("new_player", Design.Row(902, "payouts_milestones", "1", """{"claims": 12, "last_claim_target": 1210}""")))));
        foreach (TypeRow tutorial in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", tutorial.getString("key_name"), "seen", 1);
        Give.Cell(play, "stats", "first_missions", "c", 1);
        Give.Features(play);
        Device.Link = link;
        Enter(play);
        return play;
    }

    /// <summary>From the start to the lobby, past all that waits there.</summary>
    public static void Enter(Play play)
    {
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Constants.Contexts.Lobby);
        play.ToLobby("the start");
    }

    /// <summary>What goes wrong meanwhile.</summary>
    public static IReadOnlyList<string> Look(Play play, float seconds)
    {
        List<string> errors = [.. play.Host.TakeErrors()];
        for (float i = 0; i < seconds; i += 0.1f)
            try
            {
                play.Host.Step(0.1f);
            }
            catch (InvalidOperationException error)
            {
                errors.Add(error.Message);
            }
        return errors;
    }

    public static void CloseAll(Play play)
    {
        foreach (MonoModal open in MonoModal.OpenModals.Where(static open => open is not ModalLobby).ToArray())
            open.Object.Destroy();
        Look(play, 0.1f);
    }
}
