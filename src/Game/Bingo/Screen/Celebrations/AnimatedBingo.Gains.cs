namespace Ridar;

/// <summary>What a bingo brings.</summary>
public sealed partial class AnimatedBingo
{
    /// <summary>Coins, points for the season, and for the race.</summary>
    [Field] Text _coins, _seasonsPointsGained, _skelpinCheese;
    [Field] Image _seasonLogo;

    void ShowGains(Bingo bingo)
    {
        Show(_coins, IsMainFtue ? 0 : _bingoGameInfo.getCoinsOfBingo(bingo)); // newcomers learn one thing at a time
        int points = Seasons.PointsOfBingo(_bingoGameInfo.rules, _bingoGameInfo.bingoRoomExchange, _bingoGameInfo.cardCount, _bingoGameInfo.boostMultiplier()) ?? 0;
        Show(_seasonsPointsGained, points);
        if (points > 0)
            Helpers.SetContent(_seasonLogo, RunningSeason.Theme(_bingoGameInfo.rules)?.Value("logo"));
        Show(_skelpinCheese, Skelpin.WorthOfBingo(_bingoGameInfo.raceMultiplier()));

        static void Show(Text text, int amount)
        {
            text.Object.Parent!.Active = amount > 0;
            text.Value = $"+{Helpers.Number(amount)}";
        }
    }
}
