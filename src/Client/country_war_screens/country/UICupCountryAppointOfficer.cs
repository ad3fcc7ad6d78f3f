using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Whom the king can make minister or commander.</summary>
public class UICupCountryAppointOfficer : Component
{
    private const int MostRows = 10;

    [Layout] public SceneObject m_kClosePanel;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabBottom;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public UICupCountryAppointOfficerItem m_kScrollItem;
    [Layout] public UILabel m_kLabEmpty;

    private int m_nAppointType = 2;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void SetData(int nType)
    {
        m_nAppointType = nType;
        RefreshUI();
    }

    public void UpdateDataTop() => RefreshUI();

    public static string TitleOf(int office) => CSVCupCountryOffice.Instance().GetItem(office)?.strOfficeTitle ?? "";

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kClosePanel).onClick = _ => Owner.SetActive(false);
        m_kLabBottom.text = ConstString.Lan("UI_CupCountry_Notice108");
        this.Listen(MessageName.MN_CC_TopDataUpdate, UpdateDataTop);
    }

    private void RefreshUI()
    {
        if (War.GetCountryInfo() is not { } country)
        {
            DebugEx.Log("kCCFactionInfo == null");
            return;
        }

        m_kLabTitle.text = ConstString.LanFormat("War_Appointing", TitleOf(m_nAppointType));

        if (War.ListOf(ECupCountryTopType.TOP_T_CC_OFFICE_CANDIDATE) is not { } list)
        {
            return;
        }

        int?[] officers = [country.king?.playerID, country.minister?.playerID, country.commander?.playerID];
        List<SCTopItem> rows = [.. (list.topItems ?? []).Where(man => !officers.Contains(man.playerID)).Take(MostRows)];
        rows.ForEach(man => man.param2 = m_nAppointType);
        m_kLabEmpty.Owner.SetActive(rows.Count == 0);
        m_kLabEmpty.text = ConstString.Lan("EmptyRank");
        m_kUIDragPanel.SetCloneItemData(m_kScrollItem.Owner, rows);
        m_kUIDragPanel.ResetItemsData(true);
    }
}

/// <summary>A man who can be given an office.</summary>
public class UICupCountryAppointOfficerItem : UIDragBaseItem
{
    [Layout] public SceneObject m_kTexHead;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabServerID;
    [Layout] public UILabel m_kLabZhanLi;
    [Layout] public UILabel m_kLabZhanGong;
    [Layout] public SceneObject m_kBtn;
    [Layout] public UICupCountryAppointOfficer m_kPanelAppoint;

    private UIPlayerAvatarIcon? m_kHeadIcon;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public override void RefreshData()
    {
        if (Data is SCTopItem man)
        {
            WarUI.Portrait(ref m_kHeadIcon, m_kTexHead, man.avatarInfo, man.avatarID, 0.9f);
            m_kLabName.text = man.playername ?? "";
            m_kLabServerID.text = War.GetServerName(man.serverID);
            m_kLabZhanLi.text = ConstString.LanFormat("UI_CupCountry_Notice78", man.param1);
            m_kLabZhanGong.text = ConstString.LanFormat("UI_CupCountry_Notice94", man.score);
        }
    }

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtn).onClick = OnBtn;

    protected void OnBtn(SceneObject go)
    {
        if (Data is SCTopItem man)
        {
            WarUI.Ask(ConstString.LanFormat("UI_CupCountry_Notice93", UICupCountryAppointOfficer.TitleOf(man.param2)), () =>
            {
                War.SendAppointOfficer(man.param2, man.playerID);
                m_kPanelAppoint.Owner.SetActive(false);
            });
        }
    }
}
