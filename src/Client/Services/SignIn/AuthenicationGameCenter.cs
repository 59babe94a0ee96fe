namespace Ridar;

/// <summary>The players' names on Apple's devices. A desktop has none, so nobody is found.</summary>
public sealed class AuthenicationGameCenter(bool prompt) : PublishingEngine.Authenication(PublishingEngine.AuthenticationPlatform.GameCenter, prompt);
