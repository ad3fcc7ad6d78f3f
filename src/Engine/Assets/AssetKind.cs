namespace Engine;

/// <summary>What a pack can hold. The numbers stand in the file.</summary>
public enum AssetKind : byte
{
    Template = 1,
    Texture = 2,
    Material = 3,
    Shader = 4,
    Font = 5,
    PoseClip = 6,
    SoundClip = 7,
    MovieClip = 8,
    TextAsset = 9,
    Mesh = 10,
    BakedModel = 11,
    StateMachine = 12,
}
