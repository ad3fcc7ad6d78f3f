namespace Desktop;

/// <summary>What a player does, written down: one step a line, or several with ";" between them. "#" begins a remark.</summary>
public sealed record Route(IReadOnlyList<RouteStep> Steps)
{
    private const string LaunchVerb = "launch";

    /// <summary>What the steps "launch KEY=VALUE" put into the launch data, before the game starts.</summary>
    public IEnumerable<KeyValuePair<string, string>> Launch => Steps.Where(step => step.Verb == LaunchVerb)
        .Select(step => ReadLaunch(step.Argument) ?? throw new FormatException($"{step}: it needs a key and a value"));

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
}

public sealed record RouteStep(int Line, string Verb, string Argument)
{
    public override string ToString() => $"line {Line}, \"{$"{Verb} {Argument}".Trim()}\"";
}

/// <summary>A step of a route could not be taken.</summary>
public sealed class RouteException(string message) : Exception(message);
