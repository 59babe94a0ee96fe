/*
 * Sets the amount in each of the player's currency rows to zero; Begin sends the command and
 * reports done from its callback.
 */
using GameServer;

namespace GameTests;

/// <summary>Takes away all that players could pay with.</summary>
sealed class Poverty : Command
{
    public static void Begin(Play play) => play.Ask(static done => _ = new Sent(_ => done()));

    protected override void Run()
    {
        foreach (Row currency in Me["currencies"])
            currency["amount"] = 0;
    }

    sealed class Sent(Action<ServerRequest> after) : ServerBase.ServerCommand("Poverty", null, after);
}
