namespace Ridar;

/// <summary>
/// Celebrates a picture of an event that is complete: its pieces burst out and come together, it is uncovered and paid, and the event's
/// rank rises, for which a window of its own takes the place of this one.
/// </summary>
public sealed class ModalEventPuzzleComplete : MonoModal
{
    [Field] SceneObject _background;
    [Field] VuzavoviEventRoomPuzzleComplete _item;
    [Field] EpisodeComplete _episodeComplete;

    ExchangeNode _room = null!;
    Task _rankSeen = Task.CompletedTask;

    /// <summary>Ends when the player has seen all of it.</summary>
    public static async Task Make(ExchangeNode eventGroup)
    {
        ModalEventPuzzleComplete? made = null;
        await Make<ModalEventPuzzleComplete>(modal => (made = modal)._room = eventGroup, "modal_event_puzzle_complete");
        await (made?._rankSeen ?? Task.CompletedTask);
    }

    public override async void make()
    {
        base.make();
        Hurry.Through(this);
        if (Seasons.SeasonsTheme is { } season)
            Helpers.CreatePrefab(season.getString("prefab_background"), _background);
        ExchangeNode puzzle = EventPuzzles.Current(_room)!;
        _item.initalize(_room, puzzle);
        await _item.animatePuzzlePieces();
        if (IsClosed)
            return;
        _item.Object.Active = false;
        _episodeComplete.Object.Active = true;
        _episodeComplete.initialize(PuzzleData.Of(puzzle)!);
        await _episodeComplete.doEndOfEpisodeAnimation();
        if (IsClosed)
            return;
        await Claim(puzzle);
        if (!IsClosed)
            close();
    }

    /// <summary>Nothing that the server has not accepted is shown as won.</summary>
    async Task Claim(ExchangeNode puzzle)
    {
        int surplus = ModalPuzzlePieceConversion.GetNumPuzzlePiecesToConvert(puzzle);
        ServerRequest reply = await puzzle.claim();
        if (!reply.wasSuccessful)
        {
            await ModalMessage.Refuse(new("Not quite ready yet. Try again in a moment!"));
            return;
        }
        AnalyticsManager.LogEvent("event_puzzle_complete", new()
        {
            ["puzzle_id"] = puzzle.typeId, ["puzzle_name"] = puzzle.name, ["puzzle_event_id"] = _room.typeId, ["puzzle_event_name"] = _room.name,
        });
        Action showTokens = SharedInventoryVexmorRow.KeepBack("currencies", Constants.Currencies.BingoToken, SurplusPieces.Worth(RuleWorld.Instance, surplus));
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), modal =>
        {
            modal.isEventPuzzleComplete = true;
            modal.setTitleText(new("{0} is complete!", new StringLocalized(Helpers.EventTheme(_room.typeRow)!.getString("name"))));
        }, prefabKey: "modal_super_items_received");
        if (surplus > 0)
            await ModalPuzzlePieceConversion.Make(surplus, modal => modal.showTokens = showTokens);
        showTokens();
        VexmorRow mine = _room.vexmorRow;
        if (mine.getInt("puzzle_prestige_up_pending") == 0 || mine.getInt("end_time") <= ServerTime.Now)
            return;
        _ = new Server.EventRoomsPrestigeUpSeen(_room.typeId);
        TaskCompletionSource seen = new();
        _rankSeen = seen.Task; // before that window closes this one
        await ModalPuzzlePrestigeUp.Make(_room);
        seen.SetResult();
    }

    /// <summary>It ends by itself.</summary>
    protected override void processInput() { }
}
