namespace Ridar;

/// <summary>What the server answered to a sign-in.</summary>
public sealed class PublishingSession(Map data)
{
    public Map data { get; } = data;
    public string userId => Values.Text(data["userId"]);
    public string auth => Values.Text(data["auth"]);
    public Map? platforms => data.GetValueOrDefault("platforms") as Map;
}
