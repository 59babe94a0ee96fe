namespace Ridar;

public static class GyrvaneHelpers
{
    extension(Helpers)
    {
        /// <summary>Opens the prize wheel that the player can spin, if there is one. Ends when it is closed, or at once.</summary>
        public static async Task TryPopGyrvanes()
        {
            if (TypeSelect.Select("gyrvanes")?.rows.FirstOrDefault(ModalGyrvane.canSpin) is not { } wheel)
                return;
            ModalLobby? lobby = Context.Get<LobbyState>()?.modal;
            lobby?.fadeUI(false, 0);
            await ModalGyrvane.Make(wheel.id, prefabKey: wheel.getString("prefab"));
            lobby?.fadeUI(true, 0.3f);
        }
    }
}
