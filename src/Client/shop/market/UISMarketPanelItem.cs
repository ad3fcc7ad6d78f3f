using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The tab of one market.</summary>
public class UISMarketPanelItem : UIDragBaseItem
{
    private const float NameBelowIcon = -16;
    private const int OneLine = 20, TwoLines = 60;

    [Layout] public UISMarketNew m_kPanelMain;
    [Layout] public UILabel m_kLabName;
    [Layout] public UIPicture m_kTexSelect;
    [Layout] public UIPicture m_kTexNormalBg;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public SceneObject m_kObjPoint;

    private int m_nSmarketID;

    /// <summary>Why the market is shut during the world boss; empty while it is open.</summary>
    private string isGlobalBossNotice = "";

    public void SetData(int nId, string strName, string strIcon, bool bLastOne)
    {
        m_nSmarketID = nId;
        m_kLabName.text = strName;
        RenderUtility.LoadUITextureColoredORDefult(m_kTexIcon, strIcon, "UI/Bg/Transparent", true);
        m_kObjPoint.SetActive(!bLastOne);
        Owner.SetActive(true);
        GlobalBossCheck();
    }

    public int GetSmarketId() => m_nSmarketID;

    public void SetSelect(bool bFlag)
    {
        var isVietnamese = Game.Instance()?.Language == ELanguage.vi;
        m_kTexNormalBg.Owner.SetActive(true);
        m_kTexSelect.Owner.SetActive(bFlag);
        m_kTexIcon.Owner.SetActive(!bFlag);
        (m_kLabName.fontSize, m_kLabName.width) = (bFlag, isVietnamese) switch
        {
            (true, true) => (17, 96),
            (true, false) => (20, 96),
            (false, _) => (14, 100),
        };
        m_kLabName.height = bFlag ? TwoLines : OneLine;
        m_kLabName.Transform.LocalPosition = new Vector3(0, bFlag ? 0 : NameBelowIcon, 0);
    }

    public void GlobalBossCheck()
    {
        if (SYSGlobalBossSystem.Instance().HasOpen())
        {
            isGlobalBossNotice = SYSGlobalBossSystem.Instance().OnMarketCheck(m_nSmarketID);
            UIManager.Instance().SetGray(m_kTexIcon.Owner, isGlobalBossNotice.Length > 0);
        }
    }

    protected internal void OnClick()
    {
        if (isGlobalBossNotice.Length > 0)
        {
            SYSInfoSystem.Toast(isGlobalBossNotice);
            return;
        }

        m_kPanelMain.HideTalk();
        SYSSMarket.Instance().QuerySMarket(m_nSmarketID);
    }
}
