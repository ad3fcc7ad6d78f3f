using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>How many troops the player sends against robbers, or lends them.</summary>
public class UICupCountryRobberFight : Component
{
    private const int Steps = 10;

    [Layout] public SceneObject m_kThisPanel;
    [Layout] public UILabel m_kLbBingli;
    [Layout] public SceneObject m_kBtnUp;
    [Layout] public SceneObject m_kBtnDown;
    [Layout] public SceneObject m_kBtnFight;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabActionTip;
    [Layout] public UIPicture m_kTexBg;

    private int m_nTarRobberID;
    private int m_DetachTroops;
    private int m_increaseTroops;
    private CCPlayer? m_myInfo;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    private bool IsOwnCity => War.findCityFactionIDByCityID(m_nTarRobberID) == War.getMyselfFaction();

    public void SetData(int tarRobberID)
    {
        (m_nTarRobberID, m_myInfo) = (tarRobberID, War.getMyselfInfo());
        var troops = m_myInfo?.bingli ?? 0;
        m_increaseTroops = troops / Steps;
        ShowTroops(troops);
        m_kLabTitle.text = ConstString.Lan(IsOwnCity ? "UI_CupCountryNotice14" : "UI_CupCountry_Notice48");
        m_kLabActionTip.text = ConstString.Lan(IsOwnCity ? "UI_CupCountryNotice16" : "UI_CupCountry_Notice52");
        WarUI.Show(m_kTexBg, IsOwnCity ? "UI/WorldWar/bg_tufei_tex" : "UI/WorldWar/bg_tufei01_tex");
        m_kThisPanel.SetActive(true);
    }

    public void OnClickBtnUp(SceneObject go) => ShowTroops(Math.Min(m_myInfo?.bingli ?? 0, m_DetachTroops + m_increaseTroops));

    public void OnClickBtnDown(SceneObject go) => ShowTroops(Math.Max(0, m_DetachTroops - m_increaseTroops));

    public void OnClickClose(SceneObject go) => Owner.SetActive(false);

    public void OnClickBtnFight(SceneObject go)
    {
        if (WarUI.StopsRefillsFirst())
        {
            return;
        }

        if (War.IsRobberGatherd(m_nTarRobberID))
        {
            WarUI.Box("UI_CupCountry_Notice60");
        }
        else if (m_DetachTroops == 0)
        {
            WarUI.Box("UI_CupCountry_FightRobberBingLiZero");
        }
        else if (War.GetMyFactionState() == ECCMyFactionState.E_CC_MFS_NORMAL)
        {
            if (IsOwnCity)
            {
                War.ReqAttackRobber(m_DetachTroops);
            }
            else
            {
                War.ReqAssistRobber(m_nTarRobberID, m_DetachTroops);
            }

            Owner.SetActive(false);
        }
    }

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnUp).onClick = OnClickBtnUp;
        UIEventListener.Get(m_kBtnDown).onClick = OnClickBtnDown;
        UIEventListener.Get(m_kBtnFight).onClick = OnClickBtnFight;
        UIEventListener.Get(m_kBtnClose).onClick = OnClickClose;
    }

    private void ShowTroops(int troops)
    {
        m_DetachTroops = troops;
        m_kLbBingli.text = $"{troops:N0}";
    }
}
