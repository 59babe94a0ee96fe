namespace Ridar;

/// <summary>
/// A tutorial that a template makes: its steps are objects that lie over the game one after the other. Each goes by itself
/// after a while, or with a tap.
/// </summary>
public sealed class Tutorial : Component
{
    [Field] List<SceneObject> _steps;
    [Field] Group _group;

    /// <summary>Seconds that each step stays.</summary>
    [Field] float _seconds = 4.5f;

    Action<bool>? _onComplete;
    int _playingStep = -1;
    Sequence _wait;

    /// <summary>Its row in the table "tutorials".</summary>
    public TypeRow? tutorialTypeRow { get; internal set; }

    /// <summary>
    /// Plays it in front of everything. With <paramref name="logStart"/> only when it is due, and the server counts it.
    /// </summary>
    /// <param name="onComplete">Gets whether it was played.</param>
    public void play(Action<bool>? onComplete, bool logStart)
    {
        _onComplete = onComplete;
        if (!logStart)
            Begin();
        else if (tutorialTypeRow is { } row && Helpers.TutorialAvailable(row))
            _ = new ServerBase.TutorialStart(row.getString("asset_name"), "", request =>
            {
                if (request.wasSuccessful)
                    Begin();
                else
                    Finish(false);
            });
        else
            Finish(false);
    }

    /// <summary>Goes on to the next step.</summary>
    public void tapNext()
    {
        _wait.Kill();
        if (_playingStep >= 0)
            _steps[_playingStep].Active = false;
        if (++_playingStep == _steps.Count)
        {
            Seen();
            return;
        }
        _steps[_playingStep].Active = true;
        _wait = new Sequence().Owner(this).AppendInterval(_seconds).Append(tapNext);
    }

    void Begin()
    {
        foreach (SceneObject step in _steps)
            step.Active = false;
        Object.SetCanvasLayer(CanvasManager.Layer.TopMost);
        _group.FadeTo(0, 0.3f).From();
        tapNext();
    }

    void Seen()
    {
        if (tutorialTypeRow is { } row)
            _ = new ServerBase.TutorialSeen2("", row.getString("key_name"));
        Finish(true);
    }

    void Finish(bool played)
    {
        Object.Destroy();
        _onComplete?.Invoke(played);
    }
}
