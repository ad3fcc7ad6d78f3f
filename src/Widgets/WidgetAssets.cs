using Engine;

namespace Widgets;

/// <summary>What the toolkit asks the game for. Names and paths are those that layouts and scripts use.</summary>
public interface IWidgetAssets
{
    Font? FindFont(string name);

    /// <summary>Tried in this order for characters that a label's own font lacks.</summary>
    IReadOnlyList<Font> SpareFonts { get; }

    Shader? FindShader(string name);

    SpriteSheet? FindSheet(string name);

    Texture? FindPicture(string path);

    /// <summary>Plays the sound of a pressed button.</summary>
    void PlaySound(string path);
}

public static class WidgetAssets
{
    /// <summary>Only the engine's own shaders.</summary>
    public static IWidgetAssets BuiltIn { get; } = new BuiltInOnly();

    private static IWidgetAssets _source = BuiltIn;

    /// <summary>The client puts its resource manager here; until then it is <see cref="BuiltIn"/>.</summary>
    public static IWidgetAssets Source
    {
        get => _source;
        set
        {
            _source = value;
            FontFace.Forget();
        }
    }

    private sealed class BuiltInOnly : IWidgetAssets
    {
        public IReadOnlyList<Font> SpareFonts => [];

        public Font? FindFont(string name) => null;

        public Shader? FindShader(string name) => Shader.BuiltIn(name);

        public SpriteSheet? FindSheet(string name) => null;

        public Texture? FindPicture(string path) => null;

        public void PlaySound(string path) { }
    }
}
