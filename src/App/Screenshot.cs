using System.Collections;
using System.Globalization;
using Common;
using Engine;

namespace App;

/// <summary>
/// <c>--screenshot FILE --after SECONDS</c>: plays that long, saves what the window then shows, and quits. For checks from
/// outside, which can't press a key.
/// </summary>
sealed class Screenshot : Component
{
    required public WindowHost Window { get; init; }
    required public string File { get; init; }
    required public float After { get; init; }

    public static void Ask(CommandLine words, WindowHost window)
    {
        if (words["--screenshot"] is not { } file)
            return;
        float after = float.Parse(words["--after"] ?? "1", CultureInfo.InvariantCulture);
        var o = Scene.Add("Screenshot");
        o.Survives = true;
        o.Add(new Screenshot { Window = window, File = file, After = after });
    }

    protected override void OnEnable() => Run(Take());

    IEnumerator Take()
    {
        yield return Wait.RealSeconds(After);
        yield return Wait.EndOfFrame;
        Window.Save(File);
        Device.Quit();
    }
}
