using System.Numerics;

namespace EngineTests;

public class RendererTests
{
    static readonly Color red = new(1, 0, 0), green = new(0, 1, 0), blue = new(0, 0, 1);

    static Shape Block(Color color, float x, float width, SceneObject? parent = null) =>
        Stage.Put<Shape>(x, 0, width, 100, s => s.Fill = color, parent);

    [Fact]
    public void Groups_with_an_order_are_drawn_and_hit_in_it_wherever_they_hang()
    {
        using var stage = new Stage();
        Shape low = Block(red, 0, 300);
        Shape lifted = Block(green, 0, 200, low.Object);
        Shape late = Block(blue, 0, 100);
        Assert.Equal("ff0000 00ff00 0000ff", stage.At(new(120, 0), new(80, 0), new(0, 0)));

        Group group = lifted.Object.Add<Group>(g => g.Order = 1);
        Assert.Equal("ff0000 00ff00 00ff00", stage.At(new(120, 0), new(80, 0), new(0, 0)));
        Assert.Equal(lifted.Object, Input.ObjectAt(new(0, 0)));

        Group above = late.Object.Add<Group>(g => g.Order = 1); // the same order: the later in the tree lies higher
        Assert.Equal("0000ff", stage.At(Vector2.Zero));
        above.Order = -1;
        group.Order = -2;
        Assert.Equal("ff0000 ff0000", stage.At(new(0, 0), new(80, 0)));
        group.Order = null;
        low.Object.Active = false;
        Assert.Equal("000000 0000ff", stage.At(new(80, 0), new(0, 0)));
        late.Object.Destroy();
        Assert.Equal("000000", stage.At(Vector2.Zero));
        Assert.Null(Input.ObjectAt(Vector2.Zero));
    }

    [Fact]
    public void Alpha_of_groups_multiplies_into_everything_below()
    {
        using var stage = new Stage();
        SceneObject outer = Scene.Add("outer");
        outer.Add<Group>(g => g.Alpha = 0.5f);
        Shape inner = Block(Color.White, 0, 100, outer);
        inner.Object.Add<Group>(g => g.Alpha = 0.5f);
        inner.Color = Color.White.WithAlpha(0.8f);
        Block(Color.White, 0, 40, inner.Object).Object.Add<Group>(g => g.Order = 3); // out of turn, but just as clear
        Assert.Equal("333333 666666", stage.At(new(40, 0), new(0, 0)));
    }

    [Fact]
    public void Groups_colour_and_grey_everything_below()
    {
        using var stage = new Stage();
        SceneObject outer = Scene.Add("outer");
        Group group = outer.Add<Group>();
        Block(red, 0, 100, outer);
        Stage.Put<Text>(-200, 0, 200, 200, t => (t.Value, t.Size, t.Weight, t.Color) = ("I", 400, FontWeight.Black, red), outer);
        Stage.Put<Text>(200, 0, 200, 200, t => (t.Value, t.Size, t.Weight, t.Fill) = ("I", 400, FontWeight.Black, new(green)), outer);
        group.Color = new(0.4f, 0.8f, 1);
        Assert.Equal("660000 660000 00cc00", stage.At(new(0, 0), new(-200, 0), new(200, 0)));
        group.Color = Color.White;
        group.Grey = 1;
        Assert.Equal("363636 363636 b6b6b6", stage.At(new(0, 0), new(-200, 0), new(200, 0)));
    }

    [Fact]
    public void Masks_cut_what_is_drawn_and_what_is_hit()
    {
        using var stage = new Stage();
        Mask outer = Stage.Put<Mask>(0, 0, 200, 200, m => m.Radius = new(100));
        Mask inner = Stage.Put<Mask>(100, 0, 200, 200, m => m.Soft = new(0, 0, 0, 100), outer.Object);
        Stage.Put<Shape>(0, 0, 900, 900, s => s.Fill = Color.White, inner.Object);
        Assert.Equal("ffffff 000000 000000 000000", stage.At(new(50, 50), new(-50, 0), new(95, 90), new(150, 0)));
        Assert.InRange(Convert.ToInt32(stage.At(new Vector2(20, -50))[..2], 16), 0x70, 0x90);
        Assert.NotNull(Input.ObjectAt(new(50, 50)));
        Assert.Null(Input.ObjectAt(new(-50, 0)));
        Assert.Null(Input.ObjectAt(new(150, 0)));

        outer.Radius = default;
        outer.Picture = Stage.Svg("""<circle cx="10" cy="10" r="5"/>""");
        Assert.Equal("ffffff 000000", stage.At(new(20, 20), new(80, 20)));
    }
}
