using System.Globalization;
using Unlocks = Common.Constants.ExchangeNodeIds.FeatureUnlocks;

namespace Ridar;

/// <summary>
/// Where links, push messages and news lead to. Of several things that one names, the first of these comes first, and the next when the
/// player is free again. Windows that may be opened by name stand in the table "link_windows".
/// </summary>
public sealed class ZEMBDeepLink : DeepLinkManager
{
    public const string PushPromptDeepLinkKey = "brazePushPrompt", BonusCodeDeepLinkKey = "bonusCode", BingoPassKey = "bingoPass",
        MiniGameKey = "miniGame", HyperMetaGameKey = "hyperMetaModal", SkelpinGameKey = "skelpinModal", TestDeepLinkKey = "testDeepLink", ActiveEventKey = "active";

    const string Race = "The great race";

    static readonly string[] _windows = [OpenModalKey, MiniGameKey, BingoPassKey, HyperMetaGameKey, SkelpinGameKey];

    /// <summary>What can be acted on, in its order.</summary>
    static readonly string[] _keys = [PushPromptDeepLinkKey, BonusCodeDeepLinkKey, OpenModalKey, BingoPassKey, MiniGameKey, SkelpinGameKey];

    /// <summary>The window that was opened last, and until it is closed.</summary>
    MonoModal? _window;
    Task _shown = Task.CompletedTask;

    public override bool isWaiting
    {
        get
        {
            foreach (string key in _keys)
                if (RunParameters.All.ContainsKey(key))
                    return !MonoModal.OpenModals.Contains(_window);
            return false;
        }
    }

    /// <summary>Nothing breaks into a round, a lesson, what waits on arrival, a reward, or a question that is put to the player.</summary>
    public override bool isPlayerFree => BootStrap.Complete && Game.Me != null && !Game.sessionExpired && !Game.maintenanceMode &&
        Game.CurrentContext is Constants.Contexts.Lobby or Constants.Contexts.Pregame && Context.Get<ZEMBContext>() is { isContextUnloading: false } &&
        Context.Get<ContextQueue>() is null or { completed: true } && ZEMBTutorials.ActiveTutorial == null && !SharedLoadingScreenController.hasOpenScreen &&
        !MonoShared.AreUpdatesPaused && MonoModal.OpenModals.LastOrDefault() is { isInteractable: true } and not (ModalInPlaceOf or ModalItemsReceived or ModalBadgeUp);

    /// <summary>What the launch has named and nobody has opened.</summary>
    public static Map getUnresolvedLaunchModals() =>
        _windows.Where(static key => RunParameters.LaunchParam(key) is { Length: > 0 }).ToDictionary(static key => key, static key => (object?)RunParameters.LaunchParam(key));

    /// <summary>Acts on it, until the player has seen that.</summary>
    public static async Task Lead(Map parameters)
    {
        if (Instance is not ZEMBDeepLink links)
            return;
        await links.Follow(parameters);
        await links._shown;
    }

    protected override void onRunParameters(Map parameters)
    {
        if (Array.Find(_keys, parameters.ContainsKey) is { } key)
        {
            RunParameters.RemoveParam(key);
            SharedChatContainer.Instance.hideChat(); // it would hide what opens
            Act(key, Values.Text(parameters[key]));
        }
        else if (parameters.ContainsKey(TestDeepLinkKey))
            Log.Info($"[Deep Links]: Test RunParameters Deep Link\n{Json.Write(parameters)}");
        base.onRunParameters(parameters);
    }

    protected override void onRecievedParameters(Map parameters)
    {
        if (parameters.ContainsKey(TestDeepLinkKey))
            Log.Info($"[Deep Links]: Test Deep Link Recieved\n{Json.Write(parameters)}");
    }

    void Act(string key, string value)
    {
        switch (key)
        {
            case PushPromptDeepLinkKey when value == "pushPrompt":
                claimWorkingThread();
                NotificationWrapper.PromptForPushNotificationsWithUserResponse(allowed =>
                {
                    Helpers.Log($"[Deep Links]: Approved Push Notifs {allowed}");
                    releaseWorkingThread();
                });
                break;
            case BonusCodeDeepLinkKey:
                claimWorkingThread();
                Helpers.ApplyBonusCode(value, _ => releaseWorkingThread());
                break;
            case OpenModalKey: OpenWindow(value); break;
            case BingoPassKey when IsOpen("Bingo pass", PregameLock.Reason(Unlocks.BingoPass)): OpenPass(value); break;
            case MiniGameKey when IsOpen("Minigames", PregameLock.Reason(Unlocks.Zobrik)): OpenGame(value); break;
            case SkelpinGameKey when TypeSelect.Select("skelpin", 1)?.getVXM("req_ml") is { } level &&
                                     IsOpen(Race, level.canAfford() ? null : PregameLock.Reason(level)):
                OpenRace();
                break;
        }
    }

    void OpenWindow(string key)
    {
        if (TypeSelect.Select("link_windows")?.firstWith("key", key) is not { } window)
            Helpers.LogError($"A link names a window that may not be opened by its name: {Short(key)}");
        else if (window.getInt("feature") is var feature && (feature == 0 ||
                 IsOpen(TypeSelect.Select("feature_unlocks", feature)!.getString("name"), PregameLock.Reason(feature) ?? Missing(window))))
            Show(key);
    }

    /// <summary>Null when there is something to show.</summary>
    static StringLocalized? Missing(TypeRow window) => window.getRaw("runs") is string rows && Helpers.RunningRow(rows) == null ? PregameLock.NotYet : null;

    void OpenPass(string value)
    {
        if (value == ActiveEventKey)
            Show("modal_bingo_pass");
        else
            Helpers.LogError($"Bingo pass deep link is required to to be passed with the key active, actual key was {Short(value)}");
    }

    void OpenGame(string value)
    {
        if (value == ActiveEventKey)
        {
            if (Wexlins.Instance.wexlins.FirstOrDefault(static game => game.active) is { } open)
                Open(open);
            else
                Say("Minigames", PregameLock.NotYet);
        }
        else if (!int.TryParse(value, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int id))
            Helpers.LogError($"Invalid mini game key: {Short(value)}");
        else if (Wexlins.Instance.getWexlinById(id) is { active: true } game)
            Open(game);
        else
            Helpers.LogError($"Invalid mini game ID: {id}");

        void Open(Wexlin game) => Show(game.typeRow.getString("prefab_gameplay_modal"));
    }

    /// <summary>Also after its end, for whoever hasn't seen how theirs has ended.</summary>
    void OpenRace()
    {
        if (Skelpin.ActiveTournamentId > 0 || Skelpin.SkelpinRow?.getInt("start_time") <= ServerTime.Now && ServerTime.Now < Skelpin.EndTime)
            Show("modal_skelpin");
        else
            Say(Race, PregameLock.NotYet);
    }

    /// <summary>One that is open already comes to the front: what lies over it goes.</summary>
    void Show(string key)
    {
        MonoModal[] open = [.. MonoModal.OpenModals];
        int there = Array.FindLastIndex(open, window => window.type?.getString("key") == key);
        if (there < 0)
            _shown = MonoModal.Make(window => _window = window, key);
        else
            foreach (MonoModal over in open[(there + 1)..].Reverse())
                over.close();
    }

    /// <summary>Tells players who may not go there yet when they may.</summary>
    bool IsOpen(string what, StringLocalized? unlessWhy)
    {
        if (unlessWhy != null)
            Say(what, unlessWhy);
        return unlessWhy == null;
    }

    void Say(string what, StringLocalized why) => _shown = PregameLock.Tell(what, why, window => _window = window);

    /// <summary>What comes from outside may be of any length.</summary>
    static string Short(string text) => text.Length > 60 ? $"{text[..60]}…" : text;
}
