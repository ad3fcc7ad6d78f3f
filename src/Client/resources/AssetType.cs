namespace TVG;

/// <summary>What the bundles of one build hold.</summary>
public enum AssetType
{
    None,
    Scene,
    Audio,
    Texture,
    Material,
    Font,
    Shader,
    Animation,
    Model,
    UI,
    Fx,
    Text,
    Script,
    Prefab,
    Pure,
    Fallback,
    Video,
}
