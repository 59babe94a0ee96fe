namespace Ridar;

/// <summary>What happens each time that the player comes to the lobby, one after the other.</summary>
public sealed class LobbyMainQueue : ContextQueue
{
    protected override void addSteps()
    {
        addStep(new("makeLobbyModal", Get<LobbyState>()!.makeModalLobby));
        addStep(new("closeLoadingScreen", SharedLoadingScreenController.CloseLoadingScreen));
        addStep(new("tutorial", complete => Helpers.TriggerTutorialWithKey("first_visit", complete, _ => complete())));
        addStep(new("levelUp", levelUp));
        addStep(new("prizeWheel", Helpers.TryPopGyrvanes));
    }

    /// <summary>Pays the levels that the player has reached since they were last here.</summary>
    void levelUp(Action complete)
    {
        PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        levels.updateMilestoneTargets();
        if (!levels.claimable)
        {
            complete();
            return;
        }
        levels.claim(onAfterProcess: request =>
        {
            if (!request.wasSuccessful)
            {
                complete();
                return;
            }
            Get<LobbyState>()!.modal?.showLevel();
            ModalItemsReceived.Make(Helpers.ServerRequestPayout(request), modal =>
            {
                modal.setTitleText(new("Level {0}!", Game.Me!.playerLevel));
                modal.onClose += complete;
            });
        });
    }
}
