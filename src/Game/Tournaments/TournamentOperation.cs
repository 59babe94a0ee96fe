/*
 * Syncs the tournaments as a step of the start, due only when Has finds "tournaments".
 */
using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

sealed class TournamentOperation : StartOperation
{
    public override Operation Operation => Operation.TournamentSync;
    public override bool IsDue => Has("tournaments");

    public override Task Run() => TournamentSync.SyncTournaments();
}
