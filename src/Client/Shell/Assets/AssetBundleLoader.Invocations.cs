/*
 * Queues the prefabs of all due rows in the constructor, then opens them one at a time: doNext
 * subscribes itself to each window's onClose, so closing one brings the next. The callback runs
 * once the queue is empty, which is during construction when nothing is due.
 */
namespace Ridar;

public static partial class AssetBundleLoader
{
    /// <summary>Shows what the table "asset_bundle_invocations" plans for a place in the game, one window after the other, and then calls back.</summary>
    public sealed class Invocations
    {
        readonly Queue<object?> _prefabs = [];
        readonly Action? _callback;

        public Invocations(string placement, Action? callback)
        {
            _callback = callback;
            foreach (TypeRow row in TypeSelect.Select("asset_bundle_invocations")?.where("placement", "=", placement).rows ?? [])
                if (row.getInt("start_time") < ServerTime.Now && IsDue(row))
                {
                    // Reported when queued, before the window is shown.
                    _ = new ServerBase.AssetBundlesInvoked(row.id);
                    _prefabs.Enqueue(row.getRaw("prefab"));
                }
            doNext();
        }

        static bool IsDue(TypeRow row)
        {
            string counter = $"abi_{row.getString("unique_name")}";
            VexmorRow personal = Game.Me!.personal;
            // An end_time of 0 means the row never ends.
            if (row.getInt("end_time") is not 0 and var end && ServerTime.Now >= end)
            {
                if (personal.getInt($"{counter}_exp") is not 0 and var expiry && expiry < ServerTime.Now)
                    _ = new ServerBase.AssetBundlesInvokerExpired();
                return false;
            }
            // An anti-requirement blocks the row once it is met; "[]" stands for none and is let
            // through without evaluating it.
            return personal.getInt(counter) < row.getInt("max_invokes") && row.getVXM("req_ml").canAfford() &&
                (row.getString("anti_req_ml") == "[]" || !row.getVXM("anti_req_ml").canAfford());
        }

        async void doNext()
        {
            if (!_prefabs.TryDequeue(out object? prefab))
            {
                _callback?.Invoke();
                return;
            }
            await Helpers.Fetch<Template>(prefab);
            if (Helpers.CreateSceneObject(prefab, Scene.Root)?.Get<MonoModal>() is not { } modal)
            {
                // A prefab that yields no MonoModal has no onClose to wait for, so the queue moves
                // on itself.
                doNext();
                return;
            }
            modal.onClose += doNext;
            modal.make();
        }
    }
}
