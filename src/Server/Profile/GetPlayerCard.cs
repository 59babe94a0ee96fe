namespace GameServer;

/// <summary>Another player, as everybody may see them.</summary>
sealed class GetPlayerCard : Command
{
    protected override void Run()
    {
        string id = Text("userId");
        if (Flag("isFacebook") || !World.Accounts.Exists(id))
            Refuse("there is no such player");
        Show(Get("user", id));
        Reply["userid"] = id;
    }
}
