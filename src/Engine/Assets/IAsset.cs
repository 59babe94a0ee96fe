namespace Engine;

/// <summary>
/// Something loaded from a file of the game's content: a picture, a template, a rig, a sound. Fields of such a type are
/// written in templates as the file's name below its folder, without its ending: "kit/coin".
/// </summary>
public interface IAsset<TSelf> where TSelf : class, IAsset<TSelf>
{
    /// <summary>The folder of the content that holds files of this kind: "art".</summary>
    static abstract string Folder { get; }

    /// <summary>File endings with their dot, the preferred one first.</summary>
    static abstract string[] Endings { get; }

    /// <summary>Reads a file; throws <see cref="AssetException"/> when it is not what it should be.</summary>
    static abstract TSelf Load(string name, Stream file);

    /// <summary>A plain stand-in, so that a missing file spoils one picture and not the game.</summary>
    static abstract TSelf Placeholder { get; }
}
