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
        ["Lit/Town"] = (Town, []),
        ["Lit/Water"] = ("water.frag", []),
        ["Particles/Additive"] = (Unlit, ["ADD"]),
        ["Sky/Gradient"] = ("sky.frag", []),
    };

    private readonly Dictionary<(string Shader, Form Form, int Level), ShaderProgram> _programs = [];
    private readonly Dictionary<Form, ShaderProgram> _shadows = [];

    public ShaderProgram Of(Shader shader, Form form)
    {
        int level = shader.Lit ? LevelOf(shader, form) : 0;
        if (!_programs.TryGetValue((shader.Name, form, level), out var program))
        {
            _programs[(shader.Name, form, level)] = program = Build(shader, form, level);
        }

        return program;
    }

    /// <summary>For the sun's picture, which has only depth.</summary>
    public ShaderProgram Shadow(Form form)
    {
        if (!_shadows.TryGetValue(form, out var program))
        {
            string[] switches = ["DEPTH", .. Words(form)];
            _shadows[form] = program = new ShaderProgram(gl, ShaderSource.Build(switches, "view.glsl", VertexFile(form)), ShaderSource.Build(switches, "depth.frag"));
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

    private ShaderProgram Build(Shader shader, Form form, int level)
    {
        var (file, switches) = _texts.GetValueOrDefault(shader.Name, shader.Lit ? ("lit.frag", []) : (Unlit, []));
        if (form == Form.Quads && file == Unlit)
        {
            file = "quads.frag";
        }

        List<string> words = [.. switches, .. Words(form)];
        if (shader.Lit && level != 1)
        {
            words.Add(level == 0 ? "PLAIN" : "SOFT");
        }

        if (shader.TwoSided)
        {
            words.Add("TWOSIDED");
        }

        if (shader.Blend == BlendMode.Cutout)
        {
            words.Add("CUTOUT");
        }
        else if (shader.Blend != BlendMode.Opaque)
        {
            words.Add("BLEND");
        }

        var all = words.ToArray();
        return new ShaderProgram(
            gl,
            ShaderSource.Build(all, "view.glsl", "light.glsl", file == Town ? "town.vert" : VertexFile(form)),
            ShaderSource.Build(all, "view.glsl", "light.glsl", "clip.glsl", file));
    }

    /// <summary>0 finds light for corners only, which is all that small soldiers need; 1 for each pixel; 2 has soft shadows.</summary>
    private static int LevelOf(Shader shader, Form form) =>
        form == Form.Crowd || shader.Detail > Shader.MaxDetail ? 0 : Math.Clamp(Quality.Level, 0, 2);

    private static string[] Words(Form form) => form switch
    {
        Form.Skinned => ["SKINNED"],
        Form.Crowd => ["CROWD"],
        Form.Quads => ["QUADS"],
        _ => [],
    };

    private static string VertexFile(Form form) => form switch
    {
        Form.Crowd => "crowd.vert",
        Form.Quads => "quads.vert",
        _ => "model.vert",
    };
}
