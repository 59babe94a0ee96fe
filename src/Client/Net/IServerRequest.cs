namespace Ridar;

/// <summary>Something that is posted and, when that fails, posted again.</summary>
public interface IServerRequest
{
    /// <summary>How many sends have been started.</summary>
    int runCount { get; }
}
