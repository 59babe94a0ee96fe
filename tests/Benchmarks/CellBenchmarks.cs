using BenchmarkDotNet.Attributes;
using Common;
using Engine;
using Ridar;

namespace Benchmarks;

/// <summary>Reading one cell of a design row and of a player's row, beside one look-up in a dictionary.</summary>
[MemoryDiagnoser]
public class CellBenchmarks
{
    HeadlessHost host = null!;
    Dictionary<string, object?> plain = null!;
    TypeRow design = null!;
    VexmorRow mine = null!;

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        plain = Json.ParseMap("""{"id": 3, "type": 3, "label": "Gems", "amount": 5, "limit": 900}""")!;
        TypeSelect.Singleton.register("currencies", new("currencies", new() { ["3"] = new Dictionary<string, object?>(plain) }, ""));
        VexmorAuthorityServer.Singleton.addDef("user", Json.ParseMap("""{"users": [], "currencies": ["type"]}""")!);
        design = TypeSelect.Select("currencies", 3)!;
        mine = VexmorAuthorityServer.Singleton.get("12", "user").getRowSet("currencies").create(new() { ["amount"] = 4L }, 3);
    }

    [Benchmark(Baseline = true)]
    public object? Dictionary() => plain["limit"];

    [Benchmark]
    public int DesignRow() => design.getInt("limit");

    [Benchmark]
    public string DesignRowText() => design.getString("label");

    [Benchmark]
    public int PlayerRow() => mine.getInt("amount");

    /// <summary>As untyped as the dictionary's: the figure to hold against it.</summary>
    [Benchmark]
    public object PlayerRowFromItsDesignUntyped() => mine["limit"];

    [Benchmark]
    public int PlayerRowFromItsDesign() => mine.getInt("limit");

    [Benchmark]
    public string PlayerRowTextFromItsDesign() => mine.getString("label");

    [GlobalCleanup]
    public void End() => host.Dispose();
}
