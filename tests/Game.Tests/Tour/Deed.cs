namespace GameTests;

/// <summary>
/// What comes of a tap: the commands that are sent, what is explained, what other windows and notices say until all is over, what the player
/// has more or less then, and what the window says otherwise.
/// </summary>
/// <param name="tapped">The button, or the item of a list that it stands on.</param>
sealed class Deed(MonoModal window, SceneObject tapped, Promise promise)
{
    readonly Agreement agreement = new(tapped);
    readonly List<string> before = Words.Of(window.Object);

    /// <summary>Others that were seen, with what they said last.</summary>
    readonly Dictionary<SceneObject, (string Name, List<string> Words)> others = [];

    /// <summary>What stands there only for a moment.</summary>
    readonly HashSet<string> passing = [];

    MonoModal? next;

    /// <summary>Which of its sides is open when it comes.</summary>
    string side = "";

    /// <summary>Where the tapped thing and the window that it opens say different things of the same.</summary>
    public IEnumerable<string> Contradictions => next is { IsClosed: false } && next != window && next is not ModalLobby ? agreement.With(next.Object) : [];

    /// <summary>What else the device is to show: by the name of the setting that has its address, or without what differs by machine and player.</summary>
    public void Hear(Uri address) => passing.Add($"opens {TypeSelect.Select("settings")!.firstWith("value", address.OriginalString)?.getString("name") ??
        (address.IsLoopback ? address.Segments[^1] : address.GetLeftPart(UriPartial.Path))}");

    public void Look()
    {
        foreach (TooltipBase tip in Scene.Root.GetAllBelow<TooltipBase>())
            passing.Add($"explains {string.Join(Words.Between, tip.Object.GetAllBelow<Text>().Select(static text => text.Value.ReplaceLineEndings(" ")))}");
        foreach (MonoModal open in MonoModal.OpenModals)
            if (open != window && open is not (ModalLobby or ModalInPlaceOf or ModalBingo or ModalConfirm) && !Education(open))
                See(open.Object);
        if (next == null && MonoModal.OpenModals.LastOrDefault() is { } front && front != window && front is not ModalInPlaceOf)
            (next, side) = (front, Side(front.Object));
        foreach (Component notice in (Component[])
                 [
                     .. Scene.Root.GetAllBelow<SharedToast>(), .. Scene.Root.GetAllBelow<AchievementNotice>(), .. Scene.Root.GetAllBelow<VuzavoviSeasonsCollectionToast>(),
                 ])
            See(notice.Object);
    }

    public IEnumerable<string> Tell(IEnumerable<string> commands) =>
    [
        .. commands.Select(static command => $"asks for {command}"),
        .. passing,
        .. next == null ? [] : (string[])[$"leads to {(next is ModalLobby ? "the lobby" : $"{next.Object.Name}{side}")}"],
        .. others.Where(other => commands.Any() || IsAnswer(other.Key)) // or it is on the way of its own
            .Select(static other => $"{other.Value.Name}: {string.Join(Words.Between, other.Value.Words)}"),
        .. promise.Changes,
        .. promise.Counted,
        .. Exists(window) && MonoModal.OpenModals.LastOrDefault() == window && !Education(window) && window is not ModalLobby
            ? Script.Changes(before, Words.Of(window.Object)) : [],
    ];

    /// <summary>What stands there, where there are no sides to choose from. Offers that take turns are left out.</summary>
    public IEnumerable<string> Offers => next is { IsClosed: false } and not (ModalLobby or ModalMessage) && next != window && !Tabs(next.Object).Any()
        ? [$"{next.Object.Name}: {string.Join(Words.Between, from one in Words.Signs(next.Object) where one.Place.GetAbove<ShopQueue>() == null select one.Sign)}"]
        : [];

    /// <summary>The first one is what players expect.</summary>
    public static string Side(SceneObject window) => Tabs(window).GroupBy(static tab => tab.Object.Parent).SelectMany(static row => row.Skip(1)).FirstOrDefault(IsOpen) is { } open
        ? $" at {open.Object.GetBelow<Text>()?.Value ?? open.Object.Name}" : "";

    static IEnumerable<Component> Tabs(SceneObject window) => window.GetAllBelow<Component>().Where(static part => part is ITab or VuzavoviHelpTopic);

    static bool IsOpen(Component tab) => tab is SharedTab { IsOn: true } or VuzavoviShopTab { state: VuzavoviShopTab.StateOn } ||
        tab is VuzavoviHelpTopic && tab.Object.Find("open") is { Active: true };

    void See(SceneObject other)
    {
        if (Words.Of(other) is { Count: > 0 } words && words.Count >= (others.GetValueOrDefault(other).Words?.Count ?? 0))
            others[other] = (other.Name, words);
    }

    /// <summary>Short enough to be about the tap, and not read by itself.</summary>
    static bool IsAnswer(SceneObject other) => Exists(other) && (other.Get<SharedToast>() != null || other.Get<ModalMessage>() != null);

    /// <summary>It has its own pages.</summary>
    static bool Education(MonoModal window) => window.Object.Name.StartsWith("Education", StringComparison.Ordinal);
}
