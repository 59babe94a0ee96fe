/*
 * Records the terms version from the design settings, not from the client, or 0 when that setting
 * is missing.
 */
namespace GameServer;

sealed class TermsAccept : Command
{
    protected override void Run() => Me.Personal["tos_accepted"] = Design.Setting("tos_version")?.Int("value") ?? 0;
}
