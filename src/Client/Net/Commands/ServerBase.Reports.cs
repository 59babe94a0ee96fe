/*
 * Sends the server sessions, launch parameters, support questions, attribution and errors, largely
 * with a description of the computer. Machine supplies that description from the runtime and the
 * operating system, while Config adds build and platform. The values are read while a command is
 * constructed, so a request that waits in the queue describes that moment and not the moment of
 * sending. ErrorLog does the most work: it fills a map, writes it as JSON and cuts it down when it
 * is too long.
 */
using System.Runtime.InteropServices;

namespace Ridar;

public partial class ServerBase
{
    /// <summary>
    /// Queued and batchable, so it may share a request with others. Here distro holds the
    /// distribution platform and device the machine's architecture.
    /// </summary>
    public sealed class LogSession(float latency, Reply? callback = null)
        : ServerCommand("LogSession", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.Batchable, callback,
            ("distro", Config.DistributionPlatform), ("lang", Localizations2.MyLanguageCode()), ("b", Config.Build), ("latency", latency),
            ("notif", NotificationWrapper.LaunchNotifType), ("source", RunParameters.LaunchParam("source")), ("device", Machine.Model),
            ("operatingSystem", Machine.System), ("version", Helpers.FullVersion));

    /// <summary>
    /// Immediate and unbatched, unlike LogSession. The device key carries the distribution platform
    /// here, not Machine.Model.
    /// </summary>
    public sealed class LogRunParameters(string parameters, Reply? callback = null)
        : ServerCommand("LogRunParameters", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.DoNotBatch, callback,
            ("runParameters", parameters), ("device", Config.DistributionPlatform));

    /// <summary>Who writes it, and what they play with, goes along once they have accepted the terms.</summary>
    public sealed class SupportSendEmail(string title, string type, string message, string replyEmail, Reply? callback = null)
        : ServerCommand("SupportSendEmail", null, callback, ("title", title), ("type", type), ("message", message), ("replyEmail", replyEmail),
            ("name", Writer?.name), ("platform", Machine.Platform), ("device", Machine.Model), ("version", Helpers.FullVersion),
            ("about", Writer is { } me
                ? new Map { ["cifs"] = Helpers.GetSupportCustomFields(), ["tags"] = me.GetSupportTags(), ["customMetadata"] = me.GetCustomMetaData() } : null))
    {
        // Null without a signed-in player or while tos_accepted is 0, because a null count
        // compared with 0 gives false. The name and the about entry both depend on it, so they are
        // left null together.
        static User? Writer => Game.Me?.personal.getInt("tos_accepted") > 0 ? Game.Me : null;
    }

    /// <summary>
    /// The platform entry is the distribution platform here, where SupportSendEmail sends the name
    /// of the operating system. Without a player the name is null and the ticket is still sent.
    /// </summary>
    public sealed class SupportZendeskTicketCreate(string issueId, string subject, string message, string replyEmail, int reportedId, Reply? callback = null)
        : ServerCommand("SupportZendeskTicketCreate", null, callback, ("supportCategoryTypeId", issueId), ("subject", subject), ("message", message),
            ("replyEmail", replyEmail), ("name", Game.Me?.name), ("platform", Config.DistributionPlatform), ("device", Machine.Model),
            ("version", Helpers.FullVersion), ("operatingSystem", Machine.System), ("reportedId", reportedId));

    public sealed class ReferralsAttribution : ServerCommand
    {
        public ReferralsAttribution(string? referredUserId, Reply? callback = null)
        {
            // Without a referrer the userid key is left out altogether; the description of the
            // machine is sent in both cases.
            Dictionary<string, string> form = referredUserId == null ? [] : new() { ["userid"] = referredUserId };
            syncRequest("ReferralsAttribution", null, callback,
                Form(form, ("model", Machine.Model), ("name", Machine.Name), ("type", Machine.Type), ("os", Machine.System)));
        }
    }

    /// <summary>An error with what the game was doing. A report that grows too long loses its largest parts.</summary>
    public sealed class ErrorLog : ServerCommand
    {
        /// <summary>
        /// Counted in characters of the JSON text, since it is compared with string.Length.
        /// </summary>
        const int MostDetails = 20480;

        public ErrorLog(string command, int value, Map? details = null, Reply? callback = null)
        {
            // A map from the caller is filled in place, so the caller's object receives these
            // entries too, and its own values under the keys assigned below are overwritten.
            details ??= [];
            details["distro"] = Config.DistributionPlatform;
            details["platform"] = Config.HardwarePlatform;
            details["context"] = Exists(Game.Context) ? Game.Context.Object.Name : "none";
            details["machines"] = Helpers.Base64Encode(Json.Write(Machines()));
            details["_battery"] = -1;
            details["_batteryStatus"] = "Unknown";
            details["_deviceModel"] = Machine.Model;
            details["_deviceName"] = Machine.Name;
            details["_deviceType"] = Machine.Type;
            details["_operatingSystem"] = Machine.System;
            details["_memory"] = Machine.Memory;
            details["_version"] = $"{Config.Version}.{Config.SubVersion}";
            details["_build"] = Values.Text(Config.Build);
            details["_appTime"] = Clock.Real;
            details["_localTime"] = ServerTime.Now;
            // Keeps what follows the last dot: "com.example.cards" gives "cards". Without a dot
            // LastIndexOf returns -1, the slice starts at 0 and the whole name stays.
            details["_game"] = Config.AppPackage[(Config.AppPackage.LastIndexOf('.') + 1)..];
            details["_session"] = Game.Me?["stats"]?.getOrCreate("sessions").getInt("c") ?? 0;
            details["_systemStackTrace"] = Environment.StackTrace;
            details["logHistory"] = Json.Write(ErrorReporting.LogHistory);
            // TryAdd keeps a stack trace that the caller has supplied, such as that of the error
            // itself; the trace taken here merely fills the gap. _systemStackTrace above records
            // this place either way.
            details.TryAdd("stackTrace", Environment.StackTrace);

            string text = Json.Write(details);
            // Drops machines first and looks at the length again before it touches logHistory.
            // With 30000 characters, 12000 of them for machines, about 18000 remain and the log
            // history is kept. A text that is still too long after both steps is sent as it is.
            foreach (string part in (string[])["machines", "logHistory"])
                if (text.Length > MostDetails && details.Remove(part))
                    text = Json.Write(details);
            syncRequest("ErrorLog", null, callback, Form(null, ("command", command), ("value", value), ("details", text)));
        }

        /// <summary>Every state machine of the scene with its state.</summary>
        static Map Machines()
        {
            Map machines = [];
            // The key joins object name, type and path, which keeps machines of one type on
            // different objects apart. Two with the same three parts share an entry, and the later
            // one wins.
            foreach (MonoStateMachine machine in Scene.Root.GetAllBelow<MonoStateMachine>())
                machines[$"{machine.Object.Name}:{machine.GetType().Name}:{machine.Object.Path}"] = machine.state?.GetType().Name ?? "none";
            return machines;
        }
    }

    /// <summary>What reports say about the machine that the game runs on.</summary>
    static class Machine
    {
        /// <summary>
        /// The processor architecture, such as X64 or Arm64, stands in as the model.
        /// </summary>
        public static string Model => RuntimeInformation.OSArchitecture.ToString();
        public static string Name => Environment.MachineName;
        public static string Type => "Desktop";
        public static string System => RuntimeInformation.OSDescription;
        /// <summary>
        /// Linux is the fallback for whatever is neither Windows nor macOS.
        /// </summary>
        public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

        /// <summary>In megabytes.</summary>
        public static int Memory => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    }
}
