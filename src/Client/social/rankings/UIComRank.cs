using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// A ranking inside another window: of players, with what their places earn,
/// or of guilds that the window hands in.
/// </summary>
public class UIComRank : Component
{
    private const float GuildRowWidth = 928;
    private const int GuildTitleSize = 22;

    private static readonly (string Key, int X)[] _guildTitles =
    [
        ("UI_GuildWar_JoinTitle02", -310), ("UI_RankTitle09", -150), ("UI_GuildWar_Notice07", 10), ("UI_Guild_MemberTitle", 180),
        ("UI_Loading_ServerName", 360),
    ];

    [Layout] public UIComRankItem m_kItem;
    [Layout] public SceneObject m_kObjTitle;
    [Layout] public SceneObject m_kObjMyRank;
    [Layout] public UILabel m_kStaticDesc;
    [Layout] public UT_UIScrollView m_kUIDragPanel;
    [Layout] public SceneObject m_kScrollItem;
    [Layout] public UILabel[] m_kListTitle;

    public List<SYSRankingSystem.TopListItem> mDataList = [];
    public ERankType m_eRankType;
    public List<ComRewardData>? m_kListRewardData;
    public UIComRankItem? m_kItemMy;
    public int m_nMaxCount;

    /// <summary>Of players: the rows come with the server's answer.</summary>
    /// <param name="vec4">Not used.</param>
    /// <param name="kList">By place, from the first on.</param>
    public void SetData(ERankType eType, Vector4 vec4, List<ComRewardData>? kList, int nMaxCount)
    {
        (m_eRankType, m_kListRewardData, m_nMaxCount) = (eType, kList, nMaxCount);
        Owner.SetActive(true);
        SYSRankingSystem.Instance().RequestUpdate((int)eType);
        foreach (var (label, title) in m_kListTitle.Zip(GetComRankTitle(eType)))
        {
            label.text = title;
        }
    }

    /// <summary>Of guilds.</summary>
    public void SetData(List<SYSRankingSystem.TopListItem> kList, Vector4 vec4)
    {
        mDataList = kList;
        m_kUIDragPanel.mItemWidth = GuildRowWidth;
        ShowRows();
        m_kObjTitle.Transform.LocalPosition = new Vector3(0, 220, 0);
        Array.ForEach(m_kListTitle, static title => title.fontSize = GuildTitleSize);
        foreach (var (label, (key, x)) in m_kListTitle.Zip(_guildTitles))
        {
            label.text = ConstString.Lan(key);
            label.Transform.LocalPosition = new Vector3(x, 3, 0);
        }

        m_kObjMyRank.SetActive(false);
    }

    public List<string> GetComRankTitle(ERankType eType) => eType == ERankType.ERT_Zhanli
        ? [ConstString.Lan("UI_CupTeam_Name"), ConstString.Lan("Power"), ConstString.Lan("UI_RankTitle04")]
        : [];

    public void RefreshUI(int nType)
    {
        if (nType != (int)m_eRankType)
        {
            return;
        }

        var entries = SYSRankingSystem.Instance().GetRankItems(nType) ?? [];
        m_kStaticDesc.Owner.SetActive(entries.Count == 0);
        m_kStaticDesc.text = ConstString.Lan("EmptyRank");
        foreach (var (place, entry) in entries.Index())
        {
            entry.nMaxCount = m_nMaxCount;
            if (m_kListRewardData?.ElementAtOrDefault(place) is { } reward)
            {
                entry.rewardList = [.. reward.kListData.Select(SYSRankingSystem.Instance().FormatResDataToTopRewardData)];
            }
        }

        mDataList = [.. entries.Take(m_nMaxCount)];
        ShowOwn(mDataList.Find(static entry => entry.playerID == OwnId) ?? Unplaced());
        m_kUIDragPanel.mItemWidth = m_kItemMy!.m_kSprBg.width;
        ShowRows();
        PlaceAroundList(m_kItemMy);
    }

    protected override void OnFirstFrame() => this.Listen<int>(MessageName.MN_Get_RankData, RefreshUI);

    private static int OwnId => unchecked((int)PlayerData.Instance().GetPlayerID());

    private static SYSRankingSystem.TopListItem Unplaced()
    {
        var data = PlayerData.Instance();
        return new()
        {
            rank = -1,
            head = data.GetShowCardCSVID(),
            playername = data.GetPlayerName(),
            playerID = OwnId,
            maxZhanli = data.GetReservedInt32Value(0),
        };
    }

    private void ShowRows()
    {
        m_kUIDragPanel.SetCloneItemData(m_kScrollItem, mDataList);
        m_kUIDragPanel.ResetItemsData(true);
    }

    private void ShowOwn(SYSRankingSystem.TopListItem entry)
    {
        if (m_kItemMy == null)
        {
            m_kItemMy = UITree.Copy(m_kObjMyRank, m_kItem.Owner).Get<UIComRankItem>()!;
            m_kItemMy.Transform.LocalPosition = default;
        }

        m_kItemMy.SetData(entry);
    }

    /// <summary>The titles go above the list, the player's own row below it; that row is kept ready but not shown.</summary>
    private void PlaceAroundList(UIComRankItem own)
    {
        var (middle, depth) = (m_kUIDragPanel.mItemHeight * m_kUIDragPanel.mRow * 0.5f, own.Transform.LocalPosition.Z);
        m_kObjMyRank.Transform.LocalPosition = new Vector3(0, -(middle + (own.m_kSprBg.height / 2) + 5), depth);
        m_kObjTitle.Transform.LocalPosition = new Vector3(0, middle + 16, depth);
        m_kObjMyRank.SetActive(false);
    }
}
