/*
 * Decides for each token of the payout whether and where it is listed, and which displays follow
 * the claim. InitializeDisplays queues the displays, sorts the tokens into nodes by kind and has
 * List make the items. Those end up in two lists that the claim treats differently: _miscVuzavovis
 * fly to a counter, _cardPackVuzavovis only animate out. make later reads the same lists and the
 * queue to choose between intro, immediate claim and closing.
 */
namespace Ridar;

public partial class ModalItemsReceived
{
    /// <summary>Lists what there is to take, and queues what follows.</summary>
    void InitializeDisplays(VexmorML bonus)
    {
        IReadOnlyList<IFollowsRewards> features = [.. Features.Of<IFollowsRewards>().OrderBy(static feature => feature.order)];
        foreach (IFollowsRewards feature in features)
            if (feature.Follow(this, payout, doNext) is { } display)
                _displays.Enqueue(display);
        // Behind the features' own, since an extra display closes the window in the end.
        foreach (IMIRDisplay display in extraDisplays)
            _displays.Enqueue(display);

        VexmorMLNode main = VexmorML.Make("[]"), packs = VexmorML.Make("[]"), vip = VexmorML.Make("[]"), drawn = VexmorML.Make("[]");
        // A token that Draw accepts is left out itself, as the row it came from is listed in its
        // place. Where ListFor gives null, the token isn't listed at all.
        foreach (VexmorML token in payout.tokens)
            if (token is VexmorMLLeaf { hasDisplay: true } leaf)
                (Draw(leaf, drawn) ? null : ListFor(leaf))?.merge(leaf);
        main.merge(drawn);

        _itemsReceivedDisplay.initialize(Merged(main, packs, vip), bonus);
        List(main, _miscVuzavovis);
        // Burst takes the banner off again before the item flies.
        foreach (VuzavoviMLToken item in List(bonus, _miscVuzavovis))
            item.enableBanner(true);
        List(vip, _miscVuzavovis);
        List(packs, _cardPackVuzavovis);

        VexmorMLNode? ListFor(VexmorMLLeaf leaf)
        {
            RewardPlace place = PlaceOf(leaf);
            if (place == RewardPlace.Opens)
                return packs;
            if (place == RewardPlace.Shown)
                return null;
            if (leaf is not VexmorMLLeafCell cell)
                return main;
            if (Helpers.settingListString("payout_rowset_filter").Contains(cell.rowSet))
            {
                // Nothing of this token is listed, so without the flag make could close the window
                // at once when the payout holds nothing else.
                _retainWithNoTokens = true;
                return null;
            }
            if (cell.rowSet != "currencies")
                return main;
            if (Values.IntOrZero(cell.rowKey) == Constants.Currencies.WeeklyMissionPoints || Helpers.GetSprite(cell) is null or "")
                return null;
            // Added up over all cells, so that a later coin doesn't clear what earlier points have
            // set.
            _hasVipPoints |= IsVipPoints(cell);
            return IsVipPoints(cell) ? vip : main;
        }
    }

    /// <summary>A season's grand prize has one show for all that is in it.</summary>
    RewardPlace PlaceOf(VexmorMLLeaf leaf) => Features.Of<IFollowsRewards>().Select(feature => feature.PlaceOf(leaf, isSeasonReward ? VexmorML.Make("[]") : payout))
        .FirstOrDefault(static place => place != RewardPlace.Flies);

    /// <summary>What came out of a random payout is shown as that, where its row says so.</summary>
    static bool Draw(VexmorMLLeaf leaf, VexmorMLNode drawn)
    {
        if (!leaf.data.TryGetValue("payouts_random_id", out object? id) || TypeSelect.Select("payouts_random", id)?.getBool("mir_display_merge") != true)
            return false;
        // The target becomes a whole number: 4.6 gives 5, while a half goes to the even neighbour,
        // so 2.5 gives 2.
        drawn.merge(VexmorML.Make(new List<object?> { new Map { ["type"] = "payouts_random", ["id"] = id, ["target"] = Math.Round(leaf.target()) } }));
        return true;
    }

    /// <summary>Adds an item for each token, as far as the display makes one.</summary>
    List<VuzavoviMLToken> List(VexmorML things, List<VuzavoviMLToken> items)
    {
        MLDisplay display = _itemsReceivedDisplay.payoutDisplay;
        // New items come after those already there, so with 3 before and 2 made, skipping 3 leaves
        // just the new ones.
        int before = display.chicklets.Count;
        display.show(things, clearChildren: false);
        List<VuzavoviMLToken> made = [.. display.chicklets.Skip(before).Select(static item => item.Get<VuzavoviMLToken>()!)];
        items.AddRange(made);
        return made;
    }

    static VexmorMLNode Merged(params ReadOnlySpan<VexmorMLNode> payouts)
    {
        // Collects into a node of its own, because the caller still lists main, packs and vip
        // separately afterwards.
        VexmorMLNode all = VexmorML.Make("[]");
        foreach (VexmorMLNode payout in payouts)
            all.merge(payout);
        return all;
    }
}
