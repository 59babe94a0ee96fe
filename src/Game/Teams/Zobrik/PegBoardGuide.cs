namespace Ridar;

/// <summary>Leads those who have just got the peg board from the screen of teams to it.</summary>
public sealed class PegBoardGuide : WindowLesson
{
    [Field] SceneObject _place, _pegBoard;

    protected override string Key => Constants.Tutorial.Zobrik.Key;

    public async Task Play()
    {
        if (Begin())
            await LetTap(Constants.Tutorial.Zobrik.StepZobrik, "The peg board is yours now. Tap it!", _place, _pegBoard);
    }
}
