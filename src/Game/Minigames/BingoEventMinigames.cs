namespace Ridar;

/// <summary>After a round, the small game of its event opens when there is something to play with.</summary>
sealed class BingoEventMinigames : RoundPart
{
    protected override void Begins(BingoState.ParentState state)
    {
        if (state is not BingoState.StateBeforePostGame || Info.bingoRoomExchange.parent is not { typeRow: not null } group)
            return;
        if (EventPlays.GameOf(group) is { } key)
        {
            PayoutsMilestones? track = EventPlays.TrackOf(group);
            int gained = EventPlays.Waiting(group, track);
            if (gained > 0)
                Open(state, key, track, group, gained);
        }
        else if (Info.isFTUEVantorelGame && ModalEventMinigameVantorels1.isWaiting)
            Open(state, "modal_event_minigame_vantorels", null, group, 1);
    }

    /// <summary>Holds the round, and brings its music back. What the round has paid is counted when its results are seen.</summary>
    static async void Open(BingoState.ParentState state, string key, PayoutsMilestones? track, ExchangeNode group, int gained)
    {
        Action release = state.addThread();
        Action showWon = SharedInventoryVexmorRow.KeepBack("currencies", Constants.Currencies.BingoToken, BingoGameInfo.playerBalancesBeforeGameEnd!.tokensWon);
        MusicPlayListDefinition? music = MusicPlayer.SingletonExists ? MusicPlayer.Singleton.currentPlaylist : null;
        await ModalEventMinigameBase.Make(key, track, group, gained, canUserClose: false);
        showWon();
        release();
        Helpers.MusicStartNew(music);
    }
}
