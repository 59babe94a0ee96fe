/*
 * Shows the rows of "help_pages" as a list of topics, with the title and text of one of them
 * beside it. make fills the list and opens the first topic to show; later taps on an item come
 * through Open as well, which picks StateNote for the page with the note and StatePage for the
 * others. tapSend sends the note and ends in StateThanks.
 */
namespace Ridar;

/// <summary>Questions with their answers, the terms, and a note to the support desk.</summary>
public sealed class ModalHelp : MonoModal
{
    /// <summary>The page on which players write themselves.</summary>
    public const string Note = "note";

    [Field] MonoTray2 _topics;
    [Field] Text _title, _text;
    [Field] ScrollView _list, _page;
    [Field] TextField _note;

    string _first = "";
    List<VuzavoviHelpTopic> _items = [];

    /// <param name="page">Its key; the first one without.</param>
    public static Task Make(string page = "", Action<ModalHelp>? initialization = null, string prefabKey = "modal_help") => Make<ModalHelp>(modal =>
    {
        modal._first = page;
        initialization?.Invoke(modal);
    }, prefabKey);

    public override void make()
    {
        base.make();
        // Paired with the release in OnDestroy, so the claim lasts as long as the window does.
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        _items = _topics.fillWith<VuzavoviHelpTopic, TypeRow>(TypeSelect.Select("help_pages")?.rows ?? [], (item, page) =>
        {
            item.initialize(page);
            item.onTap += Open;
        });
        // A key that no topic has, such as the empty one, falls back to the first topic. Without
        // rows nothing opens.
        if ((_items.Find(item => item.key == _first) ?? _items.FirstOrDefault()) is { } first)
        {
            Open(first);
            _ = _list.ScrollTo(first.Object, seconds: 0);
        }
    }

    void Open(VuzavoviHelpTopic topic)
    {
        _items.ForEach(item => item.setOpen(item == topic));
        _title.Value = new StringLocalized(topic.page.getString("title")).value;
        _text.Value = new StringLocalized(topic.page.getString("text")).value;
        // The topics share one scroll view, so a new text would otherwise start where the last one
        // was left.
        _page.Progress = default;
        if (topic.key == Note)
            toState<StateNote>();
        else
            toState<StatePage>();
    }

    public async void tapSend()
    {
        // Blanks alone count as an empty note; a note that passes is sent as typed, untrimmed.
        if (_note.Value.Trim().Length == 0)
        {
            _note.Focus();
            return;
        }
        ServerRequest reply;
        using (Hold(atMost: 10))
            reply = await new ServerBase.SupportSendEmail("", Note, _note.Value, "");
        // The window may have been closed during the await; its field and states are left alone
        // then.
        if (IsClosed)
            return;
        if (ModalMessage.TellsRefusal(reply))
            return;
        // Emptied only after success: a refused note stays in the field and can be sent again.
        _note.Value = "";
        toState<StateThanks>();
    }

    protected override void OnDestroy()
    {
        AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread();
        base.OnDestroy();
    }

    sealed class StatePage : MonoState;

    sealed class StateNote : MonoState;

    sealed class StateThanks : MonoState;
}
