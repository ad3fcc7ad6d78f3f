namespace Engine;

/// <summary>
/// The drawing device. In each frame it gets <see cref="BeginFrame"/>, one <see cref="Draw"/> for each
/// camera, and <see cref="EndFrame"/>. It keeps its copies of textures and meshes in
/// <see cref="Asset.DeviceCopy"/> and renews them by their Version.
/// </summary>
public interface IGraphics
{
    /// <summary>Name and version of the device, for logs and support.</summary>
    string Name { get; }

    int MaxTextureSize { get; }

    bool Supports(Shader shader);

    void BeginFrame(int width, int height);

    /// <summary>Also called between frames, for <see cref="Camera.DrawNow"/>.</summary>
    void Draw(CameraView view);

    void EndFrame();

    /// <summary>Copies what was drawn, of the screen or of a target. Rows go from the top.</summary>
    void ReadPixels(RenderTarget? source, PixelRect part, Span<Color32> into);
}

/// <summary>Draws nothing: for tests and servers. Reads blank pixels.</summary>
public sealed class NullGraphics : IGraphics
{
    public string Name => "none";

    public int MaxTextureSize => 4096;

    public bool Supports(Shader shader) => shader.Name != "Hidden/MotionBlur";

    public void BeginFrame(int width, int height) { }

    public void Draw(CameraView view) { }

    public void EndFrame() { }

    public void ReadPixels(RenderTarget? source, PixelRect part, Span<Color32> into) => into.Clear();
}
