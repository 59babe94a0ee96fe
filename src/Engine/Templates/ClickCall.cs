namespace Engine;

/// <summary>What <c>click="method"</c> stands for.</summary>
sealed class ClickCall : Component
{
    [Field] public string Method { get; set; } = "";

    protected override void OnCreate()
    {
        var call = new Call(Method);
        Get<IClickable>()!.Clicked += () => call.On(Object);
    }
}
