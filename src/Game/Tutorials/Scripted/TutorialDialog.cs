/*
 * Speaks lines through a mascot: play brings it in or ends its current line, Say starts the text,
 * and Update calls back once the typewriter has stopped.
 */
namespace Ridar;

/// <summary>Ridar says it. A tap shows the rest of a line at once.</summary>
public sealed class TutorialDialog : Component, ITutorialDialog
{
    [Field] SharedMascot _mascot;
    [Field] SceneObject _anchor;
    [Field] Typewriter _typewriter;

    Action? _shown;

    public void play(string speaker, string text, Action callback, Map dict, Tutorial parent, Dialog dialog)
    {
        if (_mascot.currentData == null)
        {
            _mascot.setData(new(_anchor, CanvasManager.Layer.TopMost));
            _mascot.animateOut(immediate: true);
            _mascot.animateIn(() => Say(text, callback));
        }
        else
            _mascot.forceEndDialog(() => Say(text, callback));
    }

    public void clear() => _mascot.animateOut(Object.Destroy);

    void Say(string text, Action callback)
    {
        _mascot.playLocalizationHigh(text, stayOnScreen: true, disableSkip: false);
        _typewriter.OnTextRevealStarted += Begun;

        // Arms the callback only when the reveal begins, so Update can't mistake a typewriter that
        // hasn't started for a finished line.
        void Begun()
        {
            _typewriter.OnTextRevealStarted -= Begun;
            _shown = callback;
        }
    }

    protected override void Update()
    {
        if (_shown == null || _typewriter.isTyping)
            return;
        Action shown = _shown;
        // Cleared before the call, since the callback may lead to another line whose own callback
        // must not be wiped.
        _shown = null;
        shown();
    }
}
