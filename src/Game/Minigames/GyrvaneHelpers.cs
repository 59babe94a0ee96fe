namespace Ridar;

public static class GyrvaneHelpers
{
    extension(Helpers)
    {
        /// <summary>Opens the prize wheel that the player can spin, if there is one. The action comes when it is closed, or at once.</summary>
        public static void TryPopGyrvanes(Action? onComplete)
        {
            if (TypeSelect.Select("gyrvanes")?.rows.FirstOrDefault(ModalGyrvane.canSpin) is not { } wheel)
            {
                onComplete?.Invoke();
                return;
            }
            ModalLobby? lobby = Context.Get<LobbyState>()?.modal;
            lobby?.fadeUI(false, 0);
            ModalGyrvane.Make(wheel.id, modal => modal.onClose += () =>
            {
                lobby?.fadeUI(true, 0.3f);
                onComplete?.Invoke();
            }, wheel.getString("prefab"));
        }
    }
}
