namespace Workshop;

/// <summary>One column of a table file, as its header lines describe it.</summary>
/// <param name="Name">The field of the row, or for another language's texts the field they stand in for.</param>
/// <param name="Language">The language of the texts, as "zh_CN"; null for the column itself.</param>
/// <param name="Rule">What the cells must be beyond their type; empty for nothing more.</param>
public sealed record TableColumn(string Name, string? Language, string Rule)
{
    /// <summary>Takes a heading apart: "strName.zh_CN" holds the Chinese texts of strName.</summary>
    public static TableColumn Parse(string heading, string rule) =>
        heading.Split('.') is [var name, var language] ? new(name, language, rule) : new(heading, null, rule);
}
