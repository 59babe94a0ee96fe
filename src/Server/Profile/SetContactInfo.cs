/*
 * Copies three contact texts and the method to the player's personal row, refusing a text of more
 * than 200 characters.
 */
namespace GameServer;

sealed class SetContactInfo : Command
{
    protected override void Run()
    {
        foreach (string column in (string[])["email", "first_name", "last_name"])
            Me.Personal[column] = Text(column) is { Length: <= 200 } text ? text : throw new Refusal(ReplyCode.Refused, $"'{column}' is too long");
        Me.Personal["contant_info_method"] = Int("method");
    }
}
