namespace Ridar;

/// <summary>A component machine whose states can play clips on the child that shows while they last.</summary>
public abstract class MonoAnimStateMachine : MonoStateMachine
{
    /// <summary>The clips of one state.</summary>
    public sealed class StateAnims
    {
        [Field] string _stateName = "";
        [Field] Dictionary<string, Clip> _anims = [];

        public string stateName => _stateName;

        public Clip? stateAnim(string animType) => _anims.GetValueOrDefault(animType);
    }

    [Field] List<StateAnims> _stateAnimClips = [];

    /// <summary>Plays a clip of the current state and calls back when it has ended. Without such a clip it calls back at once and is false.</summary>
    public bool runStateAnim(string? animType, Action? callback = null)
    {
        string? shown = stateGameObject?.Name;
        StateAnims? anims = _stateAnimClips.Find(anims => anims.stateName.Equals(shown, StringComparison.OrdinalIgnoreCase));
        if (string.IsNullOrEmpty(animType) || anims?.stateAnim(animType) is not { } clip)
        {
            callback?.Invoke();
            return false;
        }
        stateGameObject!.GetOrAdd<ClipPlayer>().Play(clip, callback);
        return true;
    }
}
