/*
 * Turns a published program into a Mac app bundle and, on a Mac, signs it. The program must
 * already lie in the folder that Program names. Finish then moves its subfolders to Resources,
 * adds the icon, the Info.plist and a note for the player, and calls codesign last, since changes
 * to the bundle after signing would break the seal.
 */
using System.Diagnostics;
using Emberhold.Art;

namespace Emberhold.Tools;

/// <summary>Makes an app for Macs of a published program.</summary>
internal static class MacApp
{
    /// <summary>Where its program belongs.</summary>
    public const string Program = Contents + "/MacOS";

    private const string App = "Emberhold.app",
        Contents = App + "/Contents";

    /// <summary>
    /// The folder has to be fresh: Directory.Move throws if a part of the same name is already in
    /// Resources.
    /// </summary>
    public static void Finish(string folder, string version, LookBook art)
    {
        string code = Path.Combine(folder, Program),
            resources = Directory.CreateDirectory(Path.Combine(folder, Contents, "Resources")).FullName;
        // Whatever lies beside the program counts as code, and would have to be sealed as such.
        foreach (string part in Directory.GetDirectories(code))
            Directory.Move(part, Path.Combine(resources, Path.GetFileName(part)));
        File.WriteAllBytes(Path.Combine(resources, "icon.icns"), Icons.ForMac(art));
        File.WriteAllText(Path.Combine(folder, Contents, "Info.plist"), Plist(version));
        // This lies beside the app, not in it, so the seal doesn't cover it.
        File.WriteAllText(Path.Combine(folder, "Read me first.txt"), Advice);
        if (!OperatingSystem.IsMacOS())
        {
            Console.WriteLine(
                "Only a Mac can seal its apps. Whoever loads this one down has to take the browser's mark away: see README."
            );
            return;
        }
        // The identity "-" means an ad hoc signature, one without a certificate. --force replaces
        // signatures that are there, and --deep takes in nested code.
        using var seal = Process.Start("codesign", ["--force", "--deep", "--sign", "-", Path.Combine(folder, App)]);
        seal.WaitForExit();
        if (seal.ExitCode != 0)
            throw new InvalidOperationException($"codesign ended with {seal.ExitCode}.");
    }

    private const string Advice = """
        Emberhold needs macOS 12 or later.

        The first time your Mac asks whether to trust it: allow it in System Settings, under Privacy & Security.

        Your Mac says that Emberhold is damaged? It isn't. The browser has marked it as a stranger. Open Terminal,
        type "xattr -cr" and a space, drop Emberhold.app onto that window, and press Return. Then open Emberhold.

        """;

    /// <summary>
    /// CFBundleExecutable has to match the program's file in Contents/MacOS, and CFBundleIconFile
    /// the icon.icns that Finish writes. The minimum system is also told in Advice, so change both
    /// together.
    /// </summary>
    private static string Plist(string version) =>
        $"""
            <?xml version="1.0" encoding="UTF-8"?>
            <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
            <plist version="1.0"><dict>
              <key>CFBundleName</key><string>Emberhold</string>
              <key>CFBundleIdentifier</key><string>emberhold</string>
              <key>CFBundleExecutable</key><string>Emberhold</string>
              <key>CFBundleIconFile</key><string>icon</string>
              <key>CFBundlePackageType</key><string>APPL</string>
              <key>CFBundleShortVersionString</key><string>{version}</string>
              <key>CFBundleVersion</key><string>{version}</string>
              <key>LSMinimumSystemVersion</key><string>12.0</string>
              <key>NSHighResolutionCapable</key><true/>
            </dict></plist>
            """;
}
