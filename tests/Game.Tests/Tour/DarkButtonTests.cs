namespace GameTests;

public sealed class DarkButtonTests
{
    /// <summary>Where something waits for the player after their stops.</summary>
    static readonly string[] _gifts =
        ["modal_social", "modal_profile", "modal_seasons", "modal_bingo_pass", "modal_vellicorn", "modal_backstage_pass", "modal_player_missions", "modal_teams", "modal_pavilo_quorvent"];

    static readonly string[] _waiting = ["claim", "claimAll", "collect", "take", "accept"];

    /// <summary>What can be claimed, read or answered behind a button of the lobby is told of on it.</summary>
    [Fact]
    public void A_dark_button_hides_nothing()
    {
        using Tour tour = new("en", 1280, 720);
        foreach (string gift in _gifts)
        {
            if (tour.Open(gift) is IEnumerable<string> sides)
                _ = sides.Count();
            tour.GoToLobby();
        }
        List<string> dark = [], lit = [];
        foreach (string path in StaleCheck.Controls(MonoModal.OpenModals[0]).Select(static control => control.Path).Where(static path => !path.Contains("/stage/")).Distinct().ToArray())
        {
            tour.GoToLobby(isAnew: true);
            if (StaleCheck.Controls(MonoModal.OpenModals[0]).FirstOrDefault(control => control.Path == path) is not { } button)
                continue;
            if (button.Get<SharedFeatureIconBase>() is { } icon)
            {
                icon.tryScollToIcon(null);
                tour.Host.Run(1);
            }
            bool isLit = IsLit(button.Name == "button" ? button.Parent! : button);
            try
            {
                tour.Host.Tap(button);
            }
            catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
            {
                continue; // it isn't there now
            }
            tour.Host.Run(3, 0.1f);
            if (MonoModal.OpenModals[^1] is ModalLobby or ModalItemsReceived)
                continue;
            string[] waiting = [.. MonoModal.OpenModals[^1].Object.GetAllBelow<Control>().Where(static control => control.IsUsable && _waiting.Contains(control.Object.Name)).Select(static control => control.Object.Path),
                .. Badges(MonoModal.OpenModals[^1].Object).Select(static badge => badge.Object.Path)];
            if (waiting.Length > 0)
                (isLit ? lit : dark).Add($"{path} leads to {string.Join(", ", waiting)}");
        }
        Assert.True(dark.Count == 0, string.Join('\n', dark));
        Assert.InRange(lit.Count, 4, 40);
    }

    /// <summary>By a badge, or by another look.</summary>
    static bool IsLit(SceneObject button) => Badges(button).Any() || button.Get<MonoStateMachine>()?.state?.GetType().Name == "StateClaimable";

    static IEnumerable<Image> Badges(SceneObject place) => place.GetAllBelow<Image>().Where(static image => image.Object.IsLive && image.Picture == Assets.Get<Picture>("kit/badge"));
}
