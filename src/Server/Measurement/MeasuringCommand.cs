namespace GameServer;

/// <summary>A command that only serves to know players better. It is refused for those who don't want that.</summary>
abstract class MeasuringCommand : Command
{
    protected sealed override void Run()
    {
        if (!ClientReports.Wants(Me))
            Refuse("the player doesn't want to be measured");
        Measure();
    }

    protected abstract void Measure();

    /// <summary>Refuses what the player hasn't reached.</summary>
    protected void Check(object? rule, double level = 1)
    {
        if (!Rule(rule, level).canAfford())
            Refuse("the player is not there yet");
    }

    /// <summary>A row of a table that the design need not have.</summary>
    protected DesignRow Find(string table, int id) => (Design.TryGet(table, out DesignTable? found) ? found[id] : null)
        ?? throw new Refusal(ReplyCode.Refused, $"there is no row {id} in '{table}'");
}
