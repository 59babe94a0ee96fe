/*
 * Lists the bonuses earned for the chosen room as a row of pictures. Refresh rebuilds the row when
 * Update sees another boost, or in the frame after the bonus row set changes. Both need a
 * ModalPregame1 above this component; without one it does nothing.
 */
namespace Ridar;

/// <summary>What the player's streaks add to the round that is about to begin, beside the button that begins it.</summary>
public sealed class StartBonusesDisplay : Component
{
    [Field] SceneObject _content, _row;
    [Field] Template _bonus;

    ModalPregame1? _pregame;
    /// <summary>
    /// Stands for no room read yet, so the first real boost differs from it and triggers a Refresh.
    /// </summary>
    int _boost = -1;

    public void tapShow() => ModalBingoStreaksTindrel.Make();

    protected override void Start()
    {
        _pregame = Object.GetAbove<ModalPregame1>();
        if (_pregame != null)
            Game.Me!.getRowSet(StreakBonuses.RowSet).OnFrameAfterChange += Refresh;
    }

    protected override void Update()
    {
        if (_pregame?.bingoRoom is { } room && RoundBoost.Of(room.typeRow) is var boost && boost != _boost)
        {
            _boost = boost;
            Refresh();
        }
    }

    protected override void OnDestroy()
    {
        // Tests the bare reference, so the handler is removed even if the window above is already
        // gone; left in place, it would call Refresh on a destroyed component.
        if (_pregame is not null)
            Game.Me!.getRowSet(StreakBonuses.RowSet).OnFrameAfterChange -= Refresh;
    }

    void Refresh()
    {
        _row.DestroyChildren();
        List<int> bonuses = StreakBonuses.Earned(RuleWorld.Instance, _boost);
        foreach (int id in bonuses)
            Helpers.SetContent(_bonus.Create(_row).Get<Image>()!, TypeSelect.Select(StreakBonuses.Table, id)!.getRaw("sprite"));
        _content.Active = bonuses.Count > 0;
    }
}
