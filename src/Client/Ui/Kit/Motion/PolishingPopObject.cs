/*
 * Builds one sequence of equal pops, with pauses between them and callbacks around them. The
 * setters only store a value and return the same object for chaining; play reads them while it
 * builds, so what is set later doesn't change a sequence already made.
 */
namespace Ridar;

/// <summary>
/// Lets an object swell a few times: <c>PolishingPopObject.Make().setTargetObj(star).setAmount(3).setAllDoneCallback(next).play()</c>.
/// </summary>
public sealed class PolishingPopObject
{
    const float Swollen = 1.2f;

    SceneObject? _targetObj;
    int _amount = 1;
    float _duration = 0.5f, _delayBetweenSteps = 0.3f;
    Action? _onStepBegin, _onStepDone, _onAllDone;

    public static PolishingPopObject Make() => new();

    public PolishingPopObject setTargetObj(SceneObject target)
    {
        _targetObj = target;
        return this;
    }

    public PolishingPopObject setAmount(int amount)
    {
        _amount = amount;
        return this;
    }

    /// <summary>Seconds for each way, up and down.</summary>
    public PolishingPopObject setDuration(float duration)
    {
        _duration = duration;
        return this;
    }

    public PolishingPopObject setDelayBetweenSteps(float delay)
    {
        _delayBetweenSteps = delay;
        return this;
    }

    public PolishingPopObject setOnStepBeginCallback(Action callback)
    {
        _onStepBegin = callback;
        return this;
    }

    public PolishingPopObject setOnStepDoneCallback(Action callback)
    {
        _onStepDone = callback;
        return this;
    }

    public PolishingPopObject setAllDoneCallback(Action callback)
    {
        _onAllDone = callback;
        return this;
    }

    /// <summary>
    /// With an amount of 3 and the other defaults it lasts 3 * (0.5 + 0.5) + 2 * 0.3 = 3.6 seconds.
    /// </summary>
    public Sequence play()
    {
        Sequence pops = new Sequence().Owner(_targetObj);
        // Without a target, or with an amount below 1, no pop is added and only the last callback
        // remains.
        for (int i = 0; i < _amount && _targetObj != null; i++)
        {
            if (i > 0)
                pops.AppendInterval(_delayBetweenSteps);
            // Ends at scale 1, whatever size the object had before.
            pops.Append(_onStepBegin).Append(_targetObj.ScaleTo(Swollen, _duration)).Append(_targetObj.ScaleTo(1, _duration)).Append(_onStepDone);
        }
        return pops.Append(_onAllDone);
    }
}
