namespace Ridar;

/// <summary>What is done in a window of its own: the table "link_windows" says in which.</summary>
sealed class GoToWindow : IPlaceToGo
{
    bool IPlaceToGo.IsFor(string goAction) => goAction.Length > 0 && Find(goAction) != null;

    void IPlaceToGo.Go(TypeRow asking)
    {
        TypeRow window = Find(asking.getString("go_action"))!;
        int feature = window.getInt("feature");
        if (feature > 0 && PregameLock.Reason(feature) is { } why)
            PregameLock.Tell(TypeSelect.Select("feature_unlocks", feature)!.getString("name"), why);
        else
            MonoModal.Make(null, window.getString("key"));
    }

    static TypeRow? Find(string goAction) => TypeSelect.Select("link_windows")!.firstWith("go_action", goAction);
}
