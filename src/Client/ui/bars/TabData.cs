using Engine;

namespace Client;

/// <summary>One tab of the left tab bar.</summary>
public class TabData
{
    public string strName = "";
    public string strBaseIcon = "";
    public string strSelectIcon = "";
    public bool m_bShowSpecialIcon;
    public bool m_bOpen;
    public int m_nIndex;
    public int m_nBigIndex;
    public int m_nIsBig;
    public SceneObject? m_kPanel;
}
