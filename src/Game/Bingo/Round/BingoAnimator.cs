namespace Ridar;

/// <summary>Ties the round to the screen that shows it: opens it, and lets it animate before the round goes on.</summary>
public sealed class BingoAnimator : Component
{
    /// <summary>Opens the room's screen from the template of that key. Without one the round plays by itself.</summary>
    public static Action<BingoGameInfo, string, Action<IBingoScreen>>? Open { get; set; } = ModalBingo.Open;

    static BingoAnimator() => Statics.OnReset(() => Open = ModalBingo.Open);

    public IBingoScreen? modal { get; private set; }

    /// <summary>Where each card is seen, when there is a screen.</summary>
    public IReadOnlyDictionary<BingoCard, AnimatedBingoCard>? getAnimatedBingoCards() => (modal as ModalBingo)?.animatedBingoCardMap;

    protected override void OnCreate() => Get<BingoState>()!.onSetStateThreads += Follow;

    void Follow()
    {
        var round = Get<BingoState>()!;
        if (round.state is BingoState.StatePregame pregame)
        {
            if (Open == null)
                return;
            Action complete = pregame.addThread();
            Open(Get<BingoGameInfo>()!, TemplateKey(), screen =>
            {
                modal = screen;
                screen.onReady += () => screen.animatePregame(complete);
                screen.onQuitRequested += round.requestQuit;
            });
        }
        else if (modal != null)
            switch (round.state)
            {
                case BingoState.StateAdditionalDaubs state: modal.animatePostGameBeforeAdditionalDaubs(state.addThread()); break;
                case BingoState.StateWaitingBingoEnd state: modal.animatePostGameBeforeBingoEnd(state.addThread()); break;
                case BingoState.StatePostGame state: modal.animatePostGameAfterbingoGameEnd(state.addThread()); break;
            }
    }

    /// <summary>Rooms of events with a minigame may have a screen of their own.</summary>
    string TemplateKey() => Get<BingoGameInfo>()!.themeTRow is { } theme && theme.hasColumn("minigame_prefab") && theme.getString("minigame_prefab") != "" &&
        theme.getString("modal_bingo_prefab") is { Length: > 0 } own ? own : "modal_bingo";
}
