using System.Numerics;

namespace Engine;

/// <summary>
/// A figure of pictures that hang on bones, with named animations; <see cref="RigPlayer"/> shows it. How the files are
/// written stands in the README beside this class.
/// </summary>
public sealed class Rig : IAsset<Rig>
{
    internal readonly record struct Bone(string Name, int Parent, Vector2 Joint);

    /// <param name="Place">From the drawing that the picture was cut from to the place where the slot shows it.</param>
    internal readonly record struct Slot(string Name, int Bone, Picture? Art, Matrix3x2 Place, Color Color);

    internal Rig(string name) => Name = name;

    public string Name { get; }

    /// <summary>The size of the drawing that all places are counted in.</summary>
    public Vector2 Size { get; internal init; } = new(100);

    internal Bone[] Bones { get; init; } = [];
    internal Slot[] Slots { get; init; } = [];

    /// <summary>For each skin the pictures that stand in for others.</summary>
    internal Dictionary<string, Dictionary<Picture, Picture>> Skins { get; init; } = [];

    internal Dictionary<string, RigAnimation> Animations { get; init; } = [];

    public IReadOnlyCollection<string> AnimationNames => Animations.Keys;

    public bool HasAnimation(string name) => Animations.ContainsKey(name);

    public bool HasSkin(string name) => Skins.ContainsKey(name);

    /// <summary>Seconds that an animation lasts; 0 when there is none of that name.</summary>
    public float Length(string animation) => Animations.GetValueOrDefault(animation)?.Length ?? 0;

    internal int IndexOf(string bone)
    {
        for (int i = 0; i < Bones.Length; i++)
            if (Bones[i].Name == bone)
                return i;
        throw new ArgumentException($"The rig {this} has no bone '{bone}'{Hint.Closest(bone, Bones.Select(static b => b.Name))}");
    }

    static string IAsset<Rig>.Folder => "rigs";
    static string[] IAsset<Rig>.Endings => [".json"];

    public static Rig Placeholder { get; } = new("placeholder") { Slots = [new("placeholder", -1, Picture.Placeholder, Matrix3x2.Identity, Color.White)] };

    public static Rig Load(string name, Stream file) => new RigReader(JsonPart.Read(name, file)).Read(name);

    public override string ToString() => Name;
}
