using Engine;

namespace Client;

/// <summary>The scene of a siege battle.</summary>
public class CupCountryBattlefield : Component
{
    [Layout] public ValueCurve m_groundCurve = null!;
    [Layout] public ValueCurve m_groundToWallCurve = null!;
    [Layout] public ValueCurve m_wallToGroundCurve = null!;
    [Layout] public ValueCurve m_archerCurve = null!;
    [Layout] public float m_archerDuration;
    [Layout] public float m_archerRandom;
    [Layout] public SceneObject m_redTrees;
    [Layout] public SceneObject m_blueTrees;

    public void FinishBattle() => Unfinished.Request();

    public int GetChengfang(out int maxChengfang)
    {
        maxChengfang = 0;
        return 0;
    }
}
