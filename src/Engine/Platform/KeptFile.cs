using System.Text.Json;

namespace Engine;

/// <summary>
/// Something small of the player's that lies nowhere else, in a pair of files. What the disk doesn't take is tried again every now and then,
/// and at the end of the game.
/// </summary>
sealed class KeptFile
{
    const double TryAgainAfter = 10;

    static readonly Task<bool> _done = Task.FromResult(true);
    static readonly List<KeptFile> _all = [];

    readonly string _name;
    readonly Func<byte[]> _content;
    Task<bool> _saving = _done;
    double? _due;

    /// <summary>Made once, by a static class.</summary>
    public KeptFile(string name, Func<byte[]> content)
    {
        (_name, _content) = (name, content);
        lock (_all)
            _all.Add(this);
        Statics.OnReset(() => (_saving, _due) = (_done, null));
    }

    string Path => System.IO.Path.Combine(UserFolder.Path, _name);

    public T? Read<T>(Func<byte[], T> read) where T : class => SafeFile.ReadTwice(Path, read);

    /// <summary>Texts by their names, as JSON.</summary>
    public Dictionary<string, string> ReadTexts() =>
        Read(static json => JsonSerializer.Deserialize<Dictionary<string, string>>(json) ?? throw new FormatException("it is empty")) ?? [];

    /// <summary>Its content has changed.</summary>
    public void SaveAfter(double seconds) => _due ??= Clock.Real + seconds;

    /// <summary>Saves a change before it returns. False when the disk doesn't take it now.</summary>
    public bool Save()
    {
        if (_saving.Result && _due == null)
            return true;
        _saving = Task.FromResult(Take()());
        return _saving.Result;
    }

    /// <summary>Called every frame; writes outside the frame loop, since a disk can take its time.</summary>
    public static void SaveWhenDue()
    {
        lock (_all)
            foreach (KeptFile file in _all)
                file.SaveIfDue();
    }

    /// <summary>The last chance of all that is not saved yet.</summary>
    public static void SaveAll()
    {
        lock (_all)
            foreach (KeptFile file in _all)
                file.Save();
    }

    void SaveIfDue()
    {
        if (!_saving.IsCompleted)
            return;
        if (!_saving.Result)
        {
            _saving = _done;
            SaveAfter(TryAgainAfter);
        }
        if (_due <= Clock.Real)
            _saving = Task.Run(Take());
    }

    Func<bool> Take()
    {
        _due = null;
        string path = Path;
        byte[] content = _content();
        return () => SafeFile.WriteTwice(path, content);
    }
}
