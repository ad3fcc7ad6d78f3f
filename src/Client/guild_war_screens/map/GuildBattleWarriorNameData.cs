using System.Numerics;
using Engine;

namespace Client;

/// <summary>The name over a warrior on the war's map: whose it is, and where he stands.</summary>
public class GuildBattleWarriorNameData
{
    public uint m_iID;

    /// <summary>An <see cref="EGuildType"/>.</summary>
    public int m_iGroupType;

    public string m_strName = "unknown";
    public SceneObject? m_kItem;

    /// <summary>The warrior's place in the world.</summary>
    public Vector3 m_kPos;

    /// <summary>It is to be read.</summary>
    public bool m_bShow;

    public float m_fLengh;
    public float m_fHight;

    /// <summary>Far names are smaller.</summary>
    internal float Scale = 1;

    internal UIGuildWarPlayerInfoItem? Info;
}
