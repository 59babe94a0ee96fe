/*
 * Checks the animation components against simulated time: a test builds objects from template text
 * with Make, lets host.Run or host.Step pass the time, then reads what is shown or who was called.
 * The base class supplies the host and its scene. Expected values follow from the durations
 * written in the templates, so a change to a duration, a delay or a Run length shifts the moment
 * at which the assertions look.
 */
namespace GameTests;

public sealed class AnimationTests : KitTest
{
    [Fact]
    public void A_figure_does_something_once_and_goes_back_to_what_it_did()
    {
        AnimationSequenceSkeleton fox = Make<AnimationSequenceSkeleton>("""<rigPlayer name="fox" rig="mascot" animation="idle"><AnimationSequenceSkeleton/></rigPlayer>""");
        float length = fox.skeleton.Rig!.Length("cheer");
        bool done = false;
        // The callback hangs on the sequence that play returns. Looking 0.1 s before the end of
        // the clip and 0.1 s after it ties both the return to idle and the call to the clip's
        // length.
        fox.play("cheer", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop).Append(() => done = true);
        host.Run(length - 0.1f);
        Assert.Equal(("cheer", false), (fox.skeleton.Playing(), done));
        host.Run(0.2f);
        Assert.Equal(("idle", true), (fox.skeleton.Playing(), done));

        // Set takes effect at once and returns the action that takes the setting back. The later 1
        // rules here, so hurry() withdraws the 4 beneath it and the next cheer is still playing
        // after length / 4 + 0.1 s.
        Action hurry = TweenSpeed.Set(4), rest = TweenSpeed.Set(1);
        hurry();
        fox.play("cheer", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop);
        host.Run(length / 4 + 0.1f);
        Assert.Equal("cheer", fox.skeleton.Playing());
        host.Run(length);
        TweenSpeed.Set(4);
        rest();
        // Calling the same action again has to change nothing: the 4 set above stays in force, and
        // the next cheer is over in a quarter of its length.
        rest();
        fox.play("cheer", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop);
        host.Run(length / 4 + 0.1f);
        Assert.Equal("idle", fox.skeleton.Playing());
    }

    [Fact]
    public void Moments_of_a_figure_are_told_to_who_asked()
    {
        AnimationSequenceSkeleton chest = Make<AnimationSequenceSkeleton>("""
            <rigPlayer name="chest" rig="postgame/chest"><AnimationSequenceSkeleton><_events><add name="open"/></_events></AnimationSequenceSkeleton></rigPlayer>
            """);
        int opened = 0;
        void Count() => opened++;
        chest.addEvent("open", Count);
        // The template lists no such event, so hasEvent stays false for it, while open remains
        // known after its listener is gone.
        chest.addEvent("sneeze", Count);
        chest.play("open");
        host.Run(3);
        chest.removeEvent("open", Count);
        chest.play("open");
        host.Run(3);
        Assert.Equal((1, true, false), (opened, chest.hasEvent("open"), chest.hasEvent("sneeze")));
    }

    [Fact]
    public void Pictures_follow_each_other_as_a_step_of_a_sequence()
    {
        AnimationSequenceSprites sprites = Make<AnimationSequenceSprites>("""
            <image name="o"><AnimationSequenceSprites _targetImage="." _endDelay="0.2">
              <_spriteAnimations><add key="coins" _frames="kit/coin, kit/gem, kit/star, kit/bag" _duration="0.4"/></_spriteAnimations></AnimationSequenceSprites></image>
            """);
        List<string> seen = [];
        // Four pictures in 0.4 s stand 0.1 s apiece, and _endDelay holds the last for another 0.2
        // s. The end is told at 0.6 s, in the sixth pass of the loop and before that pass notes
        // its picture.
        sprites.play("coins", () => seen.Add("end"));
        // An unknown key neither calls back nor disturbs the row already running.
        sprites.play("nothing", () => seen.Add("never"));
        for (int i = 0; i < 7; i++)
        {
            host.Run(0.1f, 0.05f);
            seen.Add(Path.GetFileNameWithoutExtension(sprites.targetImage.Picture!.Name));
        }
        Assert.Equal("gem star bag bag bag end bag bag", string.Join(' ', seen));
    }

    [Fact]
    public void A_row_of_pictures_rests_at_its_end_and_goes_on_where_it_was()
    {
        SceneObject o = Make("""<image name="o"><SimpleSpriteAnimatorUI _sprites="kit/coin, kit/gem, kit/star" _time="0.1" _delayBetweenCycles="0.2"/></image>""");
        string seen = "";
        for (int i = 0; i < 8; i++)
        {
            // Star is read three times because its own 0.1 s is followed by the 0.2 s between
            // cycles. A cycle lasts 0.5 s, so the sixth reading is coin again.
            seen += Path.GetFileNameWithoutExtension(o.Get<Image>()!.Picture!.Name)[0];
            host.Step(0.1f);
        }
        Assert.Equal("cgssscgs", seen);
        o.Active = false;
        host.Run(1);
        o.Active = true;
        Assert.Equal("art/kit/coin.svg", o.Get<Image>()!.Picture!.Name);
    }

    [Fact]
    public void Movements_of_one_group_keep_in_step_and_end_at_rest()
    {
        SceneObject[] all = [.. new[] { "a", "a", "b" }.Select((group, i) =>
        {
            // The second object starts 0.3 s after the first and the third 0.6 s after the second,
            // so their pulses begin out of step.
            host.Run(i * 0.3f);
            return Make($"""<object name="o"><QuickAnimation _anim="pulse" _duration="1" _syncronizationGroup="{group}"/></object>""");
        })];
        host.Run(0.2f);
        Assert.NotEqual(all[0].Scale, all[1].Scale);
        AnimationMediator.DispatchSyncronizeAnimations("a");
        AnimationMediator.DispatchSyncronizeAnimations("a");
        host.Run(0.5f);
        Assert.Equal(all[0].Scale, all[1].Scale);
        Assert.NotEqual(all[0].Scale, all[2].Scale);
        QuickAnimation pulse = all[0].Get<QuickAnimation>()!;
        pulse.restartSequence();
        pulse.stopSequence();
        host.Run(0.5f);
        Assert.Equal(1, all[0].Scale.X);
    }

    [Fact]
    public void What_turns_stays_where_it_hangs()
    {
        SceneObject wheel = Make("""<object rect="center 500 100"><use template="kit/Spinner" rect="right 80 80 -90 4"/></object>""").Children[0];
        System.Numerics.Vector2 place = wheel.WorldRect.Center;
        host.Run(0.6f); // half a turn
        // A centre that is not the pivot would be farthest from its place after half a turn.
        Assert.Equal(0, (wheel.WorldRect.Center - place).Length(), 0.01f);
    }

    [Fact]
    public void Far_layers_follow_a_little()
    {
        SceneObject scene = Make("""
            <object name="o" rect="center 100 100"><Parallaxer/><object name="layer_250_sky"/><object name="layer_-500"/><object name="sign_9"/></object>
            """);
        host.Step();
        scene.Get<Parallaxer>()!.pan(new(100, 0, 0));
        // A layer moves against the pan by its number in thousandths: 100 * 250 / 1000 gives -25,
        // and -500 turns the direction round to 50. Text after the number does not matter, and
        // sign_9, without the layer_ prefix, stays.
        Assert.Equal([-25, 50, 0], scene.Children.Select(static layer => layer.Position.X));
    }
}
