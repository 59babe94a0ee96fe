/*
 * Turns a published macOS game into an app bundle: it finds "Contents" from the program folder's
 * path, puts the icon into "Resources" there and writes the Info.plist that ties icon and program
 * together. The game must be published and icon.icns drawn beforehand.
 */
using Ridar;

namespace Release;

/// <summary>What makes a folder with the game a program for macOS.</summary>
static class MacBundle
{
    /// <param name="program">The folder "Contents/MacOS" of the bundle, with the game in it.</param>
    public static void Complete(string program, string icons)
    {
        // The parent of "X.app/Contents/MacOS" is "X.app/Contents"; with a slash at its end, the
        // path would yield "MacOS" itself.
        string contents = Path.GetDirectoryName(program)!, resources = Path.Combine(contents, "Resources");
        Directory.CreateDirectory(resources);
        File.Copy(Path.Combine(icons, "icon.icns"), Path.Combine(resources, "Ridar.icns"));
        // CFBundleExecutable must match the program's file name in "MacOS", and CFBundleIconFile
        // the icon copied above, without ".icns". LSEnvironment sets for the bundle what the Linux
        // starter sets in its script.
        File.WriteAllText(Path.Combine(contents, "Info.plist"), $"""
            <?xml version="1.0" encoding="UTF-8"?>
            <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
            <plist version="1.0">
            <dict>
              <key>CFBundleName</key><string>ZEMB: Ridar!</string>
              <key>CFBundleDisplayName</key><string>ZEMB: Ridar!</string>
              <key>CFBundleIdentifier</key><string>zemb.ridar</string>
              <key>CFBundleExecutable</key><string>Ridar</string>
              <key>CFBundleIconFile</key><string>Ridar</string>
              <key>CFBundlePackageType</key><string>APPL</string>
              <key>CFBundleShortVersionString</key><string>{Helpers.FullVersion}</string>
              <key>CFBundleVersion</key><string>{Helpers.FullVersion}</string>
              <key>LSMinimumSystemVersion</key><string>12.0</string>
              <key>LSApplicationCategoryType</key><string>public.app-category.games</string>
              <key>NSHighResolutionCapable</key><true/>
              <key>LSEnvironment</key><dict><key>DOTNET_EnableWriteXorExecute</key><string>0</string></dict>
            </dict>
            </plist>

            """);
    }
}
