namespace Ridar;

/// <summary>Where players can do what a mission or an achievement asks for: the button "Go" of rows with such a "go_action" leads there.</summary>
public interface IPlaceToGo
{
    bool IsFor(string goAction);

    void Go(TypeRow asking);

    static void Lead(TypeRow asking) => Lead(asking.getString("go_action"), asking);

    static void Lead(string action, TypeRow asking)
    {
        foreach (IPlaceToGo place in Features.Of<IPlaceToGo>())
            if (place.IsFor(action))
                place.Go(asking);
    }
}
