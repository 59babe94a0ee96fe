/*
 * Walks the player through deleting the account as a chain of states: each tap method moves one
 * step on, until StateLoading is entered. Entering that state is what sends the request, so
 * nothing is deleted before the third yes. Success leads to StateFinal, where quitting is what
 * remains; failure leads back to StateDefault and the questions begin again.
 */
namespace Ridar;

/// <summary>Asks three times before the player is deleted. Behind that there is only the way out.</summary>
public sealed class ModalDeleteAccount : MonoModal
{
    public static Task Make(Action<ModalDeleteAccount>? initialization = null, string prefabKey = "modal_delete_account") => Make<ModalDeleteAccount>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        toState<StateDefault>();
    }

    public void tapDeleteAccount() => toState<StateAreYouSure>();

    public void tapAreYouSure() => toState<StateLastChance>();

    public void tapLastChance() => toState<StateLoading>();

    public void tapQuitApp() => Device.Quit();

    protected override void processInput()
    {
        // Once the request is under way this input does nothing, so the window stays until the
        // reply has chosen the next state.
        if (state is not (StateLoading or StateFinal))
            close();
    }

    sealed class StateDefault : MonoState;

    sealed class StateAreYouSure : MonoState;

    sealed class StateLastChance : MonoState;

    sealed class StateLoading : MonoState
    {
        public override async void enter(Map? parameters = null)
        {
            // Read before the await, so that the erasing below works on the id that was deleted,
            // whatever Game.Me holds by then.
            string player = Game.Me!.id;
            Game.sessionExpired = true; // nobody needs to be told that it ends
            if ((await new ServerBase.DeleteAccount()).wasSuccessful)
            {
                Game.Me.personal["analytics_opted_out"] = 1; // what is still open would go on telling
                MeasurementFile.Erase(player);
                AuthenticationDeviceID.Forget(player);
                OwnPicture.Forget(player);
                Preferences.RemoveAbout(player);
                Preferences.Save();
                toState<StateFinal>();
                return;
            }
            // The session goes on after a failure, so its end has to be noticed again.
            Game.sessionExpired = false;
            Helpers.LogError("Delete account failed");
            toState<StateDefault>();
        }
    }

    sealed class StateFinal : MonoState;
}
