using System.Diagnostics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Runs the game without a window: each step is a frame of exactly the asked length, so a minute of play takes
/// milliseconds and always goes the same way. An error in the engine log fails the step, and so does a fault in a frame that is drawn.
/// </summary>
public sealed class HeadlessHost : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    static readonly bool _drawsAll = Environment.GetEnvironmentVariable("DRAW_EVERY_FRAME") == "1";

    readonly SynchronizationContext? _before = SynchronizationContext.Current;
    readonly List<string> _errors = [];
    readonly string? _scratch;

    /// <summary>All of the engine's own drawing runs for it, and hardly a pixel is filled.</summary>
    readonly SKSurface _speck = SKSurface.Create(new SKImageInfo(8, 8));
    readonly Action _draw;

    /// <summary>It fails all later steps too: who expects errors, and passes over them, doesn't mean this one.</summary>
    string? _fault;

    /// <summary>
    /// The player's files lie in <paramref name="folder"/>, where another host can find them later, or else in a folder
    /// that ends with this host.
    /// </summary>
    public HeadlessHost(int width = 1920, int height = 1080, ManualTime? time = null, int seed = 1, string? folder = null)
    {
        Time = time ?? new();
        _draw = Draw;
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

    /// <summary>One of so many frames is drawn, to see that it can be; 0 draws none.</summary>
    public int DrawsEvery { get; set; }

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
        Loop.Frame(seconds, _drawsAll || DrawsEvery > 0 && Clock.Frame % DrawsEvery == 0 ? _draw : null);
        CheckDrawing();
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
    public SKImage Picture()
    {
        SKImage picture = Renderer.Capture();
        _fault ??= Renderer.Fault;
        CheckDrawing();
        return picture;
    }

    public void Save(string path)
    {
        using SKImage picture = Picture();
        picture.SavePng(path);
    }

    void Draw()
    {
        Renderer.Draw(_speck.Canvas);
        _fault ??= Renderer.Fault;
    }

    void CheckDrawing()
    {
        if (_fault != null)
            throw new InvalidOperationException($"A frame could not be drawn whole: {_fault}");
    }

    public void Dispose()
    {
        _speck.Dispose();
        Scene.Load(static () => { });
        Scene.EndFrame();
        KeptFile.SaveAll();
        if (Directory.Exists(_scratch))
            Directory.Delete(_scratch, recursive: true);
        SynchronizationContext.SetSynchronizationContext(_before);
    }
}
