namespace Ridar;

/// <summary>Lets a feature say what the things look like that it gives: a piece of a puzzle like that piece, an avatar like that avatar.</summary>
public interface ITokenPicture
{
    /// <summary>What <see cref="Helpers.SetContent"/> takes; null for what is none of the feature's.</summary>
    object? PictureOf(VexmorMLLeaf token, TypeRow type);
}
