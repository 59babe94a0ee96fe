namespace GameServer;

/// <summary>Another player, as everybody may see them.</summary>
sealed class GetPlayerCard : Command
{
    protected override void Run()
    {
        string id = Text("userId");
        if (Flag("isFacebook") || World.Residents.Find(id) == null && !World.Accounts.Exists(id))
            Refuse("there is no such player");
        GameObject player = Get("user", id);
        World.Residents.Settle(player);
        Show(player);
        Reply["userid"] = id;
    }
}
