using Engine;
using ResourcePaths;
using Shared;
using Widgets;
using static Client.FULLSCREENUI;

namespace Client;

/// <summary>
/// The land of the world boss: its cities on a map that can be dragged,
/// and round it what is reported, said and won.
/// </summary>
public partial class UIGlobalBoss : UIScriptBase
{
    private const int BattleMusic = 10000;

    [Layout] public SceneObject m_kHelpBt;
    [Layout] public SceneObject m_kReportBt;
    [Layout] public SceneObject m_kChatBt;
    [Layout] public SceneObject m_kRankBt;
    [Layout] public SceneObject m_kTroopsBt;
    [Layout] public SceneObject m_kRewardBt;
    [Layout] public SceneObject m_kBuffBt;
    [Layout] public SceneObject m_kShopBt;
    [Layout] public SceneObject m_kCloseBossDiePanel;
    [Layout] public UIPicture m_kRankTex;
    [Layout] public UIPicture m_kTroopsTex;
    [Layout] public UIPicture m_kRewardTex;
    [Layout] public UIPicture m_kBuffTex;
    [Layout] public UIPicture m_kBg;
    [Layout] public UIPicture m_kBossTex;
    [Layout] public SceneObject m_kReportBar;
    [Layout] public UILabel m_kReportInfoLab;
    [Layout] public UILabel m_kReportTimeLab;
    [Layout] public UILabel[] m_kChatInfoLab;
    [Layout] public UIPicture[] m_kTexFaceIcon;
    [Layout] public UIScript m_kInfoScript;
    [Layout] public UIScript m_kRankScript;
    [Layout] public UIScript m_kAwardScript;
    [Layout] public SceneObject m_kBossDiePanel;

    /// <summary>The panels that the markers share.</summary>
    [Layout] public UIGlobalBossCityInfo m_kCityInfo;
    [Layout] public UIGlobalBossCityInfo m_kBossCityInfo;

    private UITitle? m_nAnchorPanelTitle;
    private bool _looksForOpen = true;

    private static SYSGlobalBossSystem Boss => SYSGlobalBossSystem.Instance();

    public void RequestServerData()
    {
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_GLOBALBOSS_REQPPOWER, 0);
        Boss.RequestReport();
        Boss.RequestRewardInfo();
    }

    public void RefreshUI()
    {
        Load(m_kRankTex, TexturePath.GLOBALBOSS_RANKTEX);
        Load(m_kTroopsTex, TexturePath.GLOBALBOSS_TROOPSTEX);
        Load(m_kRewardTex, TexturePath.GLOBALBOSS_REWARDTEX);
        Load(m_kBuffTex, TexturePath.GLOBALBOSS_BUFFTEX);
        Load(m_kBg, "UI/Bg/bg_TitleBg01_Tex");
        if (m_nAnchorPanelTitle == null)
        {
            m_nAnchorPanelTitle = UIManager.Instance().AddTitleToPanel(Owner, ERewardType.RT_Money, ERewardType.RT_Junling,
                ERewardType.RT_CardSoul, false);
            m_nAnchorPanelTitle.OrNull()?.SetTitleType(
                ERewardType.RT_Money, ERewardType.RG_NORMAL, ERewardType.RT_CardSoul, 1, false, false, 0,
                (int)ENormalRewardType.RNT_GLOBALBOSS_ZHANLING, 0, false);
            m_nAnchorPanelTitle.OrNull()?.SetTitleText(ConstString.Lan("Window_UI_GlobalBoss_Panel"));
        }

        ShowChat();
        ShowReport();
        CheckRewardPrompt();
    }

    /// <summary>Once, when the boss's own city is held.</summary>
    public void ShowBossDie()
    {
        m_kBossDiePanel.SetActive(false);
        if (CSVGlobalBossCity.Instance().Boss is { } city && Boss.GetCityInfoById(city.id).nistate == CSVGlobalBossCity.Held
            && ConfigSystem.Instance().GetBool(ConfigSystem.ConfigType.ShowGlobalBossDie, true))
        {
            Load(m_kBossTex, TexturePath.GLOBALBOSS_BOSSDIE);
            m_kBossDiePanel.SetActive(true);
            ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.ShowGlobalBossDie, false);
        }
    }

    public void ChangeGloblaBossState(bool open)
    {
        if (!open)
        {
            SYSInfoSystem.ToastKey("UI_GlobalBoss_Close");
            UIManager.Instance().CloseUI(UI_GlobalBoss_Panel);
            CityHelper.PlayCityBgm(CityHelper.CurrentMap());
        }
    }

    public void ShowReport()
    {
        (m_kReportInfoLab.text, m_kReportTimeLab.text) = (Boss.GetFirstReport() ?? "", Boss.GetFirstReportTime() ?? "");
        m_kReportBar.SetActive(Boss.GetFirstReport() is not null);
    }

    public void OnGetNewMsg(int channel)
    {
        if (channel == (int)EChatMsgType.CMT_GlobalBoss)
        {
            ShowChat();
        }
    }

    public void ShowRank() => m_kRankScript.Owner.SetActive(true);

    public void CheckRewardPrompt()
    {
        UIPromptManager.BindPrompt(m_kRewardBt, Boss.HaveRewardToGet, false, 0, 0, 1);
        RefreshAward();
    }

    public void RefreshAward()
    {
        if (m_kAwardScript.Owner.Active)
        {
            m_kAwardScript.CallMethod("RefreshUi");
        }
    }

    public void OnClickHelpBt(SceneObject button) =>
        UIManager.Instance().ShowUI(UI_HELP, false, (int)UIHelp.HelpItem.HT_GlobalBoss, 0, null, null);

    public void OnClickReportBt(SceneObject button) => ShowInfo(EGlobalBossInfo.Reports);

    public void OnClickBuffBt(SceneObject button) => ShowInfo(EGlobalBossInfo.Buffs);

    public void OnClickChatBt(SceneObject button) =>
        UIManager.Instance().ShowUI(UI_CHAT, false, 0, 0, null, null)
            ?.Get<UIChat>()?.SetDefaultChannel(EChatMsgType.CMT_GlobalBoss, null);

    public void OnClickRankBt(SceneObject button) =>
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_GLOBALBOSS_RANKING, 0);

    public void OnClickTroopsBt(SceneObject button) => UIManager.Instance().ShowUI(UI_BUDUI, 0, 0);

    public void OnClickRewardBt(SceneObject button) => m_kAwardScript.Owner.SetActive(true);

    public void OnClickShopBt(SceneObject button)
    {
        if (Boss.CsvGlobalBossItem is { } settings)
        {
            UIManager.Instance().ShowUI(UI_SMarket, settings.nShopId, settings.nActivityId);
        }
    }

    public void OnClickCloseBossDie(SceneObject button) => m_kBossDiePanel.SetActive(false);

    protected override void OnFirstFrame()
    {
        RequestServerData();
        RefreshUI();
        InitMap();
        (m_nMapParentMaxHeightValue, m_nMapParentMaxWithValue) = (GetMaxHeight(), GetMaxWith());
        var map = UIEventListener.Get(m_kMapDrag);
        (map.onDrag, map.onDragStart, map.onDragEnd, map.onPress) = (OnDragMap, OnDragMapStart, OnDragMapEnd, OnPressMap);
        Click(m_kHelpBt, OnClickHelpBt);
        Click(m_kReportBt, OnClickReportBt);
        Click(m_kChatBt, OnClickChatBt);
        Click(m_kRankBt, OnClickRankBt);
        Click(m_kTroopsBt, OnClickTroopsBt);
        Click(m_kRewardBt, OnClickRewardBt);
        Click(m_kBuffBt, OnClickBuffBt);
        Click(m_kShopBt, OnClickShopBt);
        Click(m_kCloseBossDiePanel, OnClickCloseBossDie);
        this.Listen<bool>(MessageName.MN_GlobalBossState, ChangeGloblaBossState);
        this.Listen(MessageName.MN_GlobalBossReport, ShowReport);
        this.Listen<int>(MessageName.MN_GetNewChatMsg, OnGetNewMsg);
        this.Listen(MessageName.MN_GlobalBossRank, ShowRank);
        this.Listen(MessageName.MN_GlobalBossAward, CheckRewardPrompt);
        this.Listen<int>(MessageName.MN_GlobalBossCity, OnCityNews);
        ShowBossDie();
        GotoMap(Boss.m_kAttackCityId);
        GoToOpenCity();
        CityHelper.PlayCityBgm(BattleMusic);
        this.Listen<float>(MessageName.MN_LevelLoadedPercent, static share =>
        {
            if (share >= 1)
            {
                CityHelper.PlayCityBgm(BattleMusic);
            }
        });

        // Somebody in a town sent the player here in the minute between two hours.
        ChangeGloblaBossState(Boss.HasOpen());
    }

    protected void OnTitleReturn()
    {
        Boss.m_kAttackCityId = 0;
        UIManager.Instance().CloseUI(UI_GlobalBoss_Panel);
        CityHelper.PlayCityBgm(CityHelper.CurrentMap());
    }

    private static void Load(UIPicture picture, string path) => RenderUtility.LoadUITextureColored(picture, path, true);

    private static void Click(SceneObject button, TouchListener.VoidDelegate run) => UIEventListener.Get(button).onClick = run;

    private void ShowInfo(EGlobalBossInfo kind)
    {
        m_kInfoScript.CallMethod("setData", kind);
        m_kInfoScript.Owner.SetActive(true);
    }

    // The boss may fall while somebody looks on.
    private void OnCityNews(int city)
    {
        GoToOpenCity();
        if (!m_kBossDiePanel.Active && CSVGlobalBossCity.Instance().Boss?.id == city)
        {
            ShowBossDie();
        }
    }

    // Most of the map is locked: it opens where there is something to do, first of all at the boss. After a battle the player
    // sees its city, unless a new hour has shut that meanwhile.
    private void GoToOpenCity()
    {
        var hasCity = Boss.m_kAttackCityId != 0
            && Boss.GetCityInfoById(Boss.m_kAttackCityId).nistate != CSVGlobalBossCity.Locked;
        if (_looksForOpen && !hasCity && CSVGlobalBossCity.Instance().m_kItems.Values
            .Where(static city => Boss.GetCityInfoById(city.id).nistate == CSVGlobalBossCity.Open)
            .OrderByDescending(static city => city == CSVGlobalBossCity.Instance().Boss).FirstOrDefault() is { } open)
        {
            _looksForOpen = false;
            GotoMap(open.id);
        }
    }

    /// <summary>The newest lines of the boss's own channel, the newest on top.</summary>
    private void ShowChat()
    {
        if (SYSChat.Instance().GetChatRecords([EChatMsgType.CMT_GlobalBoss], 0) is not [{ msgList: var lines }, ..])
        {
            return;
        }

        for (var place = 0; place < m_kChatInfoLab.Length; place++)
        {
            m_kTexFaceIcon[place].Owner.SetActive(false);
            m_kChatInfoLab[place].text = place < lines.Count ? WithFace(lines[^(place + 1)].m_extraInfo, place)
                : place == 0 ? ConstString.Lan("Chat_NoLines") : "";
        }
    }

    private string WithFace(velmorprotocol.ChatMsg line, int place)
    {
        var (chat, label, text) = (SYSChat.Instance(), m_kChatInfoLab[place], $"{line.strSrcName}{ConstString.Lan("Colon")}{line.strContent}");
        if (chat.GetFaceNameInMsg(text) is not { Length: > 0 })
        {
            return text;
        }

        chat.GetFacePosByLabel(text, label, out var at, out text);
        if (at != default)
        {
            var icon = m_kTexFaceIcon[place];
            icon.Transform.LocalPosition = label.Transform.LocalPosition + new System.Numerics.Vector3(at.X, 6 - at.Y, 0);
            Load(icon, CSVChatFace.Instance().GetItem((int)at.Z)?.strPath ?? "");
            icon.Owner.SetActive(true);
        }

        return text;
    }
}
