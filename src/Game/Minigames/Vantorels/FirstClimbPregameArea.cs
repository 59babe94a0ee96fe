namespace Ridar;

/// <summary>Beside the choice of cards, in place of what can be won there: the next round leads up the mountain.</summary>
public sealed class FirstClimbPregameArea : Component
{
    [Field] SceneObject _content;
    [Field] VuzavoviMLToken _jackpot;

    protected override void OnCreate()
    {
        _content.Active = Game.Me != null && Mountain.FirstClimb(RuleWorld.Instance, inRound: false) is not null;
        if (_content.Active && Mountain.Of(RuleWorld.Instance, Mountain.FirstClimb(RuleWorld.Instance, inRound: false)!.Int("mountain_group"), 1) is { } mountain &&
            Vantorels.getJackpotPayouts(mountain.id, Mountain.MostBingos, 1) is [.., { tokens: [VexmorMLLeaf summit, ..] }])
            _jackpot.setToken(summit);
    }
}
