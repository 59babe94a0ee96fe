/*
 * Fills one entry of the page about boosts from a room. The room's sequence number finds its
 * boost, and its own row names the payouts; experience, coins, puzzle pieces, stars and tiles are
 * read from these. All of that is filled in whether or not the room is open, and only then is the
 * entry set to active or locked.
 */
namespace Ridar;

/// <summary>What rounds at one level of boost bring; in grey, and with what opens it, while the player can't play there.</summary>
public sealed class VuzavoviEducationBoost : MonoVuzavovi
{
    /// <summary>
    /// Puzzle pieces and the coin prize are both worked out for this many cards, so the entry shows
    /// the most that a round can bring.
    /// </summary>
    const int _maxBingoCards = 4;

    [Field] Text _xpText, _tokensText, _puzzlePiecesText, _krandelText, _levelText, _lockedLevelText;
    [Field] Image _picture;

    /// <summary>The rarest thing that can be found, in stars.</summary>
    [Field] List<SceneObject> _swappableRarityStars = [];
    [Field] List<Image> _imagesToDesaturateOnLock = [];

    public void initialize(ExchangeNode room)
    {
        TypeRow boost = TypeSelect.Select("bingo_room_boosts", room.sequenceNumber)!;
        _levelText.Value = room.typeRow.getStringLocalized("name");
        // The picture's key comes from the raw name, not the translated one: "Gold" would look for
        // "pregame/boost-gold".
        _picture.Picture = Assets.Get<Picture>($"pregame/boost-{room.typeRow.getString("name").ToLowerInvariant()}");
        TypeRow payouts = TypeSelect.Select("bingo_room_payouts", room.typeRow.getInt("bingo_room_payouts"))!;
        _xpText.Value = new StringLocalized("{0} XP", Helpers.Number(payouts.getVXM("payout_per_daub").target())).value;
        _tokensText.Value = Helpers.Number(MostCoins(room, boost, payouts));
        int pieces = PuzzleData.PiecesIn(room, _maxBingoCards);
        _puzzlePiecesText.Value = Helpers.Number(pieces);
        // Hiding the parent takes away whatever stands beside the number too, so no bare 0 is
        // left.
        _puzzlePiecesText.Object.Parent!.Active = pieces > 0;
        for (int i = 0; i < _swappableRarityStars.Count; i++)
            _swappableRarityStars[i].Active = i < payouts.getInt("consumer_items_max_rarity");
        int tiles = MoneyTiles.RewardOf(room.typeRow);
        _krandelText.Object.Parent!.Active = tiles > 0;
        if (tiles > 0)
            _krandelText.Value = Helpers.Number(MoneyTiles.Payout(RuleWorld.Instance, tiles, 1, room.typeTableName == RoundCost.EventRooms).target());
        if (RoundBoost.IsOpen(RuleWorld.Instance, room.typeRow))
        {
            toState<StateActive>();
            return;
        }
        _lockedLevelText.Value = PregameLock.Reason(boost.getVXM("req_ml")).value;
        toState<StateLocked>();
        foreach (Image image in _imagesToDesaturateOnLock)
            image.Grey = 1;
    }

    /// <summary>The highest prize is measured by what four cards cost.</summary>
    static double MostCoins(ExchangeNode room, TypeRow boost, TypeRow payouts)
    {
        // The boost's own multiplier counts only while the setting is on and the column exists;
        // then comes the payouts' highest multiplier, and last the general setting. A cost of 400
        // and a factor of 2.5 give 1000.
        float factor = Helpers.settingBool("chest_rtp_bucket") && boost.hasColumn("chest_display_multiplier") ? boost.getFloat("chest_display_multiplier") :
            payouts.hasColumn("highest_multiplier") ? payouts.getFloat("highest_multiplier") : Helpers.settingFloat("bingo_education_max_coins_cost_multiplier");
        return Math.Floor(RoundCost.Of(RuleWorld.Instance, room.typeTableName, room.typeId, _maxBingoCards, room.sequenceNumber).target() * factor);
    }

    sealed class StateActive : MonoState;

    sealed class StateLocked : MonoState;
}
