/*
 * Commands that claim, convert or synchronize rewards, currencies, collections and crafting. Most
 * of them pass their arguments straight to ServerCommand with a single callback. Some claims offer
 * two callbacks, which fill its before and after slots. The classes with additionalParameters
 * merge the caller's entries through Form and call syncRequest from their constructor.
 * CraftingRecipe also reports its result to analytics before it hands the reply on.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class CurrencySync(Reply? callback = null) : ServerCommand("CurrencySync", null, callback);

    public sealed class DailyLoginBonusClaim(Reply? callback = null) : ServerCommand("DailyLoginBonusClaim", null, callback);

    public sealed class LoginRewardsGroupSync(Reply? callback = null) : ServerCommand("LoginRewardsGroupSync", null, callback);

    public sealed class VipLevelUp(Reply? callback = null) : ServerCommand("VipLevelUp", null, callback);

    public sealed class PlayerMilestone(Reply? callback = null) : ServerCommand("PlayerMilestone", null, callback);

    /// <summary>
    /// The first callback fills the before slot and the second the after slot. A caller with a
    /// single positional callback therefore gets the before slot, unlike in the commands that have
    /// just one callback.
    /// </summary>
    public sealed class PayoutsMilestonesClaim(int payoutMilestonesId, int claimTarget, Reply? before = null, Reply? after = null)
        : ServerCommand("PayoutsMilestonesClaim", before, after, ("payoutMilestonesId", payoutMilestonesId), ("claimTarget", claimTarget));

    public sealed class PayoutsTimedClaim(int payoutTimedId, Reply? before = null, Reply? after = null)
        : ServerCommand("PayoutsTimedClaim", before, after, ("payoutTimedId", payoutTimedId));

    /// <summary>
    /// The two ids differ by one letter and are both ints, so the compiler won't notice when they
    /// are swapped; named arguments help at the call.
    /// </summary>
    public sealed class ExchangesComplete(int exchangesTypeId, int exchangeTypeId, bool exchangeAllAvailable, Reply? before = null, Reply? after = null)
        : ServerCommand("ExchangesComplete", before, after, ("exchangesTypeId", exchangesTypeId), ("exchangeTypeId", exchangeTypeId),
            ("exchangeAllAvailable", exchangeAllAvailable));

    public sealed class ConvertItems(int conversionId, Reply? callback = null)
        : ServerCommand("ConvertItems", null, callback, ("conversionId", conversionId));

    public sealed class PlayerConversionClaim(int conversionId, Reply? callback = null)
        : ServerCommand("PlayerConversionClaim", null, callback, ("conversionId", conversionId));

    public sealed class CraftingRecipe(int craftingRecipeId, Reply? callback, bool craftAll)
        : ServerCommand("CraftingRecipe", null, request =>
        {
            /// <summary>
            /// Logged for successful requests alone, with the payout read from the reply as the
            /// deltas, so a refused recipe leaves no craftItem event.
            /// </summary>
            if (request.wasSuccessful)
                AnalyticsManager.LogEvent("craftItem", new Map { ["craftingRecipeId"] = Values.Text(craftingRecipeId) }.AnalyticsDeltas(Helpers.ServerRequestPayout(request)));
            /// <summary>
            /// Called for failures as well, so the callback has to look at wasSuccessful itself.
            /// </summary>
            callback?.Invoke(request);
        }, ("craftingRecipeId", craftingRecipeId), ("craftAll", craftAll));

    public sealed class CollectionsConvert(int collectionConversionType, Reply? callback = null)
        : ServerCommand("CollectionsConvert", null, callback, ("collectionConversionType", collectionConversionType));

    public sealed class CollectionsItemScrap(int eventType, Reply? callback = null)
        : ServerCommand("CollectionsItemScrap", null, callback, ("eventType", eventType));

    /// <summary>
    /// The groupId argument travels as collectionGroupType; CollectionsComplete uses collectionType
    /// for its own id.
    /// </summary>
    public sealed class CollectionsGroupClaim(int groupId, Reply? callback = null)
        : ServerCommand("CollectionsGroupClaim", null, callback, ("collectionGroupType", groupId));

    public sealed class CollectionsComplete(int collectionType, Reply? callback = null)
        : ServerCommand("CollectionsComplete", null, callback, ("collectionType", collectionType));

    public sealed class WorkersComplete(int workerId, Reply? callback = null)
        : ServerCommand("WorkersComplete", null, callback, ("workerId", workerId));

    /// <summary>
    /// Keys and amounts both become text, so { 3: 500 } is sent as "3" with "500". The conversion
    /// runs before the base constructor, and a null map throws there, before any request exists.
    /// </summary>
    public sealed class CurrencyTopUp(Dictionary<int, int> map, Reply? callback = null)
        : ServerCommand("CurrencyTopUp", null, callback, ("map", map.ToDictionary(e => Values.Text(e.Key), e => Values.Text(e.Value))));

    public sealed class LoginRewardsGroupClaim2 : ServerCommand
    {
        /// <summary>
        /// Here after comes before before in the parameter list, the reverse of
        /// PayoutsMilestonesClaim. A positional callback lands in the after slot.
        /// </summary>
        public LoginRewardsGroupClaim2(int rowId, Reply? after = null, Reply? before = null, Dictionary<string, string>? additionalParameters = null) =>
            syncRequest("LoginRewardsGroupClaim2", before, after, Form(additionalParameters, ("row_id", rowId)));
    }

    public sealed class RewardMilestonesClaim : ServerCommand
    {
        /// <summary>
        /// The list goes as one string with a comma and a space between the ids, so 4 and 9 become
        /// "4, 9". BucketTestingUpdate joins its list without the space.
        /// </summary>
        public RewardMilestonesClaim(List<int> rewardMilestoneTypes, int target, Reply? callback = null, Dictionary<string, string>? additionalParameters = null) =>
            syncRequest("RewardMilestonesClaim", null, callback,
                Form(additionalParameters, ("rewardMilestoneType", string.Join(", ", rewardMilestoneTypes)), ("claimTarget", target)));
    }

    public sealed class ItemConversionsRunGroup : ServerCommand
    {
        public ItemConversionsRunGroup(int conversionGroupId, Reply? callback, bool getGroupInfo, bool mergePayouts, Dictionary<string, string>? additionalParameters = null)
        {
            // mergePayouts is sent whether true or false, in contrast to groupInfo below, which is
            // a key that appears on request.
            Dictionary<string, string> form = Form(additionalParameters, ("conversionGroupId", conversionGroupId), ("mergePayouts", mergePayouts));
            // Set after Form has merged the entries, so it replaces a groupInfo that the caller
            // may have put in additionalParameters.
            if (getGroupInfo)
                form["groupInfo"] = "1";
            syncRequest("ItemConversionsRunGroup", null, callback, form);
        }
    }

    public sealed class WorkersBegin(WorkersBegin.Reference reference, int whichId, string targetRowKey, Reply? callback = null)
        : ServerCommand("WorkersBegin", null, callback, ("reference", reference), ("whichId", whichId), ("targetRowKey", targetRowKey))
    {
        /// <summary>
        /// The numbers are written out so that adding or reordering members doesn't shift the
        /// existing values.
        /// </summary>
        public enum Reference { Any = 0, Specific = 1 }
    }
}
