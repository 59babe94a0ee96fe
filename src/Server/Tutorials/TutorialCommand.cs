namespace GameServer;

/// <summary>What players do in tutorials. Those that screens play are named by their key, those that are templates by their asset.</summary>
abstract class TutorialCommand : Command
{
    protected DesignRow Find(Func<DesignRow, bool> isIt) => Design["tutorials"].FirstOrDefault(isIt) ?? throw new Refusal(ReplyCode.Refused, "there is no such tutorial");

    protected DesignRow FindByKey(string key) => Find(row => row.Text("key_name") == key);

    protected Row Mine(DesignRow tutorial) => Me["tutorials"][tutorial.Text("key_name")];
}
