namespace GameServer;

/// <summary>How far the player has seen a piñata fill.</summary>
sealed class PinataConfirmProgress : Command
{
    protected override void Run()
    {
        Row pinata = Me["pinatas"].Find(Int("pinataId")) ?? throw new Refusal(ReplyCode.Refused, "the player has no such piñata");
        pinata["last_confirmed"] = Math.Clamp(Int("progress"), 0, pinata.Int("cards"));
    }
}
