using Shared;

namespace Client;

/// <summary>A troop in the fight or on the formation field.</summary>
public class MiliBase(ESide eMySide, int nIndex)
{
    public int m_nGlobalIndex = nIndex;
    public ESide m_eMySide = eMySide;

    /// <summary>Each side has a range of global ids.</summary>
    public static ESide SideOf(int gid) =>
        (ESide)Math.Clamp(gid / VelmorDef.MAX_WARRIORS_PER_SIDE, (int)ESide.SIDE_Red, (int)ESide.SIDE_Neutral);

    public ESide GetSide() => m_eMySide;

    public int GetGlobalIndex() => m_nGlobalIndex;
}
