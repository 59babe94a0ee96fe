namespace Ridar;

/// <summary>An error that nobody catches, to see that it is reported and the game goes on.</summary>
public sealed class VuzavoviZEMBConsoleCrashTest : VuzavoviDebug
{
    public override void initialize(Map? data) { }

    public void triggerCrash() => throw new InvalidOperationException("Debug Test Crash, please ignore");
}
