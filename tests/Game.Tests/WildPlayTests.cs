namespace GameTests;

/// <summary>
/// A player who taps without sense, goes back at any time and loses the server now and then. The first error in the log fails
/// the test, which tells what was done last.
/// </summary>
public sealed class WildPlayTests : IDisposable
{
    /// <summary>There is no way out of the first round, so whoever signs in has played it.</summary>
    readonly Play play = new(Design.With(("new_player", Design.Row(901, "tutorials", Constants.Tutorial.MainFtue.Key, """{"seen": 1}"""))));
    readonly Queue<string> done = [];

    HeadlessHost host => play.Host;

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void However_one_plays_there_is_a_way_back_to_the_lobby(int seed)
    {
        var chance = new Random(seed);
        Scene.Load("Game");
        try
        {
            for (int i = 0; i < 400; i++)
                Act(chance);
            if (play.Server == null)
                play.StartServer();
            for (int seconds = 0; !IsInLobby(); seconds++)
            {
                Assert.True(seconds < 60, "There is no way back to the lobby.");
                GoBack();
            }
        }
        catch (Exception error)
        {
            throw new InvalidOperationException($"After {string.Join(", ", done)}: {error.Message}", error);
        }
    }

    void Act(Random chance)
    {
        switch (chance.Next(100))
        {
            case < 12: Do("Escape", () => host.Press(Key.Escape)); break;
            case < 14 when play.Server != null: Do("server off", play.StopServer); break;
            case < 22 when play.Server == null: Do("server on", play.StartServer); break;
            case < 65:
                Control[] all = [.. Scene.Root.GetAllBelow<Control>().Where(static control => control.Interactable && control.Object.GetAbove<ModalDeleteAccount>() == null)];
                if (all.Length > 0)
                    Tap(all[chance.Next(all.Length)].Object);
                break;
            case var wait: Do("a wait", () => host.Run((wait - 64) * (wait - 64) / 400f)); break;
        }
    }

    void Do(string what, Action action)
    {
        done.Enqueue(what);
        if (done.Count > 12)
            done.Dequeue();
        action();
    }

    /// <summary>False when something covers it.</summary>
    bool Tap(SceneObject? o)
    {
        if (o == null)
            return false;
        try
        {
            Do(o.Path, () => host.Tap(o));
            return true;
        }
        catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
        {
            return false;
        }
    }

    static bool IsInLobby() => MonoModal.OpenModals is [ModalLobby] && !SharedLoadingScreenController.hasOpenScreen && Context.Get<LobbyMainQueue>()!.completed;

    /// <summary>What a player would do who wants to be in the lobby.</summary>
    void GoBack()
    {
        host.Run(1);
        if (!Tap(Scene.Root.GetBelow<ModalConnectionError>()?.Object.Find("panel/buttons/retry")) &&
            !Tap(MonoModal.OpenModals.OfType<ModalConfirm>().LastOrDefault()?.Object
                .Find(Game.CurrentContext == Constants.Contexts.Lobby ? "panel/buttons/no" : "panel/buttons/yes")) &&
            !Tap(MonoModal.OpenModals.OfType<ModalWelcome>().LastOrDefault()?.Object.Find("StatePlay")) && !IsInLobby())
            host.Press(Key.Escape);
    }
}
