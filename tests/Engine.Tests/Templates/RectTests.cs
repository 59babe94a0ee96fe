/*
 * Checks the text forms of a rect by building a template with two children in a parent of 1000 by
 * 500 and comparing where they end up.
 */
namespace EngineTests;

public class RectTests
{
    /// <summary>In a parent from -500 -250 to 500 250: left, bottom, width and height.</summary>
    [Theory]
    [InlineData("stretch", -500, -250, 1000, 500)]
    [InlineData("stretch 10", -490, -240, 980, 480)]
    [InlineData("stretch 10 20", -490, -230, 980, 460)]
    [InlineData("stretch 10 20 30 40", -490, -210, 960, 440)]
    [InlineData("center 200 100", -100, -50, 200, 100)]
    [InlineData("top-left 200 100 20 -10", -480, 140, 200, 100)]
    [InlineData("bottom 200 100 0 30", -100, -220, 200, 100)]
    [InlineData("stretch-top 100", -500, 150, 1000, 100)]
    [InlineData("stretch-middle 100 10 30 5", -490, -45, 960, 100)]
    [InlineData("stretch-right 100 10 30", 400, -220, 100, 460)]
    [InlineData("stretch-left 100 10 30 7", -493, -220, 100, 460)]
    [InlineData("anchors 0 0 0.5 1", -500, -250, 500, 500)]
    [InlineData("anchors 0.5 0 1 0.2 10 20 30 40", 10, -210, 460, 40)]
    public void Each_form_of_rect_has_its_place(string rect, float left, float bottom, float width, float height)
    {
        // With four distances the order is left, top, right, bottom. In the last case the anchors
        // span 0 to 500 across and -250 to -150 up; the distances shrink that to 10, -210, 460 and
        // 40.
        using var files = new TemplateFiles();
        SceneObject made = files.Create($"""
            <template>
              <object rect="center 1000 500"><object rect="{rect}"/><object rect="{rect}" pivot="0 1"/></object>
            </template>
            """);
        Assert.Equal(new Rect(left, bottom, width, height), made.Children[0].WorldRect);
        Assert.Equal(new Rect(left, bottom, width, height), made.Children[1].WorldRect);
        // The second child's pivot is its top left corner: that moves its position, but not its
        // rectangle.
        Assert.Equal((left, bottom + height), (made.Children[1].WorldPosition.X, made.Children[1].WorldPosition.Y));
    }
}
