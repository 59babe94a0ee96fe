namespace Ridar;

/// <summary>Nobody is left in a team, so it can't be offered any longer.</summary>
sealed class TeamGone : ISystemMessage
{
    static TeamGone() => Statics.OnReset(static () => OnGone = null);

    /// <summary>Gets the team's number.</summary>
    public static event Action<string>? OnGone;

    public string Command => "teamGone";

    public void Received(Map message)
    {
        string team = Values.Text(message.GetValueOrDefault("team"));
        if (VexmorAuthorityServer.Singleton.get(team, "alliance") is Alliance gone)
            foreach (VexmorRow member in gone.getRowSet("members").ToList()) // offers in the chat and in letters follow them
                member.rowSet.delete(member);
        OnGone?.Invoke(team);
    }
}
