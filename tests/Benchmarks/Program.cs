using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Benchmarks;

// dotnet run -c Release --project tests/Benchmarks -- --filter '*Drawing*'
// "pictures FOLDER" saves what the drawing benchmarks draw.
// "crowd SECONDS [WHAT [TIMES]]" lets one player after another spoil a server of 200, each for so long, and says what the others notice of it.
// With 10 seconds and all there is that takes 6 minutes. WHAT, a regular expression, is found in what stands in the first column. What happens
// when somebody begins shows when they do so a few TIMES.
if (args is ["crowd", var seconds, .. var only])
{
    bool holds = await new CrowdedServer(int.Parse(seconds), only.FirstOrDefault(""), int.Parse(only.ElementAtOrDefault(1) ?? "1")).Run();
    Environment.ExitCode = holds ? 0 : 1;
    return;
}
if (args is [Attacks.Role, var server])
{
    await Attacks.Serve(new(server));
    return;
}
if (args is ["pictures", var folder])
{
    foreach (Target target in Enum.GetValues<Target>())
    {
        var drawing = new DrawingBenchmarks { Target = target };
        drawing.Begin();
        drawing.Save(folder);
        drawing.End();
    }
    return;
}
BenchmarkSwitcher.FromAssembly(typeof(DrawingBenchmarks).Assembly).Run(args, DefaultConfig.Instance
    .AddJob(Job.Default.WithToolchain(InProcessEmitToolchain.Instance).WithMinIterationCount(10).WithMaxIterationCount(20)));
