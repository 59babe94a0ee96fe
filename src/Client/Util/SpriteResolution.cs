namespace Ridar;

/// <summary>
/// A rule of the setting "sprite_resolutions": which of a picture's variants, coin_sd or coin_hd, images of some size show. The
/// first of its tags that there is a picture for wins; or, where the range begins with -2, the picture whose size comes closest.
/// </summary>
public sealed class SpriteResolution(Map data)
{
    const int TagLength = 4, Nearest = -2, Endless = -1;

    readonly List<string> _tagPriority = data.GetList<string>("resolutionTags");
    readonly List<int> _range = data.GetList<int>("range");

    /// <summary>The ending that names the resolution of a picture, _hd or _xxh; null when it has none of those in "global_resolution_list".</summary>
    public static string? TagOf(object? source)
    {
        if (source is not string text)
            return null;
        string path = text.StartsWith('[') ? text.TrimEnd(']', '"', ' ') : text;
        if (path.Length <= TagLength)
            return null;
        string tag = path[^TagLength..];
        return Helpers.settingListString("global_resolution_list").Find(known => known == (tag[0] == '_' ? tag : tag[1..]));
    }

    /// <summary>What an image of that size should show in place of the picture with that tag. The last rule that knows an answer has the word.</summary>
    public static string Choose(string imagePath, string tag, System.Numerics.Vector2 size)
    {
        string chosen = imagePath;
        foreach (object? rule in Helpers.settingList("sprite_resolutions") ?? [])
            if (rule is Map map && new SpriteResolution(map).getSprite(imagePath, tag, MathF.Min(size.X, size.Y), size.Y <= size.X) is { } found)
                chosen = found;
        return chosen;
    }

    /// <summary>Null when the rule isn't for this size, or there is no such picture.</summary>
    public string? getSprite(string imagePath, string tag, float size, bool isHeight)
    {
        if (_range is not [var least, var most, ..])
            return null;
        IEnumerable<string> variants = _tagPriority.Select(other => imagePath.Replace(tag, other)).Where(IsThere);
        if (least == Nearest && !char.IsDigit(tag[^1]))
            return variants.MinBy(variant => Helpers.Create<Picture>(variant)!.Size is var own ? MathF.Abs((isHeight ? own.Y : own.X) - size) : 0);
        return size >= least && (most == Endless || size <= most) ? variants.FirstOrDefault() : null;
    }

    static bool IsThere(string reference) => AssetReference.Read(reference) is { } at &&
        (at.Bundle == null ? Assets.Has<Picture>(at.Name) : Helpers.Create<Picture>(reference) != null);
}
