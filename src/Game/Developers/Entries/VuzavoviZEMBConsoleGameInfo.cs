/*
 * Fills most labels once in initialize, since they do not depend on who is signed in, and reads
 * the user id again at each opening. The server label takes its text and colour from the URL
 * prefix.
 */
using System.Runtime.InteropServices;

namespace Ridar;

/// <summary>Which game this is, on what it runs, and where it plays.</summary>
public sealed class VuzavoviZEMBConsoleGameInfo : VuzavoviDebug
{
    [Field] Text _userId, _version, _buildNumber, _distributionPlatform, _serverPrefix, _osVersion, _deviceUniqueID;

    public override void initialize(Map? data)
    {
        _version.Value = Helpers.FullVersion;
        _buildNumber.Value = Values.Text(Config.Build);
        _distributionPlatform.Value = Config.DistributionPlatform.ToString();
        _osVersion.Value = RuntimeInformation.OSDescription;
        _deviceUniqueID.Value = Helpers.OwnId("device_id");
        // An empty prefix stands for the live server, shown in red. A prefix not listed is shown
        // as it is, and the label keeps its colour.
        string prefix = Config.GetUrlPrefix();
        (_serverPrefix.Value, _serverPrefix.Color) = prefix switch
        {
            "" => ("LIVE", new Color(1, 0, 0)),
            "dev-" => ("DEV", new(0, 1, 0)),
            "staging-" => ("STAGING", new(1, 0.92156863f, 0.015686275f)),
            "personal-" => ("PERSONAL", new(0, 0, 1)),
            _ => (prefix, _serverPrefix.Color),
        };
    }

    /// <summary>Another developer may have signed in.</summary>
    public override void onOpen() => _userId.Value = Game.Me!.id;

    /// <summary>
    /// Copies the id as the label shows it; without an input host nothing happens.
    /// </summary>
    public void handleUniqueIDTapped() => Input.Host?.Clipboard = _deviceUniqueID.Value;
}
