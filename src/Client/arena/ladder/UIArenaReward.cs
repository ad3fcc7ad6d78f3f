using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What fights bring at the player's level and at the next, and what the season's end will bring.</summary>
public class UIArenaReward : Component
{
    private const int FrameDepth = 9;
    private const int ByPlace = 1;
    private const int ByLevel = 2;
    private const string NoReward = "null";
    private const string WonWord = "UI/_Word/Bg_Win_Tex";
    private const string LostWord = "UI/_Word/Bg_Lose_Tex";

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kButtonGod;
    [Layout] public SceneObject m_kPanelSeason;
    [Layout] public SceneObject m_kPanelCompetition;
    [Layout] public UIScrollArea m_kSpringSeason;
    [Layout] public UIScrollArea m_kSpringCompetition;
    [Layout] public UIGridBox m_kGridRankReward;
    [Layout] public UIGridBox m_kGridGradeReward;
    [Layout] public UIArenaSeasonRewardItem m_kRewardItem;
    [Layout] public UILabel m_kLabNowRewardWin;
    [Layout] public UILabel m_kLabNowRewardFail;
    [Layout] public UILabel m_kLabNextRewardWin;
    [Layout] public UILabel m_kLabNextRewardFail;
    [Layout] public UIPicture m_kTexNowRanking;
    [Layout] public UIPicture m_kTexNextRanking;
    [Layout] public UISprite m_kSpriteNowRankingNum;
    [Layout] public UISprite m_kSpriteNextRankingNum;
    [Layout] public SceneObject m_kNextGrade;
    [Layout] public UIPicture?[] m_kTexWords = new UIPicture?[4];
    [Layout] public UILabel m_kLabCompetitionTip;
    [Layout] public UILabel m_kLabRankReward;
    [Layout] public UILabel m_kLabRankRewardTip;
    [Layout] public UILabel m_kLabGradeReward;

    public readonly List<UIArenaSeasonRewardItem> m_kListRankRewardItem = [];
    public readonly List<UIArenaSeasonRewardItem> m_kListGradeRewardItem = [];
    public UICommoneWindow1? m_kPanelWindows1;
    public List<CommonWindowData> m_kData = [];
    public EArenaPanel m_eArena = EArenaPanel.EAP_Season;

    private string m_strCompetitionCurTexIcon = "";
    private string m_strCompetitionNextTexIcon = "";

    public enum EArenaPanel
    {
        EAP_Season = 1,
        EAP_Com = 2,
    }

    public static List<CommonWindowData> FillCommonData() =>
    [
        new() { nId = 0, strName = ConstString.Lan("UI_Arena_CompetitionReward") },
        new() { nId = 1, strName = ConstString.Lan("UI_ArenaReward_Season") },
    ];

    public static List<ArenaSeasonRewardData> GetArenaSeasonRewardDataList(int nType) =>
    [
        .. CSVArenaSeasonRewardClient.Instance().m_kItems.Values.Where(row => row.nType == nType)
            .Select(row => new ArenaSeasonRewardData
            {
                nId = row.id,
                nType = row.nType,
                strTitle = row.strTitleName,
                kListData = GetRewardDataList(row.id),
            }),
    ];

    public static List<ResData> GetRewardDataList(int nId) => CSVArenaSeasonRewardClient.Instance().GetItem(nId) is { } row
        ? [.. new[] { row.strReward1, row.strReward2, row.strReward3, row.strReward4, row.strReward5 }
            .Where(cell => cell != NoReward).Select(SYSInfoSystem.Instance().FillResData)]
        : [];

    public void OnChangePanel(int nSelectID)
    {
        m_eArena = nSelectID switch
        {
            0 => EArenaPanel.EAP_Com,
            1 => EArenaPanel.EAP_Season,
            _ => m_eArena,
        };
        OnRefreshRewardPanel();
    }

    public void OnRefreshRewardPanel()
    {
        var isSeason = m_eArena == EArenaPanel.EAP_Season;
        m_kPanelSeason.SetActive(isSeason);
        m_kPanelCompetition.SetActive(!isSeason);
        if (isSeason)
        {
            OnShowSeasonReward();
        }
        else
        {
            OnShowCompetitionReward();
        }
    }

    public void OnShowCompetitionReward()
    {
        if (SYSArenaSystem.State is not { } arena || CSVArenaLevel.Instance().GetItem(arena.iArenaLevel) is not { } level)
        {
            return;
        }

        ShowLevel(level, m_kTexNowRanking, m_kSpriteNowRankingNum, ref m_strCompetitionCurTexIcon);
        (m_kLabNowRewardWin.text, m_kLabNowRewardFail.text) = (level.strWinnerDetails, level.strLoserDetails);
        m_kLabCompetitionTip.text = level.IsSeriesOn(arena.iArenaPoint)
            ? ConstString.LanFormat("Arena_SeriesPays", Name(level.strAdvWinnerReward), Name(level.strAdvLoserReward))
            : ConstString.Lan("Arena_RewardTip");
        if (level.nAdvNeedPoint < 1)
        {
            Scenes.Destroy(m_kNextGrade.OrNull());
        }
        else if (CSVArenaLevel.Instance().GetItem(level.id + 1) is { } next && m_kNextGrade != null)
        {
            ShowLevel(next, m_kTexNextRanking, m_kSpriteNextRankingNum, ref m_strCompetitionNextTexIcon);
            (m_kLabNextRewardWin.text, m_kLabNextRewardFail.text) = (next.strWinnerDetails, next.strLoserDetails);
        }

        m_kSpringCompetition.ResetPosition();
    }

    public static void SetArenaLevelNum(UISprite obj, int iAraneLevel)
    {
        if (CSVArenaLevel.Instance().GetItem(iAraneLevel) is { } level)
        {
            obj.Sprite = level.nType switch { 1 => "tong_", 2 => "yin_", _ => "jing_" } + level.nSubType;
        }
    }

    /// <summary>The blocks are made once.</summary>
    public void OnShowSeasonReward()
    {
        m_kSpringSeason.ResetPosition();
        if (m_kListRankRewardItem.Count + m_kListGradeRewardItem.Count > 0)
        {
            return;
        }

        m_kRewardItem.Owner.SetActive(false);
        Fill(m_kListRankRewardItem, m_kGridRankReward, GetArenaSeasonRewardDataList(ByPlace));
        Fill(m_kListGradeRewardItem, m_kGridGradeReward, GetArenaSeasonRewardDataList(ByLevel));
        m_kSpringSeason.ResetPosition();
    }

    public void LoadWords()
    {
        for (var slot = 0; slot < m_kTexWords.Length; slot++)
        {
            Load(m_kTexWords[slot], slot is 0 or 2 ? WonWord : LostWord);
        }

        Load(MotorTools.FindChild(m_kButtonGod, "Icon")?.Get<UIPicture>(), "UI/_Word/icon_Lottery01_Tex");
    }

    public void OnBtnGod(SceneObject? obj) => UIManager.Instance().ShowCardShopUI(ECardShopType.EST_GodTicket);

    public void OnClose() => Owner.SetActive(false);

    protected override void OnFirstFrame()
    {
        var windows = UIManager.Instance();
        m_kPanelWindows1 = windows.AddCommonWindow1ToPanel(
            m_kAnchor, ConstString.Lan("UI_Arena_Reward"), OnChangePanel, OnClose, ECommonWindowSize.EWS_Small_Three);
        m_kData = FillCommonData();
        if (m_kPanelWindows1 != null)
        {
            m_kPanelWindows1.SetCommonData(m_kData);
            m_kPanelWindows1.Transform.LocalPosition = Vector3.Zero;
            windows.SetDepth(m_kPanelWindows1.Owner, FrameDepth);
        }

        UIEventListener.Get(m_kButtonGod).onClick += OnBtnGod;
        m_kButtonGod.SetActive(false);
        LoadWords();
        OnSwitchedOn();
    }

    protected override void OnSwitchedOn()
    {
        m_eArena = EArenaPanel.EAP_Com;
        OnRefreshRewardPanel();
        m_kPanelWindows1.OrNull()?.SetChoiceBanner(0);
    }

    private static string Name(string reward)
    {
        var (hub, data) = (SYSInfoSystem.Instance(), SYSInfoSystem.Instance().FillResData(reward));
        return $"{data.nCount:N0} {hub.GetResourceName(data.eType, data.kParam[0], 0, 0)}";
    }

    private static void Load(UIPicture? picture, string path)
    {
        if (picture != null)
        {
            RenderUtility.LoadUITextureColored(picture, path, true);
        }
    }

    private static void ShowLevel(CSVArenaLevel.Item level, UIPicture emblem, UISprite step, ref string shown)
    {
        if (shown != level.strIcon)
        {
            shown = level.strIcon;
            Load(emblem, shown);
            emblem.TakeOwnSize();
            SetArenaLevelNum(step, level.id);
        }
    }

    private void Fill(List<UIArenaSeasonRewardItem> blocks, UIGridBox grid, List<ArenaSeasonRewardData> rewards)
    {
        UIRows.Fill(blocks, m_kRewardItem, grid.Owner, rewards.Count, (block, place) => block.SetData(rewards[place]));
        grid.Reposition();
    }
}
