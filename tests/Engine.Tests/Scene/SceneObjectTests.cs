/*
 * Tests the life and the geometry of scene objects. The first half follows the calls that
 * components get when their object enters the scene, is switched off, destroyed or carried over to
 * another scene; Probe records them in a static list, which Taken empties and returns. The second
 * half compares rectangles, positions and turns with values worked out by hand. Some changes take
 * effect at once and others with the next step, so where host.Step stands in a test matters.
 */
using System.Numerics;

namespace EngineTests;

public class SceneObjectTests
{
    sealed class Probe : Component
    {
        /// <summary>
        /// Static, so that the calls of several objects form one sequence whose order can be
        /// compared. It outlives a test, which is why tests begin by emptying it.
        /// </summary>
        public static readonly List<string> Calls = [];
        protected override void OnCreate() => Calls.Add($"{Object.Name} created");
        protected override void OnEnable() => Calls.Add($"{Object.Name} enabled");
        protected override void Start() => Calls.Add($"{Object.Name} started");
        protected override void Update() => Calls.Add($"{Object.Name} updated");
        protected override void OnDisable() => Calls.Add($"{Object.Name} disabled");
        protected override void OnDestroy() => Calls.Add($"{Object.Name} destroyed");
    }

    static string[] Taken()
    {
        // Copied before clearing, or the caller would get an empty list.
        string[] calls = [.. Probe.Calls];
        Probe.Calls.Clear();
        return calls;
    }

    [Fact]
    public void Components_are_called_only_while_their_object_is_live()
    {
        using var host = new HeadlessHost();
        Taken();
        var parent = new SceneObject("parent") { Active = false };
        var child = new SceneObject("child", parent);
        parent.Add<Probe>();
        child.Add<Probe>();
        parent.SetParent(Scene.Root);
        host.Step();
        // Being in the scene isn't enough: as long as the parent is off, not even OnCreate is
        // called.
        Assert.Empty(Taken());

        parent.Active = true;
        // This needs no step. The whole branch is created before anything in it is enabled,
        // parents first, so OnEnable can count on the others having been created.
        Assert.Equal(["parent created", "child created", "parent enabled", "child enabled"], Taken());
        host.Step();
        Assert.Equal(["parent started", "child started", "parent updated", "child updated"], Taken());

        child.Active = false;
        host.Step();
        Assert.Equal(["child disabled", "parent updated"], Taken());

        parent.Destroy();
        // Once destroyed, an object can't be moved back into the scene, neither below another
        // object nor below the root. It still exists until the next step.
        parent.SetParent(new("too late", Scene.Root));
        parent.SetParent(Scene.Root);
        Assert.DoesNotContain(parent, Scene.Root.Children);
        Assert.True(Exists(parent));
        host.Step();
        // The parent gets its last update before it goes. Children are destroyed before their
        // parent, and the child isn't disabled a second time because it already was.
        Assert.Equal(["parent updated", "child destroyed", "parent disabled", "parent destroyed"], Taken());
        Assert.False(Exists(parent) || Exists(child));
    }

    /// <summary>
    /// Acts on itself in the middle of the scene's own walk over new components, the moment at
    /// which a changed list would do harm.
    /// </summary>
    sealed class Leaver(Action<Component> leave) : Component
    {
        protected override void OnCreate() => leave(this);
    }

    [Fact]
    public void Leaving_while_the_scene_is_made_stops_nobody_else()
    {
        using var host = new HeadlessHost();
        var parent = new SceneObject("parent");
        foreach ((string name, Action<Component> leave) in new (string, Action<Component>)[]
            { ("removed", static c => c.Remove()), ("destroyed", static c => c.Object.Destroy()), ("surviving", static c => c.Object.Survives = true), ("last", static _ => { }) })
        {
            var child = new SceneObject(name, parent);
            // Added before the Probe, so the leaving happens before the Probe's turn.
            child.Add(new Leaver(leave));
            child.Add<Probe>();
        }
        Taken();
        parent.SetParent(Scene.Root);
        // Removing a component leaves the Probe beside it alive, while destroying the object
        // silences its Probe too. The calls are sorted because their order isn't at issue here.
        Assert.Equal(["last created", "last enabled", "removed created", "removed enabled", "surviving created", "surviving enabled"], Taken().Order());
    }

    [Fact]
    public void Loading_a_scene_keeps_only_survivors()
    {
        using var host = new HeadlessHost();
        SceneObject old = Scene.Add("old"), kept = new("kept", old);
        kept.Survives = true;
        Scene.Load(() => Scene.Add("new"));
        // Loading waits for the next step, so the running frame keeps its objects.
        Assert.True(Exists(old));
        host.Step();
        Assert.False(Exists(old));
        // The survivor now hangs on the root, although its former parent is gone.
        Assert.Equal(["kept", "new"], Scene.Root.Children.Select(o => o.Name));
    }

    [Fact]
    public void Rectangles_follow_their_parents()
    {
        using var host = new HeadlessHost(2340, 1080);
        Assert.Equal(new(2340, 1080), Scene.Root.Size);
        SceneObject panel = Scene.Add("panel");
        // The distances are left, top, right and bottom. From a root of 2340 by 1080 they leave
        // 2040 by 1040, with the left edge at -1170 + 100 and the bottom at -540 + 30.
        panel.Stretch(100, 10, 200, 30);
        Assert.Equal(new(2040, 1040), panel.Size);
        Assert.Equal(new Rect(-1070, -510, 2040, 1040), panel.WorldRect);

        var corner = new SceneObject("corner", panel) { AnchorMin = Vector2.One, AnchorMax = Vector2.One, Pivot = Vector2.One, Size = new(50, 40) };
        // Anchors and pivot at one pin the object's top right corner to that of the panel: -1070 +
        // 2040 and -510 + 1040.
        Assert.Equal(new Vector2(970, 530), corner.WorldRect.Max);
        Screen.Resize(1440, 1080); // as narrow as the design allows: more is seen above and below
        Assert.Equal(new Vector2(1920, 1440), Scene.Root.Size);
        // The root is now 1920 by 1440, so the panel's right edge lies at 960 - 200 and its top at
        // 720 - 10.
        Assert.Equal(new Vector2(760, 710), corner.WorldRect.Max);
    }

    [Fact]
    public void A_moved_object_can_keep_its_place_on_the_screen()
    {
        using var host = new HeadlessHost();
        var turned = new SceneObject("turned", Scene.Root) { Angle = 30, Scale = new(2), Position = new(100, 50, 0) };
        var flying = new SceneObject("flying", Scene.Root) { Position = new(-300, 20, 0), Angle = 10, Size = new(10, 10) };
        Vector3 before = flying.WorldPosition;
        flying.SetParent(turned, keepPlace: true);
        Assert.True(Vector3.Distance(before, flying.WorldPosition) < 0.01f);
        // The new parent is turned by 30 degrees and twice as large, so keeping the place means a
        // local angle of -20 and a local scale of a half.
        Assert.Equal(10, flying.WorldAngle, 0.01);
        Assert.Equal(1, flying.WorldScale.X, 0.001);
        Assert.True(flying.Covers(new(before.X + 3, before.Y + 3)));

        var stretched = new SceneObject("stretched", new("small", Scene.Root) { Size = new(200, 100) });
        stretched.Stretch(10, 10, 10, 10);
        stretched.SetParent(Scene.Root, keepPlace: true);
        // 200 by 100 less 10 on each side. If the anchors still stretched it, it would grow to the
        // size of the root.
        Assert.Equal(new Rect(-90, -40, 180, 80), stretched.WorldRect);
    }

    /// <summary>
    /// A turn about y shortens the width by its cosine, one about x the height: 60 degrees give
    /// 0.5, and 180 give -1, which is a mirror image.
    /// </summary>
    [Theory]
    [InlineData(0, 180, -1, 1)]
    [InlineData(180, 0, 1, -1)]
    [InlineData(0, 60, 0.5, 1)]
    public void Turns_out_of_the_screen_flatten_and_mirror(float x, float y, float width, float height)
    {
        using var host = new HeadlessHost();
        var card = new SceneObject("card", Scene.Root) { Angles = new(x, y, 0) };
        Assert.Equal(width, card.World.M11, 0.001);
        Assert.Equal(height, card.World.M22, 0.001);
    }
}
