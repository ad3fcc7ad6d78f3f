using System.Globalization;
using System.Text.RegularExpressions;

namespace Desktop;

/// <summary>What a player does, written down: one step a line, or several with ";" between them. "#" begins a remark.</summary>
public sealed partial record Route(IReadOnlyList<RouteStep> Steps)
{
    private const string LaunchVerb = "launch";

    // For the sizes that somebody may type later on.
    private static readonly (int, int) _unknown = (3840, 2160);

    /// <summary>What the steps "launch KEY=VALUE" put into the launch data, before the game starts.</summary>
    public IEnumerable<KeyValuePair<string, string>> Launch => Steps.Where(step => step.Verb == LaunchVerb)
        .Select(step => ReadLaunch(step.Argument) ?? throw new FormatException($"{step}: it needs a key and a value"));

    /// <summary>The smallest size that always holds the window: it begins with this one, and the steps may resize it.</summary>
    public (int Width, int Height) Room(int width, int height) => Steps.Select(SizeIn).Aggregate((Width: width, Height: height),
        static (room, size) => (Math.Max(room.Width, size.Width), Math.Max(room.Height, size.Height)));

    /// <summary>Null when it isn't KEY=VALUE.</summary>
    public static KeyValuePair<string, string>? ReadLaunch(string text) =>
        text.Split('=', 2) is [{ Length: > 0 } key, var value] ? new(key, value) : null;

    /// <param name="fileOrSteps">The name of a file, or the steps themselves.</param>
    public static Route Read(string fileOrSteps) => Parse(File.Exists(fileOrSteps) ? File.ReadAllText(fileOrSteps) : fileOrSteps);

    public static Route Parse(string text) => new(
    [
        .. from line in text.Split('\n').Index()
           from step in line.Item.Split('#')[0].Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
           let words = step.Split(' ', 2, StringSplitOptions.TrimEntries)
           select new RouteStep(line.Index + 1, words[0], words.ElementAtOrDefault(1) ?? ""),
    ]);

    private static (int Width, int Height) SizeIn(RouteStep step) => step.Verb == "typed" ? _unknown
        : SizeStep().Match($"{step.Verb} {step.Argument}") is { Success: true } size ? (Number(size, 1), Number(size, 2))
        : default;

    private static int Number(Match match, int group) => int.Parse(match.Groups[group].ValueSpan, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\bsize (\d{1,5})[x ](\d{1,5})")]
    private static partial Regex SizeStep();
}

public sealed record RouteStep(int Line, string Verb, string Argument)
{
    public override string ToString() => $"line {Line}, \"{$"{Verb} {Argument}".Trim()}\"";
}

/// <summary>A step of a route could not be taken.</summary>
public sealed class RouteException(string message) : Exception(message);
