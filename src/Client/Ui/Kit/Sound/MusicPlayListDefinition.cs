using System.Text;

namespace Ridar;

/// <summary>
/// Pieces of music that follow one another. A piece is a list by itself: "music/room". Others are written in a file beside the
/// pieces: {"tracks": [{"clip": "music/lobby"}, {"clip": "music/stroll", "volume": 0.8}], "shuffle": true}. With "turns" it begins
/// with another piece each time.
/// </summary>
public sealed class MusicPlayListDefinition : IAsset<MusicPlayListDefinition>
{
    public sealed class MusicTrack
    {
        public Sound? clip { get; init; }

        /// <summary>Brought by the loader, and played in place of the other.</summary>
        public Sound? loadedClip { get; private set; }

        /// <summary>A web address, the number of a setting that has one, or a path on the game's server.</summary>
        public string loadClipFrom { get; init; } = "";

        /// <summary>Seconds that the music takes to come back, and before that to leave.</summary>
        public float fadeInTime { get; init; } = 0.5f;
        public float fadeOutTime { get; init; } = 0.5f;

        /// <summary>How fast, and so how high, it plays: 1 is as recorded.</summary>
        public float pitchPercent { get; init; } = 1;
        public float volume { get; init; } = 1;

        /// <summary>Is repeated, unless the list is shuffled.</summary>
        public bool loop { get; init; }

        public Sound? playableClip => loadedClip ?? clip;

        public bool loadable => loadClipFrom.Length > 0 && !(int.TryParse(loadClipFrom, out int setting) && Helpers.settingString(setting).Length == 0);

        public void onClipLoaded(Sound loaded)
        {
            loadedClip = loaded;
            MusicPlayer.TrackReady(this);
        }
    }

    public IReadOnlyList<MusicTrack> tracks { get; private init; } = [];
    public bool shuffle { get; private init; }

    /// <summary>Begins with the piece after the one that was heard last.</summary>
    public bool turns { get; private init; }

    public int trackCount => tracks.Count;
    public MusicTrack this[int index] => tracks[index];

    /// <summary>Where that piece stands, if the list may begin with it, and -1 otherwise.</summary>
    public int BeginsWith(Sound? playing)
    {
        for (int i = 0; i < (turns ? trackCount : Math.Min(1, trackCount)); i++)
            if (tracks[i].clip == playing)
                return i;
        return -1;
    }

    public static string Folder => Sound.Folder;
    public static string[] Endings { get; } = [".json", .. Sound.Endings];
    public static MusicPlayListDefinition Placeholder { get; } = new();

    public static MusicPlayListDefinition Load(string name, Stream file)
    {
        if (!name.EndsWith(".json", StringComparison.Ordinal))
            return new() { tracks = [new() { clip = Sound.Load(name, file) }] };
        using var reader = new StreamReader(file, Encoding.UTF8);
        if (Json.ParseMap(reader.ReadToEnd()) is not { } list || list.GetValueOrDefault("tracks") is not List<object?> tracks)
            throw new AssetException(name, "this is no list of music: {\"tracks\": [{\"clip\": \"music/lobby\"}]}");
        return new() { tracks = [.. tracks.OfType<Map>().Select(Read)], shuffle = list.GetValueOrDefault("shuffle") is true, turns = list.GetValueOrDefault("turns") is true };
    }

    static MusicTrack Read(Map track) => new()
    {
        clip = Helpers.Create<Sound>(track.GetValueOrDefault("clip")),
        loadClipFrom = Values.Text(track.GetValueOrDefault("loadClipFrom")),
        fadeInTime = Number(track, "fadeInTime", 0.5f),
        fadeOutTime = Number(track, "fadeOutTime", 0.5f),
        pitchPercent = Number(track, "pitchPercent", 1),
        volume = Number(track, "volume", 1),
        loop = track.GetValueOrDefault("loop") is true,
    };

    static float Number(Map track, string name, float otherwise) => track.TryGetValue(name, out object? value) ? Values.Float(value) : otherwise;
}
