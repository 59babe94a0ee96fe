/*
 * Lets the player break won piñatas in one window until none is left. make and Opened both lead to
 * checkAvail, which looks up an owned piñata afresh and either sets up its model or closes the
 * window after a pause. It depends on the owned amounts going down with each claim.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Breaks the piñatas that the player has won, one after the other.</summary>
public sealed class ModalPinataReward : ModalPinata
{
    [Field] Text? _titleText;
    [Field] SceneObject _pinataSpawnParent;
    [Field] Vector3 _pinataScale = Vector3.One, _pinataRelativePosition;

    AnimationSequenceSkeleton _figure = null!;

    protected override AnimationSequenceSkeleton Figure => _figure;

    /// <summary>
    /// The pile uses this one animation for all kinds, while the figure goes by its own
    /// node_sequence.
    /// </summary>
    protected override string Pile => "P1_Out";

    /// <summary>
    /// Takes the first row with an amount above 0, so several of one kind come before the next
    /// kind.
    /// </summary>
    static VexmorRow? Owned => Game.Me!.getRowSet("pinatas").FirstOrDefault(static row => row.getInt("amount") > 0);

    /// <summary>How many there are to break, of all kinds.</summary>
    public static int Left => Game.Me!.getRowSet("pinatas").Sum(static row => row.getInt("amount"));

    /// <summary>Opens it, when the player has one. Those of the prize road have a window of their own.</summary>
    public static Task Make(Action<ModalPinataReward>? initialization = null) => Owned?.type is not { } first ? Task.CompletedTask
        : Make(initialization, first.hasColumn("is_mirrendo_pinata") && first.getBool("is_mirrendo_pinata")
            ? Constants.PrefabKeys.MirrendoPinataRewardPrefabKey : Constants.PrefabKeys.DefaultPinataRewardPrefabKey);

    public static Task Make(Action<ModalPinataReward>? initialization, string prefabKey) => Make<ModalPinataReward>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        checkAvail();
    }

    protected override void Opened() => checkAvail();

    void checkAvail()
    {
        if (Owned?.type is { } next)
        {
            setupPinata(next);
            return;
        }
        interactabilityPause(0);
        Game.DelayedCallback(close, Helpers.settingFloat("pinata_pause_before_close_time"));
    }

    void setupPinata(TypeRow pinata)
    {
        // Goes through a copy, since destroying a child may change the list.
        foreach (SceneObject old in _pinataSpawnParent.Children.ToArray())
            old.Destroy();
        SceneObject model = Helpers.CreatePrefab(pinata.getString("pinata_prefab"), _pinataSpawnParent)!;
        (model.Scale, model.Position) = (_pinataScale, _pinataRelativePosition);
        // Has to be set before Hang, which plays its animations on Figure.
        _figure = model.Get<AnimationSequenceSkeleton>()!;
        if (_titleText != null)
            _titleText.Value = pinata.getStringLocalized("name");
        Hang(pinata);
        Invite();
    }
}
