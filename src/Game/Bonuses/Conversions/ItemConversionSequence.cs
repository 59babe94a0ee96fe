/*
 * Turns a server reply into a queue of conversion results and shows them in turn. The constructor
 * raises sequenceStart and reads the reply; run then takes one display at a time, and each calls
 * Next when it is done. When the queue is empty, the completion action comes first and
 * sequenceComplete after it. A failed reply leaves the queue empty, so run ends at once.
 */
namespace Ridar;

/// <summary>Shows what a reply says was converted, one group after the other.</summary>
public sealed class ItemConversionSequence
{
    const string Results = "item_conversions";

    readonly Queue<ItemConversionDisplay> _displays = [];
    Action? _conversionsComplete;

    /// <summary>One was made; one has come to its end.</summary>
    public static event Action? sequenceStart, sequenceComplete;

    static ItemConversionSequence() => Statics.OnReset(static () => sequenceStart = sequenceComplete = null);

    /// <param name="actionOnConvert">Gets each result as it stands in the reply.</param>
    public ItemConversionSequence(ServerRequest reply, CanvasManager.Layer layer = CanvasManager.Layer.Modal, Action? conversionsComplete = null,
        Action<Map>? actionOnConvert = null)
    {
        sequenceStart?.Invoke();
        _conversionsComplete = conversionsComplete;
        if (!reply.wasSuccessful)
            return;
        // Two shapes are read: a map from group id to result, or a single result as the reply
        // itself, whose group id is 0 if it is missing.
        Map parsed = reply.parsed!;
        if (parsed.TryGetValue(Results, out object? results))
            foreach ((string group, object? result) in results as Map ?? [])
                Add(Values.Int(group), (Map)result!);
        else if (parsed.ContainsKey("items_acquired"))
            Add(parsed.GetValueForKey("conversionGroupId", 0), parsed);

        void Add(int group, Map result)
        {
            _displays.Enqueue(new(group, result.GetValueForKey("items_converted", 0), result.GetVXM("items_charged"), result.GetVXM("items_acquired"), layer));
            actionOnConvert?.Invoke(result);
        }
    }

    public IReadOnlyCollection<ItemConversionDisplay> displays => _displays;
    public bool animationsAvailable => _displays.Count > 0;

    /// <summary>Where things may come from.</summary>
    public ScreenPosition? originPoint { get; private set; }

    /// <summary>
    /// Looks just for a filled map of groups; a single result in the reply itself does not count.
    /// </summary>
    public static bool RequestContainsConversions(ServerRequest reply) => reply.parsed?.GetValueOrDefault(Results) is Map { Count: > 0 };

    public void setOrigin(SceneObject o) => originPoint = ScreenPosition.Create(o);

    public void run(Action? conversionsComplete = null)
    {
        _conversionsComplete = conversionsComplete;
        Next();
    }

    void Next()
    {
        if (_displays.TryDequeue(out ItemConversionDisplay? display))
        {
            // The origin is read for each display, so setOrigin has to come before that display's
            // turn.
            display.setOrigin(originPoint);
            display.run(Next);
            return;
        }
        _conversionsComplete?.Invoke();
        sequenceComplete?.Invoke();
    }
}
