/*
 * Applies a bonus code from the launch parameters, at most once until the statics are reset.
 */
namespace Ridar;

/// <summary>A link that started the game may bring a code.</summary>
sealed class CheckForBonusCodes : LobbyStep
{
    static bool _checkedLaunchBonusCodes;

    static CheckForBonusCodes() => Statics.OnReset(static () => _checkedLaunchBonusCodes = false);

    public override string Name => "launchParams";
    public override bool IsDue => !_checkedLaunchBonusCodes;

    public override Task Run()
    {
        // Set before the request, so that a refused code isn't tried again on the next visit.
        _checkedLaunchBonusCodes = true;
        return RunParameters.LaunchParam("bonusCode") is { Length: > 0 } code ? Await.Callback(done => Helpers.ApplyBonusCode(code, _ => done())) : Task.CompletedTask;
    }
}
