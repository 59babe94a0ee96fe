/*
 * Checks the geometry in UtilsMath and Helpers along with the things that move by it: bounds,
 * pivots, particles and panning. The first tests are plain arithmetic. The later ones build scene
 * objects, and those about particles and panning also run the host, because the movement goes on
 * over its steps.
 */
using System.Numerics;

namespace GameTests;

public class GeometryTests
{
    readonly HeadlessHost host = new();

    /// <summary>
    /// Angles run from below 0 on the right side up to 270 straight down, so they aren't brought
    /// into 0 to 360: (1, -1) gives -45 and not 315.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, 0)]
    [InlineData(1, -1, 1.4142135f, -45)]
    [InlineData(-1, 0, 1, 180)]
    [InlineData(-1, -1, 1.4142135f, 225)]
    [InlineData(0, 3, 3, 90)]
    [InlineData(0, -2, 2, 270)]
    public void Points_have_a_distance_and_an_angle(float x, float y, float radius, float angle)
    {
        UtilsMath.CartesianToPolar(new(x, y), out float r, out float a);
        Assert.Equal((radius, angle), (r, a));
        Assert.True(Vector2.Distance(new(x, y), UtilsMath.PolarToCartesian(r, a)) < 0.001f);
    }

    [Theory]
    [InlineData(90, "<0, 0, 0> <0, 1, 0> <-2, 0, 0>")]
    [InlineData(200, "<0, 0, 0>")]
    public void Half_a_heart_leads_from_one_place_to_another(float step, string points) => Assert.Equal(points, string.Join(' ',
        UtilsMath.calculateCardiodCurve(default, new(-2, 0, 0), step).Select(static p => new Vector3(MathF.Round(p.X, 3) + 0f, MathF.Round(p.Y, 3) + 0f, p.Z))));

    [Fact]
    public void Ranges_are_carried_over_without_an_end() =>
        Assert.Equal((150, 250, new(150, -1)), (UtilsMath.Map(5, 0, 10, 100, 200), UtilsMath.Map(15, 0, 10, 100, 200),
            UtilsMath.MapVec2(new(5, 2), default, new(10, 2), new(100, 0), new(200, -1))));

    [Fact]
    public void Bounds_go_around_all_that_is_drawn()
    {
        SceneObject one = Scene.Add("one"), two = new("two", one), empty = Scene.Add("empty");
        one.Add<Image>();
        two.Add<Image>(image => image.CatchesPointer = false);
        (one.Size, two.Size, two.Position) = (new(2, 2), new(2, 2), new(4, 0, 0));
        // The child reaches from 3 to 5, which makes the width 6. It doesn't catch the pointer, so
        // the collider method leaves it out.
        Assert.Equal((new(-1, -1, 6, 2), new(-1, -1, 2, 2), new(-1, -1, 2, 2), default),
            (Helpers.Bounds(one), Helpers.Bounds(one, includingChildren: false), Helpers.Bounds(one, Helpers.BoundingMethod.Collider), Helpers.Bounds([empty, null])));
        Assert.Equal(new(-5, -1, 6, 2), Helpers.InverseTransformBounds(two, Helpers.Bounds(one)));
    }

    [Fact]
    public void An_object_stays_where_it_is_when_it_gets_another_pivot()
    {
        SceneObject o = Scene.Add("o");
        (o.Size, o.Scale, o.Angle) = (new(10, 20), new(2), 90);
        Rect before = o.WorldRect;
        // Position has to make up for the new pivot through scale and rotation, or the rectangle
        // would jump.
        o.SetPivot(new(0, 1));
        Assert.Equal(new(0, 1), o.Pivot);
        Assert.True(Vector2.Distance(before.Min, o.WorldRect.Min) + Vector2.Distance(before.Max, o.WorldRect.Max) < 0.01f);
        // The target lies at 180 degrees, and the 10 is added to that.
        o.LookAt(o.WorldPosition.AsVector2() + new Vector2(-5, 0), 10);
        Assert.Equal(190, (o.WorldAngle + 360) % 360, 2);
    }

    [Fact]
    public void Particles_come_as_long_as_somebody_wants_them()
    {
        AllFeatures.Begin();
        Particles sparks = Scene.Add("sparks").Add<Particles>(particles => (particles.Rate, particles.Life, particles.PlaysAtStart) = (20, 0.1f, false));
        Helpers.EmitFor(sparks, 1);
        // The longer wish wins and the times aren't added: there are sparks at 2.8 seconds and
        // none at 3.3.
        Helpers.EmitFor(sparks, 3);
        host.Run(2.8f);
        Assert.True(sparks.IsAlive);
        host.Run(0.5f);
        Assert.Equal((false, false), (sparks.IsAlive, sparks.Loops));
    }

    [Fact]
    public void What_a_finger_moves_glides_on()
    {
        SceneObject map = Scene.Add("map"), eye = Scene.Add("eye");
        AllFeatures.Begin();
        var pan = new PanObject(map, default);
        host.Step(0.016f);
        pan.panTo(new(8, 0));
        pan.applyMoment();
        Assert.Equal(15.5f, map.Position.X, 2);
        host.Step();
        // Each step glides 0.9 times as far as the last: 7.5, then 6.75. From 8 that could add up
        // to 83 at most, hence the upper bound below.
        Assert.Equal(15.5f + 6.75f, map.Position.X, 2);
        host.Run(3);
        float rest = map.Position.X;
        host.Run(1);
        Assert.Equal((rest, true), (map.Position.X, rest is > 70 and < 83));

        var look = new PanCamera(eye, new(10, 10), new(1, 0));
        // The eye moves against the finger, and the axis (1, 0) drops the 10 upwards.
        look.panTo(new(13, 20));
        Assert.Equal((new(-3, 0, 0), new(-3, 0)), (eye.WorldPosition, look.inertia));
    }
}
