namespace GameTests;

/// <summary>
/// What comes of a tap: the commands that are sent, what is explained, what other windows and notices say until all is over, what the player
/// has more or less then, and what the window says otherwise.
/// </summary>
sealed class Deed(MonoModal window, Promise promise)
{
    readonly List<string> before = Words.Of(window.Object);

    /// <summary>Others that were seen, with what they said last.</summary>
    readonly Dictionary<SceneObject, (string Name, List<string> Words)> others = [];

    MonoModal? next;

    public void Look()
    {
        foreach (MonoModal open in MonoModal.OpenModals)
            if (open != window && open is not (ModalLobby or ModalInPlaceOf or ModalBingo or ModalConfirm) && !Education(open))
                See(open.Object);
        if (next == null && MonoModal.OpenModals.LastOrDefault() is { } front && front != window && front is not ModalInPlaceOf)
            next = front;
        foreach (Component notice in (Component[])
                 [
                     .. Scene.Root.GetAllBelow<SharedToast>(), .. Scene.Root.GetAllBelow<AchievementNotice>(), .. Scene.Root.GetAllBelow<VuzavoviSeasonsCollectionToast>(),
                 ])
            See(notice.Object);
    }

    public IEnumerable<string> Tell(IEnumerable<string> commands) =>
    [
        .. commands.Select(static command => $"asks for {command}"),
        .. Scene.Root.GetAllBelow<TooltipBase>().Select(static tip =>
            $"explains {string.Join(Words.Between, tip.Object.GetAllBelow<Text>().Select(static text => text.Value.ReplaceLineEndings(" ")))}"),
        .. next == null ? [] : (string[])[$"leads to {(next is ModalLobby ? "the lobby" : next.Object.Name)}"],
        .. commands.Any() ? others.Values.Select(static other => $"{other.Name}: {string.Join(Words.Between, other.Words)}") : [], // or it is on the way of its own
        .. promise.Changes,
        .. Exists(window) && MonoModal.OpenModals.LastOrDefault() == window && !Education(window) ? Script.Changes(before, Words.Of(window.Object)) : [],
    ];

    void See(SceneObject other)
    {
        if (Words.Of(other) is { Count: > 0 } words && words.Count >= (others.GetValueOrDefault(other).Words?.Count ?? 0))
            others[other] = (other.Name, words);
    }

    /// <summary>It has its own pages.</summary>
    static bool Education(MonoModal window) => window.Object.Name.StartsWith("Education", StringComparison.Ordinal);
}
