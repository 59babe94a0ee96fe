/*
 * Looks the player up by the sent id, refuses when there is none, then shows them, adds two fields
 * to the reply and lets the features' facts tell theirs.
 */
namespace GameServer;

/// <summary>What a profile shows of any player.</summary>
sealed class ProfileQuickView : Command
{
    protected override void Run()
    {
        GameObject player = Residents.Player(Text("userId"), Call) ?? throw new Refusal(ReplyCode.Refused, "there is no such player");
        Show(player);
        Reply["create_time"] = player.Personal.Int("create_time");
        Reply["vip_tier_id"] = player.Main.Int("vip_tier_id");
        foreach (ProfileFact fact in World.Features.Each<ProfileFact>(Call))
            Call.Let(fact, () => fact.Tell(player));
    }
}
