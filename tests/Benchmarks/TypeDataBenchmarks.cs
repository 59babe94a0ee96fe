using System.Text;
using System.Text.Json;
using BenchmarkDotNet.Attributes;
using Common;
using Engine;
using Ridar;

namespace Benchmarks;

/// <summary>Loading a cache file of 20 MB with design tables, beside taking its text apart with the framework alone.</summary>
[MemoryDiagnoser]
public class TypeDataBenchmarks
{
    const int Size = 20_000_000, Tables = 200;

    HeadlessHost host = null!;
    byte[] text = [];

    [GlobalSetup]
    public void Begin()
    {
        host = new();
        text = Encoding.UTF8.GetBytes(Cache());
        SafeFile.Write(TypeDataLoader.jsonFilePath, text);
    }

    [Benchmark(Baseline = true)]
    public void Parse() => JsonDocument.Parse(text).Dispose();

    [Benchmark]
    public void Load() => TypeDataLoader.ReadCache();

    [Benchmark]
    public int LoadAndReadEveryRow()
    {
        TypeDataLoader.ReadCache();
        int sum = 0;
        foreach (TypeTable table in TypeSelect.Singleton.raw.Values)
            foreach (TypeRow row in table)
                sum += row.getInt("amount");
        return sum;
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    static string Cache()
    {
        StringBuilder text = new("{\"type\":{");
        for (int table = 0; table < Tables; table++)
        {
            text.Append(table == 0 ? "" : ",").Append($"\"table_{table}\":{{\"hash\":\"{table}\",\"data\":{{");
            for (int row = 0, end = Size / Tables * (table + 1); text.Length < end; row++)
                text.Append(row == 0 ? "" : ",").Append($$"""
                    "{{row}}":{"id":{{row}},"name":"reward_{{row}}","amount":{{row * 7}},"weight":0.25,"active":true,"icon":"shop/coins{{row % 9}}",
                    "cost":[{"type":"cell","rowSet":"currencies","rowKey":"1","column":"amount","operator":">=","target":{{row}}}]}
                    """);
            text.Append("}}");
        }
        return text.Append("},\"defs\":{},\"deviceDefs\":{}}").ToString();
    }
}
