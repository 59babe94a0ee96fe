/*
 * Keeps two kinds of entry in Secrets: the id and key of each account under Of, and the name of
 * the one logged in on a platform under Here. Ask only picks or makes an account; it counts as
 * logged in once LogIn has stored its name. LoggedIn follows that name to the keys, and Read asks
 * the server only when this finds an account.
 */
using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>
/// Stands in for the accounts of other platforms where there are none: the game's own server makes some to try, and this device
/// keeps their keys. What they lead to is real.
/// </summary>
public sealed class TrialAccounts : IAccountService
{
    /// <summary>One player each, as many as the panel has buttons for.</summary>
    static readonly string[] _names = ["Ada", "Ben", "Cleo"];

    sealed class TrialAccountMake(AuthenticationPlatform platform) : ServerBase.ServerCommand("TrialAccountMake", null, null, ("platform", platform));

    sealed class TrialAccountRead(AuthenticationPlatform platform, string path) : ServerBase.ServerCommand("TrialAccountRead", null, null, ("platform", platform), ("path", path));

    public IAccountService.Account? LoggedIn(AuthenticationPlatform platform) =>
        Secrets.Get(Here(platform)) is { } name ? Known(platform, name) : null;

    public async Task<IAccountService.Account?> Ask(AuthenticationPlatform platform)
    {
        List<IAccountService.Account> known = [.. _names.Select(name => Known(platform, name)).OfType<IAccountService.Account>()];
        List<StringLocalized> answers = known.ConvertAll(static account => new StringLocalized(account.Name));
        if (known.Count < _names.Length)
            answers.Add(new("New account"));
        int chosen = await ModalInPlaceOf.Ask(new("Standing in for {0}", platform.ToString()), new("Which account is yours?"),
            new("Just a demo: these accounts belong to the game, but work like real ones."), [.. answers, new("Cancel")]);
        // The index counts through known, then "New account", then "Cancel". With Ada and Cleo
        // known, 0 and 1 pick them, 2 makes an account and 3 gives null; with all three known, 3
        // is "Cancel" and gives null too.
        return chosen < known.Count ? known[chosen] : chosen < answers.Count ? await New(platform) : null;
    }

    public void LogIn(AuthenticationPlatform platform, IAccountService.Account account) => Secrets.Set(Here(platform), account.Name);

    public void LogOut(AuthenticationPlatform platform) => Secrets.Remove(Here(platform));

    public async Task<Map?> Read(AuthenticationPlatform platform, string path) =>
        LoggedIn(platform) == null ? null : (await new TrialAccountRead(platform, path)).parsed?.GetValueOrDefault("answer") as Map;

    public void Forget(AuthenticationPlatform platform, IAccountService.Account account)
    {
        Secrets.Remove(Of(platform, account.Name));
        // With its keys gone, a logged-in account reads as null here, and its leftover name is
        // removed. Another account that is logged in stays so.
        if (LoggedIn(platform) == null)
            LogOut(platform);
    }

    static async Task<IAccountService.Account?> New(AuthenticationPlatform platform)
    {
        if (await new TrialAccountMake(platform) is not { wasSuccessful: true, parsed: { } made })
            return null;
        // Takes the first gap: Ben, when Ada and Cleo exist. First throws when no name is free, so
        // Ask offers a new account only while one is.
        string name = _names.First(free => Known(platform, free) == null);
        Secrets.Set(Of(platform, name), $"{Values.Text(made["userId"])} {Values.Text(made["authKey"])}");
        return Known(platform, name);
    }

    /// <summary>
    /// Exactly two parts around one space make an account, so neither id nor key may contain a
    /// space.
    /// </summary>
    static IAccountService.Account? Known(AuthenticationPlatform platform, string name) =>
        Secrets.Get(Of(platform, name))?.Split(' ') is [var id, var key] ? new(id, key, name) : null;

    static string Here(AuthenticationPlatform platform) => $"trialAccount{platform}{Config.Visits}";

    static string Of(AuthenticationPlatform platform, string name) => $"trialAccount{platform}{name}{Config.Visits}";
}
