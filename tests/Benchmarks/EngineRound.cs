using System.Numerics;
using Engine;
using SkiaSharp;

namespace Benchmarks;

/// <summary>The round as the game would make it: objects and components.</summary>
sealed class EngineRound : IDisposable
{
    readonly HeadlessHost host = new(1280, 720);
    readonly List<SceneObject> flights = [];

    public EngineRound()
    {
        foreach (BusyRound.Item item in BusyRound.Items)
        {
            SceneObject o = Put(item.At, item.Size);
            if (item.Text != null)
                o.Add<Text>(t => (t.Value, t.Size, t.Weight, t.Color, t.Wraps) = (item.Text, item.Size.X / 4, FontWeight.Black, item.Color, false));
            else if (item.Picture != null)
                o.Add<Image>(i => i.Picture = Assets.Get<Picture>(item.Picture));
            else
                o.Add<Shape>(s => (s.Fill, s.Radius, s.Shadow) = (item.Color, new(item.Radius), item.Shadow ? new(new(0, -8), 16, Color.Black.WithAlpha(0.4f)) : default));
        }
        for (int i = 0; i < BusyRound.Flights; i++)
        {
            SceneObject o = Put(default, new(90, 90));
            o.Add<Image>(image => image.Picture = Assets.Get<Picture>(BusyRound.Flying[i % BusyRound.Flying.Length]));
            flights.Add(o);
        }
        Put(default, new(1400, 800)).Add<Particles>(p => (p.Pictures, p.Loops, p.Rate, p.Life, p.Area, p.Size, p.Spin) =
            ([Assets.Get<Picture>(BusyRound.Particle)], true, BusyRound.Particles, 1, ParticleArea.Ellipse, new(16, 40), new(30, 90)));
        host.Run(1.5f);
    }

    static SceneObject Put(Vector2 at, Vector2 size) => new("", Scene.Root) { Size = size, Position = new(at, 0) };

    public void Draw(SKCanvas canvas)
    {
        host.Step(1 / 60f);
        float time = (float)Clock.Now;
        for (int i = 0; i < flights.Count; i++)
        {
            Vector3 place = BusyRound.Flight(i, time);
            flights[i].Position = place with { Z = 0 };
            flights[i].Angle = place.Z;
        }
        Renderer.Draw(canvas);
    }

    public void Dispose() => host.Dispose();
}
