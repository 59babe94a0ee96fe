namespace GameServer;

sealed class AppointmentsUpgrade : AppointmentCommand
{
    protected override void Run()
    {
        Row appointment = Appointment();
        DesignRow type = Type(appointment.Int("type"));
        int level = appointment.Int("level");
        if (level >= type.Int("max_level"))
            Refuse("it has its highest level");
        if (type["upgrade_cost_self"] is not List<object?> { Count: >= 2 } experience)
            Charge(Rule(type["upgrade_cost"]));
        else if (level > experience.Count || appointment.Int("xp_amount") < Values.Int(experience[level - 1]))
            Refuse("it has too little experience");
        else
            appointment.Add("xp_amount", -Values.Int(experience[level - 1]));
        appointment["level"] = level + 1;
    }
}
