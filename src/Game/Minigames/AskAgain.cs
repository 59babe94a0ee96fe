namespace Ridar;

/// <summary>
/// The one way of the small games to the server. What it refuses the player may try again, or leave; nothing is lost by that, since the
/// server keeps what was not played.
/// </summary>
public static class AskAgain
{
    /// <summary>Ends with a reply that says yes, or with null when the window is closed.</summary>
    public static async Task<ServerRequest?> For(MonoModal window, Func<ServerBase.ServerCommand> command)
    {
        while (IsOpen(window))
        {
            ServerRequest reply = await command();
            if (reply.wasSuccessful)
                return IsOpen(window) ? reply : null;
            if (IsOpen(window) && !await WantsToRetry())
                window.close();
        }
        return null;
    }

    static bool IsOpen(MonoModal window) => Exists(window) && !window.Object.IsDestroyed;

    static async Task<bool> WantsToRetry()
    {
        bool retries = false;
        await ModalConfirm.Make(new("That didn't work. Nothing is lost: try again now, or keep playing another time."), () => retries = true, null,
            static modal => modal.setButtonText(new("Try again"), new("Leave")));
        return retries;
    }
}
