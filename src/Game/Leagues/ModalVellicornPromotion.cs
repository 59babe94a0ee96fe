/*
 * Adds the new league's promotionPercentage to what the base shows, and another sound for the
 * turn. Make takes the new league first, unlike the one for a demotion, and both have the same
 * type.
 */
namespace Ridar;

/// <summary>The player has risen.</summary>
public sealed class ModalVellicornPromotion : ModalVellicornLeagueChange
{
    [Field] TextLocalized _playerPercentage;

    public static Task Make(TypeRow newLeague, TypeRow oldLeague, Action<ModalVellicornPromotion>? initialization = null,
        string prefabKey = "modal_vellicorn_promotion") => Make<ModalVellicornPromotion>(modal =>
    {
        (modal._new, modal._old) = (newLeague, oldLeague);
        initialization?.Invoke(modal);
    }, prefabKey);

    protected override string Turn => "kit/win";

    public override void make()
    {
        base.make();
        _playerPercentage.apply(League.promotionPercentage);
    }
}
