namespace Ridar;

/// <summary>
/// Stands in for a service with advertisements: short scenes about the game itself, which the player can watch or skip, and
/// developers let fail.
/// </summary>
public sealed class TrialAds : IAdService
{
    const string Scenes = "ads/scenes/";
    const float Seconds = 6;

    Bag<string>? _scenes;

    public bool IsReady(AdPlayer.AdType type, string unit) => true;

    public Task<bool> Load(AdPlayer.AdType type, string unit) => Task.FromResult(true);

    public async Task<IAdService.Showing> Show(AdPlayer.AdType type, string unit, string placement, Action earned)
    {
        _scenes ??= new(Assets.Names<Template>().Where(static name => name.StartsWith(Scenes)));
        MusicPlayer.AdPause = false; // the scenes have music of the game
        bool pays = type == AdPlayer.AdType.Rewarded;
        StringLocalized[] trials = Game.Me!.isDev() ? [new("It didn't load")] : [];
        return await ModalInPlaceOf.Watch(new("Ridar’s little show"), Assets.Get<Template>(_scenes.Pick()), Seconds, earned,
            new(pays
                ? "A little show instead of an ad, and nobody gets paid for it. Watch to the end for your reward!"
                : "A little show instead of an ad, and nobody gets paid for it. The game goes on in a moment."),
            [new("Done"), .. trials, new("Skip")]) switch
        {
            0 => new(AdPlayer.ViewResult.Watched),
            1 when trials.Length > 0 => new(AdPlayer.ViewResult.Failed),
            _ => new(pays ? AdPlayer.ViewResult.Skipped : AdPlayer.ViewResult.Watched), // a break was there, however short
        };
    }
}
