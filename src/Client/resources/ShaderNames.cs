namespace TVG;

/// <summary>A shader that lies in a bundle.</summary>
public class ShaderNames
{
    public string ShaderFileName { get; set; } = "";

    /// <summary>The file name without blanks and hyphens, by which the shader is found.</summary>
    public string TrimShaderName { get; set; } = "";

    public string ShaderUabName { get; set; } = "";
}
