/*
 * Turns a wild card into a chosen card after a yes. Make() stores the card and the flight's target
 * before make() displays the card. tapYes() asks the server, and on success flies the wild card to
 * the target, raises OnCardConverted on arrival and closes the window last.
 */
namespace Ridar;

/// <summary>Asks whether a wild card is to become the card that the album lacks there, and lets it fly to its place.</summary>
public sealed class ModalConvertWildCard : MonoModal
{
    const float FadeTime = 0.4f, FlightTime = 0.75f, OutTime = 0.3f;

    [Field] VuzavoviEventHyperFrameDetails _card;
    [Field] SceneObject _wildCard;
    [Field] Group _wildCardCanvas;

    TypeRow _collectibleTypeRow = null!;
    SceneObject _targetTransform = null!;

    public event Action? OnCardConverted;

    /// <param name="target">Where the wild card flies to.</param>
    public static Task Make(TypeRow card, SceneObject target, Action<ModalConvertWildCard>? initialization = null,
        string prefabKey = "modal_convert_wild_card") => Make<ModalConvertWildCard>(modal =>
    {
        (modal._collectibleTypeRow, modal._targetTransform) = (card, target);
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        _card.setCollectable(_collectibleTypeRow, allowUnlock: false);
        _card.show(owned: true);
    }

    public async void tapYes()
    {
        interactabilityPause(0); // whatever the server says, the window goes
        ServerRequest reply = await new Server.ExpirablesWildCard(_collectibleTypeRow.table.name, _collectibleTypeRow.id);
        // The window may have been closed while the server was answering.
        if (IsClosed)
            return;
        if (ModalMessage.TellsRefusal(reply))
        {
            close();
            return;
        }
        // Taken out of the window's canvas, because the whole window fades to 0 while this card
        // has to stay visible for its flight.
        _wildCard.SetCanvasLayer(CanvasManager.Layer.TopMost, worldPositionStays: true);
        _ = new Sequence().Owner(this).Append(rootCanvasGroup.FadeTo(0, FadeTime)).AppendSound("kit/whoosh")
            .Append(ABAnimation.bezierTweenTransform(_wildCard, FlightTime, _targetTransform, 0.2f, 0.81f, 0.82f, 0.82f))
            .Append(() => OnCardConverted?.Invoke()).Append(_wildCardCanvas.FadeTo(0, OutTime)).Append(close);
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        // On another layer the card doesn't go with the window, so it is destroyed here, also when
        // the flight was cut short.
        if (Exists(_wildCard))
            _wildCard.Destroy();
        base.OnDestroy();
    }
}
