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

    const float Frame = 0.1f;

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
        while (Try(key, null, Glance) is var isDone && tap is { } found)
        {
            tapped.Add(Plain(found.Path));
            Taps++;
            if (!isDone) Console.Error.WriteLine($"NOT {key} {found.Path}");
            if (!isDone && Try(key, found.Path, Calm))
                Faults.Add($"{key}: {found.Path} looks ready before it is");
        }
    }

    /// <summary>Whether anything came of a tap. The server refuses it, so that everything stays as it is.</summary>
    bool Try(string key, string? path, float after)
    {
        (wanted, patience, seen, tap, isWatching) = (path, after, 0, null, true);
        bool isDone = false;
        try
        {
            if (tour.Open(key) is IEnumerable<string> sides)
                _ = sides.FirstOrDefault();
            for (float left = Calm + Glance; left > 0 && tap == null; left -= Frame)
                tour.Host.Step(Frame);
            for (float left = Answer; left > 0 && tap != null && !(isDone = IsDone()); left -= Frame)
                tour.Host.Step(Frame);
        }
        catch (Exception)
        {
            isDone = tap != null; // the game writes down what it was refused
            tour.Host.TakeErrors();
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
        return isDone;
    }

    bool IsDone() => MonoModal.OpenModals.LastOrDefault() != tap!.Value.Window || tour.TakeAsked().Any(StaleCheck.Changes);

    protected override void Update()
    {
        if (!isWatching || tap != null || MonoModal.OpenModals.LastOrDefault() is not (not ModalLobby and { } window))
            return;
        AnimButton? ready = window.Object.GetAllBelow<AnimButton>().Find(button => button.leadsOn && (wanted == null ? !tapped.Contains(Plain(button.Object.Path)) : button.Object.Path == wanted) && LooksReady(button, window));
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
        if (!button.IsUsable || !Scene.Root.Rect.Contains(button.Object.WorldRect.Center))
            return false;
        for (SceneObject? at = button.Object; at != null; at = at.Parent)
            if (at.Get<Group>() is { Alpha: < 0.9f })
                return false;
        return Input.ObjectAt(button.Object.WorldRect.Center)?.IsWithin(window.Object) != false; // nothing lies over its window
    }

    static string Plain(string path) => new([.. path.Where(static letter => !char.IsDigit(letter))]);
}
