/*
 * Begins the bingo pass that the occasion names, keeping the occasion's id as scheduler_id.
 */
namespace GameServer;

sealed class PassEventStart() : OccasionStart("bingo_pass_premium")
{
    protected override void Begin(Occasion occasion) => new BingoPasses(Call).Begin(occasion.Int("bingo_pass_premium"), occasion.Start, occasion.End, occasion.Id);
}
