/*
 * Shows one value from a data source in a component on the same object. A dispatcher registers the
 * receiver and then calls run with each source; run keeps the source and fills from it. Filling
 * puts the source through the steps, or reads a single column when there are none, resolves
 * computed values and hands the result to Apply, which picks the target by _applyTo. Timer ticks
 * and language changes fill again from the kept source, so the steps must give a sensible result
 * however often they run.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// Takes one value out of the source that a <see cref="TieInDispatcher"/> sends, works on it step by step, and gives it to something
/// on its own object: a text, a picture, a list. What does not work out is logged and left as it was.
/// </summary>
public sealed partial class TieInReceiver : Component, ILocalized
{
    public enum ApplyTo
    {
        Text = 0, TextColor = 1, ImageSource = 2, ImageFill = 3, ImageColor = 4, ImageURL = 5, Enabled = 6, ButtonCallback = 7, ButtonInteractable = 8,
        GroupAlpha = 9, TrayFill = 10, Teletype = 11, RichText = 12, PrefabChild = 13, Toggle = 14, PolishingTextTween = 15, MLDisplay = 16,
        Swapper = 17, LayoutGroup = 19, Scale = 21,
        Rotation = 22, ITieInReceiver = 23, Position = 24, LayoutElement = 25,
    }

    /// <summary>For receivers that hang elsewhere; others are found by the dispatcher above.</summary>
    [Field] TieInDispatcher? dispatcher;
    [Field] ApplyTo _applyTo;
    [Field] List<PostProcess> _postProcesses = [];

    /// <summary>Seconds between one look at the source and the next, for countdowns; 0 for a single one.</summary>
    [Field] float _refreshRate;

    /// <summary>The column that is shown when there are no steps; the object's name unless something stands here.</summary>
    [Field] string _datasourceKey = "";

    /// <summary>
    /// Stays true after the first registration. The dispatcher calls addListener at every dispatch,
    /// and without this each source would be handled several times.
    /// </summary>
    bool _listening;
    TickingTimer? _timer;
    /// <summary>
    /// The action that was hooked to the button last, kept so that Listen can take it off again.
    /// </summary>
    Action? _clicked;

    public ApplyTo applyTo => _applyTo;

    /// <summary>The source that it was last filled from.</summary>
    public TieInDataSource? initialValue { get; private set; }

    /// <summary>
    /// The first dispatcher to register this wins; later calls do nothing. If that dispatcher
    /// already has a source, register calls run before this returns.
    /// </summary>
    public void addListener(TieInDispatcher? d)
    {
        if (_listening || d == null)
            return;
        _listening = true;
        d.register(run);
    }

    public void run(TieInDataSource? source)
    {
        if (_refreshRate > 0)
        {
            // The old timer has to go first, or every new source would add another one that ticks.
            _timer?.dispose();
            _timer = new(_refreshRate, tick);
        }
        // Must be set before fill, because a RunFunction step reads it.
        initialValue = source;
        fill(source);
    }

    /// <summary>
    /// Starts over from the source and not from the last result, so a step such as MultiplyBy is
    /// not applied on top of itself.
    /// </summary>
    public void tick() => fill(initialValue);

    public void updateLanguage()
    {
        if (initialValue != null)
            tick();
    }

    protected override void OnCreate() => addListener(dispatcher);

    protected override void OnDestroy()
    {
        _timer?.dispose();
        if (Exists(dispatcher))
            dispatcher.targets -= run;
    }

    /// <summary>
    /// A null input is logged but does not end the fill, since a GameDotMe step needs no input. A
    /// null result does end it, and the target keeps what it shows.
    /// </summary>
    void fill(object? value)
    {
        if (value == null)
            Log.Error("NULL value initial input for Tie In Custom");
        if (_postProcesses.Count == 0)
            value = (value as TieInDataSource)?.getObject(_datasourceKey.Length > 0 ? _datasourceKey : Object.Name);
        // A step that throws leaves the value as it was, and the next step still runs on it: when
        // RowSetCount gets a text, the step after it gets that same text.
        foreach (PostProcess step in _postProcesses)
            try
            {
                step.parent = this;
                value = step.run(value);
            }
            catch (Exception error)
            {
                Log.Error($"Failed to executed custom tie in: {Object.Name}\nParent: {step}\nException: {error}");
            }
        value = ValueLookup.Lookup(value);
        if (value == null)
            return;
        // An error that escaped from here would break off the dispatcher's event and leave the
        // receivers after this one unfilled.
        try
        {
            Apply(value);
        }
        catch (Exception error)
        {
            Log.Error($"Message:\n{error.Message}\nStackTrace:\n{error.StackTrace}");
        }
    }

    /// <summary>
    /// A value of the wrong type either throws in a cast, which fill logs, or, for Rotation,
    /// Position and LayoutElement, matches no case and changes nothing.
    /// </summary>
    void Apply(object value)
    {
        switch (_applyTo)
        {
            case ApplyTo.Text: Own<Text>().Value = Shown(value); break;
            case ApplyTo.TextColor: Own<Text>().Color = (Color)value; break;
            case ApplyTo.ImageSource: Helpers.SetContent(Own<Image>(), value); break;
            case ApplyTo.ImageFill: Own<Image>().Filled = Values.Float(value); break;
            case ApplyTo.ImageColor: Own<Image>().Color = (Color)value; break;
            case ApplyTo.ImageURL: RemoteImageLoader.LoadImage(Own<Image>(), value as string ?? ""); break;
            case ApplyTo.Enabled: Object.Active = IsYes(value); break;
            case ApplyTo.ButtonCallback: Listen((Action)value); break;
            // Stricter than Enabled: the number 1 switches the button on, but the text "1" throws
            // in Flag, and the button stays as it was.
            case ApplyTo.ButtonInteractable: Own<Control>().Interactable = Flag(value); break;
            case ApplyTo.GroupAlpha: Own<Group>().Alpha = Values.Float(value); break;
            case ApplyTo.TrayFill: FillTray(Own<MonoTray>(), value); break;
            case ApplyTo.Teletype: Own<Teletype>().play(Shown(value)); break;
            case ApplyTo.RichText:
                // A rule shows the sum of its tokens' targets, so targets 2 and 3 give "x5". A map
                // goes through untouched.
                Own<Text>().SetTextProperties(
                    value is VexmorML rule ? $"x{Helpers.Number(rule.tokens.Sum(static token => token.target()))}" : value is Map ? value : Shown(value));
                break;
            case ApplyTo.PrefabChild: PutChild(value); break;
            case ApplyTo.Toggle: Own<Toggle>().IsOn = (bool)value; break;
            case ApplyTo.PolishingTextTween: Own<PolishingTextTween>().setValue(Values.Float(value)); break;
            case ApplyTo.MLDisplay: Own<MLDisplayBase>().fillDisplay(value as VexmorML ?? VexmorML.Make(Values.Text(value))); break;
            case ApplyTo.Swapper: Get<SharedItemSwapper>()?.run(value as List<string> ?? [Values.Text(value)]); break;
            case ApplyTo.LayoutGroup: Arrange(value); break;
            case ApplyTo.Scale: Object.Scale = new(Values.Float(Values.Text(value))); break;
            case ApplyTo.Rotation when value is Map map: Object.Angles = Vector(map, "rotation"); break;
            case ApplyTo.Position when value is Map map: Object.Position = Vector(map, "position"); break;
            case ApplyTo.LayoutElement when value is Map map && Get<LayoutElement>() is { } element: Size(element, map); break;
            case ApplyTo.ITieInReceiver when Get<ITieInReceiver>() is { } receiver: receiver.process(value); break;
            // Reached only when the guarded case above finds no receiver on the object, so the two
            // must stay in this order.
            case ApplyTo.ITieInReceiver: Log.Error("TieInReceiver error: ITieInReciever not found."); break;
        }
    }

    T Own<T>() where T : class => Get<T>() ?? throw new InvalidOperationException($"'{Object.Path}' has no {typeof(T).Name} to show this.");

    void Listen(Action action)
    {
        IClickable button = Own<IClickable>();
        // Without this each refill would hook up one more action, and a click would run them all.
        // The first time _clicked is null, and removing that does nothing.
        button.Clicked -= _clicked;
        button.Clicked += _clicked = action;
    }

    static void FillTray(MonoTray tray, object value)
    {
        // Clears only for a kind of list that can be filled in below; any other value leaves the
        // tray's items alone.
        if (value is IEnumerable<VexmorRow> or IEnumerable<TypeRow> or List<object?>)
            tray.clear();
        switch (value)
        {
            case IEnumerable<VexmorRow> rows: tray.fillWith(rows); break;
            case IEnumerable<TypeRow> rows: tray.fillWith(rows); break;
            case List<object?> list: tray.fillWith(list); break;
        }
    }

    void PutChild(object value)
    {
        // The old children go first, so a refill replaces the child and does not pile up more.
        Object.DestroyChildren();
        Helpers.CreateSceneObject(Values.Text(value), Object);
    }

    void Arrange(object value)
    {
        if (value is not Map map || Get<LayoutGroup>() is not { } group)
        {
            Log.Error($"TieInReceiver LayoutGroup error: {(value is Map ? "" : "value wrong format ")}{(Get<LayoutGroup>() == null ? "Layout Group missing." : "")}");
            return;
        }
        // "_padding" sets the base for all four sides, and a key for one side overrides it:
        // "_padding" 10 with "padding_left" 4 gives 4 on the left and 10 elsewhere. Without it,
        // sides that are not named keep their present padding.
        Edges all = map.ContainsKey("_padding") ? new(Values.Int(map["_padding"])) : group.Padding;
        group.Padding = new(
            Either(map, "padding_left") ?? all.Left, Either(map, "padding_top") ?? all.Top,
            Either(map, "padding_right") ?? all.Right, Either(map, "padding_bottom") ?? all.Bottom);
        if (group is LineLayout line && Either(map, "spacing") is { } spacing)
            line.Spacing = spacing;
    }

    /// <summary>The key with an underscore before it wins.</summary>
    static float? Either(Map map, string key) => map.TryGetValue("_" + key, out object? value) || map.TryGetValue(key, out value) ? Values.Int(value) : null;

    /// <summary>
    /// An axis that is missing becomes 0 and does not keep its present value: a map with only
    /// "position_x" 10 gives (10, 0, 0).
    /// </summary>
    static Vector3 Vector(Map map, string name) => new(map.GetValueForKey($"{name}_x", 0), map.GetValueForKey($"{name}_y", 0), map.GetValueForKey($"{name}_z", 0));

    /// <summary>
    /// Unlike Vector, each key that is missing leaves the element's present value, so a map may
    /// name just what it changes.
    /// </summary>
    static void Size(LayoutElement element, Map map)
    {
        element.FlexibleWidth = map.GetValueForKey("width_flexible", element.FlexibleWidth);
        element.FlexibleHeight = map.GetValueForKey("height_flexible", element.FlexibleHeight);
        element.PreferredWidth = map.GetValueForKey("width_preferred", element.PreferredWidth);
        element.PreferredHeight = map.GetValueForKey("height_preferred", element.PreferredHeight);
        element.MinHeight = map.GetValueForKey("height_min", element.MinHeight);
        element.MinWidth = map.GetValueForKey("width_min", element.MinWidth);
    }

    /// <summary>What comes out is for players, and not the name of something.</summary>
    bool IsRead => _applyTo is ApplyTo.Text or ApplyTo.RichText or ApplyTo.Teletype;

    /// <summary>As players read it: words in their language, numbers with separators.</summary>
    static string Shown(object? value) => value switch
    {
        string text => new StringLocalized(text).value,
        int or long or float or double or decimal => Values.Double(value).ToString("#,0.##", Localizations2.Numbers),
        _ => Values.Text(value),
    };

    /// <summary>A flag, a number that is not 0, or the words "true" and "false"; anything else throws.</summary>
    static bool Flag(object? value) => value is string text ? bool.Parse(text) : Values.Double(value) != 0;

    /// <summary>As <see cref="Flag"/>, but anything will do: numbers in a text are yes when they are 1, words, rows and lists always.</summary>
    static bool IsYes(object value) => value is not string text ? !Values.TryDouble(value, out double count) || count != 0 :
        bool.TryParse(text, out bool flag) ? flag :
        int.TryParse(text, out int number) ? number == 1 : text.Length > 0;
}
