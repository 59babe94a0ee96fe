using System.Text.Json;

namespace GameServer;

/// <summary>The file "server.json" beside the players' data. It is read again when it has changed; while it is wrong, what it said before holds.</summary>
sealed class HouseFile
{
    readonly string _path;
    readonly Action<string> _log;
    readonly Lock _gate = new();
    HouseRules _rules = new();
    (DateTime Written, long Length) _read;

    /// <summary>A server that can't read who is kept out doesn't start.</summary>
    public HouseFile(string folder, Action<string> log)
    {
        (_path, _log) = (Path.Combine(folder, "server.json"), log);
        try
        {
            Refresh();
        }
        catch (JsonException wrong)
        {
            throw new IOException($"{_path} can't be read: {wrong.Message}", wrong);
        }
    }

    public HouseRules Rules
    {
        get
        {
            lock (_gate)
                try
                {
                    Refresh();
                }
                catch (Exception wrong) when (wrong is JsonException or IOException or UnauthorizedAccessException)
                {
                    _log($"{_path} can't be read, and what it said before holds: {wrong.Message}");
                }
            return _rules;
        }
    }

    void Refresh()
    {
        FileInfo file = new(_path);
        (DateTime, long) now = file.Exists ? (file.LastWriteTimeUtc, file.Length) : default;
        if (now == _read)
            return;
        string? text = file.Exists ? File.ReadAllText(_path) : null;
        _read = now;
        _rules = text == null ? new() : HouseRules.Read(text);
        _log($"{_path} was read.");
    }
}
