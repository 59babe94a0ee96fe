/*
 * Tests actions that a template describes in its text and that no C# code calls. Make writes the
 * template and any clip files into a temporary folder, mounts that folder and creates the object,
 * which the headless host then moves forward in time. Scribe and Lamp are components for the
 * templates to name, and the constructor registers them before a template is read. Scribe.Written
 * is static and outlives a test, so a test that reads it has to clear it first.
 */
namespace GameTests;

/// <summary>What templates describe and nobody calls from code.</summary>
public sealed class TemplateActionTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly string folder = Directory.CreateTempSubdirectory("actions").FullName;

    public TemplateActionTests()
    {
        AllFeatures.Begin();
        Classes.Add(typeof(TemplateActionTests).Assembly, "GameTests");
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    SceneObject Make(string template, params (string Name, string Text)[] clips)
    {
        // The template is appended to the clips, so the same loop writes both, and each file is on
        // disk before the folder is mounted.
        foreach ((string name, string text) in clips.Append(("templates/test.xml", $"<template>{template}</template>")))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
            File.WriteAllText(Path.Combine(folder, name), text);
        }
        Assets.Mount(folder);
        return Template.Create("test", Scene.Root);
    }

    public sealed class Scribe : Component
    {
        public static readonly List<string> Written = [];

        /// <summary>
        /// The template passes only "hello", so "hello 1" in the list shows that an argument left
        /// out takes its default value.
        /// </summary>
        public static void Say(string what, int times = 1) => Written.Add($"{what} {times}");

        public void Add(string what, bool loud, float size) => Written.Add($"{what} {loud} {size}");

        public sealed class Note
        {
            public Note(string what) => Written.Add(what);
        }
    }

    [Fact]
    public void A_sequence_does_its_steps_in_order()
    {
        Scribe.Written.Clear();
        // Paths start at the step itself: from "a", "../.." goes over "steps" to "top", and
        // "../../title" reaches the text beside it.
        SceneObject made = Make("""
            <object name="top"><Scribe/>
              <ActionSequence _playOnStart="true" sequence="steps/*"/>
              <text name="title" value="old"/>
              <object name="steps">
                <object name="a"><CallComponentMethod _component="../.." _method="Add" args="hat, true, 1.5"/></object>
                <object name="b"><CallStaticMethod _className="TemplateActionTests.Scribe" _method="Say" args="hello"/></object>
                <object name="c"><InstantiateClass _className="TemplateActionTests.Scribe.Note" args="note"/></object>
                <object name="d"><SetComponentValue component="../../title" propertyName="value" _value="new"/></object>
                <object name="e"><SetGameObjectValue _target="../../title" active="false"/></object>
                <object name="f"><CallStaticMethod _className="System.Environment" _method="Exit" args="1"/></object>
              </object>
            </object>
            """.Replace("<Scribe/>", "<TemplateActionTests.Scribe/>"));
        // Step "f" names a method outside the registered classes and must throw instead of ending
        // the process. Steps "a" to "e" have done their work by then, all within this one Step.
        Assert.Throws<InvalidOperationException>(() => host.Step());
        Assert.Equal(["hat True 1.5", "hello 1", "note"], Scribe.Written);
        Assert.Equal(("new", false), (made.Find("title")!.Get<Text>()!.Value, made.Find("title")!.Active));
    }

    public sealed class Lamp : MonoAnimStateMachine
    {
        protected override void OnCreate()
        {
            base.OnCreate();
            toState<StateOn>();
        }

        public sealed class StateOn : MonoState<Lamp>;
    }

    [Fact]
    public void A_state_plays_the_clips_of_its_child()
    {
        SceneObject made = Make("""
            <object name="lamp"><TemplateActionTests.Lamp><_stateAnimClips><add _stateName="stateon" _anims="glow=glow"/></_stateAnimClips></TemplateActionTests.Lamp>
              <object name="StateOn"/>
            </object>
            """, ("clips/glow.json", """{ ". angle": "0 0, 0.5 90 linear" }"""));
        int ended = 0;
        var lamp = made.Get<Lamp>()!;
        // A name without a clip returns false but still calls back: ended is 1 after 0.4 s, while
        // "glow" lasts 0.5 s and ends in the next run.
        Assert.False(lamp.runStateAnim("burn", () => ended++));
        Assert.True(lamp.runStateAnim("glow", () => ended++));
        host.Run(0.4f);
        Assert.Equal(1, ended);
        host.Run(0.2f);
        Assert.Equal((2, 90), (ended, made.Find("StateOn")!.Angle));
    }
}
