using BenchmarkDotNet.Attributes;
using Engine;
using Ridar;
using SkiaSharp;

namespace Benchmarks;

/// <summary>Opening, scrolling and closing what holds most: a list of 5,000 rows, and four cards with all their cells.</summary>
[MemoryDiagnoser]
public class WindowBenchmarks
{
    const int Rows = 5000;

    readonly SKSurface surface = SKSurface.Create(new SKImageInfo(1280, 720));
    HeadlessHost host = null!;
    ScrollView list = null!;
    float way;

    [GlobalSetup]
    public void Begin()
    {
        host = new(1280, 720);
        AllFeatures.Begin();
        Localizations2.UpdateLocalizationMap();
        list = OpenList();
    }

    [Benchmark]
    public void OpenAndCloseList() => Close(OpenList().Object);

    [Benchmark]
    public void ScrollList()
    {
        way = (way + 0.001f) % 1;
        list.Progress = new(0, way);
        Frame();
    }

    [Benchmark]
    public void OpenAndCloseFourCards()
    {
        SceneObject cards = Scene.Add("cards");
        for (int i = 0; i < 4; i++)
            Template.Create("kit/PreviewCard", cards).Position = new(i % 2 * 500 - 250, i / 2 * 500 - 250, 0);
        Frame();
        Close(cards);
    }

    ScrollView OpenList()
    {
        SceneObject made = Template.Create("kit/ScrollList", Scene.Root);
        for (int i = 0; i < Rows; i++)
            Template.Create("kit/ListRow", made.Find("window/content"));
        Frame();
        return made.Get<ScrollView>()!;
    }

    void Close(SceneObject o)
    {
        o.Destroy();
        Frame();
    }

    void Frame()
    {
        host.Step(1 / 60f);
        Renderer.Draw(surface.Canvas);
    }

    [GlobalCleanup]
    public void End() => host.Dispose();
}
