using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A player or a guild in a <see cref="UIComRank"/>.</summary>
public class UIComRankItem : UIDragBaseItem
{
    private const int GuildTextSize = 18;
    private const int TipOfReward = 1;

    private static readonly Vector3 _headPlace = new(-120, -1.5f, 0), _rewardPlace = new(208, 0, 0);

    [Layout(Optional = true)] public UIComRank? m_kPanelMain;
    [Layout] public SceneObject m_kObjMain;
    [Layout] public BoxCollider m_kCollider;
    [Layout] public UIPicture m_kTexRank;
    [Layout] public UILabel m_kLabRank;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabZhanliLv;
    [Layout] public UILabel m_kLabContent;
    [Layout] public UILabel m_kLabContent2;
    [Layout] public UILabel m_kLabContent3;
    [Layout] public UISprite m_kSprBg;

    /// <summary>The sheets with the grounds of the first places and of the others.</summary>
    [Layout] public string m_kAtlas1 = "Common";
    [Layout] public string m_kAtlas2 = "Common";

    public int m_nPlayerID;
    public bool m_bPluralReward;
    private SYSRankingSystem.TopListItem m_kData = new();
    private UIPlayerAvatarIcon? m_kHeadIcon;
    private UIResIcon? m_kResIcon;

    public override void RefreshData()
    {
        m_kObjMain.SetActive(true);
        m_kCollider.Enabled = true;
        if (Data is SYSRankingSystem.TopListItem entry)
        {
            SetData(entry);
        }
    }

    public void SetData(SYSRankingSystem.TopListItem kData)
    {
        m_kData = kData;
        ShowPlace();
        if (kData.eType == ERankType.ERT_GuildWarList)
        {
            ShowGuild();
        }
        else
        {
            ShowPlayer();
        }

        Owner.SetActive(true);
    }

    public void SetEmpty()
    {
        m_kObjMain.SetActive(false);
        m_kCollider.Enabled = false;
    }

    private void ShowPlace()
    {
        var place = m_kData.rank;
        var hasBadge = place is > 0 and <= RankPlace.Badges;
        var isOwn = m_kData.playerID == unchecked((int)PlayerData.Instance().GetPlayerID());
        m_kLabRank.text = place < 1 ? "" : place.ToString(CultureInfo.InvariantCulture);
        RankPlace.Show(place, hasBadge, m_kTexRank, m_kLabRank);
        RankPlace.Show(m_kSprBg, hasBadge || isOwn ? m_kAtlas1 : m_kAtlas2,
            hasBadge ? string.Create(CultureInfo.InvariantCulture, $"Kuang0{place + 1}") : isOwn ? "Kuang05" : "Bg03");
    }

    private void ShowPlayer()
    {
        m_nPlayerID = m_kData.playerID;
        m_kHeadIcon = PlayerHeads.Show(m_kHeadIcon, m_kObjMain, m_kData.avatarInfo, m_kData.head).PlaceAt(_headPlace, 0.51f);
        m_kHeadIcon.OrNull()?.EnableCollider(false);
        m_kLabName.text = m_kData.playername;
        m_kLabZhanliLv.text = SYSInfoSystem.Instance().GetZhanliTitle(m_kData.maxZhanli);
        m_kLabContent.text = RankColumns.Number(m_kData.param2);
        ShowReward();
    }

    private void ShowReward()
    {
        m_kResIcon = m_kResIcon.OrNull() ?? SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kObjMain, _rewardPlace, 0.62f);
        if (m_kResIcon.OrNull() is not { } icon)
        {
            return;
        }

        var rewards = m_kData.eType == ERankType.ERT_Guild ? [] : m_kData.rewardList ?? [];
        icon.Owner.SetActive(rewards.Count > 0);
        m_bPluralReward = rewards.Count > 1;
        if (rewards is not [var first, ..])
        {
            return;
        }

        icon.SetResData(SYSInfoSystem.Instance().SetNewResData((ERewardType)first.nType, first.nParam1, 0, first.nCount));
        if (m_bPluralReward)
        {
            var (rankings, kind) = (SYSRankingSystem.Instance(), (int)m_kData.eType);
            icon.ResSetFakeRes(rankings.GetPluralRewardName(kind, m_kData), rankings.GetPluralRewardDesc(kind, m_kData));
        }

        icon.SetTip(TipOfReward, ETipPosititon.ETC_Zero);
    }

    private void ShowGuild()
    {
        m_kSprBg.SetSize(928, 70);
        m_kTexRank.Transform.LocalPosition = new Vector3(-422, 7, 0);
        var server = SYSInfoSystem.Instance().GetLocalRegionServerName(m_kData.serverId)
            + (SYSServerSystem.Instance().BeConnectLan ? m_kData.serverId.ToString(CultureInfo.InvariantCulture) : "");
        var most = SYSGuild.Instance().GetMaxMemberCount(RankColumns.Whole(m_kData.param2));
        foreach (var (label, x, text) in ((UILabel, int, string?)[])
        [
            (m_kLabRank, -425, null),
            (m_kLabName, -355, m_kData.guildName),
            (m_kLabZhanliLv, -185, StringHelper.NumberSpilt(m_kData.maxZhanli)),
            (m_kLabContent, 360, server),
            (m_kLabContent2, 180, $"{m_kData.param1}/{most}"),
            (m_kLabContent3, 10, m_kData.param3),
        ])
        {
            label.text = text ?? label.text;
            label.fontSize = text is null ? label.fontSize : GuildTextSize;
            label.Transform.LocalPosition = new Vector3(x, -2, 0);
        }
    }
}
