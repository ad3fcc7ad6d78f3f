namespace Engine;

/// <summary>On a camera: lets the last picture shine through, for quick moves.</summary>
public sealed class MotionBlur : Component
{
    [Layout(Optional = true)]
    public Shader? Shader { get; set; } = Shader.BuiltIn("Hidden/MotionBlur");

    /// <summary>How much of the last picture stays, 0 to 1.</summary>
    [Layout(Optional = true)]
    public float Amount { get; set; } = 0.6f;

    public bool Supported => Shader != null && Shader.Supported;
}
