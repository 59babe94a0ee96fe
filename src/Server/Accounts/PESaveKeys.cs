namespace GameServer;

/// <summary>
/// By which accounts of other platforms the player can be reached. They have to be the player's own; of their keys, which would open
/// them for whoever reads the store, nothing is kept.
/// </summary>
sealed class PESaveKeys : Command
{
    const string Facebook = "Facebook";

    protected override void Run()
    {
        Map keys = Accounts.Credentials(Text("payload")) ?? throw new Refusal(ReplyCode.BadRequest, "the keys can't be read");
        if (keys.ContainsKey("fb_uid"))
        {
            PlatformAccounts.Account account = World.Accounts.Linked.Known(Facebook, new() { ["userId"] = keys["fb_uid"], ["authKey"] = keys.GetValueOrDefault("fb_token") });
            if (Values.Text(account.Player) != Me.Id)
                Refuse("the account leads to another player");
            Me["platform_keys"][Facebook]["uid"] = account.Id;
        }
        else if (Me["platform_keys"].Find(Facebook) is { } old)
            Me["platform_keys"].Delete(old);
    }
}
