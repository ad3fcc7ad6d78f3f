using System.Numerics;

namespace Engine;

/// <summary>A shader with its values. Values stay when the shader is changed.</summary>
public sealed class Material : Asset
{
    private Shader _shader;
    private int _queue = -1;

    /// <summary>A missing shader draws as the plain textured one.</summary>
    public Material(Shader? shader)
    {
        if (shader == null)
        {
            EngineLog.Warning($"A material has no shader and draws as \"{Engine.Shader.Fallback}\".");
        }
        _shader = shader.OrNull() ?? Engine.Shader.BuiltIn(Engine.Shader.Fallback)!;
        Name = _shader.Name;
    }

    public Material(string shader) : this(Engine.Shader.BuiltIn(shader)) { }

    public Material(Material from)
    {
        _shader = from._shader;
        _queue = from._queue;
        Name = from.Name;
        Keywords = [.. from.Keywords];
        Values.CopyFrom(from.Values);
    }

    public ShaderValues Values { get; } = new();

    public Shader Shader
    {
        get => _shader;
        set => _shader = value.OrNull() ?? _shader;
    }

    /// <summary>Low numbers are drawn first; -1 goes back to the shader's own.</summary>
    public int Queue
    {
        get => _queue < 0 ? _shader.Queue : _queue;
        set => _queue = value;
    }

    public string[] Keywords { get; set; } = [];

    public Texture? MainTexture
    {
        get => Values.Texture("_MainTex");
        set => Values.Set("_MainTex", value);
    }

    /// <summary>"_Color"; white when never set.</summary>
    public Color Color
    {
        get => Values.Has("_Color") ? GetColor("_Color") : Color.White;
        set => Values.Set("_Color", value);
    }

    public bool Has(string property) => Values.Has(property);

    public float GetNumber(string property) => Values.Vector(property).X;

    public void SetNumber(string property, float value) => Values.Set(property, value);

    public Color GetColor(string property) => Values.Vector(property) is var v ? new Color(v.X, v.Y, v.Z, v.W) : default;

    public void SetColor(string property, Color value) => Values.Set(property, value);

    public void SetVector(string property, Vector4 value) => Values.Set(property, value);

    public void SetMatrix(string property, Matrix4x4 value) => Values.Set(property, value);

    public Texture? GetTexture(string property) => Values.Texture(property);

    public void SetTexture(string property, Texture? value) => Values.Set(property, value);
}
