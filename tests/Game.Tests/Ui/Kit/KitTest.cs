using System.Text;

namespace GameTests;

/// <summary>A scene with layers and no game, for the pieces that screens are made of.</summary>
public abstract class KitTest : IDisposable
{
    protected readonly HeadlessHost host = new();

    protected KitTest()
    {
        AllFeatures.Begin();
        Scene.Add("Game").Add<CanvasManager>();
    }

    public void Dispose() => host.Dispose();

    /// <summary>Makes what a template would say.</summary>
    protected static SceneObject Make(string xml, SceneObject? parent = null) =>
        Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes($"<template>{xml}</template>"))).Create(parent ?? Scene.Root);

    protected static T Make<T>(string xml) where T : Component => Make(xml).GetBelow<T>(inactiveToo: true)!;
}
