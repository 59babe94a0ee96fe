namespace Engine;

/// <summary>What <c>click="method"</c> stands for.</summary>
sealed class ClickCall : Component
{
    [Field] public string Method { get; set; } = "";

    /// <summary>Whether a tap reaches anybody.</summary>
    internal bool IsAnswered => new Call(Method).Answers(Object) != null;

    protected override void OnCreate()
    {
        var call = new Call(Method);
        Get<IClickable>()!.Clicked += () => call.On(Object);
    }
}
