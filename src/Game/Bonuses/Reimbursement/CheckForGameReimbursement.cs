namespace Ridar;

/// <summary>The last round was cut off: the player hears of it, and mostly its price comes back.</summary>
sealed class CheckForGameReimbursement : LobbyStep
{
    const float LongestPause = 120;

    public override string Name => "checkForGameReimbursement";

    public override bool IsDue => !Helpers.settingBool("disable_game_reimbursement") && !Game.Me!.isDev() &&
        Game.Me.personal.getString("game_reimbursement_ml") is not ("" or "0" or "[]");

    public override async Task Run()
    {
        Action resumeCounters = MonoShared.PauseUpdates(LongestPause);
        ServerRequest reply = await new Server.BingoGameReimbursement();
        await ModalGameReimbursement.Make(modal =>
        {
            modal.initialize(reply);
            modal.onReimbursement += resumeCounters;
        });
        resumeCounters();
    }
}
