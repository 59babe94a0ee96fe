/*
 * Switches between the lobby and the welcome context to prove that a context left behind frees its
 * components and closes its windows. Both tests start from the game scene once bootstrap is
 * complete. In the first, Switch drives the changes and lets Remember gather weak references
 * before a change; the second builds a context by hand and unloads it while a window is open.
 */
namespace GameTests;

public sealed class ContextTests : IDisposable
{
    readonly Play play = new();
    readonly List<WeakReference<Component>> left = [];

    public ContextTests()
    {
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
    }

    public void Dispose() => play.Dispose();

    [Fact]
    public void Two_hundred_changes_leave_nothing_behind()
    {
        Switch(40, Remember);
        long before = GC.GetTotalMemory(forceFullCollection: true);
        Switch(160, static () => { });
        long grown = GC.GetTotalMemory(forceFullCollection: true) - before;
        // Weak references don't keep a component alive, so a target still found after the forced
        // collection is held by somebody else.
        string[] kept = [.. left.Select(static left => left.TryGetTarget(out Component? component) ? component.GetType().Name : "").Where(static name => name.Length > 0)];
        Assert.True(kept.Length == 0, $"{kept.Length} components stay: {string.Join(", ", kept.CountBy(static name => name))}");
        Assert.InRange(grown, long.MinValue, 200_000);
    }

    sealed class News : ContextQueue
    {
        protected override void addSteps()
        {
            foreach (string text in new[] { "first", "second" })
                addStep(new(text, done => ModalMessage.Make(new(text), message => message.onClose += done)));
        }
    }

    [Fact]
    public void Windows_that_close_with_their_context_open_no_others()
    {
        SceneObject context = Scene.Add("context");
        context.Add<ZEMBContext>();
        context.Add<News>();
        play.Host.Step();
        Assert.Single(MonoModal.OpenModals.OfType<ModalMessage>());
        // Closing the first window would normally call done and open the second step, so an empty
        // list shows that unloading also stops the queue.
        context.Get<ZEMBContext>()!.contextWillUnload(null);
        play.Host.Run(0.1f);
        Assert.Empty(MonoModal.OpenModals);
    }

    void Remember()
    {
        foreach (SceneObject top in Scene.Root.Children.Where(static top => !top.Survives))
            left.AddRange(top.GetAllBelow<Component>(inactiveToo: true).Where(static component => component.Object.GetAbove<SharedMascot>() == null)
                .Select(static component => new WeakReference<Component>(component)));
    }

    void Switch(int times, Action before)
    {
        for (int i = 0; i < times; i++)
        {
            string next = Game.CurrentContext == Constants.Contexts.Lobby ? Constants.Contexts.Welcome : Constants.Contexts.Lobby;
            // Runs while the old context is still loaded, so Remember sees the objects that the
            // next change must free.
            before();
            bool there = false;
            Game.loadContext(next, onAfterLoad: () => there = true);
            play.Host.Until(() => there, 5);
            if (next == Constants.Contexts.Lobby)
                play.Host.Until(static () => Context.Get<LobbyMainQueue>()!.completed, 20);
        }
        play.Host.Step();
    }
}
