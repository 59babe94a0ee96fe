/*
 * Tests templates, the XML from which trees of objects and components are made. The small
 * components at the top offer one field of each interesting kind, and TemplateFiles holds the
 * content that a test writes. A test typically writes templates or styles, creates one of them and
 * looks at the resulting tree; others make a copy of it or collect the errors of a broken one. In
 * the XML a lowercase tag such as label makes an object that carries that component, while Label
 * inside an object adds it there.
 */
using System.Numerics;

namespace EngineTests;

public class Label : Component
{
    /// <summary>
    /// The attribute marks what a template may set. What it doesn't set keeps the initial value
    /// given here, which the style test relies on for a text that stays empty.
    /// </summary>
    [Field] public string Text { get; set; } = "";
    [Field] public float Size { get; set; } = 20;
    [Field] public Color Color { get; set; } = Color.White;
    [Field] public Picture? Icon { get; set; }
}

public class Tap : Component, IClickable
{
    public event Action? Clicked;
    public void Click() => Clicked?.Invoke();
}

public enum Mood { Calm, VeryHappy }

/// <summary>
/// Abstract, so a template has to say which kind it wants wherever a field holds a Step.
/// </summary>
public abstract class Step
{
    [Field] public float Duration = 1;
}

public class MoveStep : Step
{
    [Field] public Vector2 By;
    [Field] public SceneObject? Target;
}

public class TurnStep : Step;

public class Dialog : Component
{
    /// <summary>
    /// Not nullable and thus required: a template that leaves it out gets an error. The nullable
    /// ones below may be missing.
    /// </summary>
    [Field] SceneObject _panel = null!;
    [Field] Label? _message = null;
    [Field] Label? _yes = null;
    [Field] Mood _mood = Mood.Calm;
    [Field] List<Step> _steps = [];
    [Field] int[] _numbers = [];
    [Field] Dictionary<string, SceneObject> _parts = [];
    /// <summary>
    /// Not marked as a field, so a copy starts again at 0 instead of taking the count along.
    /// </summary>
    public int Taps;

    public SceneObject Panel => _panel;
    public Label? Message => _message;
    public Label? Yes => _yes;
    public Mood Mood => _mood;
    public List<Step> Steps => _steps;
    public int[] Numbers => _numbers;
    public Dictionary<string, SceneObject> Parts => _parts;

    public bool PanelWasThere;
    /// <summary>
    /// Notes whether the fields were already filled when the component was created, and whether the
    /// panel's own Label had its text by then.
    /// </summary>
    protected override void OnCreate() => PanelWasThere = _panel.Get<Label>()?.Text == "panel";
    /// <summary>
    /// Found by name from a click attribute, which needs a public method without arguments.
    /// </summary>
    public void tapYes() => Taps++;
}

public class Machine : Component, ITemplateDefaults
{
    [Field] public List<SceneObject> States = [];
    /// <summary>
    /// Takes the children of its object unless the template listed some states, so a given list
    /// wins.
    /// </summary>
    public void FillDefaults() => States = States.Count > 0 ? States : [.. Object.Children];
}

public class Settings : Component
{
    [Field] List<string> _names = [];
    [Field] Dictionary<Mood, Step> _steps = [];
    [Field] Rect? _part = null;
    [Field] MoveStep? _move = null;
    [Field] Step? _any = null;
    [Field] List<Vector2> _points = [];
    [Field] Label[] _labels = [];

    /// <summary>
    /// Puts a telling part of each field into one line, so that a single comparison covers them and
    /// can be repeated for a copy.
    /// </summary>
    public override string ToString() => string.Join(" | ", string.Join(";", _names), string.Join(";", _steps.Select(s => $"{s.Key} {s.Value.GetType().Name} {s.Value.Duration}")),
        _part?.Width, _move?.By.X, _any?.GetType().Name, string.Join(";", _points.Select(p => p.Y)), _labels.Length);
}

public class TemplateTests
{
    /// <summary>
    /// Refers to objects in three ways: by path from the dialog, by id with a # and by path inside
    /// a list or a dictionary. The paths point at objects written further down, so references can
    /// only be resolved once the tree stands.
    /// </summary>
    const string Screen = """
        <template>
          <object name="dialog" rect="center 900 520">
            <Dialog _panel="panel" _message="#message" _yes="panel/yes" _mood="veryHappy" _numbers="1, 2,3" _parts="a=panel, b=panel/yes">
              <_steps>
                <MoveStep duration="2" by="10 -5" target="panel/yes"/>
                <TurnStep/>
              </_steps>
            </Dialog>
            <label name="panel" rect="stretch 10 20 30 40" text="panel">
              <label id="message" name="message" size="12.5" color="#f00"/>
              <use template="kit/Button" name="yes" rect="bottom 260 96" click="tapYes" text="Yes!">
                <set at="label" size="50"/>
              </use>
            </label>
          </object>
        </template>
        """;

    const string Button = """
        <template text="OK">
          <object name="button" rect="center 10 10"><Tap/><label name="label" text="@text" size="30"/></object>
        </template>
        """;

    [Fact]
    public void A_template_becomes_a_live_tree()
    {
        using var files = new TemplateFiles();
        files.Write("kit/Button", Button);
        SceneObject made = files.Create(Screen);
        files.Host.Step();

        Dialog dialog = made.Get<Dialog>()!;
        // The references were filled in before OnCreate ran.
        Assert.True(dialog.PanelWasThere);
        Assert.Equal(new Vector2(860, 460), dialog.Panel.Size);
        // 900 by 520 less 10, 20, 30 and 40 for left, top, right and bottom: the left edge is at
        // -450 + 10, the bottom at -260 + 40.
        Assert.Equal(new Rect(-440, -220, 860, 460), dialog.Panel.WorldRect);
        Assert.Same(dialog.Panel.Find("message")!.Get<Label>(), dialog.Message);
        Assert.Equal((12.5f, new Color(1, 0, 0)), (dialog.Message!.Size, dialog.Message.Color));
        Assert.Equal(Mood.VeryHappy, dialog.Mood);
        Assert.Equal([1, 2, 3], dialog.Numbers);
        SceneObject yes = made.Find("panel/yes")!;
        Assert.Same(yes, dialog.Parts["b"]);
        Assert.Equal(new Vector2(260, 96), yes.Size);
        Assert.Equal(("Yes!", 50f), (yes.Find("label")!.Get<Label>()!.Text, yes.Find("label")!.Get<Label>()!.Size));
        var move = Assert.IsType<MoveStep>(dialog.Steps[0]);
        Assert.Equal((2f, new Vector2(10, -5), yes), (move.Duration, move.By, move.Target));
        Assert.IsType<TurnStep>(dialog.Steps[1]);

        // The path given names the button, which has no Label itself; the one below it is taken,
        // as long as there is just one.
        Assert.Same(yes.Find("label"), dialog.Yes!.Object);
        yes.Get<Tap>()!.Click();
        Assert.Equal(1, dialog.Taps);
    }

    [Fact]
    public void A_copy_points_into_itself()
    {
        using var files = new TemplateFiles();
        files.Write("kit/Button", Button);
        SceneObject made = files.Create(Screen);
        Dialog dialog = made.Get<Dialog>()!;
        dialog.Message!.Text = "changed";
        // The text is a field and will be copied; the taps are not.
        dialog.Taps = 7;
        Dialog copy = made.Copy(Scene.Root).Get<Dialog>()!;
        Assert.Equal("changed", copy.Message!.Text);
        // References within the tree lead to the copy's own objects, including one held by a step
        // in a list.
        Assert.Same(copy.Object.Find("panel/message"), copy.Message.Object);
        Assert.Same(copy.Object.Find("panel/yes"), ((MoveStep)copy.Steps[0]).Target);
        Assert.NotSame(dialog.Steps[0], copy.Steps[0]);
        Assert.Equal(made.Find("panel/yes")!.WorldRect, copy.Object.Find("panel/yes")!.WorldRect);
        copy.Object.Find("panel/yes")!.Get<Tap>()!.Click();
        // The click handler was carried over as well, and calls the copy's dialog, not the one it
        // came from.
        Assert.Equal((7, 1), (dialog.Taps, copy.Taps));
    }

    [Fact]
    public void Fields_with_parts_are_written_as_elements()
    {
        using var files = new TemplateFiles();
        // An attribute splits a list at its commas, so a text that contains one needs an add
        // element. A key stands on the value itself or on an add around it. _move has a type that
        // can be made and takes attributes directly, whereas _any needs an element that names its
        // kind.
        SceneObject made = files.Create("""
            <template>
              <object>
                <Settings _part="0 0 0.5 1" _points="1 2, 3 4" _labels="*">
                  <_names><add>one, two</add><add value="three"/></_names>
                  <_steps><TurnStep key="calm" duration="2"/><add key="veryHappy"><MoveStep/></add></_steps>
                  <_move by="7 0"/>
                  <_any><TurnStep/></_any>
                </Settings>
                <label/><object/><label/>
              </object>
            </template>
            """);
        // The last 2 counts the labels found by the star: of three children, the plain object
        // between them has no Label and is passed over. The MoveStep shows the duration 1 that
        // nobody set.
        const string read = "one, two;three | Calm TurnStep 2;VeryHappy MoveStep 1 | 0.5 | 7 | TurnStep | 2;4 | 2";
        Assert.Equal(read, made.Get<Settings>()!.ToString());
        Assert.Equal(read, made.Copy().Get<Settings>()!.ToString());
    }

    [Fact]
    public void Many_alike_are_written_once()
    {
        using var files = new TemplateFiles();
        // Braces put a value into the middle of a text, ! turns it round, and ? asks whether there
        // is any text in it. With chosen true and an empty note, both the tap and the note are
        // off.
        files.Write("cell", """
            <template chosen="false" note="">
            <label text="{@chosen} !"><tap active="!@chosen"/><label name="note" active="?@note" text="@note"/></label></template>
            """);
        // The name of a template may itself be a value, so this one passes on to whichever kind it
        // is given.
        files.Write("any", """<template kind="cell"><use template="{@kind}" chosen="true"/></template>""");
        SceneObject made = files.Create("""
            <template>
              <object><Machine states="cells/*"/><object name="cells"><use template="any" name="cell" copies="3"/><object/></object></object>
            </template>
            """);
        // Copies are numbered from 1. The star takes the children in their order, the nameless
        // object at the end included.
        Assert.Equal(["cell1", "cell2", "cell3", ""], made.Get<Machine>()!.States.Select(o => o.Name));
        Assert.Equal("true !", made.Find("cells/cell2")!.Get<Label>()!.Text);
        Assert.False(made.Find("cells/cell2")!.Children[0].Active || made.Find("cells/cell2/note")!.Active);
    }

    [Fact]
    public void Components_complete_themselves_before_they_are_created()
    {
        using var files = new TemplateFiles();
        SceneObject made = files.Create("""
            <template>
              <object>
                <machine name="all"><object name="a"/><object name="b"/></machine>
                <machine name="listed" states="b"><object name="a"/><object name="b"/></machine>
              </object>
            </template>
            """);
        // Nothing was listed for the first machine, so it took its children; the second kept the
        // one it was given.
        Assert.Equal(["a", "b"], made.Find("all")!.Get<Machine>()!.States.Select(o => o.Name));
        Assert.Equal(["b"], made.Find("listed")!.Get<Machine>()!.States.Select(o => o.Name));
    }

    [Fact]
    public void A_broken_template_is_logged_and_leaves_a_placeholder()
    {
        using var files = new TemplateFiles();
        SceneObject made = files.Create("<template>\n<object><labl/></object></template>");
        // Making a broken template doesn't throw. It logs the error with file and line and returns
        // an object called missing.
        Assert.Equal("missing", made.Name);
        Assert.Equal(["templates/made1.xml(2): there is no component 'Labl': did you mean 'Label'?"], files.Host.TakeErrors());
        Scene.Load("none");
        // A scene that can't be made does fail the step, but a placeholder stands in it all the
        // same.
        Assert.Throws<InvalidOperationException>(() => files.Host.Step());
        Assert.Equal("missing", Assert.Single(Scene.Root.Children).Name);
        Template.Create("nobody", Scene.Root);
        Assert.Equal(["templates/nobody.xml: there is no such file"], files.Host.TakeErrors());

        // A missing picture costs no more than its own field: the object is made and the rest of
        // its values are set.
        made = files.Create("<template>\n<label icon='none' text='there'/></template>");
        Assert.Equal("there", made.Get<Label>()!.Text);
        Assert.Equal(["templates/made2.xml(2): there is no Picture 'none'"], files.Host.TakeErrors());
    }

    [Fact]
    public void Fields_take_values_that_arrive_as_data()
    {
        using var files = new TemplateFiles();
        Label label = files.Create("<template><label/></template>").Get<Label>()!;
        Assert.True(label.SetField("size", "40"));
        // Neither a value that can't be read nor an unknown field throws; the size set before
        // stays.
        Assert.False(label.SetField("size", "big") || label.SetField("length", "40"));
        Assert.Equal(40, label.Size);
    }

    [Fact]
    public void Styles_build_on_each_other_and_give_way_to_what_an_object_says()
    {
        using var files = new TemplateFiles();
        files.Write("kit", """
            <styles>
              <color name="gold" value="#ffcc00"/>
              <style name="body"><Label size="36" color="gold"/></style>
              <style name="title" from="body"><Label size="64"/><Tap/></style>
              <style name="loud"><Label text="!" size="99"/></style>
            </styles>
            """, "styles");
        SceneObject made = files.Create("""
            <template>
              <object><label name="a" style="title"/><object name="b" style="loud title"><Label text="?"/></object></object>
            </template>
            """);
        Label a = made.Find("a")!.Get<Label>()!, b = made.Find("b")!.Get<Label>()!;
        // The size is title's own, the colour comes from body, on which title builds. #ffcc00 is
        // 1, 0.8 and 0, since cc is 204 of 255.
        Assert.Equal(("", 64f, new Color(1, 0.8f, 0)), (a.Text, a.Size, a.Color));
        // Of two styles the later wins, so 64 replaces the 99 from loud. What the object says
        // itself beats both, hence the question mark.
        Assert.Equal(("?", 64f), (b.Text, b.Size));
        // A style can bring a component along, not just values.
        Assert.NotNull(a.Get<Tap>());
        Assert.Equal(["templates/test.xml(1): there is no style 'titel': did you mean 'title'?"], files.Errors("<template><label style='titel'/></template>"));
    }

    [Fact]
    public void Samples_are_seen_only_in_previews()
    {
        using var files = new TemplateFiles();
        files.Write("item", """
            <template text="plain">
              <object><label name="a" text="@text"/><object name="list"/></object>
              <sample text="sample"><set at="list"><label name="item"/></set></sample>
            </template>
            """);
        // The sample block is checked with the rest and has to be right too.
        Assert.Empty(Assets.Get<Template>("item").Check());
        SceneObject real = Template.Create("item", Scene.Root), sample = Assets.Get<Template>("item").CreateSample();
        // The game gets the declared default and an empty list; only CreateSample applies the
        // sample's text and fills the list.
        Assert.Equal(("plain", null), (real.Find("a")!.Get<Label>()!.Text, real.Find("list/item")));
        Assert.Equal("sample", sample.Find("a")!.Get<Label>()!.Text);
        Assert.NotNull(sample.Find("list/item"));
    }

    [Theory]
    [InlineData("<labl name='a'/>", "there is no component 'Labl': did you mean 'Label'?")]
    [InlineData("<label colour='#fff'/>", "Label has no field 'colour': did you mean 'color'?")]
    [InlineData("<label color='redd'/>", "'redd' is no colour; expected '#rrggbb', '#rrggbbaa' or a name from the style files")]
    [InlineData("<label size='1,5'/>", "'1,5' is no number")]
    [InlineData("<object><Dialog/></object>", "Dialog needs a value for _panel (SceneObject)")]
    [InlineData("<object><Dialog _panel='panle'/><object name='panel'/></object>", "there is no object 'panle' below '': did you mean 'panel'?")]
    [InlineData("<object><Dialog _panel='p' _mood='VeryHapy'/><object name='p'/></object>", "'VeryHapy' is no Mood: did you mean 'VeryHappy'?")]
    [InlineData("<object><Dialog _panel='p' _message='p'/><object name='p'><Tap/></object></object>", "'p' has no Label; it has Tap")]
    [InlineData("<object><Dialog _panel='p' _message='p'/><object name='p'><label name='a'/><label name='b'/></object></object>",
        "'p' has several Label below it, at a, b: name one")]
    [InlineData("<scrollView><object name='contents'/></scrollView>", "ScrollView finds no Content (SceneObject) here; give it one")]
    [InlineData("<object rect='centre 10 10'/>",
        "'centre' begins no rect; expected 'stretch', 'center 200 100', 'top-left 200 100 20 -20', 'stretch-top 120' or 'anchors 0 0 0.5 1'")]
    [InlineData("<object><use template='kit/Buton'/></object>", "there is no template 'kit/Buton': did you mean 'kit/Button'?")]
    [InlineData("<use template='kit/Button' txt='x'/>", "'kit/Button' takes no 'txt', only text: did you mean 'text'?")]
    [InlineData("<use template='test'/>", "'test' is placed inside itself")]
    [InlineData("<label icon='kit/con'/>", "there is no Picture 'kit/con': did you mean 'kit/coin'?")]
    [InlineData("<object click='tapYes'/>", "nothing here can be clicked; add a <Button/>")]
    [InlineData("<object><Dialog _panel='.'/><object click='tapYse'><Tap/></object></object>",
        "no component has a public method 'tapYse' without arguments: did you mean 'tapYes'?")]
    [InlineData("<label text='@txt'/>", "there is no value '@txt'; declare it with its usual value: <template txt=\"…\">")]
    public void Mistakes_are_named_with_their_place(string content, string message)
    {
        using var files = new TemplateFiles();
        // Both files have to exist, or there would be nothing similar to suggest for the misspelt
        // names.
        files.Write("kit/Button", Button);
        files.Write("kit/coin.svg", "<svg/>", "art");
        // The content stands on the second line, hence the 2, and a case must yield this one error
        // and no others. The template is called test, which is how one case can place it inside
        // itself.
        Assert.Equal([$"templates/test.xml(2): {message}"], files.Errors($"<template>\n{content}</template>"));
    }
}
