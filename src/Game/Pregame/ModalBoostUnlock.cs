/*
 * Tells the player which boost level has opened and its multiplier. The level has to be set
 * through initBoostLevel before make runs, since make picks the look, the name and the multiplier
 * from it; otherwise it stays None.
 */
namespace Ridar;

/// <summary>Names a boost level that has just opened, and what it is good for.</summary>
public sealed class ModalBoostUnlock : MonoModalAnimated
{
    public enum BoostLevel { None = 0, Super = 1, Mega = 2, Epic = 3, Legendary = 4, Mythic = 5 }

    /// <summary>
    /// In the order of BoostLevel without None, so level 1 is at index 0. The names in make follow
    /// the same order, and a new level needs an entry in both.
    /// </summary>
    static readonly Type[] _looks = [typeof(StateSuper), typeof(StateMega), typeof(StateEpic), typeof(StateLegendary), typeof(StateMythic)];

    /// <summary>Takes the level's name, and how many times as much it brings.</summary>
    [Field] TextLocalized _boostUnlockText;
    [Field] StringLocalized _boostNameSuper = new("Super"), _boostNameMega = new("Mega"), _boostNameEpic = new("Epic"), _boostNameLegendary = new("Legendary"),
        _boostNameMythic = new("Mythic");

    BoostLevel _boostLevel;

    public static Task Make(Action<ModalBoostUnlock>? initialization = null, string prefabKey = "modal_boost_unlock") => Make<ModalBoostUnlock>(initialization, prefabKey);

    public ModalBoostUnlock initBoostLevel(int boostLevel)
    {
        _boostLevel = (BoostLevel)boostLevel;
        return this;
    }

    public override void make()
    {
        base.make();
        int level = (int)_boostLevel;
        StringLocalized[] names = [_boostNameSuper, _boostNameMega, _boostNameEpic, _boostNameLegendary, _boostNameMythic];
        // A level outside 1 to 5 enters no look and gets an empty name instead of failing on the
        // index.
        if (level >= 1 && level <= names.Length)
            toState(_looks[level - 1]);
        // The rows are one ahead of the levels: level 0 reads row 0, level 1 row 2 and level 5 row
        // 6. A missing row gives 0.
        _boostUnlockText.apply(level >= 1 && level <= names.Length ? names[level - 1] : "",
            TypeSelect.Select("bingo_room_boosts", level == 0 ? 0 : level + 1)?.getInt("multiplier") ?? 0);
    }

    sealed class StateSuper : MonoState<ModalBoostUnlock>;

    sealed class StateMega : MonoState<ModalBoostUnlock>;

    sealed class StateEpic : MonoState<ModalBoostUnlock>;

    sealed class StateLegendary : MonoState<ModalBoostUnlock>;

    sealed class StateMythic : MonoState<ModalBoostUnlock>;
}
