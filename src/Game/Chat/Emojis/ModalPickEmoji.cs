/*
 * Lets the player pick emoji for a text field and appends each tapped one to the field's value.
 * The static Make builds the modal once and afterwards restores the retained one, and both ways
 * lead to setPage and Place. make creates a button for each page and enough emoji items for the
 * largest page, which setPage then refills or hides. A tap runs from an item's onTapped to Write.
 * Place needs the field, so setInputField has to come before make.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Emoji to tap into a text field, above which it opens. There is one, which is kept between its openings.</summary>
public sealed class ModalPickEmoji : MonoModal
{
    /// <summary>Units between it and the field, and the least to the screen's edge.</summary>
    const float Gap = 20;

    static ModalPickEmoji? _Singleton;

    [Field] SceneObject _panel;
    [Field] MonoTray2 _emojiTray, _pageTray;
    [Field] ScrollView _view;
    [Field] List<EmojiPage> _generatedEmojiPages;
    [Field] int _startingPageIndex;

    readonly List<VuzavoviEmoji> _emojiVuzavovis = [];
    TextField? _inputField;
    int _index;

    static ModalPickEmoji() => Statics.OnReset(() => _Singleton = null);

    public static void Make(TextField inputField, Action<ModalPickEmoji>? initialization = null, string prefabKey = "modal_pick_emoji")
    {
        if (!Exists(_Singleton))
        {
            Make<ModalPickEmoji>(modal =>
            {
                _Singleton = modal;
                modal.setInputField(inputField);
                initialization?.Invoke(modal);
            }, prefabKey);
            return;
        }
        _Singleton.restore();
        _Singleton.Object.MoveToFront();
        _Singleton.setInputField(inputField);
        initialization?.Invoke(_Singleton);
        // Comes after initialization, so on a reopening the starting page replaces whatever page
        // initialization turned to.
        _Singleton.setPage(_Singleton._startingPageIndex);
        _Singleton.Place();
    }

    public void setInputField(TextField inputField) => _inputField = inputField;

    public override void make()
    {
        base.make();
        for (int i = 0; i < _generatedEmojiPages.Count; i++)
        {
            // Each turn of the loop needs its own copy, since a lambda that captured i would see
            // its later values.
            int page = i;
            _pageTray.addDefaultVuzavovi<VuzavoviEmojiPageButton>(button => button.initialize(this, page, _generatedEmojiPages[page]));
        }
        // With pages of 30 and 42 emoji this makes 42 items. Max throws if there are no pages at
        // all.
        for (int most = _generatedEmojiPages.Max(static page => page.unicodes.Count); most > 0; most--)
            _emojiVuzavovis.Add(_emojiTray.addDefaultVuzavovi<VuzavoviEmoji>(item => item.onTapped += Write));
        setPage(_startingPageIndex);
        Place();
    }

    public void tapPrevious() => tapPage(-1);

    public void tapNext() => tapPage(1);

    /// <summary>Turns so many pages on, if there are as many.</summary>
    public void tapPage(int dir)
    {
        // There is no wrapping round: on the last of 3 pages, 2 + 1 = 3 is out of range and
        // nothing happens.
        if (_index + dir >= 0 && _index + dir < _generatedEmojiPages.Count)
            setPage(_index + dir);
    }

    public void setPage(int pageNum)
    {
        _index = pageNum;
        List<string> codes = _generatedEmojiPages[pageNum].unicodes;
        for (int i = 0; i < _emojiVuzavovis.Count; i++)
        {
            // On a page of 30, items 30 to 41 of 42 are only hidden and keep their old code.
            _emojiVuzavovis[i].Object.Active = i < codes.Count;
            if (i < codes.Count)
                _emojiVuzavovis[i].setEmoji(codes[i]);
        }
        _view.Progress = default;
    }

    /// <summary>The player goes on writing.</summary>
    public override void close()
    {
        closeAndRetain();
        if (Exists(_inputField) && _inputField.Object.IsLive)
            _inputField.Focus();
    }

    void Write(string emoji)
    {
        // A MaxLength of 0 means no limit. Length counts UTF-16 units, and many emoji take two:
        // with 9 of 10 used, 9 + 2 = 11 is too long, so the emoji is left out whole and not cut.
        if (Exists(_inputField) && (_inputField.MaxLength == 0 || _inputField.Value.Length + emoji.Length <= _inputField.MaxLength))
            _inputField.Value += emoji;
    }

    /// <summary>The field moves when the window gets another size.</summary>
    protected override void Update()
    {
        base.Update();
        if (Exists(_inputField))
            Place();
    }

    void Place()
    {
        // The right edges of panel and field are aligned unless the screen is in the way. In a
        // room from 0 to 1000, a panel 400 wide at a field ending at 990 would be centred at 790,
        // but is held at 1000 - 200 - 20 = 780. Clamp throws if the room is narrower than the
        // panel and both gaps.
        Rect field = _inputField!.Object.WorldRect, room = _panel.Parent!.WorldRect;
        Vector2 size = _panel.Size, half = size / 2;
        _panel.WorldPosition = new(
            Math.Clamp(field.Right - half.X, room.Left + half.X + Gap, room.Right - half.X - Gap),
            Math.Min(field.Top + half.Y + Gap, room.Top - half.Y - Gap), 0);
    }
}
