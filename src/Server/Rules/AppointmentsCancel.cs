/*
 * Deletes the player's appointment without payout or refund, whatever its type's state.
 */
namespace GameServer;

sealed class AppointmentsCancel : AppointmentCommand
{
    protected override void Run() => Me["appointments"].Delete(Find());
}
