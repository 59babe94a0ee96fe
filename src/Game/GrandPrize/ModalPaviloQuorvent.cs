/*
 * Leads the player from doors to rooms to prizes and claims them on the server. make fills the
 * doors; after the intro ShowRooms builds the rooms of one door, and tapRoom zooms into one and
 * selects a prize. A set _prize means that a room is open, and tapBack clears it. tapTake claims
 * the prize and then, through ClaimWhole, whatever that completed. Refresh redraws doors, rooms
 * and prizes from their nodes, so it has to follow the claims.
 */
namespace Ridar;

/// <summary>
/// The doors of the grand prize, the rooms behind the one that was chosen, and the prizes in them. Whoever has all of a room, a door or the
/// event gets what that gives as well.
/// </summary>
public sealed class ModalPaviloQuorvent : MonoModalAnimated
{
    [Field] Countdown _timeLeft;
    [Field] List<VuzavoviPaviloQuorventPavilo> _doors;

    /// <summary>Where rooms stand, and what one fills while the player is in it.</summary>
    [Field] List<SceneObject> _places;
    [Field] SceneObject _area;
    [Field] Template _room;
    [Field] MLDisplay _grandPrize;
    [Field] TextLocalized _hint;
    [Field] MonoTray2 _price;
    [Field] Button _takeButton;

    readonly List<VuzavoviPaviloQuorventRoom> _rooms = [];
    VuzavoviPaviloQuorventPrize? _prize;

    public static Task Make(Action<ModalPaviloQuorvent>? initialization = null, string prefabKey = "modal_pavilo_quorvent") => Make<ModalPaviloQuorvent>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        closeAt(PaviloQuorvent.EndTime, _timeLeft);
        _grandPrize.fillDisplay(PaviloQuorvent.Event.getPayout());
        // Doors and nodes are paired by position, up to the end of the shorter list.
        foreach ((VuzavoviPaviloQuorventPavilo door, ExchangeNode node) in _doors.Zip(PaviloQuorvent.Event.children))
        {
            // Only stores a flag, which initialize reads when it determines the state, so it has
            // to come first.
            door.setActiveVuzavovi(IsOpen(node));
            door.initialize(node);
            door.onTap += tapDoor;
        }
        toState<StateRooms>();
    }

    /// <summary>Rooms remember where they stand, so they come when the window stands still.</summary>
    protected override async void afterIntroAnimation()
    {
        base.afterIntroAnimation();
        await ClaimWhole(); // what was left open when the server couldn't be reached
        // The window may have been closed while the server was asked.
        if (IsClosed)
            return;
        Refresh();
        ShowRooms();
    }

    public void tapItems() => ModalConsumerItems.Make();

    public void tapBack()
    {
        // Without a selected prize no room is open, and there is nothing to go back from.
        if (_prize?.room is not { } open)
            return;
        _prize.animateSelected(false);
        _prize = null;
        // ShowRooms adds rooms in the order of their places, so a room's index finds its place
        // again.
        open.animateDeselected(_places[_rooms.IndexOf(open)]);
        foreach (VuzavoviPaviloQuorventRoom room in _rooms)
            if (room != open)
                room.animateIn();
        toState<StateRooms>();
    }

    public async void tapTake()
    {
        if (_prize is not { } prize || !prize.exchangeNode.isClaimable())
            return;
        bool isTaken;
        using (Hold())
        {
            prize.toStateLoading();
            // The larger claims are tried only once the prize is taken, since the last prize can
            // complete its room. One that fails also makes this false, though the prize itself was
            // given.
            isTaken = await Claim(prize.exchangeNode, prize.payoutInfoIcon) && await ClaimWhole();
        }
        if (IsClosed)
            return;
        // Also ends the loading state, after a failure too, because the state is determined anew
        // from the node.
        Refresh();
        Select(Next(prize.room!));
        if (!isTaken)
            _ = ModalMessage.Refuse(new("That didn't work. Please try again."));
        // The player stays in the room until its own gift is claimed as well.
        if (!prize.room!.exchangeNode.claimed)
            return;
        tapBack();
        // With the whole door claimed, the rooms are built again for the first door that is not.
        if (prize.room.exchangeNode.parent!.claimed)
            ShowRooms();
    }

    /// <summary>Takes what there is for rooms, doors and the event of which the player has all. False when the server doesn't give it.</summary>
    async Task<bool> ClaimWhole()
    {
        // Inner nodes come before outer ones: the rooms of a door, then the door, and the event at
        // the end. Each is checked only when its turn comes, so a door completed by its last room
        // is claimed in the same pass.
        foreach (ExchangeNode whole in PaviloQuorvent.Event.children.SelectMany(static door => door.children.Append(door)).Append(PaviloQuorvent.Event))
            if (whole.isClaimable() && !await Claim(whole))
                return false;
        return true;
    }

    async Task<bool> Claim(ExchangeNode node, SceneObject? from = null)
    {
        ServerRequest reply;
        // Updates are paused for the request alone and go on before the payout is animated.
        using (Held.By(this, MonoShared.PauseUpdates()))
            reply = await node.claim();
        // The icon may be gone after the wait, and then the payout has no starting point.
        if (reply.wasSuccessful)
            await Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply), Exists(from) ? from : null);
        return reply.wasSuccessful;
    }

    /// <summary>
    /// Both the sibling before and the one before the parent must be complete: the first room of
    /// the second door waits for the first door.
    /// </summary>
    static bool IsOpen(ExchangeNode node) => node.isPrevSiblingCompete() && node.isParentsPrevSiblingComplete();

    void tapDoor(VuzavoviPaviloQuorventBase door)
    {
        // Doors raise onTap even when locked, so the lock is checked here.
        if (!door.isLocked)
            ShowRooms(door.exchangeNode);
    }

    /// <summary>Those behind the door, or behind the one that the player has come to.</summary>
    void ShowRooms(ExchangeNode? door = null)
    {
        // With the first of three doors claimed this is the second; with all claimed it is the
        // last.
        door ??= PaviloQuorvent.Event.children.FirstOrDefault(static door => !door.claimed) ?? PaviloQuorvent.Event.children[^1];
        _prize = null;
        _rooms.Clear();
        foreach ((SceneObject place, ExchangeNode node) in _places.Zip(door.children))
        {
            place.DestroyChildren();
            VuzavoviPaviloQuorventRoom room = _room.Create(place).Get<VuzavoviPaviloQuorventRoom>()!;
            room.setActiveVuzavovi(IsOpen(node));
            room.initialize(node);
            room.onTap += tapRoom;
            foreach (VuzavoviPaviloQuorventPrize prize in room.prizeVuzavovis)
                prize.onTap += tapPrize;
            _rooms.Add(room);
        }
        toState<StateRooms>();
    }

    void tapRoom(VuzavoviPaviloQuorventBase tapped)
    {
        if (tapped.isLocked)
            return;
        // The tapped room grows over the area while the others fade out.
        foreach (VuzavoviPaviloQuorventRoom room in _rooms)
            if (room == tapped)
            {
                room.animateSelected(_area);
                Select(Next(room));
            }
            else
                room.animateOut();
        toState<StateRoom>();
    }

    /// <summary>
    /// When all are claimed, FirstOrDefault gives an empty pair whose Value is null, and the first
    /// prize is used.
    /// </summary>
    static VuzavoviPaviloQuorventPrize Next(VuzavoviPaviloQuorventRoom room) => room.vuzavoviMap.FirstOrDefault(static prize => !prize.Key.claimed).Value ?? room.prizeVuzavovis[0];

    void tapPrize(VuzavoviPaviloQuorventBase prize) => Select((VuzavoviPaviloQuorventPrize)prize);

    void Select(VuzavoviPaviloQuorventPrize prize)
    {
        // The old mark goes before the new one is set, so selecting the same prize again leaves it
        // marked.
        _prize?.animateSelected(false);
        _prize = prize;
        prize.animateSelected(true);
        bool isTaken = prize.exchangeNode.claimed;
        IEnumerable<VexmorML> costs = isTaken ? [] : prize.exchangeNode.getCost().tokens;
        // The row key of a cost is the id of the item that pays. The cast needs each token to be a
        // leaf.
        _price.refillWith<VuzavoviConsumerItem, VexmorML>(costs, static (item, cost) => item.initialize(Values.Int(((VexmorMLLeaf)cost).data["rowKey"]), cost));
        // A claimed prize has no button; one that can't be paid for yet shows it, but it doesn't
        // react.
        _takeButton.Object.Active = !isTaken;
        _takeButton.Interactable = prize.exchangeNode.isClaimable();
    }

    void Refresh()
    {
        foreach (VuzavoviPaviloQuorventBase item in _doors.Concat<VuzavoviPaviloQuorventBase>(_rooms).Concat(_rooms.SelectMany(static room => room.prizeVuzavovis)))
        {
            // The flag is set before determineState, which reads it to choose between locked and
            // active.
            item.setActiveVuzavovi(IsOpen(item.exchangeNode));
            item.determineState();
            item.updateChildCompleteProgress(animate: true);
            item.updateRedDot();
        }
    }

    sealed class StateRooms : MonoState<ModalPaviloQuorvent>
    {
        public override void enter(Map? parameters = null)
        {
            if (PaviloQuorvent.Event.claimed)
                _m._hint.key = "The grand prize is yours!";
            _m._hint.apply();
        }
    }

    /// <summary>The player is in one of them.</summary>
    sealed class StateRoom : MonoState;
}
