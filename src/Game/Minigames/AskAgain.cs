namespace Ridar;

/// <summary>
/// The one way of the small games to the server. What it refuses the player may try again, or leave; nothing is lost by that, since the
/// server keeps what was not played.
/// </summary>
public static class AskAgain
{
    /// <summary>What was refused so often won't come about today.</summary>
    const int MostTries = 3;

    /// <summary>Ends with a reply that says yes, or with null when the window is closed.</summary>
    public static async Task<ServerRequest?> For(MonoModal window, Func<ServerBase.ServerCommand> command)
    {
        for (int tries = 1; !window.IsClosed; tries++)
        {
            ServerRequest reply = await command();
            if (window.IsClosed)
                break;
            if (reply.wasSuccessful)
                return reply;
            bool isTold = reply.code == ReplyCode.NoSession; // in a window of its own
            if (!isTold && tries < MostTries && await WantsToRetry())
                continue;
            window.close();
            if (!isTold && tries == MostTries)
                _ = ModalMessage.Refuse(new("That still didn't work. Nothing is lost: keep playing another time."));
            break; // it may still be sliding away
        }
        return null;
    }

    static async Task<bool> WantsToRetry()
    {
        bool retries = false;
        await ModalConfirm.Make(new("That didn't work. Nothing is lost: try again now, or keep playing another time."), () => retries = true, null,
            static modal => modal.setButtonText(new("Try again"), new("Leave")));
        return retries;
    }
}
