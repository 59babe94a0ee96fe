using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// Volumes that some groups take on together, written "Music 0.3, Effects 0.8": music that ducks under a voice is one
/// snapshot for while it speaks and one for afterwards. Groups that it does not name stay as they are.
/// </summary>
public sealed class Snapshot(params (SoundGroup Group, float Volume)[] volumes) : IParsable<Snapshot>
{
    public void Enter(float seconds = 0)
    {
        foreach ((SoundGroup group, float volume) in volumes)
            group.FadeTo(volume, seconds);
    }

    public static Snapshot Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Snapshot? snapshot), snapshot!, s, "'Music 0.3, Effects 0.8'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Snapshot result)
    {
        result = null;
        string[] parts = (s ?? "").Split(',', StringSplitOptions.TrimEntries);
        var volumes = new (SoundGroup, float)[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            int space = parts[i].LastIndexOf(' ');
            if (space < 1 || !Notation.IsNumber(parts[i].AsSpan(space), out float volume) || volume < 0)
                return false;
            volumes[i] = (SoundGroup.Of(parts[i][..space].TrimEnd()), volume);
        }
        result = new(volumes);
        return true;
    }
}
