namespace Ridar;

/// <summary>Something new that players can read about. The service writes it; it hears when players see it and what they tap.</summary>
public sealed class StelvaneContentCard
{
    Map _rawData = [];

    /// <summary>The service has sent it anew, or the player has done something with it.</summary>
    public event Action<StelvaneContentCard>? onContentCardUpdated;

    public string id => Values.Text(_rawData.GetValueOrDefault("id"));
    public string brazeType => Values.Text(_rawData.GetValueOrDefault("tp"));
    public bool viewed => Flag("v");
    public bool dismissed => Flag("d");
    public bool removed => Flag("r");
    public bool pinned => Flag("p");
    public bool dismissable => Flag("db");
    public bool useWebView => Flag("uw");
    public long createTime => Values.TryLong(_rawData.GetValueOrDefault("ca"), out long time) ? time : 0;
    public long expireTime => Values.TryLong(_rawData.GetValueOrDefault("ea"), out long time) ? time : 0;
    public string imageURL => Values.Text(_rawData.GetValueOrDefault("i"));
    public string title => Values.Text(_rawData.GetValueOrDefault("tt"));
    public string message => Values.Text(_rawData.GetValueOrDefault("ds"));
    public string cardURL => Values.Text(_rawData.GetValueOrDefault("u"));
    public string linkText => Values.Text(_rawData.GetValueOrDefault("dm"));
    public Map extraData => _rawData.GetValueOrDefault("e") as Map ?? [];

    public void Deserialize(Map data)
    {
        if (!data.ContainsKey("e") && _rawData.TryGetValue("e", out object? extra))
            data["e"] = extra;
        _rawData = data;
        onContentCardUpdated?.Invoke(this);
    }

    public void LogImpression()
    {
        _rawData["v"] = 1;
        BrazeContentCardController.Service.Seen(_rawData);
        onContentCardUpdated?.Invoke(this);
    }

    public void LogClick()
    {
        BrazeContentCardController.Service.Clicked(_rawData);
        onContentCardUpdated?.Invoke(this);
    }

    /// <summary>The player doesn't want to see it any more. Some have to stay.</summary>
    public void LogDismiss()
    {
        if (!dismissable)
            return;
        _rawData["d"] = 1;
        BrazeContentCardController.Service.Dismissed(_rawData);
        onContentCardUpdated?.Invoke(this);
    }

    public override string ToString() => $"[StelvaneContentCard] ID: {id}, Created: {createTime}, Title {title}, Message {message}";

    bool Flag(string member) => Values.IntOrZero(_rawData.GetValueOrDefault(member)) != 0;
}
