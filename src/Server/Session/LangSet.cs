/*
 * Stores the player's language if the design has its code as active, and refuses it otherwise.
 */
namespace GameServer;

sealed class LangSet : Command
{
    protected override void Run() => Me.Main["lang"] = Design["languages"].Any(language => language.Text("code") == Text("lang") && language.Int("active") != 0)
        ? Text("lang")
        : throw new Refusal(ReplyCode.Refused, "the language is not offered");
}
