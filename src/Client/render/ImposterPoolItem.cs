using Engine;

namespace Client;

/// <summary>A kind of soldier for the crowds.</summary>
public class ImposterPoolItem
{
    public string m_name = "";
    public float m_lodDistance;
    public int m_lod0PoolSize;
    public int m_lod1PoolSize;
    public int m_lod2PoolSize;
    public SceneObject? m_lod0Prefab;

    /// <summary>Flies over each crowd.</summary>
    public SceneObject? Standard;

    /// <summary>Length of each animation, in seconds.</summary>
    public Dictionary<string, float> m_animStates = [];
}
