namespace Ridar;

/// <summary>The signed-in player, or any other one whose data the game has loaded.</summary>
public sealed partial class User(string id, string type, VexmorAuthority authority) : VexmorObject(id, type, authority)
{
    public string name => Values.Text(val("name"));

    public bool isDev() => getInt("dev") == 1;
}
