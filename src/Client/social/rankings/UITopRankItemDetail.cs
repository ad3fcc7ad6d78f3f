using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.ERankType;

namespace Client;

/// <summary>Who holds a place, with what result, and all that the place earns.</summary>
public class UITopRankItemDetail : UIDragBaseItem
{
    private const string Gold = "[fed655]";
    private const float RewardScale = 0.75f;
    private const int TipOfReward = 1;
    private const int BanditTicksPerSecond = 4;

    [Layout] public UILabel m_kLabScore;
    [Layout] public UILabel m_kLabScoreDate;
    [Layout] public UILabel[] m_kLabPlayerNameList;
    [Layout] public UILabel[] m_kLabPlayerServerList;
    [Layout] public SceneObject[] m_kAvatarParentList;
    [Layout] public UIGridBox m_kGridReward;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIPicture m_kScoreBg;

    public readonly List<UIPlayerAvatarIcon> m_kHeadIconList = [];
    public readonly List<UIResIcon> m_kResIconList = [];
    private SYSRankingSystem.TopListItem m_kData = new();

    public void SetData(SYSRankingSystem.TopListItem kData)
    {
        m_kData = kData;
        RefreshTeamInfoUI();
    }

    public void RefreshTeamInfoUI()
    {
        m_kHeadIconList.Clear();
        SetUiType(m_kData.eType);
        switch (m_kData.eType)
        {
            case ERT_SpeedLevel:
                ShowPlayer(0, m_kData.avatarInfo, m_kData.playername, m_kData.serverId);
                m_kLabScore.text = ConstString.LanFormat("UI_Bandit_Tip16", m_kData.param2);
                break;
            case >= ERT_AnniverBandit and <= ERT_AnniverBandit5:
                ShowPlayer(0, m_kData.avatarInfo, m_kData.playername, m_kData.serverId);
                m_kLabScore.text = StringHelper.NumberShorthand(RankColumns.Long(m_kData.param1));
                break;
            case ERT_Bandit:
                foreach (var (place, member) in m_kData.kTeamPlayer.Take(m_kAvatarParentList.Length).Index())
                {
                    ShowPlayer(place, member.avatarInfo, member.strName ?? "", member.iServerId);
                }

                m_kLabScore.text = ConstString.LanFormat("UI_Bandit_Tip16",
                    RankColumns.Whole(m_kData.param2) / BanditTicksPerSecond);
                m_kLabScoreDate.text = ConstString.LanFormat("UI_Bandit_Tip17", DateOf(m_kData.recordTime));
                break;
        }

        ShowRankReward();
    }

    /// <summary>A single player stands in the middle.</summary>
    public void SetUiType(ERankType eType)
    {
        if (eType is not (ERT_SpeedLevel or (>= ERT_AnniverBandit and <= ERT_AnniverBandit5)))
        {
            return;
        }

        foreach (var (place, slot) in m_kAvatarParentList.Index())
        {
            slot.SetActive(place == 0);
        }

        m_kLabScoreDate.Owner.SetActive(false);
        foreach (var centred in (Transform[])[m_kAvatarParentList[0].Transform, m_kLabScore.Transform])
        {
            centred.LocalPosition = centred.LocalPosition with { X = 0 };
        }
    }

    public void ShowTeamAvatarIcon(int nIndex, SelfAvatar? kAvatar)
    {
        if (PlayerHeads.Show(null, m_kAvatarParentList[nIndex], kAvatar, m_kData.head) is { } icon)
        {
            icon.EnableCollider(false);
            m_kHeadIconList.Insert(nIndex, icon);
        }
    }

    public void ShowRankReward()
    {
        if (m_kData.rewardList is not { } rewards)
        {
            return;
        }

        UIRows.Fill(m_kResIconList,
            () => SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kGridReward.Owner, Vector3.Zero, RewardScale), rewards.Count,
            (icon, place) =>
            {
                icon.SetResData(SYSInfoSystem.Instance().FormatReward(rewards[place].nType, rewards[place].strParam,
                    rewards[place].nCount));
                icon.SetTip(TipOfReward, ETipPosititon.ETC_Zero);
            });
        m_kGridReward.Reposition();
    }

    public void OnClose(SceneObject? _)
    {
        Owner.SetActive(false);
        Scenes.Destroy(Owner);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kBtnClose).onClick += OnClose;
        RenderUtility.LoadUITextureColored(m_kScoreBg, "UI/Bg/word_yanwuchang_xiangqing_shanghai", true);
    }

    private static string DateOf(uint time) => UT_TimeSystem.FormatTime(time, UT_TimeSystem.DayAndTime + ":ss");

    private void ShowPlayer(int place, SelfAvatar? avatar, string name, int server)
    {
        ShowTeamAvatarIcon(place, avatar);
        m_kLabPlayerNameList[place].text = Gold + name;
        m_kLabPlayerServerList[place].text = ConstString.LanFormat("UI_CupCountry_Notice99",
            SYSInfoSystem.Instance().GetAllRegionServerName(server));
    }
}
