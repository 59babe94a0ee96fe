/*
 * Gives developers a debug menu and a stats panel, and keeps both hidden from other accounts by
 * checking the account on every update. initialize fills the menu with the entries named in the
 * prefab data, and the key or the touch gesture toggles it. The panel follows the menu's stats
 * toggle, both through OnToggleStats and in Update.
 */
namespace Ridar;

/// <summary>
/// What developers have above every screen: a menu that tries the game's services, and figures of how it runs. The back-quote key or four
/// fingers open and close the menu.
/// </summary>
public sealed class DeveloperOverlayController : Component
{
    const int Fingers = 4;

    static DeveloperOverlayController? _instance;

    [Field] SceneObject _statsDisplay;
    [Field] DebugMenuController _debugMenu;

    /// <summary>One gesture opens or closes the menu once.</summary>
    bool _readOpenOrClose;

    static DeveloperOverlayController() => Statics.OnReset(static () => _instance = null);

    static bool IsDeveloper => Game.Me?.isDev() == true;

    /// <summary>
    /// Missing data or a missing list gives an empty menu, and values that are not strings are left
    /// out.
    /// </summary>
    public void initialize(TypeRow row) =>
        _debugMenu.initialize([.. (Helpers.GetPrefabData(row.getString("key"))?.GetValueOrDefault("chicklets") as List<object?> ?? []).OfType<string>()]);

    public void openStats() => _debugMenu.toggleStats(true);

    protected override void OnCreate()
    {
        _statsDisplay.Active = _debugMenu.Object.Active = false;
        // The first overlay stays; one created while it exists destroys itself.
        if (Exists(_instance))
            Object.Destroy();
        else
            _instance = this;
    }

    protected override void Start()
    {
        _debugMenu.OnToggleStats += handleStatToggle;
        Input.KeyPressed += Press;
        handleStatToggle(_debugMenu.toggleState);
    }

    protected override void OnDestroy()
    {
        _debugMenu.OnToggleStats -= handleStatToggle;
        Input.KeyPressed -= Press;
    }

    protected override void Update()
    {
        if (!IsDeveloper)
        {
            Hide();
            return;
        }
        // Repeated on every update because Hide turns the panel off without changing the toggle;
        // once a developer is signed in again, the panel returns to what the toggle says.
        handleStatToggle(_debugMenu.toggleState);
        int touching = 0;
        foreach (Pointer pointer in Input.Pointers)
            touching += pointer is { Id: > 0, IsDown: true } ? 1 : 0;
        // The flag holds until all fingers are lifted: going from four to three and back to four
        // does not toggle the menu a second time.
        if (!_readOpenOrClose && touching == Fingers)
        {
            _readOpenOrClose = true;
            ToggleMenu();
        }
        else if (touching == 0)
            _readOpenOrClose = false;
    }

    void Press(KeyPress press)
    {
        if (press.Key == Key.BackQuote && IsDeveloper)
            ToggleMenu();
    }

    void ToggleMenu()
    {
        if (_debugMenu.Object.Active)
            _debugMenu.close();
        else
            _debugMenu.open();
    }

    /// <summary>Somebody else has signed in.</summary>
    void Hide()
    {
        _statsDisplay.Active = false;
        if (_debugMenu.Object.Active)
            _debugMenu.close();
    }

    void handleStatToggle(bool on) => _statsDisplay.Active = on;
}
