using System.Reflection;
using System.Text.RegularExpressions;
using GameServer;
using SkiaSharp;

namespace GameTests;

/// <summary>
/// Leads a player through the windows of the game and looks at their texts. It finds them in the table "prefabs", and opens each as its
/// class does, with sample values for simple parameters; what needs more has a <see cref="StopAttribute"/>.
/// </summary>
sealed class Tour : IDisposable
{
    /// <summary>Until a window has come in.</summary>
    const float Intro = 6, Blink = 0.5f;

    /// <summary>Somebody who has played for some weeks.</summary>
    static readonly (string, string) _player = ("new_player", string.Join('\n',
        Design.Row(902, "payouts_milestones", "1", """{"claims": 12, "last_claim_target": 1210}"""),
        Design.Row(903, "currencies", "2", """{"amount": 1300}"""),
        Design.Row(904, "currencies", "1", """{"amount": 9260}"""),
        Design.Row(905, "currencies", "27", """{"amount": 163}"""),
        Design.Row(906, "bingo_streaks", "5", """{"type": 1, "start_time": 1, "end_time": 2000000000, "launch_seen": 1, "current_streak": 1}""")));

    static readonly Dictionary<string, MethodInfo> _stops = typeof(Tour).Assembly.GetTypes()
        .SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .SelectMany(static method => method.GetCustomAttributes<StopAttribute>(), static (method, stop) => (stop.Window, method))
        .ToDictionary(static stop => stop.Window, static stop => stop.method);

    readonly Play play;
    readonly List<string> asked = [];
    readonly Action<string, SKImage>? show;
    string? window;

    readonly Silence silence;

    /// <param name="show">Is given each picture with its name. Without it none are drawn, which is much faster.</param>
    /// <param name="later">Than other tests begin.</param>
    /// <param name="isNew">They have seen and reached nothing.</param>
    /// <param name="areTricky">Others have names with tags in them, which must stay what they are: letters.</param>
    public Tour(string language, int width, int height, Action<string, SKImage>? show = null, bool areTricky = false,
        Func<ServerOptions, ServerOptions>? change = null, TimeSpan later = default, bool isNew = false)
    {
        Func<ServerOptions, ServerOptions> given = isNew ? Design.With(Design.FourCards) : Design.With(_player, Design.FourCards);
        Func<ServerOptions, ServerOptions> design = change == null ? given : options => change(given(options));
        play = new(Give.Allow(options => (areTricky ? Trick(design(options)) : design(options)) with { Refuses = Answer }),
            time: new(new ManualTime().GetUtcNow() + later));
        this.show = show;
        Screen.Resize(width, height);
        foreach (TypeRow tutorial in TypeSelect.Select("tutorials")!.rows)
            Give.Cell(play, "tutorials", tutorial.getString("key_name"), "seen", 1);
        foreach (string lesson in Windows.Where(static key => key.StartsWith("modal_education_", StringComparison.Ordinal)))
            Give.Cell(play, "educations", lesson, "seen", 1); // they would lie over the windows that they are about
        Give.Cell(play, "stats", "first_missions", "c", 1);
        if (!isNew)
            Give.Features(play);
        play.Ask(static done => _ = new Server.EventRoomsLobbyUnlockSeen(_ => done()));
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        if (language != "en")
            play.Ask(done => Localizations2.SetLanguage(TypeSelect.Select("languages")!.firstWith("code", language)!.id, done));
        GoToLobby();
        Host.Run(Intro, 0.1f); // the first window would seem to have the sound of what comes up on arrival
        silence = new SceneObject("silence", Scene.Root) { Survives = true }.Add<Silence>();
    }

    /// <summary>Whatever is of residents can be told by a tag in their names.</summary>
    public static ServerOptions Trick(ServerOptions options)
    {
        foreach (string file in Design.Files("resident*", options.DesignFolder))
            File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), "(?<=\"(?:name|motto)\": \"(?!text))(.*?)(?=\")", $"$1{TextCheck.Tag}"));
        return options;
    }

    /// <summary>The keys of all windows, and what lies above them and has a stop of its own.</summary>
    public static IEnumerable<string> Windows => TypeSelect.Select("prefabs")!.rows.Select(static row => row.getString("key"))
        .Where(static key => IsWindow(key) && key != "modal_hat").Concat(_stops.Keys.Where(static key => !IsWindow(key)));

    public List<string> Faults { get; } = [];

    public Play Play => play;
    public HeadlessHost Host => play.Host;

    /// <summary>Reads what is shown, in place of looking for faults.</summary>
    public Action<string, SceneObject>? Reader { get; set; }

    /// <summary>The server does nothing that it is asked for.</summary>
    public bool Refuses { get; set; }

    /// <summary>The commands that the server was asked for since the last time.</summary>
    public string[] TakeAsked()
    {
        lock (asked)
        {
            string[] taken = [.. asked];
            asked.Clear();
            return taken;
        }
    }

    bool Answer(string command)
    {
        lock (asked)
            asked.Add(command);
        return Refuses;
    }

    public void Dispose() => play.Dispose();

    public void Visit(string key)
    {
        window = key;
        try
        {
            if (Open(key) is IEnumerable<string> sides)
                foreach (string side in sides)
                    Look($"{key}.{side}");
            else
            {
                Host.Run(Intro, 0.1f);
                Look(key);
            }
        }
        catch (Exception error)
        {
            Faults.Add($"{key}: {(error.InnerException ?? error).Message}");
            Host.TakeErrors();
        }
        GoToLobby();
        Faults.AddRange(silence.Windows.Select(static silent => $"{silent}: opens without a sound, such as _openSfx=\"kit/window-in\""));
        silence.Windows.Clear();
    }

    static bool IsWindow(string key) => key.StartsWith("modal_", StringComparison.Ordinal);

    void Look(string name)
    {
        for (int i = 0; i < 9 && Reader != null && MonoModal.OpenModals is [.., not ModalLobby, ModalItemsReceived gift]; i++)
        {
            gift.tapClaim(); // it lies over what is to be read
            Host.Run(2, 0.1f);
        }
        if (show != null)
        {
            using SKImage picture = Host.Picture();
            show(name, picture);
        }
        SceneObject? shown = IsWindow(window!) ? MonoModal.OpenModals.LastOrDefault()?.Object : CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy);
        if (shown == null || shown.Get<ModalLobby>() != null != (window == "modal_lobby"))
            Faults.Add($"{name}: nothing opens. Does it need something that this player doesn't have? A static method [Stop(\"{window}\")] can give it.");
        else if (Reader != null)
            Reader(name, shown);
        else
        {
            IReadOnlyList<string> faults = TextCheck.Of(shown);
            if (faults.Count > 0)
            {
                Host.Run(Blink); // what is on its way looks different by then
                faults = [.. faults.Intersect(TextCheck.Of(shown))];
            }
            if (Localizations2.MyLanguageCode() == "en")
                Faults.AddRange(TimeCheck.Of(shown).Select(fault => $"{name}: {fault}"));
            Faults.AddRange(PriceCheck.Of(shown).Select(fault => $"{name}: {fault}"));
            Faults.AddRange(shown.GetAllBelow<ClickCall>(inactiveToo: true).Where(static tap => !tap.IsAnswered && MayAppear(tap.Object))
                .Select(tap => $"{name}: nobody answers a tap on '{tap.Object.Path}', for which the template names {tap.Method}"));
            Faults.AddRange(Lacking(shown).Select(text => $"{name}: the table \"localizations_2\" has no {Localizations2.MyLanguageCode()} for \"{text}\""));
            Faults.AddRange(faults.CountBy(static fault => fault).Select(fault => $"{name}: {fault.Key}{(fault.Value > 1 ? $", {fault.Value} times" : "")}"));
        }
    }

    /// <summary>States come and go. What else lies in something that is switched off, the window doesn't have.</summary>
    static bool MayAppear(SceneObject o)
    {
        for (SceneObject? at = o.Parent; at != null; at = at.Parent)
            if (!at.Active && !at.Name.StartsWith("State", StringComparison.Ordinal))
                return false;
        return true;
    }

    /// <summary>What templates say in English alone; names, which have no tags, are left as they are. A text that is the same in both languages has a row that says so.</summary>
    static IEnumerable<string> Lacking(SceneObject shown) => Localizations2.MyLanguageCode() == "en" ? [] : shown.GetAllBelow<MonoTextLocalized>()
        .Where(static own => own.Get<Text>() is { } text && text.Tags && TextCheck.IsShown(text) && text.Value == own.textDisplay.key &&
            text.Plain.ToString().Count(char.IsLetter) > 1)
        .Select(static own => own.textDisplay.key!).Where(static key => !Localizations2.LocalizationsMap!.ContainsKey(key)).Distinct();

    public object? Open(string key)
    {
        if (_stops.TryGetValue(key, out MethodInfo? stop))
            return stop.Invoke(null, [.. stop.GetParameters().Select(parameter => parameter.ParameterType == typeof(Play) ? play : (object)key)]);
        TypeRow row = TypeSelect.Select("prefabs")!.firstWith("key", key) ?? throw new InvalidOperationException("The table \"prefabs\" has no such key.");
        if (Template.Create(row.getString("path")).Get<MonoModal>() is not { } window)
            throw new InvalidOperationException("Its template is no window.");
        Open(window.GetType(), key);
        return null;
    }

    /// <summary>As its class does, or like any window when that has no way of its own.</summary>
    static void Open(Type window, string key)
    {
        MethodInfo[] ways = [.. window.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly).Where(static method => method.Name == "Make")];
        // One class may have several windows; a way that takes no key opens the only one.
        if (ways.Select(way => (Way: way, Values: way.GetParameters().Select(parameter => Sample(parameter, key)).ToArray()))
            .Where(static one => !one.Values.Contains(Missing.Value)).OrderByDescending(one => one.Values.Contains(key)).FirstOrDefault() is { Way: { } found } open)
        {
            found.Invoke(null, open.Values);
            return;
        }
        if (ways.Length > 0)
            throw new InvalidOperationException($"To open a {window.Name} takes data. Write a static method [Stop(\"{key}\")] beside the feature's tests that does it.");
        MonoModal.Make(null, key);
    }

    static object? Sample(ParameterInfo parameter, string key) =>
        parameter.Name!.Contains("key", StringComparison.OrdinalIgnoreCase) ? key :
        parameter.HasDefaultValue || parameter.ParameterType.IsAssignableTo(typeof(Delegate)) ? null :
        parameter.ParameterType == typeof(int) ? 1 :
        parameter.ParameterType == typeof(bool) ? false :
        parameter.ParameterType.IsEnum ? Enum.GetValues(parameter.ParameterType).GetValue(0) :
        Missing.Value;

    public void GoToLobby(bool isAnew = false)
    {
        if (Context.Get<LobbyMainQueue>() is not { completed: false }) // which waits for what it has opened
            foreach (MonoModal open in MonoModal.OpenModals.Where(static open => open is not ModalLobby).ToArray())
                open.Object.Destroy(); // closing might ask, or lead elsewhere
        if (isAnew || Game.CurrentContext != Constants.Contexts.Lobby || MonoModal.OpenModals.All(static open => open is not ModalLobby || !Exists(open)))
            Game.loadContext(Constants.Contexts.Lobby);
        play.ToLobby(window ?? "the start");
    }
}
