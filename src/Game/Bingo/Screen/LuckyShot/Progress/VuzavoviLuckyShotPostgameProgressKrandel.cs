/*
 * Lights one mark for each claimed bingo, as far as there are marks, in rounds whose room and card
 * count have a reward. Begin hides the marks, and both play methods then show those that the count
 * has reached.
 */
namespace Ridar;

/// <summary>The reward of money tiles, with a mark for each bingo that it asks for.</summary>
public sealed class VuzavoviLuckyShotPostgameProgressKrandel : AbstractVuzavoviLuckyShotPostgameProgress
{
    [Field] List<LuckyShotTick> _toggleList;

    public override bool isAvailable() => _bingoGameInfo is { } info && MoneyTiles.RewardOf(RuleWorld.Instance, info.bingoRoomExchange.typeRow, info.cardCount) > 0;

    int Reward => MoneyTiles.RewardOf(_bingoGameInfo!.bingoRoomExchange.typeRow);

    protected override float getGameProgress() => 0;

    protected override void Begin()
    {
        foreach (LuckyShotTick mark in _toggleList)
            mark.Object.Active = false;
    }

    public override Sequence playProgressInitial() => playProgressAfter();

    public override Sequence playProgressAfter()
    {
        // A mark's active flag is the memory of what was shown: with 3 bingos and the first mark
        // active, only the second and third flash.
        foreach (LuckyShotTick mark in _toggleList.Take(_bingoGameInfo!.bingosClaimed.Count).Where(static mark => !mark.Object.Active))
            _ = mark.Show();
        return new();
    }

    public override void tapTooltip()
    {
        VexmorMLNode payout = TypeSelect.Select("krandel_rewards", Reward)?.getVXM("payout_ml") ?? VexmorML.Make("[]");
        // Rooms of the event table add a bonus from the row of the player's economy level, if that
        // row has the column.
        if (_bingoGameInfo!.bingoRoomExchange.typeTableName == "event_bingo_rooms" &&
            TypeSelect.Select("economy_scaling", Game.Me!.personal.getInt("economy_level")) is { } economy && economy.hasColumn("event_krandel_additive"))
            payout.merge(economy.getVXM("event_krandel_additive"));
        TooltipFactory.CreateTooltipTitleML(new StringLocalized("tooltip_krandel_progress_jackpot").value, payout, TooltipAnchor, _tooltipOrientation);
    }
}
