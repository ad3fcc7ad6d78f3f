using Engine;

namespace Widgets;

/// <summary>Letters that are sprites of a sheet: big numbers, damage, prices.</summary>
public sealed class BitmapFont : Component
{
    [Layout] public SpriteSheet? Sheet;

    /// <summary>What stands before the character in the names of the sprites.</summary>
    [Layout] public string prefix = "";

    /// <summary>Height of an em in design pixels, at which the sprites have their own size.</summary>
    [Layout] public int size = 32;

    /// <summary>Width in ems of a character without a sprite.</summary>
    [Layout] public float Blank = 0.3f;

    public Sprite? Find(char c) => Sheet.OrNull()?.Find(prefix + c);

    internal float AdvanceOf(char c) => Find(c) is { } sprite ? sprite.Size.X / size : Blank;
}
