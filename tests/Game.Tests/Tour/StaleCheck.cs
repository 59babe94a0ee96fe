using System.Reflection;
using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>
/// Taps all that a window offers, when the server refuses it and when it does it, and finds what the window says then and wouldn't say if it
/// were opened anew, the same for the lobby behind it, and what a button takes or gives otherwise than it says.
/// </summary>
/// <param name="tapped">What others have tapped before, in the same state.</param>
sealed partial class StaleCheck(Tour tour, HashSet<string> tapped)
{
    /// <summary>Until a window has come in, and until all has flown and been counted that a tap brings.</summary>
    const float Intro = 3, Flights = 8;

    /// <summary>Windows that may come before the one that was tapped is in front again, and seconds that they may take.</summary>
    const int MostBetween = 30;

    /// <summary>What is open there, <see cref="DarkButtonTests"/> tap.</summary>
    public const string Lobby = "modal_lobby";

    /// <summary>How often the same is done in one window.</summary>
    const int Fillings = 3;

    /// <summary>The tour shows them to somebody who lacks what they are about.</summary>
    static readonly string[] _shownOnly =
    [
        "ModalConvertWildCard", "ModalConvertWildPuzzlePiece", "ModalSeasonEnd", "ModalKeshBucksConversion", "ModalDevTools", "ModalFrameUnlock",
        "StateCreate",
    ];

    readonly bool isLater = tapped.Count > 0;
    MonoModal? opened;
    string[] saidAtFirst = [];
    string visited = "";
    Deed? deed;

    public List<string> Faults { get; } = [];

    /// <summary>
    /// What each button of each window does: the commands that it sends, where it leads to, what the player has more or less afterwards, and
    /// what the window says otherwise.
    /// </summary>
    public Dictionary<string, Dictionary<string, List<string>>> Deeds { get; } = [];

    /// <summary>Windows in which something costs what players can lack.</summary>
    public HashSet<string> Shops { get; } = [];

    public int Comparisons { get; private set; }

    int Refusals
    {
        get
        {
            lock (tour.Play.Lines)
                return tour.Play.Lines.Count(static line => line.Contains("refused"));
        }
    }

    /// <summary>The lobby only while that is visited.</summary>
    MonoModal? Front => MonoModal.OpenModals.LastOrDefault() is { } window && (window is not ModalLobby || visited == Lobby) ? window : null;

    /// <summary>Nobody has touched what was opened last.</summary>
    bool IsFresh => Exists(opened) && Front == opened && Said(opened).SequenceEqual(saidAtFirst);

    public void Visit(string key)
    {
        Deeds[visited = key] = [];
        for (int side = 0; Open(key, side) is { } window and not ModalBingo; side++)
        {
            if (key != Lobby && Priced(window).Any())
                Shops.Add(key);
            string[] news = [.. Controls(window).Select(Name).Where(name => (key != Lobby || name.Contains("Locked")) && tapped.Add(Digits().Replace(name, "")))];
            if (news.Length == 0)
                continue;
            if (Give.HasGiven)
                tour.GoToLobby(isAnew: true); // which knows nothing of it
            Give.HasGiven = false;
            bool hasChanged = false;
            foreach (string name in news)
                foreach (bool refuses in (bool[])[true, false])
                    hasChanged |= Try(key, side, name, refuses) && !refuses;
            Close();
            if (hasChanged && !Give.HasGiven)
                LookAtLobby(key);
        }
    }

    /// <summary>Taps one button for each kind of price with nothing to pay it, and notes what the game offers then.</summary>
    public void VisitWithNothing(string key)
    {
        Deeds[visited = key] = [];
        for (int side = 0; Open(key, side) is { } window and not ModalBingo; side++)
            foreach ((SceneObject button, string name, VexmorMLLeafCell cost) in Priced(window).ToArray())
                if (tapped.Add($"{key}: {Digits().Replace(button.Path, "")} for {cost.rowKey}"))
                {
                    Poverty.Begin(tour.Play); // something may have come on the way
                    if (Reach(key, side, name) != null && Priced(Front!).FirstOrDefault(one => one.Name == name && one.Price.rowKey == cost.rowKey)
                        is { Button: { } same, Price: { } price } && !price.canAfford())
                        TapInVain(same, $"{Way(Front!, name)} for {Helpers.GetName(cost)}");
                }
    }

    static IEnumerable<(SceneObject Button, string Name, VexmorMLLeafCell Price)> Priced(MonoModal window) =>
        from button in Controls(window) let price = Promise.PriceOf(button) where price != null select (button, Name(button), price);

    void TapInVain(SceneObject control, string way)
    {
        deed = new(Front!, control.GetAbove<MonoVuzavovi>()?.Object ?? control, new(control));
        tour.TakeAsked();
        try
        {
            tour.Host.Tap(control);
            Run(Intro);
            Deeds[visited][way] = [.. deed.Tell(tour.TakeAsked().Where(Changes)), .. deed.Offers];
        }
        catch (InvalidOperationException error)
        {
            if (!error.Message.Contains("cannot be tapped"))
                Faults.Add($"{way}, with nothing to pay it: {string.Join('\n', error.Message.Split('\n').Take(5))}");
        }
        deed = null;
    }

    /// <summary>What the device was asked to show.</summary>
    public void Hear(Uri address) => deed?.Hear(address);

    /// <summary>What the clock changes is seen by who stays there, too.</summary>
    public void StayInLobby(int hours)
    {
        Close();
        tour.GoToLobby(isAnew: true);
        for (int hour = 1; hour <= hours; hour++)
        {
            tour.Host.Step(3600);
            tour.Host.Run(61, 0.3f); // the game looks at the clock once a minute
            LookAtLobby($"{hour} hours");
        }
    }

    void LookAtLobby(string after)
    {
        tour.Host.Run(Intro, 0.1f);
        string[] said = Said(MonoModal.OpenModals[0]);
        tour.TakeAsked();
        Compare($"the lobby after {after}", said, () =>
        {
            tour.GoToLobby(isAnew: true);
            tour.Host.Run(Intro, 0.1f);
            return tour.TakeAsked().All(Reads().IsMatch) ? MonoModal.OpenModals[0] : null; // otherwise more has changed on the way
        });
    }

    /// <summary>Whether the server was asked to change something.</summary>
    bool Try(string key, int side, string name, bool refuses)
    {
        if (Reach(key, side, name) is not { } control || Front is not { } window || !Tap(control, refuses))
            return false;
        if (Front == window && (refuses || window is not (ModalEventMinigameBase or ModalGyrvane))) // a game shows what was just played
            Compare($"{key} after {name} was {(refuses ? "refused" : "done")}", Said(window), () => Open(key, side, isAnew: true));
        return true;
    }

    SceneObject? Reach(string key, int side, string name)
    {
        if (!IsFresh)
            Open(key, side, isAnew: true);
        if (Find(name) == null)
            Open(key, side);
        return Find(name);
    }

    void Compare(string what, string[] said, Func<MonoModal?> open)
    {
        if (open() is not { } window)
            return;
        Comparisons++;
        string[] anew = Said(window);
        if (said.SequenceEqual(anew) || open() is not { } again)
            return;
        string[] stays = Said(again); // not by chance
        string gone = string.Join(" | ", said.Except(anew).Except(stays)), come = string.Join(" | ", anew.Intersect(stays).Except(said));
        if (gone.Length + come.Length > 0)
            Faults.Add($"{what}: it says [{gone}], and opened anew [{come}]");
    }

    /// <summary>What can be tapped there.</summary>
    public static IEnumerable<SceneObject> Controls(MonoModal window) =>
        window.Object.GetAllBelow<Control>().Where(static control => control.IsUsable && control is not SharedTab && control.Object.Name != "close")
            .Select(static control => control.Object);

    SceneObject? Find(string name) => Front is { } window ? Controls(window).FirstOrDefault(control => Name(control) == name) : null;

    /// <summary>Where it is, and in which state: items of a list differ by that.</summary>
    static string Name(SceneObject control) => $"{control.Path}{string.Concat((control.GetAbove<MonoVuzavovi>()?.Object ?? control).GetAllBelow<MonoStateMachine>()
        .Select(static machine => machine.state?.GetType().Name["State".Length..]).Where(static state => state?.Length > 0).Distinct()
        .Select(static state => $" ({state})"))}";

    static string Way(MonoModal window, string name) => name[name.IndexOf(window.Object.Name, StringComparison.Ordinal)..];

    /// <summary>All texts, what is on or off, and the states that things are in.</summary>
    public static string[] Said(MonoModal window)
    {
        List<string> said = [];
        foreach (Component part in window.Object.GetAllBelow<Component>())
            if (part.Object != window.Object && part.Object.IsLive && !Passes(part.Object) && Sign(part) is { } sign)
                said.Add($"{part.Object.Path[window.Object.Path.Length..]}{sign}");
        said.Sort(StringComparer.Ordinal);
        return [.. said];
    }

    static string? Sign(Component part) => part switch
    {
        Text text => TextCheck.IsShown(text) ? $": {Times().Replace(text.Value, "")}" : null,
        Control { IsUsable: false } => " is off",
        Toggle { IsOn: true } => " is on",
        MonoStateMachine machine => $" is in {machine.state?.GetType().Name}",
        _ => null,
    };

    /// <summary>It comes and goes by itself, or with what others play.</summary>
    static bool Passes(SceneObject o) => o.Get<Countdown>() != null || o.GetAbove<TooltipBase>() != null || o.GetAbove<SharedMascot>() != null ||
        o.GetAbove<SharedChatButton>() != null || o.GetAbove<EventRoomIconsTray>() != null ||
        o.GetAbove<VuzavoviSocialGift>() != null || // one that was refused counts as taken elsewhere
        o.GetAbove<VuzavoviAllianceSearch>() != null || // a team that would not have the player goes from the list
        o.GetAbove<VuzavoviShopItem>() is { state: VuzavoviShopItem.StateClaimed } || o.Path.Contains("/tile/first/") ||
        o.Path.EndsWith("/season/rank", StringComparison.Ordinal);

    /// <param name="isAnew">With what the player has now, and no more.</param>
    MonoModal? Open(string key, int side, bool isAnew = false)
    {
        Close();
        Give.IsOver = isAnew;
        try
        {
            if (tour.Open(key) is IEnumerable<string> sides ? !sides.Skip(side).Any() : side > 0)
                return null;
            tour.Host.Run(Intro, 0.1f);
        }
        catch (Exception error) when ((isLater || isAnew) && error is not OutOfMemoryException)
        {
            return null; // it isn't there for everybody, nor again
        }
        finally
        {
            Give.IsOver = false;
        }
        opened = Front;
        saidAtFirst = opened == null ? [] : Said(opened);
        return opened;
    }

    void Close()
    {
        if (SharedChatContainer.Instance.isChatVisible)
        {
            SharedChatContainer.Instance.hideChat();
            tour.Host.Run(1);
        }
        tour.GoToLobby();
    }

    /// <summary>Whether the server was asked to change something. Whatever comes up is answered.</summary>
    bool Tap(SceneObject control, bool refuses, int filling = 1)
    {
        MonoModal window = Front!;
        string path = control.Path, name = Name(control);
        Promise promise = new(control);
        deed = new(window, control.GetAbove<MonoVuzavovi>()?.Object ?? control, promise);
        int refusals = Refusals;
        tour.TakeAsked();
        tour.Refuses = refuses;
        try
        {
            tour.Host.Tap(control);
            Run(1);
            for (; Front is ModalInPlaceOf service; Run(1))
                if (service.Object.GetAllBelow<Button>().Find(static button => button.Object.Name == "first") is { IsUsable: true } yes)
                    tour.Host.Tap(yes.Object); // buys it, or has seen the advertisement
        }
        catch (InvalidOperationException error)
        {
            if (error.Message.Contains("cannot be tapped"))
                return false;
            if (!refuses)
                Faults.Add($"{name}: {string.Join('\n', error.Message.Split('\n').Take(5))}");
        }
        finally
        {
            tour.Refuses = false;
        }
        string[] asked = tour.TakeAsked();
        string[] changing = [.. asked.Where(Changes)];
        if (changing.Length == 0)
        {
            if (!refuses)
                Faults.AddRange(deed.Contradictions.Select(fault => $"{name} says otherwise than the window that it opens: {fault}"));
            if (refuses == (asked.Length == 0)) // or it was refused what it wanted to know
                Note();
            return !refuses && control.Get<Toggle>() is not null and not SharedTab && Front == window; // it has to stay as it was put
        }
        if (Refusals > refusals && !refuses && !Array.Exists(_shownOnly, path.Contains))
            Faults.Add($"{name}: the server refuses what it offers: {tour.Play.Lines.FindLast(static line => line.Contains("refused"))}");
        if (Refusals == refusals)
            Faults.AddRange(promise.Broken(isPaid: asked.Any(static command => command is "ExchangesComplete" || command.Contains("Claim")))
                .Select(fault => $"{name}: {fault} with {string.Join(", ", asked)}"));
        Answer(window);
        if (Front == window)
            Run(Flights);
        if (Front != window) // what the last thing there has brought
        {
            Answer(window);
            Run(1); // the counters count
        }
        if (!refuses)
            Note();
        if (!refuses && Front == window)
            LookAgain(window, name, filling);
        return true;

        void Note()
        {
            string way = Way(window, name);
            if (!Deeds[visited].TryGetValue(way, out List<string>? deeds))
                Deeds[visited][way] = deeds = [];
            deeds.AddRange(deed!.Tell(changing));
            deed = null;
        }
    }

    /// <summary>All that comes in front of a window.</summary>
    void Answer(MonoModal window)
    {
        for (int i = 0; i < MostBetween && Front is { } other && other != window; i++)
        {
            if (i % 4 < 3)
                tour.Play.Agree(other);
            else
                tour.Host.Press(Key.Escape);
            Run(1);
        }
    }

    /// <summary>What comes next may lie on top of what was there before, also when the same is done once more, and a third time.</summary>
    void LookAgain(MonoModal window, string name, int filling)
    {
        string[] faults = [.. TextCheck.Of(window.Object).Where(static fault => !fault.StartsWith(TextCheck.OutOfSight, StringComparison.Ordinal))]; // that has left
        if (faults.Length > 0)
        {
            Run(1); // what is on its way looks different by then
            Faults.AddRange(faults.Intersect(TextCheck.Of(window.Object)).Select(fault => $"{name}, done {filling} times: {fault}"));
        }
        if (filling < Fillings && Find(name) is { } again)
            Tap(again, refuses: false, filling + 1);
    }

    /// <summary>The game writes down what it was refused.</summary>
    void Run(float seconds)
    {
        int frame = 0;
        for (float left = seconds; left > 0; left -= 0.1f)
            try
            {
                if (frame++ % 5 == 4)
                    deed?.Look();
                tour.Host.Step(0.1f);
            }
            catch (InvalidOperationException) when (tour.Refuses)
            {
            }
    }

    /// <summary>Whether a command changes something that players see.</summary>
    public static bool Changes(string command) => !Reads().IsMatch(command);

    [GeneratedRegex("(Sync|Info|View|Search|Seen|Viewed|EmptyRequest|ErrorLog|Initiate|Get|KrandelStart)$")]
    private static partial Regex Reads();

    [GeneratedRegex("[0-9]")]
    private static partial Regex Digits();

    [GeneratedRegex("[0-9]+(:[0-9]{2})+| ?[0-9]+ ?([dhms]\\b|(day|hour|minute|second)s?)")]
    private static partial Regex Times();
}
