namespace GameServer;

/// <summary>Players can't be kept in that folder. The reason is the end of a sentence.</summary>
public sealed class StoreException(string folder, string reason, Exception error) : IOException($"Nothing can be saved in {folder}: {reason}.", error)
{
    public string Folder => folder;
    public string Reason => reason;
}
