namespace Ridar;

sealed class SeasonTimes() : LiveFeature("season", static id => new Server.SeasonsStart(id), static id => new Server.SeasonsEnd(id))
{
    /// <summary>An event season can name the season that it belongs to.</summary>
    public override bool IsOf(Map data) => base.IsOf(data) && !data.ContainsKey("event_season");
}
