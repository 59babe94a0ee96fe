/*
 * Sets the accepted version back to 0, overwriting what TermsAccept stored.
 */
namespace GameServer;

sealed class TermsOptOut : Command
{
    protected override void Run() => Me.Personal["tos_accepted"] = 0;
}
