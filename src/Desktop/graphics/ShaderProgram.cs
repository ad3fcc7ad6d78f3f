using System.Numerics;
using Engine;
using Silk.NET.OpenGL;

namespace Desktop;

/// <summary>
/// A linked program. Its uniforms that begin with "_" are properties of materials and keep the defaults of the shader text.
/// </summary>
internal sealed unsafe class ShaderProgram : IDisposable
{
    public const int ViewBlock = 0;

    /// <summary>Texture places that belong to no material.</summary>
    public const int ShadowUnit = 8;
    public const int PoseUnit = 9;
    public const int GlyphUnit = 10;
    public const int CoverUnit = 11;

    private static readonly (string Name, int Unit)[] _ownTextures =
        [("shadowMap", ShadowUnit), ("poses", PoseUnit), ("glyphs", GlyphUnit), ("cover", CoverUnit)];

    private readonly GL _gl;
    private readonly uint _id;
    private readonly int _toWorld;
    private readonly int _clip;
    private readonly int _clipSoft;
    private readonly int _picture;
    private readonly Property[] _properties;
    private (Vector4 Area, Vector4 Soft) _clipped;

    private struct Property
    {
        public string Name;
        public int Location;
        public UniformType Type;
        public int Unit;
        public Vector4 Default;
        public Vector4 Current;
    }

    /// <param name="caught">A result of the vertex text that goes to a buffer.</param>
    /// <exception cref="DisplayException">The driver refuses the text.</exception>
    public ShaderProgram(GL gl, string vertexText, string fragmentText, string? caught = null)
    {
        _gl = gl;
        _id = gl.CreateProgram();
        uint vertex = Compile(ShaderType.VertexShader, vertexText);
        uint fragment = Compile(ShaderType.FragmentShader, fragmentText);
        gl.AttachShader(_id, vertex);
        gl.AttachShader(_id, fragment);
        if (caught != null)
        {
            gl.TransformFeedbackVaryings(_id, 1, [caught], TransformFeedbackBufferMode.InterleavedAttribs);
        }

        gl.LinkProgram(_id);
        if (gl.GetProgram(_id, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new DisplayException($"The graphics driver can't link a shader: {gl.GetProgramInfoLog(_id)}");
        }

        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        Bind("View", ViewBlock);
        gl.UseProgram(_id);
        foreach (var (name, unit) in _ownTextures)
        {
            if (Location(name) is >= 0 and var location)
            {
                gl.Uniform1(location, unit);
            }
        }

        _toWorld = Location("toWorld");
        _clip = Location("clip");
        _clipSoft = Location("clipSoft");
        _properties = FindProperties();
        _picture = Array.FindIndex(_properties, p => p.Name == "_MainTex");
    }

    public void Use() => _gl.UseProgram(_id);

    public int Location(string name) => _gl.GetUniformLocation(_id, name);

    public void Place(in Matrix4x4 toWorld)
    {
        if (_toWorld >= 0)
        {
            fixed (Matrix4x4* values = &toWorld)
            {
                _gl.UniformMatrix4(_toWorld, 1, false, (float*)values);
            }
        }
    }

    /// <summary>Quads are seen only inside a rectangle with soft edges: left, bottom, right, top.</summary>
    public void Clip(Vector4 area, Vector4 soft)
    {
        if (_clip >= 0 && (area, soft) != _clipped)
        {
            _clipped = (area, soft);
            _gl.Uniform4(_clip, area);
            _gl.Uniform4(_clipSoft, soft);
        }
    }

    /// <summary>
    /// Hands over a material's values; what it doesn't set comes from the shared ones,
    /// then from the shader text.
    /// </summary>
    public void Take(ShaderValues values, ShaderValues shared, Textures textures, Texture? picture)
    {
        for (int i = 0; i < _properties.Length; i++)
        {
            ref var property = ref _properties[i];
            bool set = Find(values, property.Name, out var value) || Find(shared, property.Name, out value);
            if (property.Type == UniformType.Sampler2D)
            {
                textures.Bind(property.Unit, i == _picture && picture is not null ? picture : value.Object as Texture);
                continue;
            }

            if (property.Type == UniformType.FloatMat4)
            {
                if (value.Object is Matrix4x4 matrix)
                {
                    _gl.UniformMatrix4(property.Location, 1, false, (float*)&matrix);
                }

                continue;
            }

            var wanted = set ? value.Vector : property.Default;
            if (wanted != property.Current)
            {
                property.Current = wanted;
                if (property.Type == UniformType.Float)
                {
                    _gl.Uniform1(property.Location, wanted.X);
                }
                else
                {
                    _gl.Uniform4(property.Location, wanted);
                }
            }
        }
    }

    public void Dispose() => _gl.DeleteProgram(_id);

    private static bool Find(ShaderValues values, string name, out ShaderValue found)
    {
        foreach (ref readonly var value in values.All)
        {
            if (value.Property == name)
            {
                found = value;
                return true;
            }
        }

        found = default;
        return false;
    }

    private Property[] FindProperties()
    {
        var found = new List<Property>();
        int unit = 0;
        int count = _gl.GetProgram(_id, ProgramPropertyARB.ActiveUniforms);
        for (uint i = 0; i < count; i++)
        {
            string name = _gl.GetActiveUniform(_id, i, out _, out UniformType type);
            if (name[0] != '_')
            {
                continue;
            }

            var property = new Property { Name = name, Location = Location(name), Type = type };
            if (type == UniformType.Sampler2D)
            {
                property.Unit = unit++;
                _gl.Uniform1(property.Location, property.Unit);
            }
            else if (type != UniformType.FloatMat4)
            {
                Vector4 start = default;
                _gl.GetUniform(_id, property.Location, (float*)&start);
                property.Default = property.Current = start;
            }

            found.Add(property);
        }

        return [.. found];
    }

    private void Bind(string block, uint place)
    {
        uint index = _gl.GetUniformBlockIndex(_id, block);
        if (index != uint.MaxValue)
        {
            _gl.UniformBlockBinding(_id, index, place);
        }
    }

    private uint Compile(ShaderType type, string text)
    {
        uint shader = _gl.CreateShader(type);
        _gl.ShaderSource(shader, text);
        _gl.CompileShader(shader);
        return _gl.GetShader(shader, ShaderParameterName.CompileStatus) != 0
            ? shader
            : throw new DisplayException($"The graphics driver can't compile a shader: {_gl.GetShaderInfoLog(shader)}");
    }
}
