using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// Keeps the departure of the player's team in sight while he looks at the map,
/// and lets him change his engine.
/// </summary>
public class UICupCountryFight : Component
{
    private const float ClosingTakes = 0.4f;
    private const string Gold = "[fedc6f]";

    private static readonly string[] _about =
        ["UI_CupCountry_InstructionsQixie1", "UI_CupCountry_InstructionsQixie2", "UI_CupCountry_InstructionsQixie3"];

    /// <summary>Gone once the team has left.</summary>
    [Layout] public SceneObject m_kThisPanel;

    [Layout] public UILabel m_kTitle;
    [Layout] public UILabel m_kRemainingTime;
    [Layout] public UILabel m_kMyName;
    [Layout] public UILabel m_kMyJunjie;
    [Layout] public UILabel m_kMyBingli;
    [Layout] public SceneObject m_kBtnModifyQixie;
    [Layout] public UIPicture m_kMyEquipIcon;
    [Layout] public UILabel m_kMyEquipStr;
    [Layout] public SceneObject m_kSelectPanel;
    [Layout] public SceneObject m_kSelectQixie1;
    [Layout] public SceneObject m_kSelectQixie2;
    [Layout] public SceneObject m_kSelectQixie3;
    [Layout] public UILabel m_kLbNoticeQixie1;
    [Layout] public UILabel m_kLbNoticeQixie2;
    [Layout] public UILabel m_kLbNoticeQixie3;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject[] m_kOwnPanel = [];
    [Layout] public SceneObject[] m_kNotOwnPanel = [];
    [Layout] public SceneObject m_kMainUI;

    /// <summary>The others of the team.</summary>
    [Layout] public UICupCountryTeammateItem m_kItem;
    [Layout] public UIGridBox m_kGrid;

    private readonly List<UICupCountryTeammateItem> _rows = [];
    private string m_cityName = "";
    private CCMoveTeam? m_moveTeamInfo;
    private bool initFlag;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    public void InitTeammateInfo(CCMoveTeam team)
    {
        m_moveTeamInfo = team;
        m_cityName = CSVCupCountryCitys.Instance().GetItem(team.tarCity)?.strName ?? "";
        m_kTitle.text = StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_FightPrepareCityName"), m_cityName);
        m_kThisPanel.SetActive(true);
        m_kRemainingTime.text = getRemainingTime(team.goTime);
        ShowTeammates(team);
        if (War.getMyselfInfo() is { } me)
        {
            RefreshSelectQixiePanel(me);
        }

        initFlag = true;
    }

    /// <summary>A member has another engine.</summary>
    public void OnUpdateTeammateInfo(CCPlayer? player)
    {
        if (player is null || War.getMyselfInfo() is not { } me)
        {
            return;
        }

        if (player.playerID != War.getMyselfPlayerID())
        {
            _rows.Find(row => row.Data is UITeammateItemData { teammate: { } mate } && mate.playerID == player.playerID)
                ?.Data = new UITeammateItemData { teammate = player };
            return;
        }

        m_kMyName.text = player.strName ?? "";
        m_kMyJunjie.text = StringHelper.SafeStringFormat(ConstString.Lan("UI_CupCountry_JunJieLevel"),
            $"{Gold}{War.getJunjie(player.zhangong)}[-]");
        m_kMyBingli.text = $"{Gold}{player.bingli:N0}";
        if (player.equipQixie != (int)eCCQixieType.E_CC_QX_COUNT)
        {
            WarUI.Show(m_kMyEquipIcon, WarUI.CUP_COUNTRY_QIXIEICON.ElementAtOrDefault(player.equipQixie) ?? WarUI.Empty);
            m_kMyEquipStr.text = CSVCupCountryQixie.Instance().GetItem(player.equipQixie)?.strName ?? "";
        }

        RefreshSelectQixiePanel(me);
    }

    /// <summary>Which engines the player can choose from.</summary>
    public void RefreshSelectQixiePanel(CCPlayer player)
    {
        foreach (var (engine, notice) in new[] { m_kLbNoticeQixie1, m_kLbNoticeQixie2, m_kLbNoticeQixie3 }.Index())
        {
            var text = ConstString.Lan(_about[engine]);
            notice.text = text;
            if (player.qixies is { Count: > 0 } engines)
            {
                var isOwned = engines.ElementAtOrDefault(engine) != 0;
                notice.text = isOwned ? $"[ffffff]{text}[-]" : text;
                m_kOwnPanel[engine].SetActive(isOwned);
                m_kNotOwnPanel[engine].SetActive(!isOwned);
            }
        }
    }

    /// <summary>The minutes and seconds until the team leaves; then the panel goes too.</summary>
    public string getRemainingTime(uint goTime)
    {
        if (WarUI.Until(goTime) is > 0 and var left)
        {
            return string.Create(CultureInfo.InvariantCulture, $"{left / 60:00}:{left % 60:00}");
        }

        m_kThisPanel.SetActive(false);
        initFlag = false;
        return "00:00";
    }

    public void OpenSelectPanel() => m_kSelectPanel.SetActive(true);

    public void OnShowModifyPanel(SceneObject kGo)
    {
        if (War.getMyselfInfo() is { } me)
        {
            RefreshSelectQixiePanel(me);
        }

        OpenSelectPanel();
    }

    public void OnModify1(SceneObject kGo) => Choose(eCCQixieType.E_CC_QX_YUNTI);

    public void OnModify2(SceneObject kGo) => Choose(eCCQixieType.E_CC_QX_TOUSHI);

    public void OnModify3(SceneObject kGo) => Choose(eCCQixieType.E_CC_QX_CHONGCHE);

    public void OnClose(SceneObject kGo)
    {
        m_kSelectPanel.SetActive(false);

        // It would take the back key with it, over other buttons.
        m_kBtnClose.SetActive(false);
        MotorTools.ReplayAnimation(m_kMainUI);
        CallLater(nameof(OnCloseUI), ClosingTakes);
    }

    public void OnCloseUI() => Owner.SetActive(false);

    protected override void OnCreated()
    {
        m_kItem.Owner.SetActive(false);
        m_kSelectPanel.SetActive(false);
        this.Listen<CCPlayer>(MessageName.MN_CC_FightTeamUpdate, OnUpdateTeammateInfo);
        this.Listen<CCMoveTeam>(MessageName.MN_CC_FightTeamInit, Follow);
        this.Listen<int, int, int>(MessageName.MN_CC_KICKMEMBER, (team, _, _) => Follow(War.findMoveTeamByTeamID(team)));
        this.Listen<CCDisbandTeam>(MessageName.MN_CC_DisbandTeam, end =>
        {
            if (end.teamId == m_moveTeamInfo?.teamId)
            {
                OnCloseUI();
            }
        });
        UIEventListener.Get(m_kBtnModifyQixie).onClick = OnShowModifyPanel;
        UIEventListener.Get(m_kSelectQixie1).onClick = OnModify1;
        UIEventListener.Get(m_kSelectQixie2).onClick = OnModify2;
        UIEventListener.Get(m_kSelectQixie3).onClick = OnModify3;
        UIEventListener.Get(m_kBtnClose).onClick = OnClose;
    }

    // Closing has moved the body away and faded it, and may not have come to its end.
    protected override void OnSwitchedOn()
    {
        CancelCalls(nameof(OnCloseUI));
        m_kMainUI.Get<ClipPlayer>()?.Stop();
        (m_kMainUI.Transform.LocalPosition, m_kMainUI.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        m_kMainUI.Get<UIWidget>()?.Alpha = 1;
        m_kBtnClose.SetActive(true);
        m_kSelectPanel.SetActive(false);
    }

    protected override void OnEveryFrame()
    {
        if (initFlag && m_moveTeamInfo is { } team)
        {
            m_kRemainingTime.text = getRemainingTime(team.goTime);
        }
    }

    /// <summary>Somebody has joined the team or left it; it may have been the player.</summary>
    private void Follow(CCMoveTeam? team)
    {
        if (!Owner.Active || team is null || team.teamId != m_moveTeamInfo?.teamId)
        {
            return;
        }

        if (War.findTeammateByPlayerID(team, War.getMyselfPlayerID()) is null)
        {
            OnCloseUI();
        }
        else
        {
            InitTeammateInfo(team);
        }
    }

    private void Choose(eCCQixieType engine)
    {
        if (War.getMyselfInfo()?.qixies.At((int)engine) == 0)
        {
            WarUI.Notice("UI_CupCountry_FightHasNotQixie");
            return;
        }

        m_kSelectPanel.SetActive(false);
        War.ReqModifyQixie((int)engine);
    }

    private void ShowTeammates(CCMoveTeam team)
    {
        var members = team.players ?? [];
        OnUpdateTeammateInfo(members.Find(static member => member.playerID == War.getMyselfPlayerID()));
        List<CCPlayer> others = [.. members.Where(static member => member.playerID != War.getMyselfPlayerID())];
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, others.Count,
            (row, place) => row.Data = new UITeammateItemData { teammate = others[place] });
        m_kGrid.Reposition();
    }
}
