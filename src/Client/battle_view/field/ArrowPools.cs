using Engine;

namespace Client;

/// <summary>The two pools that a field's archers shoot from.</summary>
public sealed class ArrowPools
{
    private SceneObject? m_kArrowPool;
    private SceneObject? m_kAniArrowPool;

    public BattlefieldArrowPool? Plain => m_kArrowPool.OrNull()?.Get<BattlefieldArrowPool>();

    public BattlefieldAniArrowPool? Burning => m_kAniArrowPool.OrNull()?.Get<BattlefieldAniArrowPool>();

    /// <summary>Keeps those that it has. A siege may have left another size and picture set.</summary>
    public void Load()
    {
        BattlefieldArrowPool.ARROW_COUNT = MissilePool.UsualCount;
        BattlefieldArrowPool.ARROW_RES = BattlefieldArrowPool.UsualPicture;
        m_kArrowPool = m_kArrowPool.OrNull() ?? Battlefield.Load("Battlefield/ArrowPoolPrefab");
        m_kAniArrowPool = m_kAniArrowPool.OrNull() ?? Battlefield.Load("Battlefield/AniArrowPoolPrefab");
    }

    public void DestroyPlain()
    {
        Scenes.Destroy(m_kArrowPool);
        m_kArrowPool = null;
    }
}
