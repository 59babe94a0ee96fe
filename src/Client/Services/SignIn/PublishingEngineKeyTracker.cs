namespace Ridar;

/// <summary>Tells the server by which accounts of other platforms the player can be reached. The callback comes whatever it says to them.</summary>
public sealed class PublishingEngineKeyTracker
{
    sealed class PESaveKeys(string payload, Reply callback) : ServerBase.ServerCommand("PESaveKeys", null, callback, ("payload", payload));

    public PublishingEngineKeyTracker(Action? callback = null)
    {
        Map keys = [];
        if (PublishingEngine.Accounts.LoggedIn(PublishingEngine.AuthenticationPlatform.Facebook) is { } account)
            (keys["fb_token"], keys["fb_uid"]) = (account.Key, account.Id);
        if (MaxWrapper.Instance is { State: MaxWrapper.ZiviziDirerState.Connected, ZiviziDirerUserId: var partner })
            keys["zivizidirer_id"] = partner;
        _ = new PESaveKeys(Helpers.Base64Encode(Json.Write(keys)), _ => callback?.Invoke());
    }
}
