namespace Ridar;

/// <summary>
/// Ridar explains the first joker for puzzles that a player is given, and leads on to where it can be used. Who is in a round or among its results
/// hears of it in the lobby.
/// </summary>
sealed class WildPieceFollowsRewards : IFollowsRewards
{
    const string Key = Constants.Tutorial.WildPuzzlePiece.Key;

    public int order => 10;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete) =>
        payout.tokens.Any(IsWildPiece) && Teacher != null && ZEMBTutorials.TutorialAvailable(Key) ? new MIRDisplayRedirect(() => Explain(modal, onComplete)) : null;

    static ITeachesWildPieces? Teacher => MonoModal.OpenModals.OfType<ITeachesWildPieces>().LastOrDefault(static one => one.canTeachWildPieces);

    static bool IsWildPiece(VexmorML token) => token is VexmorMLLeafRow row && row.data.GetValueOrDefault("rowSet") is "expirables" &&
        row.data.GetValueOrDefault("data") is Map given && given.GetValueForKey("type", 0) == Constants.Expirables.WildPuzzlePiece;

    static void Explain(ModalItemsReceived modal, Action onComplete)
    {
        if (!ZEMBTutorials.TutorialBegin(Key, logStart: false)) // where it leads to counts
        {
            onComplete();
            return;
        }
        ZEMBTutorials.LogStep(Key, Constants.Tutorial.WildPuzzlePiece.StepWildPuzzlePieceReceived);
        SharedMascot mascot = SharedMascot.GetInstance();
        mascot.setData(new(new SceneObject("mascot", modal.mirDisplayParent) { Size = mascot.rect.Size }, modal.layer));
        mascot.animateIn(() => mascot.playLocalizationKeysListHigh(modal.data?.GetList<string>("ftue_wild_puzzle_piece_dialogs") ?? [],
            () => mascot.animateOut(LeadOn), disableSkip: false));
    }

    /// <summary>Only the way to the puzzles stays open.</summary>
    static void LeadOn()
    {
        SharedMascot.GetInstance().storeMascot();
        foreach (MonoModal modal in MonoModal.OpenModals.ToArray())
            if (modal is not ITeachesWildPieces { canTeachWildPieces: true } && modal.layer != CanvasManager.Layer.ContextOverlay)
                modal.close();
        if (Teacher is { } teacher)
            teacher.playWildPuzzlePieceTutorial();
        else
            ZEMBTutorials.TutorialEnd(Key, TutorialEnding.Dropped);
    }
}
