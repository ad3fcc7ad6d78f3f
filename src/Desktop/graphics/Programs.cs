using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>What a vertex comes from.</summary>
internal enum Form
{
    Mesh,
    Skinned,
    Crowd,
    Quads,

    /// <summary>Quads with a picture each: no words, nothing cut off.</summary>
    Image,

    /// <summary>Quads of one colour each, of which nothing is cut off.</summary>
    Fill,

    /// <summary>A mesh whose light is written to a buffer.</summary>
    Keep,

    /// <summary>A mesh whose light is read from that buffer.</summary>
    Kept,
}

/// <summary>Finds the program for a shader's name and builds it when first drawn.</summary>
internal sealed class Programs(GL gl) : IDisposable
{
    private const string Unlit = "unlit.frag";
    private const string Town = "town.frag";

    /// <summary>The text of each shader and the parts of it that are switched on.</summary>
    private static readonly Dictionary<string, (string File, string[] Switches)> _texts = new()
    {
        ["Unlit/Texture"] = (Unlit, ["SOLID"]),
        ["MRVM/Fake Shadow"] = ("blob.frag", []),
        ["MRVM/UICavern"] = ("cavern.frag", []),
        ["MRVM/TV/Normal Wave"] = ("wave.frag", []),
        ["MRVM/TV/Normal Wave Additive"] = ("wave.frag", ["ADD"]),
        ["T4MShaders/ShaderModel2/Diffuse/T4M 4 Textures"] = ("terrain.frag", []),
        ["T4MShaders/ShaderModel2/Diffuse/T4M 4 Textures Grey"] = ("terrain.frag", ["GREY"]),
        ["MRVM/Player Custom Alpha"] = ("lit.frag", ["FADING"]),
        ["Lit/Town"] = (Town, []),
        ["Lit/Water"] = ("water.frag", []),
        ["Particles/Additive"] = (Unlit, ["ADD"]),
        ["Sky/Gradient"] = ("sky.frag", []),
    };

    private readonly Dictionary<Variant, ShaderProgram> _programs = [];
    private readonly Dictionary<Form, ShaderProgram> _shadows = [];

    /// <summary>A program leaves out what its materials don't use: where the processor draws, every line counts.</summary>
    private readonly record struct Variant(string Shader, Form Form, int Level, bool Picture, bool Panel, bool Shadows);

    public ShaderProgram Of(Material material, Form form)
    {
        var shader = material.Shader;
        var variant = new Variant(
            shader.Name,
            form,
            shader.Lit ? LevelOf(shader, form) : 0,
            shader.Lit && form != Form.Crowd && material.MainTexture != null,
            material.Values.Vector("_ClipRange0").Z != 0,
            shader.Lit && Quality.Level > 0);
        if (!_programs.TryGetValue(variant, out var program))
        {
            _programs[variant] = program = Build(shader, variant);
        }

        return program;
    }

    /// <summary>For the sun's picture, which has only depth.</summary>
    public ShaderProgram Shadow(Form form)
    {
        if (!_shadows.TryGetValue(form, out var program))
        {
            string[] switches = ["DEPTH", WordOf(form)];
            _shadows[form] = program = new ShaderProgram(gl, ShaderSource.Build(switches, "view.glsl", VertexFile(form)),
                ShaderSource.Build(switches, "depth.frag"));
        }

        return program;
    }

    public void Dispose()
    {
        foreach (var program in _programs.Values.Concat(_shadows.Values))
        {
            program.Dispose();
        }
    }

    private ShaderProgram Build(Shader shader, Variant variant)
    {
        var form = variant.Form;
        var (file, switches) = _texts.GetValueOrDefault(shader.Name, shader.Lit ? ("lit.frag", []) : (Unlit, []));
        if (form is Form.Quads or Form.Image or Form.Fill && file == Unlit)
        {
            file = "quads.frag";
        }

        (string Word, bool On)[] choices =
        [
            ("PLAIN", shader.Lit && variant.Level == 0),
            ("SOFT", variant.Level > 1),
            ("SHADOWLESS", !variant.Shadows),
            ("PICTURE", variant.Picture),
            ("PANEL", variant.Panel),
            ("TWOSIDED", shader.TwoSided),
            ("CUTOUT", shader.Blend == BlendMode.Cutout),
            ("BLEND", shader.Blend is BlendMode.Alpha or BlendMode.Additive),
        ];
        string[] words = [.. switches, WordOf(form), .. choices.Where(c => c.On).Select(c => c.Word)];
        string vertex = ShaderSource.Build(words, "view.glsl", "light.glsl", file == Town ? "town.vert" : VertexFile(form));
        return form == Form.Keep
            ? new ShaderProgram(gl, vertex, ShaderSource.Build([], "depth.frag"), "kept")
            : new ShaderProgram(gl, vertex, ShaderSource.Build(words, "view.glsl", "light.glsl", "clip.glsl", "glass.glsl", file));
    }

    /// <summary>
    /// 0 finds light for corners only, which is all that small soldiers need;
    /// 1 for each pixel; 2 has soft shadows.
    /// </summary>
    private static int LevelOf(Shader shader, Form form) =>
        form == Form.Crowd || shader.Detail > Shader.MaxDetail ? 0 : Math.Clamp(Quality.Level, 0, 2);

    private static string WordOf(Form form) => form.ToString().ToUpperInvariant();

    private static string VertexFile(Form form) => form switch
    {
        Form.Crowd => "crowd.vert",
        Form.Quads or Form.Image or Form.Fill => "quads.vert",
        _ => "model.vert",
    };
}
