using System.Numerics;

namespace Ridar;

/// <summary>Slides the chat in from the side, over whatever is open, and out again. There is one for the whole game.</summary>
public sealed class SharedChatContainer : MonoStateMachine
{
    const float Duration = 0.5f;

    static SharedChatContainer? _Instance;

    /// <summary>The panel, whose pivot slides it: 1 shown, 0 hidden.</summary>
    [Field] SceneObject _sizer;
    [Field] SharedChat _chat;
    [Field] SceneObject _toggleButton;
    [Field] Group _blockerCanvasGroup;
    [Field] Sound? _chatToggleSfx;

    /// <summary>Where players can chat.</summary>
    [Field] List<string> _activeContexts;

    static SharedChatContainer() => Statics.OnReset(() => _Instance = null);

    /// <summary>Made when somebody first asks.</summary>
    public static SharedChatContainer Instance
    {
        get
        {
            if (!Exists(_Instance))
                _Instance = Template.Create("chat/SharedChatContainer", CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy)).Get<SharedChatContainer>()!;
            return _Instance;
        }
    }

    public bool isChatVisible => state is StateVisible or StateRevealing;

    /// <summary>Whether the player has that room before them.</summary>
    public static bool Shows(SocketManager.ChatRoom room) => Exists(_Instance) && _Instance.isChatVisible && _Instance._chat.Room?.name == room.name;

    /// <summary>Posts a line that makes others' games do something, and may open the chat on that room.</summary>
    public static void InjectMessage(SocketManager.Quote.MessageType messageType, int roomTypeId, string body, bool openToTab,
        int chatMessageTypeId = Constants.Chat.Messages.Default, string metaData = "")
    {
        SocketManager.InjectChatMessage(messageType, roomTypeId, body, chatMessageTypeId, metaData);
        if (openToTab)
            Instance.openChat(roomTypeId);
    }

    /// <param name="chatRoomId">The room to show; -1 for the one that was open.</param>
    public void tapToggle(int chatRoomId)
    {
        if (state is not (StateVisible or StateNotVisible))
            return;
        SoundPlayer.PlaySoundClip(_chatToggleSfx);
        if (state is StateVisible)
            toState<StateHiding>();
        else
            toState<StateRevealing>(); // which makes the panel when it opens for the first time
        if (chatRoomId > 0)
            _chat.setRoom(chatRoomId);
        if (_chat.Room is { } room)
            SharedChatButton.Seen(room);
    }

    public void openChat(int chatRoomId)
    {
        if (!isChatVisible)
            tapToggle(chatRoomId);
    }

    public void hideChat()
    {
        if (isChatVisible)
            toState<StateHiding>();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        toState<StateNotVisible>();
        Game.OnContextChange += Filter;
        Filter(null, null);
    }

    protected override void OnDestroy()
    {
        Game.OnContextChange -= Filter;
        base.OnDestroy();
    }

    void Filter(SceneObject? old, SceneObject? context)
    {
        if (isChatVisible)
            toState<StateNotVisible>();
        Object.Active = Game.CurrentContext is not { } now || _activeContexts.Contains(now);
    }

    /// <summary>What players open from a window in front of the chat comes in front of that. It goes with the context all the same.</summary>
    static void Raise(MonoModal opened)
    {
        SceneObject front = CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy);
        if (MonoModal.OpenModals is not [.., { } from, _] || from.Object.Parent != front || opened.Object.Parent == front)
            return;
        opened.Object.SetParent(front);
        opened.blocker?.setBlockerBehindModal();
    }

    Tween Slide(float to) => Tween.To(_sizer, static sizer => sizer.Pivot, static (sizer, pivot) =>
    {
        sizer.Pivot = pivot;
        sizer.Offset = default;
    }, new Vector2(to, _sizer.Pivot.Y), Duration).Ease(Ease.OutCubic).Owner(this);

    sealed class StateNotVisible : MonoState<SharedChatContainer>
    {
        public override void enter(Map? parameters = null)
        {
            Tweens.Kill(_m);
            (_m._sizer.Pivot, _m._sizer.Offset, _m._blockerCanvasGroup.Alpha) = (new(0, _m._sizer.Pivot.Y), default, 0);
            Show(false);
            MonoModal.OnModalOpen -= Raise;
        }

        public override void exit()
        {
            base.exit();
            Show(true);
            MonoModal.OnModalOpen += Raise;
        }

        void Show(bool visible) => _m._chat.Object.Active = _m._toggleButton.Active = _m._blockerCanvasGroup.Object.Active = visible;
    }

    sealed class StateRevealing : MonoState<SharedChatContainer>
    {
        public override void enter(Map? parameters = null)
        {
            _m._blockerCanvasGroup.FadeTo(1, Duration).Owner(_m);
            _m.Slide(1).OnComplete(() =>
            {
                if (!exited)
                    toState<StateVisible>();
            });
        }
    }

    sealed class StateVisible : MonoState<SharedChatContainer>;

    sealed class StateHiding : MonoState<SharedChatContainer>
    {
        public override void enter(Map? parameters = null)
        {
            Tweens.Kill(_m);
            _m._blockerCanvasGroup.FadeTo(0, Duration).Owner(_m);
            _m.Slide(0).OnComplete(() =>
            {
                if (!exited)
                    toState<StateNotVisible>();
            });
        }
    }
}
