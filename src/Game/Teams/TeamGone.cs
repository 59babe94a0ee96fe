namespace Ridar;

/// <summary>Nobody is left in a team, so it can't be offered any longer.</summary>
sealed class TeamGone : ISystemMessage
{
    static TeamGone() => Statics.OnReset(static () => OnGone = null);

    /// <summary>Gets the team's number.</summary>
    public static event Action<string>? OnGone;

    public string Command => "teamGone";

    public void Received(Map message) => OnGone?.Invoke(Values.Text(message.GetValueOrDefault("team")));
}
