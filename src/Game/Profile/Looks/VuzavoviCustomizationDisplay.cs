/*
 * Shows one customization in the state it has for the player and acts on a tap according to that
 * state. slotUpdated works the state out from what is unlocked, waiting among the gifts or
 * equipped, and runs again whenever the player's row changes. A tap raises requestPause first, so
 * each way through handleEquipSelection, in subclasses too, has to reach Release.
 */
namespace Ridar;

/// <summary>Something to wear: a tap puts it on, or says how to get it.</summary>
public class VuzavoviCustomizationDisplay : MonoVuzavovi
{
    [Field] protected SharedAvatarDisplay _display;
    [Field] Text _name;
    [Field] Sound? _selectionSound;

    /// <summary>Hold the window back while the server is asked, and let it go again.</summary>
    public event Action? requestPause, releasePause;

    public int customizationId { get; private set; } = -1;
    public int slotId { get; private set; } = -1;

    protected TypeRow Look { get; private set; } = null!;

    public void initialize(TypeRow look)
    {
        (Look, customizationId, slotId) = (look, look.id, look.getInt("group"));
        // Needs the ids set just above, as the icon is chosen by customizationId.
        setIcon();
        Game.Me!.defaultRow.OnFrameAfterChange += Changed;
        slotUpdated();
    }

    public void tapEquip()
    {
        requestPause?.Invoke();
        handleEquipSelection();
    }

    protected void Release() => releasePause?.Invoke();

    protected virtual void setIcon() => _display.setAvatarAndFrame(customizationId, 0);

    protected virtual async void handleEquipSelection()
    {
        if (state is StateWaiting)
        {
            // Let go before the gifts open, so the pause doesn't last as long as that window.
            Release();
            await LookHints.OpenGifts();
            if (Exists(this))
                slotUpdated();
            return;
        }
        // A locked item shows its hint and then falls to the else below, which ends the pause.
        if (state is StateLocked)
            LookHints.Show(Look, Object);
        if (state is StateNotEquipped)
            Equip();
        else
            Release();
    }

    protected async void Equip()
    {
        // While this state lasts, Changed leaves the state alone, so a row change can't make the
        // item tappable before the reply.
        toState<StateLoading>();
        ServerRequest reply = await new ServerBase.CustomizationEquip(customizationId, slotId);
        // Comes before the check for existence, or the window would stay paused if the item were
        // destroyed meanwhile.
        Release();
        if (!Exists(this))
            return;
        // Leaves the loading state after a refusal too.
        slotUpdated();
        if (ModalMessage.TellsRefusal(reply))
            return;
        SoundPlayer.PlaySoundClip(_selectionSound);
        _ = _display.flashAvatarWhite();
    }

    protected void slotUpdated()
    {
        // Waiting implies not unlocked, so the item is greyed only when it is neither. A locked
        // one shows its description in place of its name.
        bool isUnlocked = Customizations.customizationUnlocked(customizationId), isWaiting = !isUnlocked && LookHints.IsWaiting(Look);
        _display.setAvatarLocked(!isUnlocked && !isWaiting);
        _name.Value = Look.getStringLocalized(isUnlocked || isWaiting ? "name" : "description");
        // What isn't unlocked shows only while its display_ml can be afforded.
        Object.Active = isUnlocked || Look.getVXM("display_ml").canAfford();
        toState(isWaiting ? typeof(StateWaiting) : !isUnlocked ? typeof(StateLocked)
            : Customizations.customizationEquipped(customizationId) ? typeof(StateEquipped) : typeof(StateNotEquipped));
    }

    void Changed(VexmorRow row)
    {
        setIcon();
        if (state is not StateLoading)
            slotUpdated();
    }

    protected override void OnDestroy()
    {
        Game.Me!.defaultRow.OnFrameAfterChange -= Changed;
        base.OnDestroy();
    }

    protected sealed class StateLocked : MonoState<VuzavoviCustomizationDisplay>;

    protected sealed class StateWaiting : MonoState<VuzavoviCustomizationDisplay>;

    protected sealed class StateEquipped : MonoState<VuzavoviCustomizationDisplay>;

    protected sealed class StateNotEquipped : MonoState<VuzavoviCustomizationDisplay>;

    protected sealed class StateLoading : MonoState<VuzavoviCustomizationDisplay>;
}
