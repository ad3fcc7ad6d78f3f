using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A chapter of the master or the speed campaign: five cards, and the attempts that are left.</summary>
public class UITuituMaster : Component
{
    public const int MaxCount = CampaignLevels.PerMasterChapter;

    [Layout] public UILabel m_kChallengeCount;
    [Layout] public UILabel m_kFastestTime;
    [Layout] public SceneObject m_kAddChancelistener;
    [Layout] public SceneObject m_kRankListener;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public SceneObject m_kMasterItem;
    [Layout] public List<SceneObject> m_kParents = [];

    public readonly List<UITuituMasterItem> m_kMasterItemsList = [];
    public int m_nGQType = -1;

    private static PlayerData Data => PlayerData.Instance();

    public void SetData(int nGQType)
    {
        m_nGQType = nGQType;
        RefreshUI();
    }

    public void RefreshUI()
    {
        if (!SYSLevelSystem.Instance().IsMasterGuanQia(m_nGQType))
        {
            DebugEx.LogError("error master guanqia type ");
            return;
        }

        var isSpeed = m_nGQType == (int)EGuanQiaType.GQ_Speed;
        var seconds = isSpeed ? Data.GetSpeedLevelFastestTime() : 0;
        m_kFastestTime.Owner.SetActive(seconds != 0);
        m_kFastestTime.text = $"{ConstString.Lan("UI_CurSpeedLevelFastestTime")}{seconds}{ConstString.Lan("UI_Second")}";
        m_kRankListener.SetActive(isSpeed);
        m_kBtnHelp.SetActive(isSpeed);
        if (m_kMasterItemsList.Count == 0)
        {
            m_kMasterItemsList.AddRange(m_kParents.Take(MaxCount)
                .Select(parent => UITree.Copy(parent, m_kMasterItem).Get<UITuituMasterItem>()!));
        }

        m_kChallengeCount.text = ConstString.Pair("RT_ChallengeCount", Data.GetMasterLevelChance());
    }

    public void SetMasterItemData(
        List<CSVLevel.Item> litems, List<CSVMasterLevel.Item> mitems, List<int> stars, bool isSpeedLevel)
    {
        var count = Math.Min(litems.Count, Math.Min(mitems.Count, stars.Count));
        foreach (var (i, card) in m_kMasterItemsList.Index())
        {
            card.Owner.SetActive(i < count);
            if (i < count)
            {
                card.SetData(litems[i], mitems[i], stars[i], isSpeedLevel);
            }
        }
    }

    public void AddChance()
    {
        if (CSVMasterLevelConf.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0))
            is not { } settings)
        {
            return;
        }

        if (Data.GetLeftPurchaseCount() < 1)
        {
            SYSInfoSystem.ToastKey("UI_Holiday21");
        }
        else if (UICost.HasMoney(settings.nPurchasePrice))
        {
            var question = ConstString.LanFormat("UI_AddMasterLevelChance", settings.nPurchasePrice, settings.nChancePerPurchase);
            UIManager.Instance().ShowConfirmAskUI(question, OnReqAddMasterLevelCountOk, UIManager.Instance().OnCloseConfirmAskUI);
        }
    }

    public void OnReqAddMasterLevelCountOk() => Wire.Send(null, ProtocolType.CS_MASTER_LEVEL_CHANCE);

    public void OnHelp() => ShowInFront(FULLSCREENUI.UI_HELP, (int)UIHelp.HelpItem.HT_SpeedLevel);

    public void OpenRank() => ShowInFront(FULLSCREENUI.UI_Ranking, (int)ERankType.ERT_SpeedLevel);

    protected override void OnFirstFrame() => this.Listen(MessageName.MN_REFRESHMASTERLEVEL, RefreshUI);

    private static void ShowInFront(FULLSCREENUI window, int page) =>
        UIManager.Instance().ShowUI(window, false, page, 0, null, null)?.Transform.Position = new Vector3(0, 0, -1);
}
