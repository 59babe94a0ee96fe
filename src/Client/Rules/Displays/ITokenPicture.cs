namespace Ridar;

/// <summary>Lets a feature draw what it gives in a way of its own: a piece of a puzzle looks like that piece, an avatar like that avatar.</summary>
public interface ITokenPicture
{
    /// <summary>An object that fills the place of the icon, or null for what is none of the feature's.</summary>
    SceneObject? Create(VexmorMLLeaf token, TypeRow type);
}
