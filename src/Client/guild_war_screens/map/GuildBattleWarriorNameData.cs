using System.Numerics;
using Engine;

namespace Client;

/// <summary>The name over a warrior on the war's map: whose it is, and where it hangs and glides to.</summary>
public class GuildBattleWarriorNameData
{
    public uint m_iID;

    /// <summary>An <see cref="EGuildType"/>.</summary>
    public int m_iGroupType;

    public string m_strName = "unknown";
    public SceneObject? m_kItem;

    /// <summary>The warrior's place in the world.</summary>
    public Vector3 m_kPos;

    /// <summary>Where the name belongs, on the screen.</summary>
    public Vector3 m_kTargetPos;

    public float m_fSetTargetTime;

    /// <summary>The map wants it to be seen.</summary>
    public bool m_bShow;

    public float m_fLengh;
    public float m_fHight;
    public bool m_bSetPos;

    /// <summary>Far names are smaller.</summary>
    internal float Scale = 1;

    internal UIGuildWarPlayerInfoItem? Info;
}
