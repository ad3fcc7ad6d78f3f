using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.ERankType;

namespace Client;

/// <summary>A row of a ranking. It is drawn for one record after the other, so every refresh sets all that it shows.</summary>
public partial class UITopRankItem : UIDragBaseItem
{
    private const string DetailPanel = "Prefab/UI_TopRankItem_Detail_Prefab",
        AnniversaryDetailPanel = "Prefab/UI_AnniverTopRankItem_Detail_Prefab";

    /// <summary>Null in other windows than the rankings' own.</summary>
    [Layout(Optional = true)] public UITopRank? m_kPanelMain;
    [Layout] public SceneObject m_kObjMain;
    [Layout] public BoxCollider m_kCollider;
    [Layout] public UIPicture m_kTexRank;
    [Layout] public UILabel m_kLabRank;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanliLv;
    [Layout] public UILabel m_kLabContent1;
    [Layout] public UILabel m_kLabContent2;
    [Layout] public UILabel m_kLabContent3;
    [Layout] public UISprite m_kSprBg;

    /// <summary>Marks the player's own row among those without a badge.</summary>
    [Layout] public SceneObject m_kObjOwn;

    /// <summary>The sheets with the grounds of the first places and of the others.</summary>
    [Layout] public string m_kAtlas1 = "Common";
    [Layout] public string m_kAtlas2 = "Common";

    private SYSRankingSystem.TopListItem m_kData = new();

    public override void RefreshData()
    {
        if (Data is not SYSRankingSystem.TopListItem row)
        {
            return;
        }

        m_kObjMain.SetActive(true);
        m_kCollider.Enabled = true;
        (m_bShowHead, m_bShowTeamHead, m_bShowRewards, m_bShowGuildIcon, m_bShowRewardsGrid) = (true, false, false, false, false);
        m_kData = row;
        ShowPlace(row.rank);
        m_kObjOwn.SetActive(row.rank > RankPlace.Badges && SYSRankingSystem.IsOwn(row));
        m_kLabZhanliLv.text = SYSInfoSystem.Instance().GetZhanliTitle(row.maxZhanli);
        m_kLabName.text = row.playername;
        var columns = RankColumns.Of(row);
        (m_kLabContent1.text, m_kLabContent2.text, m_kLabContent3.text) = (columns.First, columns.Second, columns.Third ?? "");
        ShowByKind(row, columns.Third is null);
        ShowPlayerAvatarIcon();
        ShowGuildIcon();
        ShowTeamPlayersAvatarIcon(row.kTeamPlayer);
        ShowReward();
        ShowRewardsGrid();
    }

    public void SetEmpty()
    {
        m_kObjMain.SetActive(false);
        m_kCollider.Enabled = false;
    }

    /// <summary>For an activity's list, whose players are shown like any others.</summary>
    public void RefreshDataByActivity()
    {
        m_bShowHead = false;
        if (CSVTopList.Instance().GetItem((int)m_kData.eType) is { nActiveID: not 0 } kind
            && SYSActivitySystem.Instance().GetAcivity(kind.nActiveID) is not null)
        {
            OnPromotionRefresh();
        }
    }

    public void OnPromotionRefresh() => (m_bShowHead, m_bShowRewardsGrid) = (true, false);

    protected void OnClick()
    {
        switch (m_kData.eType)
        {
            case ERT_Plunder or ERT_Consume or ERT_Arena or ERT_Zhanli or ERT_Answer1 or ERT_Answer2:
                SYSRemotePlayerSystem.Instance().ReqRemotePlayerDetailedInfo(unchecked((uint)m_kData.playerID));
                SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO, 0.1f, 3);
                break;
            case ERT_SpeedLevel or ERT_Bandit:
                ShowDetail(DetailPanel);
                break;
            case >= ERT_AnniverBandit and <= ERT_AnniverBandit5:
                ShowDetail(AnniversaryDetailPanel);
                break;
        }
    }

    private void ShowPlace(int place)
    {
        var isAhead = place <= RankPlace.Badges;
        m_kLabRank.text = place.ToString(CultureInfo.InvariantCulture);
        RankPlace.Show(place, isAhead, m_kTexRank, m_kLabRank);
        RankPlace.Show(m_kSprBg, isAhead ? m_kAtlas1 : m_kAtlas2,
            isAhead ? string.Create(CultureInfo.InvariantCulture, $"Kuang0{place + 1}") : "Bg03");
    }

    private void ShowByKind(SYSRankingSystem.TopListItem row, bool isOfActivity)
    {
        switch (row.eType)
        {
            case ERT_Plunder or ERT_PeriodicRank:
                m_bShowRewards = true;
                break;
            case ERT_Consume:
                m_bShowRewards = true;
                m_kLabName.text += SYSServerSystem.Instance().BeConnectLan ? $"({row.param2})" : "";
                break;
            case ERT_Guild:
                (m_bShowHead, m_bShowGuildIcon) = (false, true);
                m_kLabZhanliLv.text = StringHelper.Level(row.param1);
                break;
            case ERT_OpenServerOccupation or ERT_OpenServerPower or ERT_OpenServerStage:
                m_bShowRewardsGrid = true;
                break;
            case >= ERT_AnniverBandit and <= ERT_AnniverBandit5:
                m_kLabZhanliLv.text = "";
                break;
            case ERT_Bandit:
                (m_bShowHead, m_bShowTeamHead) = (false, true);
                (m_kLabName.text, m_kLabZhanliLv.text) = ("", "");
                break;
            case var _ when isOfActivity:
                RefreshDataByActivity();
                break;
        }
    }

    private void ShowDetail(string layout)
    {
        if (TVG.ResourceMgr.SyncLoadResource(layout, true, false) is not { } loaded)
        {
            DebugEx.LogError("failed LoadUIResources UI_TopRankItem_Detail_Prefab");
        }
        else if (loaded.Get<UITopRankItemDetail>() is not { } panel)
        {
            DebugEx.LogError("failed GetComponent UITopRankItemDetail");
        }
        else
        {
            panel.PlaceUnder(m_kPanelMain.OrNull()?.Owner ?? Owner.GetAbove<UIScriptBase>()?.Owner ?? Owner, Vector3.Zero);
            panel.SetData(m_kData);
        }
    }
}
