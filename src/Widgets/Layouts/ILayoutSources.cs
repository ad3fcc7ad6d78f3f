using System.Numerics;

namespace Widgets;

/// <summary>A sprite as far as layouts need to know it.</summary>
/// <param name="Sheet">The sheet that holds it.</param>
/// <param name="Size">In design pixels.</param>
/// <param name="Stretches">Has borders that keep their size.</param>
public sealed record LayoutSprite(string Sheet, Vector2 Size, bool Stretches);

/// <summary>What a layout may name.</summary>
public interface ILayoutSources
{
    /// <summary>Null when no sheet has it.</summary>
    LayoutSprite? FindSprite(string name);

    /// <summary>Size of a picture; null when there is none.</summary>
    Vector2? FindPicture(string path);

    /// <summary>The text of a key in a language such as "en"; null when there is none.</summary>
    string? FindText(string key, string language);

    /// <summary>The file of another layout or model, by its path; null when there is none.</summary>
    string? FindLayout(string path);

    /// <summary>Whether there is an effect or model template of that path.</summary>
    bool HasTemplate(string path);

    bool HasFont(string name);

    bool HasSound(string path);
}
