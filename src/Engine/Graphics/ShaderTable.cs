namespace Engine;

/// <summary>The shaders that come with the engine.</summary>
internal static class ShaderTable
{
    private static readonly Dictionary<string, Shader> _all = new Shader[]
    {
        new() { Name = Shader.Fallback },
        new() { Name = "Unlit/Transparent", Blend = BlendMode.Alpha, DepthWrite = false, Queue = 3000 },
        Flat("Unlit/Transparent Colored"),
        Flat("Unlit/Text"),
        new() { Name = "MRVM/UI-Unlit", Blend = BlendMode.Alpha, TwoSided = true, DepthWrite = false, Queue = 3000 },
        Flat("MRVM/UICavern"),
        new() { Name = "MRVM/Fake Shadow", Blend = BlendMode.Alpha, DepthWrite = false, Queue = 2450 },
        new()
        {
            Name = "MRVM/TV/Normal Wave",
            Moves = true,
            Blend = BlendMode.Alpha,
            DepthWrite = false,
            Queue = 3000,
            Detail = 300,
        },
        new()
        {
            Name = "MRVM/TV/Normal Wave Additive",
            Moves = true,
            Blend = BlendMode.Additive,
            DepthWrite = false,
            Queue = 3000,
            Detail = 300,
        },
        new() { Name = "MRVM/TV/Texture Fade Black", Lit = true },
        new() { Name = "MRVM/Player Custom Alpha", Blend = BlendMode.Alpha, Lit = true, Queue = 3000 },
        new() { Name = "TV/TV terrain", Lit = true },
        new() { Name = "T4MShaders/ShaderModel2/Diffuse/T4M 4 Textures", Lit = true, Detail = 200 },
        new() { Name = "T4MShaders/ShaderModel2/Diffuse/T4M 4 Textures Grey", Lit = true, Detail = 200 },
        new() { Name = "Hidden/MotionBlur", DepthTest = false, DepthWrite = false },
        new() { Name = "Lit/Texture", Lit = true },
        new() { Name = "Lit/Cutout", Lit = true, Blend = BlendMode.Cutout, TwoSided = true, Queue = 2450 },
        new() { Name = "Lit/Town", Moves = true, Lit = true },
        new() { Name = "Lit/Water", Moves = true, Lit = true, Blend = BlendMode.Alpha, DepthWrite = false, Queue = 2900 },
        new() { Name = "Particles/Alpha", Blend = BlendMode.Alpha, TwoSided = true, DepthWrite = false, Queue = 3000 },
        new() { Name = "Particles/Additive", Blend = BlendMode.Additive, TwoSided = true, DepthWrite = false, Queue = 3000 },
        new() { Name = "Sky/Gradient", TwoSided = true, DepthWrite = false, Queue = 1000 },
    }.ToDictionary(s => s.Name);

    private static readonly string[] _variants = [" 1", " 2", " 3", " (TextureClip)", " (SoftClip)"];

    public static Shader? Find(string name) => _all.GetValueOrDefault(name) ?? _all.GetValueOrDefault(WithoutVariant(name));

    /// <summary>Clipping comes with what is drawn, so "Hidden/Unlit/Text 1" draws as "Unlit/Text".</summary>
    private static string WithoutVariant(string name)
    {
        var plain = name.StartsWith("Hidden/", StringComparison.Ordinal) ? name["Hidden/".Length..] : name;
        foreach (var variant in _variants)
        {
            if (plain.EndsWith(variant, StringComparison.Ordinal))
            {
                return plain[..^variant.Length];
            }
        }
        return plain;
    }

    private static Shader Flat(string name) =>
        new() { Name = name, Blend = BlendMode.Alpha, TwoSided = true, DepthTest = false, DepthWrite = false, Queue = 3000 };
}
