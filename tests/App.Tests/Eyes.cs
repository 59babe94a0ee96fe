using System.Text.RegularExpressions;
using GameTests;
using SkiaSharp;

namespace AppTests;

/// <summary>Looks at each window that somebody meets, as the tour does, once for all that it says.</summary>
/// <param name="show">Is given each picture with its name.</param>
public sealed partial class Eyes(Action<string, SKImage>? show = null)
{
    /// <summary>Until what comes in stands still.</summary>
    const float Blink = 1.5f;

    readonly HashSet<string> seen = [];
    readonly SortedDictionary<string, string> faults = [];
    int pictures;

    /// <summary>One for each place, whatever it says.</summary>
    public IReadOnlyCollection<string> Faults => faults.Values;

    /// <summary>Also keeps what flashes up between two looks.</summary>
    public bool SeesFlashes { get; init; }

    public void Open(HeadlessHost host)
    {
        if (SeesFlashes && show != null)
            Flashes.Watch(host, (name, picture) => show($"{++pictures:000}-{name}", picture));
    }

    public void Look(HeadlessHost host)
    {
        if (MonoModal.OpenModals.LastOrDefault() is not { } window || SharedLoadingScreenController.hasOpenScreen || !seen.Add(Said(window)))
            return;
        IReadOnlyList<string> found = Check(window);
        if (found.Count > 0 || show != null)
            host.Run(Blink, 0.1f);
        if (!Exists(window) || MonoModal.OpenModals[^1] != window)
            return;
        string name = window.GetType().Name;
        if (show != null)
        {
            using SKImage picture = host.Picture();
            show($"{++pictures:000}-{name}", picture);
        }
        string[] still = [.. found.Intersect(Check(window))];
        if (still.Length > 0)
            host.Run(Blink, 0.1f); // a banner may have come in at the first look and be leaving at the second
        if (Exists(window))
            foreach (string fault in still.Intersect(Check(window)))
                faults.TryAdd(Numbers().Replace(Words().Replace(fault, ""), ""), $"{name}: {fault}");
    }

    /// <summary>Who turns pages or looks around leaves some texts behind.</summary>
    static IReadOnlyList<string> Check(MonoModal window) =>
        [.. TextCheck.Of(window.Object, Passes).Where(static fault => !fault.StartsWith(TextCheck.OutOfSight, StringComparison.Ordinal)), .. Covered(window)];

    /// <summary>What Ridar says must not lie over a question.</summary>
    static IEnumerable<string> Covered(MonoModal window) => window is not (ModalConfirm or ModalMessage) ? [] : window.Object.GetAllBelow<Text>()
        .Where(text => Input.ObjectAt(text.Object.WorldRect.Center)?.GetAbove<SharedMascot>() is { } mascot && !mascot.Object.IsWithin(window.Object))
        .Select(static text => $"Ridar speaks over it: \"{text.Value}\" at {text.Object.Path}");

    /// <summary>Who says something may lie over what is there, and so may much of what happens in a round.</summary>
    static bool Passes(SceneObject o) => o.GetAbove<TooltipBase>() != null || o.GetAbove<SharedMascot>() != null || o.GetAbove<ModalBingo>() != null;

    /// <summary>All that is said there, but for numbers; in a round, where names and balls come and go, only where.</summary>
    static string Said(MonoModal window)
    {
        IEnumerable<string> texts = window.Object.GetAllBelow<Text>().Select(text => window is ModalBingo ? text.Object.Path : text.Value).Distinct();
        return Numbers().Replace($"{window.GetType().Name} {string.Join('|', texts)}", "0");
    }

    [GeneratedRegex("[0-9][0-9.,:]*")]
    private static partial Regex Numbers();

    [GeneratedRegex("\"[^\"]*\"")]
    private static partial Regex Words();
}
