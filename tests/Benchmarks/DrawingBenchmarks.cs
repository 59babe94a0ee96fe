using BenchmarkDotNet.Attributes;
using Engine;
using SkiaSharp;

namespace Benchmarks;

/// <summary>A frame of a busy round through the engine, beside the same pictures and texts drawn by bare Skia calls.</summary>
[MemoryDiagnoser]
public class DrawingBenchmarks
{
    Canvas canvas = null!;
    EngineRound engine = null!;
    BareRound bare = null!;
    Action<SKCanvas> drawEngine = null!, drawBare = null!;

    [Params(Target.Memory, Target.OpenGL)]
    public Target Target;

    [GlobalSetup]
    public void Begin()
    {
        canvas = new(Target);
        Renderer.Context = canvas.Context;
        engine = new();
        bare = new(canvas.Context);
        (drawEngine, drawBare) = (engine.Draw, bare.Draw);
        for (int i = 0; i < 5; i++)
            canvas.Draw(drawEngine);
    }

    [Benchmark(Baseline = true)]
    public void Bare() => canvas.Draw(drawBare);

    [Benchmark]
    public void Engine() => canvas.Draw(drawEngine);

    [GlobalCleanup]
    public void End()
    {
        engine.Dispose();
        bare.Dispose();
        Renderer.Context = null;
        canvas.Dispose();
    }

    /// <summary>Saves what is measured, to be looked at.</summary>
    public void Save(string folder)
    {
        canvas.Draw(drawBare);
        canvas.Save(Path.Combine(folder, $"{Target}-bare.png"));
        canvas.Draw(drawEngine);
        canvas.Save(Path.Combine(folder, $"{Target}-engine.png"));
    }
}
