namespace GameServer;

/// <summary>What the commands about scheduled jobs share. The server tests again what the game tests before it asks.</summary>
abstract class AppointmentCommand : Command
{
    protected IDesignRow Type(int id) => Rules.Design("appointments", id) is { } type && Common.Appointment.IsActive(Rules, type)
        ? type : throw new Refusal(ReplyCode.Refused, "there is no such job, or not now");

    protected Row Find() => Me["appointments"].Find(Int("appointmentId")) ?? throw new Refusal(ReplyCode.Refused, "the player has no such appointment");
}
