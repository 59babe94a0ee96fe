namespace Ridar;

/// <summary>The music that windows lay over that of their context while they are open. The last of them is heard.</summary>
static class WindowMusic
{
    static readonly List<(Component Window, MusicPlayListDefinition Music)> _laid = [];

    static WindowMusic() => Statics.OnReset(_laid.Clear);

    public static void Lay(Component window, MusicPlayListDefinition? music)
    {
        if (music == null)
            return;
        _laid.Add((window, music));
        Helpers.MusicStartNew(music);
    }

    public static void Lift(Component window)
    {
        int at = _laid.FindIndex(laid => laid.Window == window);
        if (at < 0)
            return;
        _laid.RemoveAt(at);
        if (at < _laid.Count)
            return; // it was not heard
        if (_laid.Count > 0)
            Helpers.MusicStartNew(_laid[^1].Music);
        else
            Helpers.MusicRestartMain();
    }
}
