using Engine;

namespace Widgets;

/// <summary>Finds the variant of a shader that suits a panel's clipping.</summary>
public static class PanelShaders
{
    private const string Usual = "Unlit/Transparent Colored";
    private const string Hidden = "Hidden/";

    /// <param name="name">The shader of the widgets, in whichever variant.</param>
    /// <param name="clips">The number of clipping panels, the drawing one included.</param>
    /// <param name="textureClip">The panel clips by a picture.</param>
    public static Shader? Choose(string name, int clips, bool textureClip)
    {
        name = BaseName(name);
        var found = textureClip ? Find($"{Hidden}{name} (TextureClip)")
            : clips == 0 ? Find(name)
            : Find($"{Hidden}{name} {clips}") ?? Find($"{name} {clips}")
                ?? (clips == 1 && !name.StartsWith("Particles", StringComparison.Ordinal) ? Find(name + " (SoftClip)") : null);
        return found ?? Find(Usual);
    }

    /// <summary>Without the marks of a variant.</summary>
    public static string BaseName(string name)
    {
        if (name == "GUI/Text Shader")
        {
            return "Unlit/Text";
        }

        if (name.Length > 2 && name[^2] == ' ' && name[^1] is >= '1' and <= '9')
        {
            name = name[..^2];
        }

        if (name.StartsWith(Hidden, StringComparison.Ordinal))
        {
            name = name[Hidden.Length..];
        }

        return name.Replace(" (SoftClip)", "", StringComparison.Ordinal).Replace(" (TextureClip)", "", StringComparison.Ordinal);
    }

    internal static Shader? Find(string name) => WidgetAssets.Source.FindShader(name).OrNull();
}
