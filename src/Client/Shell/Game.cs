using System.Reflection;

namespace Ridar;

public sealed partial class Game : Component
{
    /// <summary>In units: 14 pixels in a window of 1280×720.</summary>
    const float Readable = 21;

    /// <summary>The signed-in player.</summary>
    public static User? Me { get; set; }

    /// <summary>The player of this device's own storage.</summary>
    public static User? DeviceMe { get; set; }

    public static User? PreferredMe => DeviceMe ?? Me;

    /// <summary>Set once a reply has said that the server is in maintenance.</summary>
    public static bool maintenanceMode { get; set; }
    public static event Action? onMaintenanceMode;

    /// <summary>Set once the server has ended the player's session.</summary>
    public static bool sessionExpired { get; set; }
    public static event Action<Action?>? onSessionExpired;

    /// <summary>Makes the classes known that templates name.</summary>
    public static void Know(params ReadOnlySpan<Assembly> features)
    {
        Classes.Add(typeof(Game).Assembly, "Ridar");
        foreach (Assembly assembly in features)
            Classes.Add(assembly, "Ridar");
    }

    /// <summary>Hooks the game, with the features of those assemblies, into the frame loop and the device. A host has to be there.</summary>
    public static void Begin(params ReadOnlySpan<Assembly> features)
    {
        Know(features);
        Text.Smallest = Readable;
        Loop.BeforeUpdate += RunQueued;
        Loop.BeforeUpdate += ServerTime.Check;
        Device.Paused += Vexmor.onAppPause;
        Device.Resumed += Vexmor.onAppPause;
        Device.Quitting += Vexmor.onAppQuit;
        Control.AnyClicked += PlayClick;
        Template.Create("kit/Players", Scene.Root);
    }

    /// <summary>What has no sound of its own is a button or a tab.</summary>
    static void PlayClick(Control control)
    {
        if (control is not ToggleStateButton && control.Get<SoundComponent>() == null)
            SoundPlayer.PlaySound(control is SharedTab ? "kit/tab" : "kit/tap", 0.85f);
    }

    internal static void EnterMaintenance()
    {
        maintenanceMode = true;
        onMaintenanceMode?.Invoke();
    }

    /// <summary>The server has ended the session.</summary>
    public static void ExpireSession()
    {
        if (sessionExpired)
            return; // every reply says it, and the chat too
        sessionExpired = true;
        onSessionExpired?.Invoke(null);
    }

    static void Reset()
    {
        lock (_gate)
            _NextFrameActions.Clear();
        _delayed.Clear();
        Me = DeviceMe = null;
        maintenanceMode = sessionExpired = false;
        onMaintenanceMode = null;
        onSessionExpired = null;
        ResetContexts();
    }
}
