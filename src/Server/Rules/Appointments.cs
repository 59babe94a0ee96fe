/*
 * Carries a player's scheduled jobs from setting to payout. AppointmentsSet stores a row with
 * type, start, duration and level; upgrading raises the level, and completing or cancelling
 * deletes the row. Completing and upgrading look up the player's row first and then its type, so
 * both are refused while the type's "active" rule isn't met. Cancelling doesn't ask for the type.
 */
namespace GameServer;

/// <summary>What the commands about scheduled jobs share. The server tests again what the game tests before it asks.</summary>
abstract class AppointmentCommand : Command
{
    protected DesignRow Type(int id) => Design["appointments"][id] is { } type && Rule(type["active"]).canAfford() ? type : throw new Refusal(ReplyCode.Refused, "there is no such job, or not now");

    protected Row Appointment() => Me["appointments"].Find(Int("appointmentId")) ?? throw new Refusal(ReplyCode.Refused, "the player has no such appointment");
}

sealed class AppointmentsSet : AppointmentCommand
{
    const int Longest = 30 * 86400;

    protected override void Run()
    {
        DesignRow type = Type(Int("typeId"));
        int duration = Int("custom_duration");
        // Finished appointments still take up a place until they are completed or cancelled, since
        // their rows are counted too.
        if (duration is < 1 or > Longest || Me["appointments"].Count(row => row.Int("type") == type.Id) >= type.Int("max_concurrent"))
            Refuse("there are too many already, or it would take no time or too long");
        Charge(Rule(type["scheduling_cost"]));
        Row appointment = Me["appointments"].Add();
        (appointment["type"], appointment["start_time"], appointment["duration"], appointment["level"]) = (type.Id, Now, duration, 1);
    }
}

sealed class AppointmentsComplete : AppointmentCommand
{
    protected override void Run()
    {
        Row appointment = Appointment();
        DesignRow type = Type(appointment.Int("type"));
        // Started at 1000 with a duration of 60, it is refused at 1059 and pays from 1060.
        if (Now < appointment.Int("start_time") + appointment.Int("duration"))
            Refuse("its time is not up");
        Reply["paid"] = Pay(Rule(type["payout_ml"], appointment.Int("level")));
        Me["appointments"].Delete(appointment);
    }
}

sealed class AppointmentsUpgrade : AppointmentCommand
{
    protected override void Run()
    {
        Row appointment = Appointment();
        DesignRow type = Type(appointment.Int("type"));
        int level = appointment.Int("level");
        if (level >= type.Int("max_level"))
            Refuse("it has its highest level");
        // A list of two or more entries means that experience pays, not the "upgrade_cost" rule.
        // Entry level - 1 is the price of leaving that level: with [100, 250], level 1 takes 100,
        // level 2 takes 250, and level 3 is refused. Experience beyond the price is kept.
        if (type["upgrade_cost_self"] is not List<object?> { Count: >= 2 } experience)
            Charge(Rule(type["upgrade_cost"]));
        else if (level > experience.Count || appointment.Int("xp_amount") < Values.Int(experience[level - 1]))
            Refuse("it has too little experience");
        else
            appointment.Add("xp_amount", -Values.Int(experience[level - 1]));
        appointment["level"] = level + 1;
    }
}

sealed class AppointmentsCancel : AppointmentCommand
{
    protected override void Run() => Me["appointments"].Delete(Appointment());
}
