/*
 * Follows the order of the modal layer's active children while a window with a blocker opens,
 * closes, returns and is tapped away.
 */
namespace GameTests;

public sealed class BlockerTests : KitTest
{
    [Fact]
    public void A_shade_lies_right_behind_its_window_also_when_that_comes_back_and_closes_it_once()
    {
        SceneObject layer = CanvasManager.GetLayer(CanvasManager.Layer.Modal);
        string Order() => string.Join(' ', layer.Children.Where(static child => child.Active).Select(static child => child.Name));
        Make("""<object name="other"><MonoModal/></object>""").Get<MonoModal>()!.make();
        MonoModal window = Make<MonoModal>("""
            <object name="window" rect="center 900 500"><MonoModal/><ModalBlocker _blockerPrefab="kit/Blocker" _closeOnBlockerTap="true"/></object>
            """);
        window.make();
        Assert.Equal("other Blocker window", Order());
        host.Run(0.3f);
        window.closeAndRetain();
        host.Run(0.2f);
        window.restore();
        // Restoring 0.2 s after closing finds the old blocker still there beside the new one; half
        // a second later one is left.
        Assert.Equal("other Blocker Blocker window", Order());
        host.Run(0.5f);
        Assert.Equal("other Blocker window", Order());
        host.Tap(new System.Numerics.Vector2(-900, 500));
        // The point lies outside the window, and a second tap there must not close the other
        // modal.
        host.Tap(new System.Numerics.Vector2(-900, 500));
        Assert.Equal("other", Order());
    }
}
