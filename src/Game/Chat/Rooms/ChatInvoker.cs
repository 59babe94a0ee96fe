namespace Ridar;

/// <summary>Makes the chat ready with the screen that it stands in, where the settings want that. Otherwise it is made when it is first opened.</summary>
public sealed class ChatInvoker : Component
{
    protected override void Start()
    {
        if (Helpers.settingBool("chat_overlay"))
            _ = SharedChatContainer.Instance;
    }
}
