using Engine;

namespace Client;

/// <summary>One tab of the left tab bar.</summary>
public class TabData
{
    public string? strName;

    /// <summary>Sprite of an icon tab; empty for a text tab.</summary>
    public string strBaseIcon = "";

    /// <summary>Sprite that marks an icon tab as selected.</summary>
    public string strSelectIcon = "";

    public bool m_bOpen;
    public bool m_bShowSpecialIcon;

    /// <summary>Heads a group.</summary>
    public bool m_nIsBig;

    public int m_nBigIndex;
    public int m_nIndex;

    /// <summary>Names the red dot for the tab's script.</summary>
    public string redPoint = "";

    /// <summary>What the window shows for the tab.</summary>
    public SceneObject? m_kPanel;
}
