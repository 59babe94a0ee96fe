/*
 * Puts a look into its slot once it is found to exist, belong there, be owned and have a picture;
 * only for the avatar slot is that picture copied to the main row.
 */
namespace GameServer;

/// <summary>The player puts something on. What their picture is, everybody reads in "image".</summary>
sealed class CustomizationEquip : Command
{
    public const int Avatar = 2, OwnPicture = 34, ChosenByPlayer = 2;

    /// <summary>
    /// A player without a row for the look gives null &gt; 0, which is false, so then only the
    /// slot's default look counts as owned.
    /// </summary>
    public static bool Has(GameObject player, DesignRow look, DesignTables design) =>
        player["customizations"].Find(look.Id)?.Int("unlocked") > 0 || design["customization_slots"][look.Int("group")]?.Int("default_customization") == look.Id;

    protected override void Run()
    {
        int slot = Int("customizationSlotId");
        if (Design["customizations"][Int("customizationId")] is not { } look || look.Int("group") != slot)
            throw new Refusal(ReplyCode.Refused, "there is no such thing to wear there");
        if (!Has(Me, look, Design))
            Refuse("the player doesn't have it");
        string picture = look.Id == OwnPicture ? Me.Main.Text("own_image") : look.Text("sprite");
        if (picture.Length < 2)
            Refuse("the player has sent no picture");
        Me["customization_slots"][slot]["equipped"] = look.Id;
        if (slot == Avatar)
            (Me.Main["image"], Me.Main["image_method"]) = (picture, ChosenByPlayer);
    }
}
