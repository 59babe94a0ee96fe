namespace Ridar;

/// <summary>Takes a given time from when its screen is open.</summary>
public sealed class TimedLoadingController(float waitTime) : AbstractLoadingController
{
    double? _startTime;

    public override float progress => _startTime is { } start ? Math.Clamp((float)(Clock.Now - start) / waitTime, 0, 1) : 0;

    public override void OnLoadingScreenOpen() => _startTime = Clock.Now;
}
