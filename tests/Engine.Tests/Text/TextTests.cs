namespace EngineTests;

public class TextTests
{
    const string Long = "A longer text that has to wrap, since its rectangle is narrow.";

    static Text Add(string value, float width = 600, float height = 200, float size = 40)
    {
        SceneObject o = Scene.Add("text");
        o.Size = new(width, height);
        return o.Add<Text>(t => { t.Value = value; t.Size = size; });
    }

    [Fact]
    public void A_text_fits_the_size_that_it_asks_for()
    {
        using var host = new HeadlessHost();
        Text text = Add(Long);
        float line = text.LayoutHeight(text.LayoutWidth.Preferred).Preferred;
        Assert.InRange(line, 40, 50);
        Assert.Equal(line * 2, text.LayoutHeight(text.LayoutWidth.Preferred - 1).Preferred, 0.01);
    }
}
