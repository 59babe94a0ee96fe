/*
 * Fills a tray with the choices 1 to 4 and keeps the chosen count, which the window hands out as
 * its own cardCount. setupCards comes before the first updateBingoRoom, so that the items exist
 * when updateGains gives them the room. A tap clears the other items, stores the count and lets
 * the window refresh cost, rewards and promos.
 */
namespace Ridar;

/// <summary>The choice of how many cards to play; while the boost level is locked, the reason stands there instead.</summary>
public sealed class PregameCards : PregamePart
{
    [Field] MonoTray2 _bingoRoomsTray;
    [Field] Group _cardSelectCanvasGroup;
    [Field] SceneObject _lockedArea;
    [Field] Text _lockedText;

    List<VuzavoviPregameCardCount1> _cachedCardVuzavovis = [];

    internal IReadOnlyList<VuzavoviPregameCardCount1> Choices => _cachedCardVuzavovis;

    /// <summary>From 1 to 4.</summary>
    public int cardCount { get; private set; } = 1;

    /// <summary>Begins with what was played last.</summary>
    internal void setupCards()
    {
        // The highest count whose requirement is met; Last throws if not even one card is
        // affordable.
        int open = Enumerable.Range(1, 4).Last(static count => TypeSelect.Select("bingo_card_counts", count)!.Rule("req_ml", RuleWorld.Instance).canAfford());
        cardCount = Math.Clamp(Game.Me!.personal.getInt("last_card_amount_played"), 1, open);
        _cachedCardVuzavovis = _bingoRoomsTray.fillWith<VuzavoviPregameCardCount1, int>([1, 2, 3, 4], (item, count) =>
        {
            item.initialize(count, cardCount);
            item.onVuzavoviSelected += handleCardVuzavoviSelected;
        });
    }

    /// <summary>
    /// Initializes the same items again with their own numbers. The handler is not attached a
    /// second time, or one tap would be handled twice.
    /// </summary>
    internal void updateLanguage()
    {
        foreach (VuzavoviPregameCardCount1 item in _cachedCardVuzavovis)
            item.initialize(item.CardNum, cardCount);
    }

    internal void updateLock()
    {
        bool open = Pregame.Rooms.IsLevelOpen;
        _lockedArea.Active = !open;
        (_cardSelectCanvasGroup.Interactable, _cardSelectCanvasGroup.Alpha) = (open, open ? 1 : 0);
        if (!open)
            _lockedText.Value = PregameLock.Reason(TypeSelect.Select("bingo_room_boosts", Pregame.bingoRoom.sequenceNumber)!.getVXM("req_ml")).value;
    }

    /// <summary>What a bingo brings is another in each room.</summary>
    internal void updateGains()
    {
        foreach (VuzavoviPregameCardCount1 item in _cachedCardVuzavovis)
            item.bingoRoomUpdated(Pregame.bingoRoom);
    }

    void handleCardVuzavoviSelected(VuzavoviPregameCardCount1 selected)
    {
        foreach (VuzavoviPregameCardCount1 other in _cachedCardVuzavovis)
            if (other != selected)
                other.resetSelection();
        SoundPlayer.PlaySoundFromKey("cards");
        // While this lesson is active, a tap on any choice clears the pointer, not just one on
        // four cards.
        if (ZEMBTutorials.IsActive(Constants.Tutorial.FourCardUnlock.Key))
            SharedTapigator.ClearInstance();
        // Stored before the window is told, since the jackpot is worked out from it.
        cardCount = selected.CardNum;
        Pregame.updateCardCountSelected();
    }
}
