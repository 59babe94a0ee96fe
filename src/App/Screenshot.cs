using System.Collections;
using System.Globalization;
using Common;
using Engine;
using SkiaSharp;

namespace App;

/// <summary>
/// <c>--screenshot FILE --after SECONDS</c>: plays that long, saves what the window then shows, and quits. For checks from
/// outside, which can't press a key.
/// </summary>
sealed class Screenshot(string file, float after) : Component
{
    public bool IsSaved { get; private set; }

    /// <summary>Null when none is asked for.</summary>
    public static Screenshot? From(CommandLine words)
    {
        string seconds = words["--after"] ?? "1";
        if (!float.TryParse(seconds, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float after) || !float.IsFinite(after))
            throw new FormatException($"--after takes seconds such as 0.5, not '{seconds}'.");
        return words["--screenshot"] is { } file ? new(file, after) : null;
    }

    /// <summary>Says why, where it can't.</summary>
    public static bool Save(SKImage picture, string file)
    {
        try
        {
            picture.SavePng(file);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"{file} can't be saved: {error.Message}");
            return false;
        }
    }

    public void Begin(WindowHost window)
    {
        var o = Scene.Add("Screenshot");
        o.Survives = true;
        o.Add(this);
        Run(Take(window));
    }

    IEnumerator Take(WindowHost window)
    {
        yield return Wait.RealSeconds(after);
        yield return Wait.EndOfFrame;
        using SKImage picture = window.Snapshot();
        IsSaved = Save(picture, file);
        Device.Quit();
    }
}
