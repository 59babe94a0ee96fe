using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Sounds that are made louder or quieter together, written by name. A group inside another one is written with its path,
/// "Music/Room", and follows that one too.
/// </summary>
public sealed class SoundGroup : IParsable<SoundGroup>
{
    static readonly ConcurrentDictionary<string, SoundGroup> _groups = new();

    /// <summary>Everything that sounds.</summary>
    public static readonly SoundGroup All = new("", null);

    readonly SoundGroup? _parent;
    float _from = 1, _to = 1;
    double _fadeBegan, _fadeTakes;

    SoundGroup(string name, SoundGroup? parent)
    {
        Name = name;
        this._parent = parent;
        Statics.OnReset(() => Volume = Pitch = 1);
    }

    public string Name { get; }

    /// <summary>Of this group alone, from 0 to 1. Setting it ends a fade.</summary>
    public float Volume
    {
        get => Clock.Real < _fadeBegan + _fadeTakes ? float.Lerp(_from, _to, (float)((Clock.Real - _fadeBegan) / _fadeTakes)) : _to;
        set => (_to, _fadeTakes) = (value, 0);
    }

    /// <summary>How fast, and so how high, its sounds play: 1 is as recorded.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>With all groups around it.</summary>
    internal float WholeVolume => Volume * (_parent?.WholeVolume ?? 1);

    internal float WholePitch => Pitch * (_parent?.WholePitch ?? 1);

    public void FadeTo(float volume, float seconds) => (_from, _to, _fadeBegan, _fadeTakes) = (Volume, volume, Clock.Real, seconds);

    /// <summary>The group of that name, which need not have been mentioned before.</summary>
    public static SoundGroup Of(string name) => name.Length == 0 ? All : _groups.GetOrAdd(name, static name =>
        new(name, Of(name[..Math.Max(0, name.LastIndexOf('/'))])));

    public static SoundGroup Parse(string s, IFormatProvider? provider) => Of(s);

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out SoundGroup result)
    {
        result = s == null ? null : Of(s);
        return result != null;
    }

    public override string ToString() => Name;
}
