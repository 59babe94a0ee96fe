using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>
/// Lets the first screens come sooner: what they needed the last time is read and drawn on other threads while the game starts. Every
/// other template is made ready when they are there.
/// </summary>
public static class HeadStart
{
    const string TemplatesKey = "start.templates", PicturesKey = "start.pictures", Art = "art/";

    public static Task Take()
    {
        string templates = Preferences.Get(TemplatesKey, "");
        string[] pictures = Preferences.Get(PicturesKey, "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        return Task.WhenAll(Template.Prepare(templates.Length > 0 ? templates.Split(',') : Assets.Names<Template>()),
            Task.Run(() =>
            {
                foreach (string picture in pictures)
                    Draw(picture.Split(' '));
            }));
    }

    /// <summary>The first screens are there. Ends when the rest is ready.</summary>
    public static Task Remember()
    {
        Preferences.Set(TemplatesKey, string.Join(',', Template.Used));
        Preferences.Set(PicturesKey, string.Join(',', from one in Textures.Pictures where one.Picture.Name.StartsWith(Art, StringComparison.Ordinal)
            select string.Create(CultureInfo.InvariantCulture, $"{Path.ChangeExtension(one.Picture.Name[Art.Length..], null)} {one.Size.X} {one.Size.Y} {one.Scale} {one.Alone}")));
        Textures.DropAhead();
        return Template.Prepare(Assets.Names<Template>());
    }

    static void Draw(string[] picture)
    {
        if (picture is [var name, var x, var y, var scale, var alone] && Assets.Has<Picture>(name))
            Textures.DrawAhead(Assets.Get<Picture>(name), new Vector2(Number(x), Number(y)), Number(scale), bool.Parse(alone));
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
