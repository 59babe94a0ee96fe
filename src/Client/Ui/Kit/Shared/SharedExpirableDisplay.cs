/*
 * Shows how many unexpired rows of one type the player has in "expirables", and counts down to the
 * earliest expiry. While the component is enabled, a change of the row set calls detectState,
 * which picks one of the two states. Entering StateHasBalance writes the number and starts the
 * countdown, which gets detectState as its callback, so that an expiry is noticed without a change
 * of the rows.
 */
namespace Ridar;

/// <summary>How many things of one kind the player has that do not last, and how long the next to go still does.</summary>
public sealed class SharedExpirableDisplay : MonoStateMachine
{
    [Field] int _expirableTypeId;
    [Field] SceneObject? _iconContainer;
    [Field] Text _balance;
    [Field] Countdown _timeLeft;

    /// <summary>
    /// The comparison is strict: a row with expiry 100 counts at 99 and no longer at 100. Game.Me
    /// must be set.
    /// </summary>
    static IEnumerable<VexmorRow> Unexpired(int typeId) =>
        Game.Me!.getRowSet("expirables").Where(row => row.getInt("type") == typeId && row.getInt("expiry") > ServerTime.Now);

    /// <summary>The one that will be gone first; null when there are none.</summary>
    public static VexmorRow? Next(int typeId) => Unexpired(typeId).MinBy(static row => row.getInt("expiry"));

    public static int Balance(int typeId) => Unexpired(typeId).Count();

    public void detectState()
    {
        if (!Exists(this))
            return;
        if (Next(_expirableTypeId) != null)
            toState<StateHasBalance>();
        else
            toState<StateNoBalance>();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The else below belongs to the inner if: a type without a "prefab" column gets its
        // sprite, while a missing type or container gets nothing.
        if (_iconContainer != null && TypeSelect.Select("expirables", _expirableTypeId) is { } type)
            if (type.hasColumn("prefab"))
                Helpers.CreateSceneObject(type.getRaw("prefab"), _iconContainer);
            else
                Helpers.SetContent(_iconContainer.GetOrAdd<Image>(), type.getRaw("sprite"));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Game.Me == null)
            return;
        Game.Me.getRowSet("expirables").OnFrameAfterChange += detectState;
        detectState();
    }

    protected override void OnDisable()
    {
        if (Game.Me != null)
            Game.Me.getRowSet("expirables").OnFrameAfterChange -= detectState;
        base.OnDisable();
    }

    sealed class StateHasBalance : MonoState<SharedExpirableDisplay>
    {
        public override void enter(Map? parameters = null)
        {
            _m._balance.Value = Helpers.Number(Balance(_m._expirableTypeId));
            _m._timeLeft.countTo(Next(_m._expirableTypeId)!.getInt("expiry"), _m.detectState);
        }
    }

    sealed class StateNoBalance : MonoState<SharedExpirableDisplay>;
}
