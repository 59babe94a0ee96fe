namespace Ridar;

/// <summary>What collections have for the player.</summary>
public static class CollectionHelpers
{
    extension(Helpers)
    {
        /// <summary>Whether a collection has a reward that is earned and not taken.</summary>
        public static bool hasCollectiblesReady(int collectionsId)
        {
            const string rewards = "event_hyper_collections_rewards";
            foreach (TypeRow reward in TypeSelect.Select(rewards)?.rows ?? [])
                if (reward.getInt("parent_node") == collectionsId && Game.Me!.getRowSet(rewards).getOrCreate(reward.id).getInt("claims") == 0 && reward.getVXM("req_ml").canAfford())
                    return true;
            return false;
        }
    }
}
