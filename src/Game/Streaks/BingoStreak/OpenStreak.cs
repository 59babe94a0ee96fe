namespace Ridar;

/// <summary>A round that the player's streak adds to, or that is played with diamonds, begins with a show of that.</summary>
sealed class OpenStreak : IOpensRound
{
    /// <summary>Faster than other shows: it comes before each round.</summary>
    const float Pace = 1.5f;

    public async Task Open(ModalBingo room)
    {
        BingoGameInfo round = Context.Get<BingoGameInfo>()!;
        List<int> bonuses = StreakBonuses.Earned(round.rules, round.boostLevel);
        if (bonuses.Count > 0)
        {
            BingoStreakShow show = Template.Create("streaks/BingoStreakShow", room.Object).Get<BingoStreakShow>()!;
            using (Held.By(show, TweenSpeed.Set(MathF.Max(Pace, Tweens.Speed))))
                await show.playBingoStreakAnimations(room, bonuses);
            if (Exists(show))
                show.Object.Destroy();
        }
        if (Exists(room) && DiamondDaubs.AreOn(round.rules))
            await playDiamondDaubIntroAnimation(room);
    }

    static async Task playDiamondDaubIntroAnimation(ModalBingo room)
    {
        SoundPlayer.PlaySound("bingo/daub-diamond");
        if (Context.Get<BingoPowerups>()!.powerupSlots is [var first, ..])
            await room.powerupSelector.animateDiamondDaubsOn(first);
    }
}
