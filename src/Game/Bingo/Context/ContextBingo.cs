namespace Ridar;

/// <summary>The root of a round.</summary>
public sealed class ContextBingo : ZEMBContext
{
    /// <summary>A round is played to its end, whatever the server says meanwhile.</summary>
    public override bool isBusy => Get<BingoState>() is { state: not (BingoState.StateAfterPostGame or BingoState.StateQuit) };

    /// <summary>Who has put the window aside for a moment still hears the numbers.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        Device.IsHeardUnseen = true;
    }

    protected override void OnDestroy()
    {
        Device.IsHeardUnseen = false;
        base.OnDestroy();
    }

    /// <param name="transitionAudio">The sound of the way here, which goes on until the room takes over.</param>
    public sealed record BingoContextData(ExchangeNode bingoRoomExchange, ServerRequest bingoGameStartResponse, SoundSource? transitionAudio = null) : IContextData
    {
        /// <summary>What the source plays once that is over is no business of the round's.</summary>
        readonly Sound? _transitionAudioClip = transitionAudio?.Sound;

        public void endTransitionAudio(float fadeDuration)
        {
            if (transitionAudio != null && transitionAudio.Sound == _transitionAudioClip)
                transitionAudio.fadeOut(fadeDuration);
        }
    }
}
