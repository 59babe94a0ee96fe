namespace Ridar;

/// <summary>The players' names on Google's devices. A desktop has none, so nobody is found.</summary>
public sealed class AuthenticationGPGS(bool prompt) : PublishingEngine.Authenication(PublishingEngine.AuthenticationPlatform.GooglePlayGameServices, prompt);
