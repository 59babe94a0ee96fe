/*
 * Shows one offer window at a time inside a holder and steps between the items that are available.
 * Make stores the items and the current one, which make() relies on to host the first window. Step
 * looks for the next available item, and displayItem either enables its window again from
 * _createdModals or has Host create it. Closing a hosted window closes the carousel, and its
 * destruction has the lobby's carousel go through its offers again.
 */
namespace Ridar;

/// <summary>
/// Holds the windows of the offers that the lobby shows: the one that was tapped, and the others, which arrows lead to. Each is made
/// when it is looked at first. It closes with any of them.
/// </summary>
public sealed class ModalRollCallCarousel : MonoModal
{
    [Field] SceneObject _modalHolder, _leftArrow, _rightArrow;

    readonly Dictionary<RollCallCarousel.RollCallItem, MonoModal> _createdModals = [];
    IReadOnlyList<RollCallCarousel.RollCallItem> _rollCallItems = [];
    RollCallCarousel.RollCallItem _currentItem = null!;

    public static Task Make(IReadOnlyList<RollCallCarousel.RollCallItem> items, RollCallCarousel.RollCallItem current, Action<ModalRollCallCarousel>? initialization = null,
        string prefabKey = "modal_roll_call_carousel") => Make<ModalRollCallCarousel>(modal =>
    {
        (modal._rollCallItems, modal._currentItem) = (items, current);
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        ShowArrows();
        // One available item is enough to stay open; the current one is hosted even if it isn't
        // that one.
        if (_rollCallItems.Any(static item => item.isAvailable()))
            Host(_currentItem);
        else
            close();
    }

    public void tapRightButton() => Step(1);

    public void tapLeftButton() => Step(-1);

    void Step(int by)
    {
        int at = 0, count = _rollCallItems.Count;
        while (at < count && _rollCallItems[at] != _currentItem)
            at++;
        // Stops short of a full round, so the current item isn't tried again. Adding count * count
        // keeps the index from going negative: with 4 items, at 0 and stepping by -1, (0 - 1 + 16)
        // % 4 gives 3.
        for (int i = 1; i < count; i++)
            if (_rollCallItems[(at + i * by + count * count) % count] is var next && next.isAvailable())
            {
                displayItem(next);
                return;
            }
        ShowArrows();
    }

    void displayItem(RollCallCarousel.RollCallItem item)
    {
        _createdModals.GetValueOrDefault(_currentItem)?.disableModal();
        _currentItem = item;
        if (!_createdModals.TryGetValue(item, out MonoModal? modal))
        {
            Host(item);
            return;
        }
        modal.enableModal();
        (modal as MonoModalAnimated)?.playIntro();
    }

    void Host(RollCallCarousel.RollCallItem item) => MonoModal.Make(modal =>
    {
        _createdModals[item] = modal;
        (modal as IRollCallModal)?.setRollCallData(item.typeRow.id, item.data, Constants.RollCallLocations.Carousel);
        (modal as AbstractModalLTO)?.SetCarouselBool(true);
        modal.onClose += close;
    }, item.prefabKey, modal =>
    {
        // By the time the window is ready the carousel may have closed, and then it must not be
        // moved into the holder.
        if (IsClosed || modal.Object.IsDestroyed)
            return;
        if (modal.blocker is { } shade)
        {
            shade.Enabled = false; // this window has one
            shade.blocker?.Destroy();
        }
        modal.Object.SetParent(_modalHolder);
        modal.Object.Stretch();
    });

    void ShowArrows() => _leftArrow.Active = _rightArrow.Active = _rollCallItems.Count(static item => item.isAvailable()) > 1;

    protected override void OnDestroy()
    {
        RollCallCarousel.IterateThroughActiveRollCalls();
        base.OnDestroy();
    }
}
