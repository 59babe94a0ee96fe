namespace Ridar;

/// <summary>Who measures what players do: one service for where they came from, one for messages that suit them, one for statistics.</summary>
public static class MeasuringServices
{
    static MeasuringServices()
    {
        Statics.OnReset(Begin);
        Begin();
    }

    public static IMeasuringService Attribution { get; set; } = null!;
    public static IMeasuringService Messages { get; set; } = null!;
    public static IMeasuringService Statistics { get; set; } = null!;

    static void Begin() => (Attribution, Messages, Statistics) = (new TrialMeasuring("Attribution"), new TrialMeasuring("Messages"), new TrialMeasuring("Statistics"));
}
