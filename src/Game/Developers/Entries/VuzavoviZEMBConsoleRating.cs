namespace Ridar;

/// <summary>Why the player is asked to rate the game or not, and both ways to ask.</summary>
public sealed class VuzavoviZEMBConsoleRating : VuzavoviDebug
{
    [Field] Text _ratingEnabledLabel, _userRated, _userMeetsRatingML;

    public override void initialize(Map? data) { }

    public override void onOpen()
    {
        base.onOpen();
        _ratingEnabledLabel.Value = (Helpers.settingInt("rating_enabled") > 0).ToString();
        _userRated.Value = (Game.Me!.personal.getInt("rated") > 0).ToString();
        _userMeetsRatingML.Value = (Helpers.settingVXM("rating_ml")?.canAfford() == true).ToString();
    }

    public void handleNativePromptButton() => _ = StoreReview.Ask();

    public void handleInGameRatingModalButton()
    {
        ModalRateUs.Make();
        CloseMenu();
    }
}
