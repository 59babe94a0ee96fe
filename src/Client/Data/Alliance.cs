/*
 * Reads a team's values from its rows whenever they are asked for, and turns its emblem into a
 * picture. Both loadAvatar methods sort emblems alike: a number goes to ShowEmblem, which looks it
 * up in the design tables, and other text to RemoteImageLoader. Only the instance method replaces
 * 0 and can refuse custom pictures.
 */
namespace Ridar;

/// <summary>A team of players.</summary>
public sealed partial class Alliance(string id, string type, VexmorAuthority authority) : VexmorObject(id, type, authority)
{
    const int TeamPoints = 35;

    public string name => Values.Text(val("name"));
    public string description => Values.Text(val("description"));
    public int joinRules => valInt("join_rules");
    public string passcode => personal.getString("passcode");
    /// <summary>
    /// A stored "0" stands for no text and becomes an empty string.
    /// </summary>
    public string descriptionPrivate => personal.getString("description_private") is not "0" and var text ? text : "";
    public int descriptionPrivateAuthor => personal.getInt("description_private_author");
    public int descriptionPrivateTimestamp => personal.getInt("description_private_timestamp");

    /// <summary>The current player's rank in this team, 0 for a stranger.</summary>
    public int rank => getRowSet("members").where("userid", "=", Game.Me!.id).first?.getInt("rank") ?? 0;

    /// <summary>
    /// A booster of 0 or less selects row 1.
    /// </summary>
    public TypeRow? booster => TypeSelect.Select("teams_boosters", Math.Max(1, defaultRow.getInt("booster")));
    public int teamPoints => getRowSet("currencies").getOrCreate(TeamPoints).getInt("amount");

    /// <summary>Shows the team's emblem: one of the game's, or a picture of its own where those are allowed.</summary>
    public void loadAvatar(Image image, bool allowCustomImage)
    {
        string emblem = defaultRow.getString("image");
        bool numbered = Values.TryInt(emblem, out int number);
        // Emblem "7" shows row 7, and "0" shows row 1. Text that is no number stays away from the
        // loader unless custom images are allowed.
        if (numbered || !allowCustomImage)
            ShowEmblem(image, number == 0 ? 1 : number);
        else
            RemoteImageLoader.LoadImage(image, emblem);
    }

    public static void loadAvatar(Image image, string url)
    {
        if (Values.TryInt(url, out int number))
            ShowEmblem(image, number);
        else
            RemoteImageLoader.LoadImage(image, url);
    }

    static void ShowEmblem(Image image, int number)
    {
        // A number without a row or sprite leaves the image with the picture it had.
        if (TypeSelect.Select("alliance_avatars", number)?.getSprite("sprite") is { } emblem)
            image.Picture = emblem;
    }
}
