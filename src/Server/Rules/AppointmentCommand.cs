namespace GameServer;

/// <summary>What the commands about scheduled jobs share. The server tests again what the game tests before it asks.</summary>
abstract class AppointmentCommand : Command
{
    protected DesignRow Type(int id) => Design["appointments"][id] is { } type && Rule(type["active"]).canAfford() ? type : throw new Refusal(ReplyCode.Refused, "there is no such job, or not now");

    protected Row Appointment() => Me["appointments"].Find(Int("appointmentId")) ?? throw new Refusal(ReplyCode.Refused, "the player has no such appointment");
}
