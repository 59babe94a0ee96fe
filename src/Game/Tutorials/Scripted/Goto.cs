using System.Collections;
using System.Reflection;

namespace Ridar;

/// <summary>Goes on with the step that a method chooses: 0 for the first of the list. With any other number the next one comes.</summary>
public sealed class Goto : TutorialStep
{
    [Field] string className = "", methodName = "";
    [Field] List<string> parameters = [];

    /// <summary>By their names.</summary>
    [Field] List<string> targetTutorialSteps = [];

    public override string getTypeName() => "Goto";

    public override void check() => Method();

    protected override IEnumerator Steps()
    {
        if (GameCode.Value(Method(), null, parameters) is not int value || value < 0 || value >= targetTutorialSteps.Count)
            yield break;
        yield return null; // a way back must not hold up the game
        int target = parent.steps.FindIndex(step => step.displayName == targetTutorialSteps[value]);
        if (target >= 0)
            parent.playingStep = target - 1;
        else
            throw new MissingMemberException($"the tutorial has no step '{targetTutorialSteps[value]}'");
    }

    MemberInfo Method() => GameCode.Member(GameCode.Class(className), MemberType.Method, methodName, isStatic: true);
}
