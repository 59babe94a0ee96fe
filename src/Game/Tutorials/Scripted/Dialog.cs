using System.Collections;

namespace Ridar;

/// <summary>Somebody says some lines. The view may stay for the next step that has something to say.</summary>
public sealed class Dialog : TutorialStep
{
    /// <summary>Whether the view stays, and whether it may come and go with a flourish.</summary>
    public enum ClearingMode { Retain = 0, RetainIntro = 1, Clear = 2, ClearIntroOutro = 3 }

    /// <summary>The view, with an <see cref="ITutorialDialog"/>.</summary>
    [Field] Template? dialogPrefab;
    [Field] public ClearingMode clearingMode { get; private set; }
    [Field] string speaker = "1";

    /// <summary>What the view gets beside the text, as JSON.</summary>
    [Field] string data = "";

    /// <summary>Tells views apart that stay.</summary>
    [Field] string key = "default";
    [Field] List<DialogText> dialogs = [];

    /// <summary>Views that stay, also when their tutorial has ended: the next one goes on with them.</summary>
    static readonly Dictionary<string, SceneObject> _RetainMap = [];

    int _currentIndex;
    bool _ended;

    static Dialog() => Statics.OnReset(_RetainMap.Clear);

    public bool isFirstDialog => _currentIndex == 0;
    public bool isFinalDialog => _currentIndex + 1 >= dialogs.Count;

    public override string getTypeName() => "Dialog";

    public override void check()
    {
        if (dialogPrefab?.Create().Get<ITutorialDialog>() == null)
            throw new MissingMemberException("Dialog Tutorial prefab is null");
    }

    public DialogText? getCurrentDialogText() => dialogs.ElementAtOrDefault(_currentIndex);

    /// <summary>Ends the line that is there.</summary>
    public void doneCurrent() => _ended = true;

    protected override IEnumerator Steps()
    {
        SceneObject shown = View();
        ITutorialDialog view = shown.Get<ITutorialDialog>()!;
        for (_currentIndex = 0; _currentIndex < dialogs.Count; _currentIndex++)
        {
            DialogText line = dialogs[_currentIndex];
            Map values = Json.ParseMap(data) ?? [];
            foreach ((string name, object? value) in stepData ?? [])
                values[name] = value;
            bool stands = _ended = false;
            view.play(Speaker(), line.Localized(values.GetValueForKey<List<object?>>("user_row_values", [])), () => stands = true, values, parent, this);
            yield return Wait.Until(() => stands || _ended || !Exists(shown));
            if (line.endingMode == DialogText.EndingMode.None)
                continue;
            double end = line.endingMode == DialogText.EndingMode.Duration ? Clock.Now + line.endingDelay : double.PositiveInfinity;
            SceneObject? tapToContinue = line.endingMode == DialogText.EndingMode.WaitForTap ? MakeTapCatcher() : null;
            try
            {
                yield return Wait.Until(() => _ended || Clock.Now >= end || !Exists(shown));
            }
            finally
            {
                tapToContinue?.Destroy();
            }
        }
        if (clearingMode is ClearingMode.Clear or ClearingMode.ClearIntroOutro && parent.shown.Remove(key))
            Clear(key);
    }

    /// <summary>The view under that key goes.</summary>
    internal static void Clear(string key)
    {
        if (_RetainMap.Remove(key, out SceneObject? kept) && Exists(kept))
            kept.Get<ITutorialDialog>()!.clear();
    }

    string Speaker() => Values.Text(ValueLookup.Lookup(parent.displayContent?.GetValueOrDefault("speaker") ?? speaker));

    SceneObject View()
    {
        if (_RetainMap.TryGetValue(key, out SceneObject? kept) && Exists(kept))
            return parent.shown[key] = kept;
        SceneObject made = dialogPrefab?.Create() ?? throw new MissingMemberException("Dialog Tutorial prefab is null");
        made.SetCanvasLayer(CanvasManager.Layer.TopMost);
        return parent.shown[key] = _RetainMap[key] = made;
    }

    SceneObject MakeTapCatcher()
    {
        SceneObject made = new("DialogTapBlocker", CanvasManager.GetLayer(CanvasManager.Layer.TopMost));
        made.Stretch();
        made.Add<Button>().Clicked += doneCurrent;
        return made;
    }
}
