/*
 * Checks the preview command by its exit codes and by the pixels of the picture it writes. One
 * test calls it directly, the other starts it as a process that watches a template while the test
 * rewrites it. Both work in a temporary folder of their own, which Dispose deletes.
 */
using System.Diagnostics;
using SkiaSharp;

namespace AppTests;

public sealed class PreviewTests : IDisposable
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly string folder = Directory.CreateTempSubdirectory("preview").FullName;

    string Picture => Path.Combine(folder, "look.png");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_template_can_be_looked_at_without_a_window()
    {
        Assert.Equal(0, App.Preview.Run(["kit/Button", Picture, "400x300", "0.1"]));
        using SKBitmap picture = SKBitmap.Decode(Picture);
        Assert.Equal(400, picture.Width);
        // A pixel near the corner against the one at the centre, (200, 150): were they alike, the
        // picture might be blank.
        Assert.NotEqual(picture.GetPixel(2, 2), picture.GetPixel(picture.Width / 2, picture.Height / 2));
        Assert.Equal(1, App.Preview.Run(["kit/Buton", Picture]));
        // The picture of the first run is a file, so nothing can be written below it. This needs
        // that run to have succeeded.
        Assert.Equal(1, App.Preview.Run(["kit/Button", Path.Combine(Picture, "below.png"), "400x300", "0"]));
    }

    [Fact]
    public void What_is_saved_is_shown_anew_without_a_build()
    {
        // Lies under the folder that the process gets as its working directory.
        string template = Path.Combine(Directory.CreateDirectory(Path.Combine(folder, "content", "templates")).FullName, "Sign.xml");
        Save("#ff0000");
        string[] words = [Path.Combine(AppContext.BaseDirectory, "Ridar.dll"), "preview", "Sign", Picture, "200x200", "0", "watch"];
        using Process preview = Process.Start(new ProcessStartInfo("dotnet", words)
            { WorkingDirectory = folder })!;
        try
        {
            Assert.True(SpinWait.SpinUntil(() => Shows(SKColors.Red), Patience));
            Save("#0000ff");
            Assert.True(SpinWait.SpinUntil(() => Shows(SKColors.Blue), Patience));
        }
        finally
        {
            // Kill doesn't wait for the end, and the folder can be deleted only when the process
            // no longer uses it.
            preview.Kill();
            preview.WaitForExit();
        }

        void Save(string color) => File.WriteAllText(template, $"""<template><shape name="Sign" rect="center 100 100" fill="{color}"/></template>""");
    }

    /// <summary>
    /// Asked again and again by SpinUntil, so a picture that isn't there yet only means no. The
    /// shape is 100 wide in a picture of 200, so the centre pixel has its fill.
    /// </summary>
    bool Shows(SKColor color)
    {
        Thread.Sleep(50);
        if (!File.Exists(Picture))
            return false;
        using FileStream file = new(Picture, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete); // Windows refuses else while it is moved there
        using SKBitmap picture = SKBitmap.Decode(file);
        return picture.GetPixel(picture.Width / 2, picture.Height / 2) == color;
    }
}
