namespace Ridar;

/// <summary>Ridar gives some chips for a first try, shows how to drop one, and says after it where more come from.</summary>
public sealed class PegBoardLesson : WindowLesson
{
    const int Chips = 3;
    const float Comes = 0.5f, FlyTime = 0.6f, Interval = 0.1f;

    [Field] SharedTeamsZobrik _board;
    [Field] SceneObject _place, _tokens;

    protected override string Key => Constants.Tutorial.Zobrik.Key;

    /// <summary>A chip has fallen, and Ridar has still something to say.</summary>
    public bool HasTried => HasBegun && ZEMBTutorials.IsActive(Key);

    public async Task Play()
    {
        if (!Begin())
            return;
        Task given = Give();
        await Explain(Constants.Tutorial.Zobrik.StepZobrik, Constants.Tutorial.Zobrik.MascotDialog1, _place, _board.Object);
        await given;
        if (Exists(this) && _board.state is SharedTeamsZobrik.StateReady)
            _board.playZobrikDragHint();
    }

    async Task Give()
    {
        if (await See() is not { wasSuccessful: true })
            return;
        await Await.Callback(done => new Sequence().AppendInterval(Comes).Append(done));
        if (!Exists(this))
            return;
        await Await.Callback(done => ABAnimation.BurstArc(new Sequence().Owner(this), "teams/chip", _place, _tokens, Chips, FlyTime, Interval).Append(done));
        if (Exists(this))
            _board.ShowTokens();
    }

    public async Task End()
    {
        SharedTapigator.ClearInstance();
        await Explain(Constants.Tutorial.Zobrik.StepJackpot, Constants.Tutorial.Zobrik.MascotDialog2, _place, _board.Object);
        ZEMBTutorials.TutorialEnd(Key);
    }
}
