/*
 * Settles every bingo pass whose end_time has come, whichever occasion ended.
 */
namespace GameServer;

sealed class PassEventEnd() : OccasionEnd("bingo_pass_premium")
{
    protected override void Settle(Occasion occasion) => new BingoPasses(Call).EndAllThatAreOver();
}
