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
        addStep(new("episodeComplete", episodeComplete));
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
            Get<LobbyState>()!.modal?.showLevel();
            Show(request, new("Level {0}!", Game.Me!.playerLevel), complete);
        });
    }

    /// <summary>Closes an episode whose puzzle is complete, which opens the rooms of the next one.</summary>
    void episodeComplete(Action complete)
    {
        if (Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).FirstOrDefault(static episode => episode.isClaimable()) is not { } done)
        {
            complete();
            return;
        }
        done.claim(onAfterProcess: request =>
        {
            Get<LobbyState>()!.modal?.showRooms();
            Show(request, new("{0} is complete!", new StringLocalized(done.typeRow.getString("display_name"))), complete);
        });
    }

    static void Show(ServerRequest request, StringLocalized title, Action complete)
    {
        if (!request.wasSuccessful)
        {
            complete();
            return;
        }
        ModalItemsReceived.Make(Helpers.ServerRequestPayout(request), modal =>
        {
            modal.setTitleText(title);
            modal.onClose += complete;
        });
    }
}
