/*
 * Shows the player's blocked users in pages. populateTray rebuilds the current page from the
 * blocked_users rows when the window opens, when a page is turned and after somebody is unblocked.
 * The list and the page count are worked out anew at each use, so only _currentPage has to be kept
 * in range.
 */
namespace Ridar;

/// <summary>Whom the player has blocked, the latest first, page by page.</summary>
public sealed class ModalBlockedUsers : MonoModalAnimated
{
    [Field] int countPerPage = 4;
    [Field] MonoTray2 _tray;
    [Field] Button _reverse, _forward;
    [Field] Group _paginationArea;
    [Field] Text _pageCounter;

    int _currentPage;

    public static Task Make(Action<ModalBlockedUsers>? initialization = null, string prefabKey = "modal_blocked_users") => Make<ModalBlockedUsers>(initialization, prefabKey);

    static List<string> Blocked => [.. Game.Me!.getRowSet("blocked_users").Select(static row => row.getString("userid")).Reverse()];

    /// <summary>
    /// Rounds up: 9 users at 4 per page give (9 + 3) / 4 = 3 pages, and none give 0.
    /// </summary>
    int Pages => (Blocked.Count + countPerPage - 1) / countPerPage;

    public override void make()
    {
        base.make();
        populateTray();
    }

    public void tapPageForward() => Turn(1);

    public void tapPageReverse() => Turn(-1);

    void Turn(int by)
    {
        if (_currentPage + by < 0 || _currentPage + by >= Pages)
            return;
        _currentPage += by;
        populateTray();
    }

    void populateTray()
    {
        // The answer to an unblocking can arrive after the window was closed.
        if (IsClosed)
            return;
        _tray.clear();
        List<string> blocked = Blocked;
        if (blocked.Count == 0)
        {
            toState<StateEmpty>();
            return;
        }
        toState<StateFull>();
        _currentPage = Math.Min(_currentPage, Pages - 1); // the last one of the last page may be free again
        List<string> page = [.. blocked.Skip(_currentPage * countPerPage).Take(countPerPage)];
        _paginationArea.Interactable = false;
        // Paging stays off until each item of the page has reported its load. The page has at
        // least one item here, as the empty list has returned above.
        var loaded = new Threader((uint)page.Count, () => _paginationArea.Interactable = true);
        _tray.fillWith<VuzavoviBlockedUser, string>(page, (item, id) =>
        {
            // The handlers are attached before initialize, which sends the request that ends in
            // onUserLoadComplete.
            item.OnUserUnblocked += populateTray;
            item.onUserLoadComplete += () => loaded.release();
            item.initialize(id);
        });
        _paginationArea.Object.Active = blocked.Count > countPerPage;
        _pageCounter.Value = $"{Helpers.Number(_currentPage + 1)} / {Helpers.Number(Pages)}";
        (_reverse.Interactable, _forward.Interactable) = (_currentPage > 0, _currentPage + 1 < Pages);
    }

    sealed class StateEmpty : MonoState<ModalBlockedUsers>;

    sealed class StateFull : MonoState<ModalBlockedUsers>;
}
