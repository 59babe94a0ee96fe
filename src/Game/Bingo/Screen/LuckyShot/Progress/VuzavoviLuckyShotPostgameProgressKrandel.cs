namespace Ridar;

/// <summary>The reward of money tiles, which asks for a bingo on every card: a mark for each.</summary>
public sealed class VuzavoviLuckyShotPostgameProgressKrandel : AbstractVuzavoviLuckyShotPostgameProgress
{
    /// <summary>One for each card.</summary>
    [Field] List<LuckyShotTick> _toggleList;

    IReadOnlyList<BingoCard> Cards => _bingoGameInfo!.Get<BingoCards>()!.bingoCards;

    public override bool isAvailable() => _bingoGameInfo is { } info && MoneyTiles.RewardOf(RuleWorld.Instance, info.bingoRoomExchange.typeRow, info.cardCount) > 0;

    int Reward => MoneyTiles.RewardOf(_bingoGameInfo!.bingoRoomExchange.typeRow);

    protected override float getGameProgress() => 0;

    protected override void Begin()
    {
        for (int i = 0; i < _toggleList.Count; i++)
        {
            _toggleList[i].Object.Active = false;
            _toggleList[i].Object.Parent!.Active = i < Cards.Count;
        }
    }

    public override Sequence playProgressInitial() => playProgressAfter();

    public override Sequence playProgressAfter()
    {
        for (int i = 0; i < Math.Min(_toggleList.Count, Cards.Count); i++)
            if (Cards[i].bingosClaimed > 0 && !_toggleList[i].Object.Active)
                _ = _toggleList[i].Show();
        return new();
    }

    public override void tapTooltip()
    {
        VexmorMLNode payout = TypeSelect.Select("krandel_rewards", Reward)?.getVXM("payout_ml") ?? VexmorML.Make("[]");
        if (_bingoGameInfo!.bingoRoomExchange.typeTableName == "event_bingo_rooms" &&
            TypeSelect.Select("economy_scaling", Game.Me!.personal.getInt("economy_level")) is { } economy && economy.hasColumn("event_krandel_additive"))
            payout.merge(economy.getVXM("event_krandel_additive"));
        TooltipFactory.CreateTooltipTitleML(new StringLocalized("tooltip_krandel_progress_jackpot").value, payout, TooltipAnchor, _tooltipOrientation);
    }
}
