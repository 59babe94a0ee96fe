/*
 * Stores a player's own picture and points own_image at it, once the ban, the right to wear one
 * and the picture itself are checked.
 */
using System.Security.Cryptography;

namespace GameServer;

/// <summary>Takes a picture that the player wants to show, in place of the last one. Only its pixels are kept.</summary>
sealed class AvatarUpload : Command
{
    protected override void Run()
    {
        if (Me.Personal.Int("upload_banned") > 0)
            Refuse("the player may send no pictures");
        if (!IsDeveloper && !CustomizationEquip.Has(Me, Design["customizations"][CustomizationEquip.OwnPicture]!, Design))
            Refuse("a picture of their own is not theirs to wear yet");
        if (Picture("avatar") is not { } picture)
            throw new Refusal(ReplyCode.Refused, "that is no picture, or too large");
        // This comes before the early return below, so sending the same picture again also clears
        // it.
        Me.Personal.Remove("picture_wanted");
        // The name carries 16 hex digits of the picture's hash, so equal bytes give an equal name
        // and nothing is written twice.
        string name = $"{Me.Id}-{Convert.ToHexStringLower(SHA256.HashData(picture))[..16]}.png";
        if (Me.Main.Text("own_image") == $"pictures/{name}")
            return;
        World.Database.Run("insert or replace into pictures (player, name, picture) values (?1, ?2, ?3)", Me.Id, name, picture);
        Me.Main["own_image"] = $"pictures/{name}";
        // The visible image changes only for a player who wears their own picture.
        if (Me["customization_slots"][CustomizationEquip.Avatar].Int("equipped") == CustomizationEquip.OwnPicture)
            Me.Main["image"] = Me.Main["own_image"];
    }
}
