/*
 * Shows one frame around the player's picture and puts it on when tapped. Show works out the state
 * from the player's rows and runs after setFrame, after a row change and after each request. Only
 * a frame in StateNotSelected sends a command; a locked one gives a hint and a waiting one opens
 * the gifts. onSelectingFrame brackets the request, so that the page can block its list.
 */
namespace Ridar;

/// <summary>A frame around the player's picture: a tap puts it on, or says how to get it.</summary>
public sealed class VuzavoviProfileAvatarFrame : MonoVuzavovi
{
    [Field] SharedAvatarDisplay _display;
    [Field] Text _name;
    [Field] Sound? _selectionSound;

    TypeRow? _frame;

    /// <summary>One is being put on, or that has ended.</summary>
    public event Action<bool>? onSelectingFrame;

    /// <summary>
    /// The default frame has no row and goes by 0, also in the command sent to the server.
    /// </summary>
    int Id => _frame?.id ?? 0;

    /// <param name="frame">Null for the one that everybody has.</param>
    public void setFrame(TypeRow? frame)
    {
        _frame = frame;
        Game.Me!.defaultRow.OnFrameAfterChange += Changed;
        Show();
    }

    public async void tapMe()
    {
        if (state is StateLocked)
            LookHints.Show(_frame!, Object);
        if (state is StateWaiting)
        {
            await LookHints.OpenGifts();
            if (Exists(this))
                Show();
            return;
        }
        // Ends the tap for a locked frame after its hint, for the one already worn, and for one
        // whose request is still running.
        if (state is not StateNotSelected)
            return;
        // Set before the request, so that a second tap stops above and Changed doesn't replace the
        // state.
        toState<StateSelecting>();
        onSelectingFrame?.Invoke(true);
        ServerRequest reply = await new Server.AvatarFrameSet(Id);
        // Raised before the check for existence; otherwise the list would stay blocked if this
        // item were destroyed meanwhile.
        onSelectingFrame?.Invoke(false);
        if (!ModalMessage.TellsRefusal(reply))
            SoundPlayer.PlaySoundClip(_selectionSound);
        if (!Exists(this))
            return;
        Show();
        if (reply.wasSuccessful)
            _ = _display.flashAvatarWhite();
    }

    void Changed(VexmorRow row)
    {
        if (state is not StateSelecting)
            Show();
    }

    void Show()
    {
        // A missing row gives null, which is not > 0 and so counts as missing. The default frame
        // is never missing, and is selected when avatar_frame is 0.
        bool isMissing = _frame != null && Game.Me!.getRowSet("frames").get(Id)?.getInt("amount") is not > 0;
        bool isWaiting = isMissing && LookHints.IsWaiting(_frame!), isLocked = isMissing && !isWaiting;
        _name.Value = _frame?.getStringLocalized(isLocked ? "description" : "name") ?? new StringLocalized("Default").value;
        _display.setUserFrame(null, Id);
        _display.setFrameLocked(isLocked);
        _display.setAvatarLocked(isLocked);
        // A locked frame shows only while its "active" can be afforded.
        Object.Active = !isLocked || _frame!.getVXM("active").canAfford();
        toState(isWaiting ? typeof(StateWaiting) : isLocked ? typeof(StateLocked) : Game.Me!.getInt("avatar_frame") == Id ? typeof(StateSelected) : typeof(StateNotSelected));
    }

    protected override void OnDestroy()
    {
        Game.Me!.defaultRow.OnFrameAfterChange -= Changed;
        base.OnDestroy();
    }

    sealed class StateSelected : MonoState<VuzavoviProfileAvatarFrame>;

    sealed class StateNotSelected : MonoState<VuzavoviProfileAvatarFrame>;

    sealed class StateLocked : MonoState<VuzavoviProfileAvatarFrame>;

    sealed class StateWaiting : MonoState<VuzavoviProfileAvatarFrame>;

    sealed class StateSelecting : MonoState<VuzavoviProfileAvatarFrame>;
}
