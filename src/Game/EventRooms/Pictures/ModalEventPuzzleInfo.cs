/*
 * Opens on the tab of the event's current picture. make looks up the picture group and theme, then
 * setUp gives each tab the child at its own index and selects the current one. tapPuzzleIcon puts
 * the selected tab's picture, payout and season points on show. A tapped piece leads to
 * CheckComplete, which celebrates a finished picture and then runs setUp again.
 */
namespace Ridar;

/// <summary>The pictures of an event, from bronze to diamond: what each needs and pays. In the present one players may put jokers.</summary>
public sealed class ModalEventPuzzleInfo : MonoModalAnimated
{
    /// <summary>Of those that a bingo's points are told for.</summary>
    const int MostCards = 4;

    [Field] Text _name;

    /// <summary>For the logo that the event's theme may have in place of its name.</summary>
    [Field] SceneObject _logoHolder;
    [Field] PuzzleDisplay _puzzle;
    [Field] SharedTabGroup _tabGroup;
    [Field] List<SharedTab> _tabs;
    [Field] MLDisplay _payout;
    [Field] Text _seasonPoints;

    ExchangeNode _room = null!, _group = null!;

    static int BestBoost =>
        TypeSelect.Select("bingo_room_boosts")!.rows.Max(static boost => boost.getInt(Helpers.settingBool("4_card_multiplier_enabled") ? "4_card_item_multiplier" : "multiplier"));

    public static Task Make(ExchangeNode eventGroup) => Make<ModalEventPuzzleInfo>(modal => modal._room = eventGroup, "modal_event_puzzle_info");

    public override void make()
    {
        base.make();
        _group = EventPuzzles.GroupOf(_room)!;
        TypeRow theme = Helpers.EventTheme(_room.typeRow)!;
        _name.Value = new StringLocalized(theme.getString("name")).value;
        // The text name is hidden only if the logo was really created; a prefab that yields null
        // leaves the name on show.
        if (theme.hasColumn("puzzle_logo") && theme.getString("puzzle_logo") is { Length: > 0 } logo)
            _name.Object.Active = Helpers.CreatePrefab(logo, _logoHolder) == null;
        _puzzle.afterPuzzlePieceTapped += CheckComplete;
        _tabGroup.initialize();
        setUp();
    }

    void setUp()
    {
        for (int i = 0; i < _tabs.Count; i++)
            _tabs[i].Get<VuzavoviPuzzlePrestigeProgress>()!.initialize(_group.children[i]);
        _tabs[Current.siblingIndex].selectTab();
    }

    ExchangeNode Current => EventPuzzles.Current(_room)!;

    public void tapPuzzleIcon()
    {
        // FindIndex gives -1 when no tab is on, which fails the pattern, so nothing is shown.
        if (_tabs.FindIndex(static tab => tab.IsOn) is >= 0 and var index && _group != null)
            Show(_group.children[index]);
    }

    void Show(ExchangeNode picture)
    {
        // Jokers can go only into the current picture; the others are there to look at.
        _puzzle.allowWildSpending = picture == Current;
        _puzzle.setPuzzle(picture);
        _payout.fillDisplay(EventPuzzles.PayoutOf(picture));
        // No payout counts as 0, and 0 hides the points with their parent.
        double points = RunningSeason.PayoutPerBingo(RuleWorld.Instance, picture.typeRow.getFloat("payout_multiplier"), MostCards, BestBoost)?.target() ?? 0;
        _seasonPoints.Object.Parent!.Active = points > 0;
        _seasonPoints.Value = new StringLocalized("Up to {0}", Helpers.Number(points)).value;
    }

    /// <summary>The last joker may have made it complete.</summary>
    async void CheckComplete()
    {
        await Await.Callback(Game.WaitTillEndOfFrame);
        // A celebration that is already open stops a second one when several pieces are tapped
        // quickly.
        if (IsClosed || OpenModals.OfType<ModalEventPuzzleComplete>().Any() || !Current.isClaimable())
            return;
        await ModalEventPuzzleComplete.Make(_room);
        if (!IsClosed)
            setUp();
    }
}
