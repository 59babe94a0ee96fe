/*
 * Commands around the session: the player's record, design tables, settings, translations,
 * segments and cloud copies of the player's data. The simple ones give ServerCommand a name and
 * form entries. GetMe, TypesGetCachable, CloudSave and CloudLoad call softSyncRequest instead,
 * which also takes the choice of sending waiting events along and the queue and batch behaviour.
 * GetMe and CloudLoad act on the reply before they pass it to the caller. The two cloud commands
 * may finish without a request, so their callbacks must accept null.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class LogAdvertisingId(string advertisingId, Reply? callback = null)
        : ServerCommand("LogAdvertisingId", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable, callback, ("adId", advertisingId));

    public sealed class TypesRequest(string table, int typeId, Reply? callback = null)
        : ServerCommand("TypesRequest", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable, callback, ("table", table), ("typeId", typeId));

    public sealed class LocalizationTranslations(string language, string hash, Reply? callback = null)
        : ServerCommand("LocalizationTranslations", null, callback, ("language", language), ("hash", hash));

    /// <summary>
    /// Queued and batchable, so the server may learn of the language later than the call.
    /// </summary>
    public sealed class LangSet(string lang, Reply? callback = null)
        : ServerCommand("LangSet", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable, callback, ("lang", lang));

    public sealed class AssetBundlesInvoked(int invokedId, Reply? callback = null)
        : ServerCommand("AssetBundlesInvoked", null, callback, ("assetBundleInvocationType", invokedId));

    public sealed class AssetBundlesInvokerExpired(Reply? callback = null) : ServerCommand("AssetBundlesInvokerExpired", null, callback);

    public sealed class FetchObject(string id, string type, Reply? callback = null)
        : ServerCommand("FetchObject", null, callback, ("id", id), ("type", type));

    public sealed class VexmorBank(string bank, Reply? callback = null) : ServerCommand("VexmorBank", null, callback, ("bank", bank));

    public sealed class ContentAlarm(int alarmId, Reply? callback = null)
        : ServerCommand("ContentAlarm", null, callback, ("contentAlarmType", alarmId));

    public sealed class ChatKeyReset(Reply? callback = null) : ServerCommand("ChatKeyReset", null, callback);

    public sealed class ClearCache(string version, Reply? callback = null) : ServerCommand("ClearCache", null, callback, ("version", version));

    public sealed class Null(Reply? callback = null) : ServerCommand("Null", null, callback);

    public sealed class SettingPersonal(string flag, string value, Reply? callback = null)
        : ServerCommand("SettingPersonal", null, callback, ("flag", flag), ("value", value));

    public sealed class SettingUser(string flag, string value, Reply? callback = null)
        : ServerCommand("SettingUser", null, callback, ("flag", flag), ("value", value));

    /// <summary>The player's own record. Every reply brings the A/B overrides up to date and tells <see cref="OnAfterGetMe"/>.</summary>
    public sealed class GetMe : ServerCommand
    {
        /// <summary>
        /// DoNotBatch keeps this request apart from others, although it waits in the queue. With
        /// sendVexmorEvents false, the waiting events are not asked to go along.
        /// </summary>
        public GetMe(Reply? callback = null, bool sendVexmorEvents = true) =>
            softSyncRequest("GetMe", null, request =>
            {
                // Comes first so that the listeners of OnAfterGetMe and the callback already work
                // with the updated overrides.
                BucketTesting.AfterGetMe();
                OnAfterGetMe?.Invoke();
                // Skipped while the game is still starting, and also when there is no player.
                if (BootStrap.Complete)
                    Game.Me?.attachAnalyticsEvents(); // somebody else has signed in
                // Last on purpose: whoever asked for the record sees it after the shared steps
                // above are done.
                callback?.Invoke(request);
            }, null, sendVexmorEvents, ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.DoNotBatch);
    }

    /// <summary>Asks for the design tables whose hashes are no longer the server's.</summary>
    public sealed class TypesGetCachable : ServerCommand
    {
        public TypesGetCachable(IEnumerable<KeyValuePair<string, string?>> cacheMap, Reply? callback = null)
        {
            Dictionary<string, string> form = [];
            // A table named items becomes the key items_hash. A null hash still makes an entry, so
            // the table is named in the request even when there is no hash for it. A table listed
            // twice keeps its last hash.
            foreach ((string table, string? hash) in cacheMap)
                form[$"{table}_hash"] = hash ?? "";
            softSyncRequest("TypesGetCachable", null, callback, form, true, ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable);
        }
    }

    /// <summary>
    /// The names are joined with a bare comma, so a and b go as "a,b"; a name that contains a comma
    /// could not be told apart.
    /// </summary>
    public sealed class BucketTestingUpdate(List<string> dirty, Reply? callback = null)
        : ServerCommand("BucketTestingUpdate", null, callback, ("data", string.Join(',', dirty)));

    public sealed class SegmentationsGroupsUpdate(string segmentGroupId, string segmentId)
        : ServerCommand("SegmentationsGroupUpdate", null, null, ("segmentId", segmentId), ("segmentGroupId", segmentGroupId));

    /// <summary>Carries nothing but the events that wait for a request.</summary>
    public sealed class EmptyRequest() : ServerCommand("EmptyRequest", null, null);

    /// <summary>Sends the device's own data to the server, where the build wants that; otherwise calls back at once, with null.</summary>
    public sealed class CloudSave : ServerCommand
    {
        public CloudSave(Action<ServerRequest?>? callback = null)
        {
            // Both conditions must hold: saving is enabled and there is device data. Otherwise the
            // constructor ends without a request.
            if (!VexmorWrite.CloudSaveEnabled || Game.DeviceMe is not { } player)
            {
                callback?.Invoke(null);
                return;
            }
            // The data is written as JSON and then compressed into the blob. The time is UTC from
            // the game's clock provider, so a replaced provider also decides what is sent here.
            softSyncRequest("CloudSave", null, callback, Form(null, ("sequence", player.getInt("cloud_save_sequence")),
                ("blob", Helpers.CompressString(Json.Write(player.nativeData))), ("time", Clock.Provider.GetUtcNow().UtcDateTime)), true,
                ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable);
        }
    }

    /// <summary>Takes the player's data back from the server; without a network it calls back at once, with null.</summary>
    public sealed class CloudLoad : ServerCommand
    {
        public CloudLoad(Action<ServerRequest?>? callback = null)
        {
            // The player is captured here, and the reply writes to that same object even if
            // Game.Me has changed in the meantime.
            if (!Helpers.InternetAvailable || Game.Me is not { } player)
            {
                callback?.Invoke(null);
                return;
            }
            softSyncRequest("CloudLoad", null, request =>
            {
                string blob = Values.Text(request.parsed?.GetValueOrDefault("blob"));
                // The blob may be compressed or plain: when DecompressString gives null, the text
                // itself is parsed. The player's data is replaced as a whole, not merged, and
                // stays untouched when the request failed or the text is no map.
                if (request.wasSuccessful && Json.ParseMap(Helpers.DecompressString(blob) ?? blob) is { } data)
                    player.nativeData = data;
                // Comes after the data is replaced, so the callback can read the loaded values
                // from the player.
                callback?.Invoke(request);
            }, Form(null, ("sequence", player.getInt("cs_seq"))), true, ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable);
        }
    }
}
