/*
 * Shows a user's name on a plate, or plain when they own no sign. initialize follows the user's
 * own row and sign rows, and each change runs initialize again, so name and sign stay current.
 * overrideNameTag stops following and shows a fixed sign. Follow holds the subscriptions and keeps
 * them to one user at a time.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ridar;

/// <summary>A player's name, on the best sign that they have.</summary>
public sealed class SharedNameTag : MonoStateMachine
{
    [Field, AllowNull] Text _activeName, _inactiveName;
    [Field, AllowNull] Image _plate;

    /// <summary>
    /// The user whose rows are subscribed to; null after an override.
    /// </summary>
    User? _who;

    /// <summary>
    /// Looks up by path just those parts that aren't assigned yet.
    /// </summary>
    public override void FillDefaults()
    {
        base.FillDefaults();
        _activeName ??= Object.Find("StateActive/text")!.Get<Text>()!;
        _inactiveName ??= Object.Find("StateInactive/text")!.Get<Text>()!;
        _plate ??= Object.Find("StateActive/plate")!.Get<Image>()!;
    }

    /// <summary>
    /// A missing row gives null, and null &gt; 0 is false, so it counts as not owned.
    /// </summary>
    internal static bool Has(User who, TypeRow tag) => who.getRowSet("name_tags").get(tag.id)?.getInt("amount") > 0;

    /// <summary>Null for who has none.</summary>
    internal static TypeRow? BestOf(User who) => TypeSelect.Select("name_tags")?.Where(tag => Has(who, tag)).MinBy(static tag => tag.getInt("priority"));

    /// <summary>On a row whose template has one.</summary>
    public static void On(RankRow row, string player) => row.Object.GetBelow<SharedNameTag>()!.initialize(VexmorAuthorityServer.Singleton.get<User>(player)!);

    public void initialize(User who)
    {
        Follow(who);
        _activeName.Value = _inactiveName.Value = who.shownName;
        // The lowest priority number wins: of owned signs with 1 and 3, the one with 1 is shown.
        if (BestOf(who) is { } best)
            Show(best);
        else
            toState<StateInactive>();
    }

    /// <summary>Shows that sign, whether the player has it or not.</summary>
    public void overrideNameTag(int id)
    {
        // Without this, the next change to the user would put their best sign back in place of the
        // chosen one.
        Follow(null);
        Show(TypeSelect.Select("name_tags", id)!);
    }

    void Show(TypeRow tag)
    {
        // A colour that can't be read leaves the text in the colour it had.
        if (Color.TryParse(tag.getString("name_text_colour"), null, out Color color))
            _activeName.Color = color;
        Helpers.SetContent(_plate, tag.getString("sprite"));
        toState<StateActive>();
    }

    void Follow(User? who)
    {
        // Old handlers go first. Changed comes back here through initialize, so they would
        // otherwise pile up with each change.
        if (_who != null)
        {
            _who.defaultRow.OnFrameAfterChange -= Renamed;
            _who.getRowSet("name_tags").OnFrameAfterChange -= Changed;
        }
        _who = who;
        if (_who == null)
            return;
        _who.defaultRow.OnFrameAfterChange += Renamed;
        _who.getRowSet("name_tags").OnFrameAfterChange += Changed;
    }

    void Renamed(VexmorRow row) => Changed();

    /// <summary>One that has never been in sight isn't told of its end.</summary>
    void Changed()
    {
        if (Exists(this))
            initialize(_who!);
        else
            Follow(null);
    }

    protected override void OnDestroy()
    {
        Follow(null);
        base.OnDestroy();
    }

    sealed class StateActive : MonoState<SharedNameTag>;

    sealed class StateInactive : MonoState<SharedNameTag>;
}
