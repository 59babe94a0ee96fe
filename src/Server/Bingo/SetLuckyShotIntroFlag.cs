/*
 * Sets the player's seen_lucky_shot_intro to 1, however often it is sent.
 */
namespace GameServer;

sealed class SetLuckyShotIntroFlag : Command
{
    protected override void Run() => Me.Personal["seen_lucky_shot_intro"] = 1;
}
