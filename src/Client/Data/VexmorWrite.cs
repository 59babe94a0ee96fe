namespace Ridar;

/// <summary>
/// Writes an authority's changed row sets to their files: two minutes after the first change, and whenever the game goes to
/// the background or ends. Only the device's authority has files.
/// </summary>
public sealed class VexmorWrite(VexmorAuthority authority)
{
    public enum CloudSave { Enabled = 0, Disabled = 1 }

    const float Delay = 120;

    readonly List<VexmorRowSet> _dirtyRowSets = [];
    bool _scheduled;

    public static bool CloudSaveEnabled => Config.CloudSave == CloudSave.Enabled;

    public void becameDirty(VexmorRowSet rowSet)
    {
        _dirtyRowSets.Add(rowSet);
        scheduleFlush();
    }

    public void scheduleFlush()
    {
        if (_scheduled)
            return;
        _scheduled = true;
        Game.DelayedCallback(doScheduled, Delay);
    }

    public void doScheduled()
    {
        _scheduled = false;
        flush();
    }

    public void flush()
    {
        if (authority is not VexmorAuthorityDevice || _dirtyRowSets.Count == 0)
            return;
        if (Game.DeviceMe is { } player)
            player.defaultRow["cloud_save_sequence"] = player.getInt("cloud_save_sequence") + 1;
        for (int i = 0; i < _dirtyRowSets.Count; i++)
            _dirtyRowSets[i].deviceAuthorityWrite();
        _dirtyRowSets.Clear();
        if (CloudSaveEnabled && Game.Me != null)
            _ = new ServerBase.CloudSave();
    }
}
