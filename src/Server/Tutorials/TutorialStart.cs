namespace GameServer;

/// <summary>Counts how often a tutorial was begun. It is named by its asset or by its key.</summary>
sealed class TutorialStart : Command
{
    protected override void Run()
    {
        string asset = Text("tutorial"), key = Text("key");
        DesignRow tutorial = Design["tutorials"].FirstOrDefault(row => key.Length > 0 ? row.Text("key_name") == key : row.Text("asset_name") == asset) ??
            throw new Refusal(ReplyCode.Refused, "there is no such tutorial");
        Me["tutorials"][tutorial.Text("key_name")].Add("starts", 1);
    }
}
