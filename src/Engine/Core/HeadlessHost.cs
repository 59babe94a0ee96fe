using System.Diagnostics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Runs the game without a window: each step is a frame of exactly the asked length, so a minute of play takes
/// milliseconds and always goes the same way. An error in the engine log fails the step.
/// </summary>
public sealed class HeadlessHost : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    readonly SynchronizationContext? _before = SynchronizationContext.Current;
    readonly List<string> _errors = [];
    readonly string? _scratch;

    /// <summary>
    /// The player's files lie in <paramref name="folder"/>, where another host can find them later, or else in a folder
    /// that ends with this host.
    /// </summary>
    public HeadlessHost(int width = 1920, int height = 1080, ManualTime? time = null, int seed = 1, string? folder = null)
    {
        Time = time ?? new();
        Loop.Begin(Time);
        UserFolder.Path = folder ?? (_scratch = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName()));
        Log.ToConsole = false;
        Log.Written += (kind, message, where) =>
        {
            if (kind is LogKind.Error or LogKind.Exception)
                _errors.Add(kind is LogKind.Exception ? $"{message}\n{where}" : message);
        };
        Rng.Seed(seed);
        Screen.Resize(width, height);
    }

    public ManualTime Time { get; }

    /// <summary>Whether time stands still while requests and loads are under way.</summary>
    public bool HoldsClock { get; set; } = true;

    /// <summary>The errors logged since the last call. A test that provokes errors takes them before its next step.</summary>
    public IReadOnlyList<string> TakeErrors()
    {
        string[] taken = [.. _errors];
        _errors.Clear();
        return taken;
    }

    public void Step(float seconds = 1 / 30f)
    {
        if (HoldsClock)
            Settle();
        Time.Advance(TimeSpan.FromSeconds(seconds));
        Loop.Frame(seconds, null);
        if (_errors.Count > 0)
            throw new InvalidOperationException($"The engine logged errors:\n{string.Join("\n", TakeErrors())}");
    }

    /// <summary>Steps through that much game time.</summary>
    public void Run(float seconds, float step = 1 / 30f)
    {
        for (float left = seconds; left > 1e-4f; left -= step)
            Step(MathF.Min(step, left));
    }

    /// <summary>Steps until the condition holds; fails when it does not within that much game time.</summary>
    public void Until(Func<bool> condition, float within = 60, string? what = null)
    {
        for (float left = within; !condition(); left -= 1 / 30f)
        {
            if (left <= 0)
                throw new TimeoutException($"{what ?? "The condition"} did not come about within {within} s of game time.");
            Step();
        }
    }

    /// <summary>Does what closing the window does, all but the end of the program. The game may have a question first.</summary>
    public void Close()
    {
        Device.Close();
        if (!Device.IsQuitting)
            return;
        Device.TellQuitting();
        Step();
        Settle();
    }

    /// <summary>Lets work outside the frame loop end, without moving the clock.</summary>
    public void Settle()
    {
        long start = Stopwatch.GetTimestamp();
        Loop.RunPosted();
        while (Pending.Count > 0)
        {
            Loop.Arrived.WaitOne(10);
            Loop.RunPosted();
            if (Stopwatch.GetElapsedTime(start) > Patience)
                throw new TimeoutException("A request or load has not ended within a minute.");
        }
    }

    /// <summary>What the window would show now.</summary>
    public SKImage Picture() => Renderer.Capture();

    public void Save(string path)
    {
        using SKImage picture = Picture();
        picture.SavePng(path);
    }

    public void Dispose()
    {
        Scene.Load(static () => { });
        Scene.EndFrame();
        KeptFile.SaveAll();
        if (Directory.Exists(_scratch))
            Directory.Delete(_scratch, recursive: true);
        SynchronizationContext.SetSynchronizationContext(_before);
    }
}
