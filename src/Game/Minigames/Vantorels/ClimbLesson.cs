namespace Ridar;

/// <summary>Ridar lets those who are on a mountain for the first time throw the die, and then says what that has brought.</summary>
public sealed class ClimbLesson : WindowLesson
{
    [Field] SceneObject _place, _roll;

    /// <summary>What he says after the first throw.</summary>
    [Field] List<string> _lines = [];

    protected override string Key => Constants.Tutorial.Vantorels.Key;

    protected override SharedMascot Ridar => SharedMascot.GetInstanceMini();

    protected override CanvasManager.Layer Layer => CanvasManager.Layer.Modal;

    /// <summary>In the middle are the steps that he speaks of.</summary>
    protected override SharedMascot.Facing Facing(SceneObject place) => SharedMascot.Facing.Left;

    /// <summary>Gives whether the player has thrown.</summary>
    public async Task<bool> LetThrow() =>
        Begin() && await LetTap(Constants.Tutorial.Vantorels.StepDialogRollDice, Constants.Tutorial.Vantorels.MascotDialog1, _place, _roll);

    /// <summary>The rest, for those who were here before, too.</summary>
    public async Task End()
    {
        if (!HasBegun && !Begin() || !ZEMBTutorials.IsActive(Key))
            return;
        StopPointing();
        for (int i = 0; i < _lines.Count; i++)
        {
            ZEMBTutorials.LogStep(Key, Constants.Tutorial.Vantorels.StepDialogJackpot + i);
            await Say(_lines[i], _place);
        }
        if (Exists(this))
            ZEMBTutorials.TutorialEnd(Key);
    }
}
