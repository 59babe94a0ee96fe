namespace Engine;

public enum LoopKind
{
    /// <summary>Begins each time where it first began.</summary>
    Restart,

    /// <summary>Goes back and forth; each way counts as a loop.</summary>
    YoYo,

    /// <summary>Goes on from where the loop before has ended, as steps do.</summary>
    Incremental,
}
