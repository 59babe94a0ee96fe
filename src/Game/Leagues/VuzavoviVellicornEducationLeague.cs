namespace Ridar;

/// <summary>One of the leagues, for players who read how they work: what it adds to harvests, and the coins, shots and power-ups of its week.</summary>
public sealed class VuzavoviVellicornEducationLeague : MonoVuzavovi
{
    [Field] int _leagueID;
    [Field] Image _icon;
    [Field] Text _name;
    [Field] TextLocalized _farmingBoost;
    [Field] MLDisplay _rewards;

    protected override void Start()
    {
        VellicornLeagueContentData league = VellicornLeagueContentData.MakeWithLeagueRow(TypeSelect.Select("tournament_leagues", _leagueID)!);
        Helpers.SetContent(_icon, league.iconPath);
        _name.Value = league.displayName?.value ?? "";
        _farmingBoost.apply(Math.Round(league.farmingBoost * 100));
        _rewards.fillDisplay(VellicornTrackReward.AllOf(league, static first => first is VexmorMLLeafPayoutsRandom ||
            first is VexmorMLLeafCell { rowSet: "currencies" } cell && Values.IntOrZero(cell.rowKey) is Constants.Currencies.BingoToken or Constants.Currencies.LuckyShot));
    }
}
