namespace GameTests;

/// <summary>
/// Taps what leads on in a window as soon as it looks ready, whatever still moves or is said. What would have done something a moment later
/// has to do it then.
/// </summary>
sealed class Haste : Component
{
    /// <summary>Seconds that something may look ready before it is: who has only just seen it isn't faster.</summary>
    const float Glance = 0.6f;

    /// <summary>Until all has come in, and until something comes of a tap.</summary>
    const float Calm = 8, Answer = 4;

    const float Never = float.PositiveInfinity, Frame = 0.1f;

    readonly HashSet<string> tapped = [];
    Tour tour = null!;
    string? wanted;
    float patience, seen;
    bool isWatching;

    /// <summary>What was tapped, with what was open then.</summary>
    (string Path, MonoModal Window)? tap;

    public List<string> Faults { get; } = [];
    public int Taps { get; private set; }

    public static Haste For(Tour tour)
    {
        Haste made = new SceneObject("haste", Scene.Root) { Survives = true }.Add<Haste>();
        made.tour = tour;
        return made;
    }

    public void Visit(string key)
    {
        while (Try(key, null, Glance) is var hasty && tap is { } found)
        {
            tapped.Add(Plain(found.Path));
            Taps++;
            if (hasty is { } nothing && Try(key, found.Path, Calm) != nothing && Try(key, found.Path, Never) == nothing)
                Faults.Add($"{key}: {found.Path} looks ready before it is");
        }
    }

    /// <summary>Null when another window or the server has answered the tap, or else what the window says in the end. The server refuses all, so that it stays as it is.</summary>
    string? Try(string key, string? path, float after)
    {
        (wanted, patience, seen, tap, isWatching) = (path, after, 0, null, true);
        string? says = null;
        try
        {
            if (tour.Open(key) is IEnumerable<string> sides)
                _ = sides.FirstOrDefault();
            bool isAnswered = false;
            for (float time = 0; time < Calm + Answer && !isAnswered && (after == Never || tap != null || seen > 0 || time < Calm); time += Frame)
            {
                tour.Host.Step(Frame);
                isAnswered = IsAnswered();
            }
            says = isAnswered ? null : string.Join('\n', StaleCheck.Said(MonoModal.OpenModals[^1]));
        }
        catch (Exception)
        {
            tour.Host.TakeErrors(); // the game writes down what it was refused
        }
        (isWatching, tour.Refuses) = (false, false);
        try
        {
            tour.GoToLobby();
        }
        catch (InvalidOperationException error)
        {
            Faults.Add($"{key}, left after {tap?.Path}: {error.Message}");
            tour.GoToLobby();
        }
        return says;
    }

    bool IsAnswered() => tap is { Window: var window } && (MonoModal.OpenModals.LastOrDefault() != window || tour.TakeAsked().Any(StaleCheck.Changes));

    protected override void Update()
    {
        if (!isWatching || tap != null || MonoModal.OpenModals.LastOrDefault() is not (not ModalLobby and { } window))
            return;
        AnimButton? ready = window.Object.GetAllBelow<AnimButton>().Find(button => button.leadsOn &&
            (wanted == null ? !tapped.Contains(Plain(button.Object.Path)) : button.Object.Path == wanted) && LooksReady(button, window));
        seen = ready == null ? 0 : seen + Clock.Delta;
        if (seen < patience)
            return;
        tap = (ready!.Object.Path, window);
        tour.TakeAsked();
        tour.Refuses = true;
        Input.Tap(ready.Object);
    }

    static bool LooksReady(AnimButton button, MonoModal window)
    {
        if (!button.IsUsable || button.Object.WorldScale.X < 0.9f * window.Object.WorldScale.X || !Scene.Root.Rect.Contains(button.Object.WorldRect.Center))
            return false;
        for (SceneObject? at = button.Object; at != null; at = at.Parent)
            if (at.Get<Group>() is { Alpha: < 0.9f })
                return false;
        // Otherwise taps fall through the window, or something lies over it.
        return Input.ObjectAt(button.Object.WorldRect.Center) is not { } there || there.IsWithin(window.Object) ||
            !there.IsWithin(CanvasManager.GetLayer(CanvasManager.Layer.TopMost)) && !there.IsWithin(CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy));
    }

    static string Plain(string path) => new([.. path.Where(static letter => !char.IsDigit(letter))]);
}
