namespace Ridar;

/// <summary>Where the player came from. The launch parameters are sent to the server when there are any.</summary>
public static class AttributionWrapper
{
    public static void Init(Action callback)
    {
        if (RunParameters.All.Count > 0)
            _ = new ServerBase.LogRunParameters(Json.Write(RunParameters.All));
        callback();
    }
}
