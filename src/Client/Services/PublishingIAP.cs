namespace Ridar;

/// <summary>The store's catalogue and purchases. On a desktop the store is our own and needs no preparation.</summary>
public static partial class PublishingIAP
{
    public static void Initialize(Action callback) => callback();
}
