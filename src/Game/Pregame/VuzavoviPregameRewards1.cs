/*
 * Shows one reward of a room with its picture, description and multiplier. Whatever changes, be it
 * the room, the number of cards, the doubler's rule or the end of its countdown, leads to
 * determineState, which works everything out anew from the stored fields. The table that the
 * reward's row comes from decides how it is shown: race cups and milestones have fixed looks, and
 * other items may be doubled. The doubler's rule is listened to from its first use until dispose.
 */
using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>One kind of thing that can be won in a room, and how many times as much of it; for a while that may be doubled.</summary>
public sealed class VuzavoviPregameRewards1 : MonoVuzavovi
{
    [Field] Image _tokenImage, _tokenImageDoubled;
    [Field] TextLocalized _multiplierText, _multiplierTextDoubled;
    [Field] Picture _bingoPassSprite;
    [Field] string _bingoPassLocalizedDescriptionKey;
    [Field] Countdown _doublerTimerText;
    [Field] Orientation _tooltipOrientation = Orientation.East;
    [Field] int _tooltipCharPerLine = 20;

    ExchangeNode _bingoRoomExchange = null!;
    TypeRow _typeRow = null!;
    /// <summary>
    /// Stays null for race cups and milestones, as only the default case of determineState sets it.
    /// </summary>
    VexmorMLNode? _doublerReqML;
    string _description = "";
    bool _is4CardGame;
    BingoCardItemOverride? _cardItemOverride;

    /// <summary>The cup of the race, which comes and goes with it.</summary>
    public bool IsRace => _typeRow.table.name == "skelpin_cups";

    public void initialize(ExchangeNode bingoRoomExchange, TypeRow reward, bool is4CardGame, BingoCardItemOverride? cardItemOverride = null)
    {
        (_bingoRoomExchange, _typeRow, _is4CardGame, _cardItemOverride) = (bingoRoomExchange, reward, is4CardGame, cardItemOverride);
        determineState();
    }

    /// <summary>
    /// Only the room and the number of cards change here; the reward and the event's override stay
    /// as initialize set them.
    /// </summary>
    public void handleBingoRoomUpdated(ExchangeNode bingoRoomExchange, bool is4CardGame)
    {
        (_bingoRoomExchange, _is4CardGame) = (bingoRoomExchange, is4CardGame);
        determineState();
    }

    /// <summary>Says what it is.</summary>
    public void tapVuzavoviTooltip() =>
        TooltipFactory.CreateTooltipText(_description, (state is StateDoubler ? _tokenImageDoubled : _tokenImage).Object, _tooltipOrientation, _tooltipCharPerLine);

    public void dispose()
    {
        if (_doublerReqML == null)
            return;
        // Unhooked before the rule is disposed of, so that it can't call back into this reward
        // afterwards.
        _doublerReqML.onProgress -= DoublerChanged;
        _doublerReqML.dispose();
    }

    void determineState()
    {
        // A race has a factor of its own. For the rest, the payouts' "visual_multiplier" wins
        // where the column exists, except with four cards while their setting is on; then, as
        // without the column, the boost for items counts.
        float multiplier = Factor;
        switch (_typeRow.table.name)
        {
            case "skelpin_cups":
                // A cup is shown as the currency that its race is played for, so picture and text
                // come from that currency's row.
                TypeRow currency = TypeSelect.Select("currencies", _typeRow.getInt("tournament_currency_id"))!;
                Show(currency.getRaw("sprite"), currency.getString("description"));
                break;
            case "payouts_milestones":
                Show(_bingoPassSprite, _bingoPassLocalizedDescriptionKey);
                break;
            default:
                // Must come before the rule is read below, as it is what fills the field.
                WatchDoubler();
                // The event's text comes first, then the item's own, and the name only when both
                // are empty.
                string description = Own(_cardItemOverride?.description, "description") ?? _typeRow.getString("name");
                // A rule without tokens means that the item has no doubler, so canAfford isn't
                // asked then.
                if (_doublerReqML!.tokens.Count > 0 && _doublerReqML.canAfford())
                {
                    Helpers.SetContent(_tokenImageDoubled, Own(_cardItemOverride?.multiplierSpritePath, "multiplier_sprite") ?? Sprite);
                    // Without a text for the doubled item, the ordinary description is used.
                    _description = new StringLocalized(Own(_cardItemOverride?.descriptionMultiplier, "description_multiplier") ?? description).value;
                    // A room factor of 3 and an item multiplier of 2 show as 6; outside the
                    // doubler it stays 3.
                    multiplier *= _typeRow.getInt("multiplier");
                    toState<StateDoubler>();
                }
                else
                    Show(Own(_cardItemOverride?.pregamePrefabPath, "pregame_prefab") ?? Own(null, "pregame_token") ?? Sprite, description);
                break;
        }
        // Both texts are set whatever the state, so the one that belongs to the state is up to
        // date.
        ShowFactor(_multiplierText);
        ShowFactor(_multiplierTextDoubled);

        // Tools that lie on the cards are no more than one each.
        void ShowFactor(TextLocalized text)
        {
            text.apply(multiplier);
            // A factor of 1 is hidden, and so is that of an item whose "payout" column is there
            // but empty.
            foreach (Text display in text.textDisplays)
                display.Object.Active = multiplier != 1 && (!_typeRow.hasColumn("payout") || _typeRow.getVXM("payout").tokens.Count > 0);
        }
    }

    /// <summary>What the room shows for it, where that isn't what counts. Four cards may have a factor of their own.</summary>
    int Factor => IsRace ? RoundBoost.ForRace(RuleWorld.Instance, _bingoRoomExchange.typeRow, _is4CardGame ? 4 : 1)
        : !(_is4CardGame && Helpers.settingBool("4_card_multiplier_enabled")) &&
        TypeSelect.Select("bingo_room_payouts", _bingoRoomExchange.typeRow.getInt("bingo_room_payouts")) is { } room && room.hasColumn("visual_multiplier")
            ? room.getInt("visual_multiplier") : RoundBoost.ForItems(RuleWorld.Instance, _bingoRoomExchange.typeRow, _is4CardGame ? 4 : 1);

    object? Sprite => _typeRow.getRaw("sprite");

    /// <summary>What the event says, or else the item itself; null when neither says anything.</summary>
    string? Own(string? overridden, string column) =>
        overridden is { Length: > 0 } ? overridden : _typeRow.hasColumn(column) && _typeRow.getString(column) is { Length: > 0 } own ? own : null;

    /// <summary>
    /// Takes a sprite or a path, and a key that is translated here, then leaves the doubled look if
    /// it was on.
    /// </summary>
    void Show(object? sprite, string description)
    {
        Helpers.SetContent(_tokenImage, sprite);
        _description = new StringLocalized(description).value;
        toState<StateIdle>();
    }

    void WatchDoubler()
    {
        // determineState runs many times; without this check each run would activate another rule
        // and add another listener.
        if (_doublerReqML != null)
            return;
        _doublerReqML = _typeRow.getVXM("multiplier_req");
        _doublerReqML.activateEvents(0);
        _doublerReqML.onProgress += DoublerChanged;
    }

    /// <summary>
    /// Runs on each progress of the rule, so the doubled look can come as well as go while the
    /// reward is on screen.
    /// </summary>
    void DoublerChanged(VexmorML rule) => determineState();

    protected override void OnDestroy()
    {
        dispose();
        base.OnDestroy();
    }

    sealed class StateIdle : MonoState<VuzavoviPregameRewards1>;

    sealed class StateDoubler : MonoState<VuzavoviPregameRewards1>
    {
        /// <summary>The progress of the doubler's rule is when it ends.</summary>
        public override void enter(Map? parameters = null) => _m._doublerTimerText.countTo((int)_m._typeRow.getVXM("multiplier_req").progress(), _m.determineState);
    }
}
