using System.Globalization;

namespace Desktop;

/// <summary>What the command line asks for.</summary>
public sealed record Options
{
    /// <summary>Run without any display.</summary>
    public bool Offscreen { get; init; }

    /// <summary>Of the window. Without one it opens as the player left it.</summary>
    public (int Width, int Height)? Size { get; init; }

    /// <summary>Where to leave a picture of the last frame.</summary>
    public string? Shot { get; init; }

    /// <summary>End after this many frames; such a run has a fixed time step, so its pictures repeat.</summary>
    public int? Frames { get; init; }

    /// <summary>End as soon as the game reports this goal; the exit code says whether it did.</summary>
    public string? Until { get; init; }

    /// <summary>Longest wait for the goal.</summary>
    public int Seconds { get; init; } = 300;

    /// <summary>Log in with this account of the local server instead of asking.</summary>
    public string? Account { get; init; }

    /// <summary>
    /// Steps to play in a world of its own, which is gone afterwards;
    /// the exit code says whether all could be taken.
    /// </summary>
    public Route? Route { get; init; }

    /// <summary>
    /// A folder for that world, which stays: another route begins where this one ended,
    /// as after a new start of the program.
    /// </summary>
    public string? Device { get; init; }

    /// <summary>The seed of a route's random numbers: another one brings other luck.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>A route without a display keeps the pace of a real game and draws every frame, to be measured.</summary>
    public bool RealTime { get; init; }

    /// <summary>
    /// A route that plays beside others on one device, in the world of the first:
    /// it keeps the clock's pace, and draws only for shots.
    /// </summary>
    public bool Together { get; init; }

    /// <summary>By a person, in a window.</summary>
    public bool IsPlayed => this is { Offscreen: false, Route: null };

    /// <summary>Only shots are drawn, and nothing is heard.</summary>
    public bool Unseen => InSteps || this is { Offscreen: true, Route: not null, Together: true };

    /// <summary>
    /// Both ends run on fixed steps as fast as they can, the same on any machine and day,
    /// and draw only for shots.
    /// </summary>
    public bool InSteps => this is { Offscreen: true, Route: not null, RealTime: false, Together: false };

    /// <summary>The game's language from now on.</summary>
    public Client.ELanguage? Language { get; init; }

    /// <summary>Values in place of the launch data's, to start another edition.</summary>
    public IReadOnlyList<KeyValuePair<string, string>> Launch { get; init; } = [];

    /// <summary>The hour of the day at which the server's clock starts.</summary>
    public int? Hour { get; init; }

    public const string Usage =
        "play [--offscreen] [--real-time] [--together] [--account NAME] [--lang en|zh_CN] [--launch KEY=VALUE]"
            + " [--hour 1-24] [--size WxH] [--route FILE|STEPS] [--device FOLDER] [--seed N] [--frames N] [--until GOAL] [--seconds N] [--shot FILE]";

    /// <exception cref="FormatException">The message says which word is wrong.</exception>
    public static Options Parse(ReadOnlySpan<string> words)
    {
        var options = new Options();
        for (int i = 0; i < words.Length; i++)
        {
            string name = words[i];
            if (name is "--offscreen" or "--real-time" or "--together")
            {
                options = name switch
                {
                    "--offscreen" => options with { Offscreen = true },
                    "--real-time" => options with { RealTime = true },
                    _ => options with { Together = true },
                };
                continue;
            }

            string value = i + 1 < words.Length
                ? words[++i]
                : throw new FormatException($"{name} is unknown or needs a value.");
            options = name switch
            {
                "--shot" => options with { Shot = value },
                "--account" when Client.LocalAccounts.IsName(value) => options with { Account = value },
                "--until" => options with { Until = value },
                "--route" => options with { Route = Route.Read(value) },
                "--seed" => options with { Seed = Count(name, value) },
                "--device" => options with { Device = value },
                "--lang" when Enum.TryParse(value, out Client.ELanguage language) => options with { Language = language },
                "--launch" when Route.ReadLaunch(value) is { } changed => options with { Launch = [.. options.Launch, changed] },
                "--hour" => options with { Hour = Count(name, value) % 24 },
                "--frames" => options with { Frames = Count(name, value) },
                "--seconds" => options with { Seconds = Count(name, value) },
                "--size" when value.Split('x') is [var width, var height] =>
                    options with { Size = (Count(name, width), Count(name, height)) },
                _ => throw new FormatException($"{name} {value} is not a valid option."),
            };
        }

        if (options is { Device: not null, Route: null })
        {
            throw new FormatException("--device needs a --route.");
        }

        // Nobody is there to close a run without a window.
        return options is { Offscreen: true, Frames: null, Until: null, Route: null }
            ? options with { Until = "title" }
            : options;
    }

    private static int Count(string name, string value) =>
        int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out int count) && count is > 0 and <= 1_000_000
            ? count
            : throw new FormatException($"{name} needs whole numbers above 0, not {value}.");
}
