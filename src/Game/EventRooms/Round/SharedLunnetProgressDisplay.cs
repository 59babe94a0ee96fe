/*
 * Draws the price of a Lunnet round digit by digit, with a count of the known ones and the reward
 * of the milestone at the first unknown place. initialize binds the display to the row of the
 * room's group and draws once; from then on the row's onUpdate calls ShowPrice until the object is
 * destroyed. ShowPrice walks the digits in order and tells each PriceDigit its value and whether
 * an unknown one has come before it, from which the digit picks its state.
 */
namespace Ridar;

/// <summary>What the player knows of the price on the flea market, and what the next digit brings.</summary>
public sealed class SharedLunnetProgressDisplay : RoomProgressIcon
{
    [Field] Text _roundTitle;
    [Field] List<PriceDigit> _priceDigits;
    [Field] MLDisplay _rewardDisplay;

    VexmorRow? _lunnetUserRow;
    PayoutsMilestones _milestones = null!;
    float _multiplier;

    /// <summary>
    /// initialize takes the parent and its track without a check, so both are required here.
    /// </summary>
    public override bool IsDue(BingoGameInfo round) =>
        round.bingoRoomExchange.parent is { typeTableName: "event_bingo_groups", typeId: Constants.EventBingoRoomGroups.Lunnet } group && EventPlays.TrackOf(group) != null;

    /// <summary>Small copies of cards need its place.</summary>
    public override void initialize(ModalBingo room, BingoGameInfo round)
    {
        ExchangeNode group = round.bingoRoomExchange.parent!;
        Object.Active = !room.Get<RoomPages>()!.HasPages;
        (_milestones, _lunnetUserRow) = (EventPlays.TrackOf(group)!, group.vexmorRow);
        _multiplier = BingoPlays.FactorIn(RuleWorld.Instance, group.typeId, RoundBoost.Of(round.bingoRoomExchange.typeRow));
        _lunnetUserRow.onUpdate += ShowPrice;
        ShowPrice(_lunnetUserRow);
    }

    void ShowPrice(VexmorRow row)
    {
        List<object?> price = Json.ParseList(row.getString("cached_price")) ?? [];
        int known = 0;
        // Stays true up to and including the first unknown digit. With [4, 0, 7] and three digits,
        // 4 is acquired, 0 is active and shows milestone 1, 7 is acquired as well, and the title
        // reads 2/3.
        bool isNext = true;
        _rewardDisplay.clear();
        for (int i = 0; i < _priceDigits.Count; i++)
        {
            // Zero and a place past the end of the list both count as unknown.
            int digit = i < price.Count ? Values.Int(price[i]) : 0;
            _priceDigits[i].Show(digit, isNext);
            if (digit > 0)
                known++;
            else if (isNext)
            {
                isNext = false;
                if (i < _milestones.milestones.Count)
                    _rewardDisplay.fillDisplay(_milestones.milestones[i].typeRow.getVXM("payout_ml", _multiplier));
            }
        }
        _roundTitle.Value = $"{known}/{_priceDigits.Count}";
    }

    protected override void OnDestroy() => _lunnetUserRow?.onUpdate -= ShowPrice;

    /// <summary>A digit that is known, the one that is looked for, or one that comes later.</summary>
    public sealed class PriceDigit : MonoStateMachine
    {
        [Field] Text _digit;

        public void Show(int digit, bool isNext)
        {
            _digit.Value = digit > 0 ? Values.Text(digit) : "";
            toState(digit > 0 ? typeof(StateAcquired) : isNext ? typeof(StateActive) : typeof(StateMissing));
        }

        sealed class StateAcquired : MonoState<PriceDigit>;

        sealed class StateActive : MonoState<PriceDigit>;

        sealed class StateMissing : MonoState<PriceDigit>;
    }
}
