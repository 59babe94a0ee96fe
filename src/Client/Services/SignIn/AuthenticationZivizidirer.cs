namespace Ridar;

/// <summary>Accounts of the advertisers' partner. A desktop has no link to them, so nobody is found.</summary>
public sealed class AuthenticationZivizidirer(bool prompt) : PublishingEngine.Authenication(PublishingEngine.AuthenticationPlatform.Rezarurizev, prompt);
