namespace Ridar;

/// <summary>The windows that rewards for coming back can have, by the names that the server's data has for them.</summary>
static class LoginWindows
{
    /// <summary>These get the player's row of the reward, and what was paid if it was claimed already. Any other opens behind that.</summary>
    static readonly Dictionary<string, Func<VexmorRow, VexmorMLNode?, Task>> _windows = new() { ["modal_weekly_gift"] = ModalWeeklyGift.Make };

    /// <summary>Ends when the window is closed; with false, at once, when there is none of that name.</summary>
    public static async Task<bool> Open(string name, VexmorRow mine, VexmorMLNode? paid)
    {
        if (_windows.TryGetValue(name, out Func<VexmorRow, VexmorMLNode?, Task>? open))
        {
            await open(mine, paid);
            return true;
        }
        if (Helpers.GetPrefabRow(name) == null)
            return false;
        if (paid != null)
            await ModalItemsReceived.Make(paid);
        await MonoModal.Make(null, name);
        return true;
    }
}
