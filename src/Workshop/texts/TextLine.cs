namespace Workshop;

/// <summary>One text of the game in the languages that have it.</summary>
public sealed record TextLine(string Key, IReadOnlyDictionary<string, string> Texts, string File, int Line);
