namespace Ridar;

public static class GyrvaneHelpers
{
    extension(Helpers)
    {
        /// <summary>Opens the prize wheel that the player can spin, if there is one. Ends when it is closed, or at once.</summary>
        public static async Task TryPopGyrvanes()
        {
            if (!ModalGyrvane.canSpinAny)
                return;
            if (ZEMBTutorials.ActiveTutorial == null)
                ZEMBTutorials.TutorialBegin(Constants.Tutorial.DailyReward.Key);
            ModalLobby? lobby = Context.Get<LobbyState>()?.modal;
            lobby?.fadeUI(false, 0);
            await ModalGyrvane.MakeActive();
            ZEMBTutorials.TutorialEnd(Constants.Tutorial.DailyReward.Key);
            lobby?.fadeUI(true, 0.3f);
        }
    }
}
