namespace Ridar;

public sealed partial class BingoGameGenerator
{
    /// <summary>
    /// Decides how many others are in the room, how many bingos it allows, and when the others get theirs. That settles after
    /// how many balls the round ends: in rooms that count balls they are given, in others it is when the last bingo falls.
    /// </summary>
    void PlanOtherPlayers()
    {
        TypeRow settings = _bingoGameInfo.bingoRoomRules.getRelationalTypeRow("bingo_settings_id", "bingo_settings")!;
        if (otherPlayers == 0 && settings.getJsonList("other_player_range") is [var least, var most])
            otherPlayers = Rng.Int(Values.Int(least), Math.Max(Values.Int(least) + 1, Values.Int(most)));
        otherCards = otherPlayers * _bingoCardData.Count;
        if (bingosMax == 0)
            bingosMax = Game.Me!.personal.getInt("dev_end_game") is > 0 and var chosen ? chosen : (int)MathF.Round(settings.getFloat("player_to_bingo_ratio") * otherPlayers);
        if (EndsByBalls)
        {
            if (ballsCalledBeforeGameEnd == 0)
                ballsCalledBeforeGameEnd = Math.Min(Balls, _bingoGameInfo.endGameAmount);
            return;
        }
        int open = Math.Max(0, bingosMax - _bingoCardData.Sum(static card => card.bingosTotal));
        if (ballsCalledBeforeGameEnd > 0)
            Spread(open);
        else
            Simulate(open, settings);
    }

    /// <summary>Over a given number of balls: some at the last one, then backwards, fewer and fewer.</summary>
    void Spread(int bingos)
    {
        int end = ballsCalledBeforeGameEnd, perBall = (bingos + end - 1) / end, given = 0;
        for (int ball = end; given < bingos; ball = ball > 5 ? ball - 1 : end)
        {
            int limit = (int)MathF.Ceiling(ball / (float)end * 3) * perBall;
            int now = Math.Min(Rng.Int(given == 0 ? 1 : 0, Math.Max(2, limit)), bingos - given);
            if (now > 0)
                Give(ball, now);
            given += now;
        }
    }

    /// <summary>By the chances that every other card has at every ball, until the room has had its bingos.</summary>
    void Simulate(int bingos, TypeRow settings)
    {
        Map chances = settings.getJsonDictionary("bingos_per_ball_chance") ?? [];
        float factor = settings.getFloat("bingos_per_ball_chance_multi");
        int given = 0, ball = 0;
        while (ball < Balls && given < Math.Max(1, bingos))
        {
            ball++;
            List<float> atBall = (chances.GetValueOrDefault(Values.Text(ball)) as List<object?> ?? []).ConvertAll(Values.Float);
            for (int card = 0; card < otherCards && given < Math.Max(1, bingos); card++)
                foreach (float chance in atBall)
                    if (given < Math.Max(1, bingos) && chance * factor > Rng.Float())
                    {
                        Give(ball, 1);
                        given++;
                    }
        }
        ballsCalledBeforeGameEnd = ball;
        if (bingos == 0)
            _bingosPerBall.Clear(); // the player has them all; the chances only said how long the round is
        else if (given < bingos)
            Give(ball, bingos - given);
    }

    void Give(int ball, int bingos) => _bingosPerBall[ball] = _bingosPerBall.GetValueOrDefault(ball) + bingos;

    /// <summary>Makes the round one ball longer, with the last of the others' bingos at its end.</summary>
    void CallOneMore()
    {
        if (_bingosPerBall.Remove(ballsCalledBeforeGameEnd, out int last))
        {
            Give(ballsCalledBeforeGameEnd + 1, 1);
            if (last > 1)
                Give(ballsCalledBeforeGameEnd, last - 1);
        }
        ballsCalledBeforeGameEnd++;
    }
}
