namespace Engine;

/// <summary>A picture that cameras draw into. It lies on the device, from where <see cref="Read()"/> fetches it.</summary>
public sealed class RenderTarget(int width, int height, int depthBits = 24) : Texture(width, height)
{
    public int DepthBits { get; } = depthBits;

    /// <summary>A part of it, in pixels from the top left, as a picture of its own.</summary>
    public Texture Read(PixelRect part) => new(part.Width, part.Height, ReadBack(this, part));

    public Texture Read() => Read(new PixelRect(0, 0, Width, Height));
}
