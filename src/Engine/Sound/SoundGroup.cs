using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Sounds that are made louder or quieter together, written by name. A group inside another one is written with its path,
/// "Music/Room", and follows that one too.
/// </summary>
public sealed class SoundGroup : IParsable<SoundGroup>
{
    static readonly ConcurrentDictionary<string, SoundGroup> groups = new();

    /// <summary>Everything that sounds.</summary>
    public static readonly SoundGroup All = new("", null);

    readonly SoundGroup? parent;
    float from = 1, to = 1;
    double fadeBegan, fadeTakes;

    SoundGroup(string name, SoundGroup? parent)
    {
        Name = name;
        this.parent = parent;
        Statics.OnReset(() => Volume = Pitch = 1);
    }

    public string Name { get; }

    /// <summary>Of this group alone, from 0 to 1. Setting it ends a fade.</summary>
    public float Volume
    {
        get => Clock.Real < fadeBegan + fadeTakes ? float.Lerp(from, to, (float)((Clock.Real - fadeBegan) / fadeTakes)) : to;
        set => (to, fadeTakes) = (value, 0);
    }

    /// <summary>How fast, and so how high, its sounds play: 1 is as recorded.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>With all groups around it.</summary>
    internal float WholeVolume => Volume * (parent?.WholeVolume ?? 1);

    internal float WholePitch => Pitch * (parent?.WholePitch ?? 1);

    public void FadeTo(float volume, float seconds) => (from, to, fadeBegan, fadeTakes) = (Volume, volume, Clock.Real, seconds);

    /// <summary>The group of that name, which need not have been mentioned before.</summary>
    public static SoundGroup Of(string name) => name.Length == 0 ? All : groups.GetOrAdd(name, static name =>
        new(name, Of(name[..Math.Max(0, name.LastIndexOf('/'))])));

    public static SoundGroup Parse(string s, IFormatProvider? provider) => Of(s);

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out SoundGroup result)
    {
        result = s == null ? null : Of(s);
        return result != null;
    }

    public override string ToString() => Name;
}
