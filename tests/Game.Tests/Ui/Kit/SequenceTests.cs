/*
 * Checks sequences of tween steps that templates describe, started by being enabled, by a tag, by
 * a list or after a layout. A test builds the objects, fires the trigger, lets simulated time pass
 * and compares scale, position, colour or alpha with what the step timings give. The steps named
 * from begin at an offset value and end at the object's own.
 */
namespace GameTests;

public sealed class SequenceTests : KitTest
{
    [Fact]
    public void Things_come_one_after_another_and_end_as_they_were_also_when_they_are_switched_off_meanwhile()
    {
        SceneObject list = Make("""
            <object name="list"><PolishingSequence _trigger="onEnable" _target="children">
                <_steps><add _tweenType="scale" _moveType="from" _duration="0.2" _delayType="siblingIndex" _delay="0.1" _delayFactor="0.2"/></_steps></PolishingSequence>
              <object name="item" copies="3"/></object>
            """);
        float[] Sizes() => [.. list.Children.Select(static item => MathF.Round(item.Scale.X, 1))];
        // Start values apply at once, even to items whose delay has not yet passed.
        Assert.Equal([0, 0, 0], Sizes());
        host.Run(0.4f);
        // An item waits 0.1 s plus 0.2 s times its index, then grows for 0.2 s. At 0.4 s the first
        // is done, the second is halfway through 0.3 to 0.5 s, and the third starts at 0.5 s.
        Assert.Equal([1, 0.5f, 0], Sizes());
        list.Active = false;
        list.Active = true;
        // Switching off in mid-growth must not make a half-grown size the new goal, so the items
        // start from 0 and end at 1 again.
        Assert.Equal([0, 0, 0], Sizes());
        host.Run(0.8f);
        Assert.Equal([1, 1, 1], Sizes());
    }

    [Fact]
    public void A_colour_can_come_from_a_lighter_one()
    {
        SceneObject dot = Make("""
            <image name="dot" color="#400000"><PolishingSequence _trigger="onEnable"><_steps>
              <add _tweenType="color" _moveType="from" _bool_1="true" _color_1="#20000000" _duration="0.2"/></_steps></PolishingSequence></image>
            """);
        // With _bool_1 the given colour is added to the object's own: 0x40 + 0x20 = 0x60 in red.
        Assert.Equal(0x60 / 255f, dot.Get<Image>()!.Color.R, 0.01f);
        host.Run(0.3f);
        Assert.Equal(0x40 / 255f, dot.Get<Image>()!.Color.R, 0.01f);
    }

    [Fact]
    public void Sequences_of_one_tag_tell_once_when_the_last_is_over()
    {
        SceneObject scene = Make("""
            <object name="scene">
              <object name="a">
                <PolishingSequence _trigger="manual" _tags="in,out"><_steps><add _tweenType="scale" _vector3_1="2" _duration="0.5"/></_steps></PolishingSequence>
              </object>
              <object name="b"><Group/><PolishingSequence _trigger="manual" _tags="in" _resetOption="no"><_steps>
                <add _tweenType="fade" _float_1="0.5" _duration="0.5"/><add _tweenType="localMove" _vector3_1="10 0 0" _bool_1="true" _duration="0.5"/>
                <add _attachMethod="join" _tweenType="color" _duration="9"/></_steps></PolishingSequence></object>
            </object>
            """);
        int told = 0;
        // No sequence has this tag and the callback is not called; the 100 would show in the count
        // below.
        PolishingSequence.PlayTag("nobody", () => told += 100);
        PolishingSequence.PlayTag("in", () => told++);
        host.Run(0.9f);
        Assert.Equal((0, 2f, 0.5f), (told, scene.Find("a")!.Scale.X, scene.Find("b")!.Get<Group>()!.Alpha));
        host.Run(0.2f);
        // The fade and the move of b take 0.5 s each, so the last sequence ends at 1 s. The joined
        // colour step of 9 s does not hold it up; b has no image.
        Assert.Equal((1, 10f), (told, scene.Find("b")!.Position.X));

        scene.Find("a")!.Destroy();
        PolishingSequence.PlayTag("in", () => told++, PolishingSequence.PlayDirection.Backward);
        host.Run(1.1f);
        // Backward returns b to position 0 and full alpha, and the destroyed a neither blocks the
        // end nor adds a call.
        Assert.Equal((2, 0f, 1f), (told, scene.Find("b")!.Position.X, scene.Find("b")!.Get<Group>()!.Alpha));
    }

    [Fact]
    public void A_list_item_moves_once_when_its_list_has_taken_it_in_and_others_when_all_have_their_places()
    {
        SceneObject row = Make("""
            <object name="row" rect="center 600 100"><RowLayout/>
              <object name="first" rect="center 200 100"/>
              <object name="item" rect="center 200 100"><MonoVuzavovi/>
                <PolishingSequence _trigger="addedToTray"><_steps><add _tweenType="scale" _vector3_1="2" _duration="0.1"/></_steps></PolishingSequence>
                <PolishingSequence _trigger="afterLayoutGroup"><_steps>
                  <add _tweenType="localMove" _bool_1="true" _moveType="from" _vector3_1="0 50 0" _duration="0.1"/>
                </_steps></PolishingSequence>
              </object></object>
            """);
        SceneObject item = row.Find("item")!;
        host.Step();
        float x = item.Position.X;
        // The offset of 50 is added to the place that the row gave the item, so x is already final
        // while y still has to come down.
        Assert.Equal((50f, 1f), (item.Position.Y, item.Scale.X));
        item.Get<MonoVuzavovi>()!.wasAddedToTray();
        host.Run(0.3f);
        Assert.Equal((x, 0f, 2f), (item.Position.X, item.Position.Y, item.Scale.X));
        item.Scale = new(1);
        item.Get<MonoVuzavovi>()!.wasAddedToTray();
        host.Run(0.3f);
        // A second report of being added must not play the step again, or the scale would be back
        // at 2.
        Assert.Equal(1, item.Scale.X);
    }
}
