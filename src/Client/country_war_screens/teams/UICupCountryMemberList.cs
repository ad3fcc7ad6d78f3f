using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The player's own team until it leaves: its members, their engines, and what its leader can do for it.</summary>
public class UICupCountryMemberList : Component
{
    private const int Buff_Count = 3;

    /// <summary>The opacity of the ground of an empty or bought buff.</summary>
    private const float Ground = 150 / 255f;

    private static readonly Color _noBuff = WarUI.Colour(30, 56, 49) with { A = Ground };

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnSelectBuff;
    [Layout] public SceneObject m_kBtnGoNow;
    [Layout] public UILabel m_kLabMemberCount;
    [Layout] public UILabel m_kLabRestTime;
    [Layout] public UICupCountryMemberListItem m_kItem;
    [Layout] public UIGridBox m_kGrid;

    /// <summary>Says who else can come, while there is room.</summary>
    [Layout] public SceneObject m_kLabWaiting;

    [Layout] public SceneObject m_kPanelSelectQiXie;
    [Layout] public SceneObject m_kPanelSelectBuff;
    [Layout] public SceneObject m_kObjSelectBuffCancel;
    [Layout] public UIWidget m_kTexBuffBg;
    [Layout] public UIPicture m_kTexBuffIcon;
    [Layout] public UICupCountrySelectQiXie[] m_kQiXieList = [];
    [Layout] public UICupCountrySelectBuff[] m_kListBuffItem = [];

    private readonly List<UICupCountryMemberListItem> m_kMemberList = [];

    /// <summary>Whose row is whose, by player id.</summary>
    private readonly List<int> _places = [];

    private SceneObject? _question;
    private CCMoveTeam? m_kTeamInfo;
    private int m_nMaxMemberCount;
    private int m_nCityId;
    private int m_nBuffParam;

    private static SYSCupCountrySystem War => SYSCupCountrySystem.Instance();

    /// <param name="show">Opens the panel if it is hidden.</param>
    public void SetData(CCMoveTeam? team, bool show)
    {
        if (team?.players is not { } members || War.GetCupCountryConf() is not { } rules)
        {
            return;
        }

        (m_kTeamInfo, m_nMaxMemberCount) = (team, rules.nTeamCap);
        m_kLabMemberCount.text = $"{members.Count}/{m_nMaxMemberCount}";
        var opens = !Owner.Active && show;
        if (opens)
        {
            _places.Clear();
            OnShowSelectBuffPanel(false);
            AskAbout(team.tarCity);
        }

        ShowMembers(team, members);
        ShowBuff(team);
        m_kLabWaiting.SetActive(members.Count < m_nMaxMemberCount);
        if (opens)
        {
            Owner.SetActive(true);
            AskForEngine();
        }
    }

    public void ShowSelectUI(bool show) => m_kPanelSelectQiXie.SetActive(show);

    public void OnShowSelectBuffPanel(bool show) => m_kPanelSelectBuff.SetActive(show);

    /// <summary>Asks its leader about the team, until it leaves.</summary>
    public void Ask(string question, Action confirm) => _question = WarUI.Ask(question, confirm);

    protected override void OnCreated()
    {
        m_kItem.Owner.SetActive(false);
        ShowSelectUI(false);
        OnShowSelectBuffPanel(false);
        foreach (var (place, choice) in m_kListBuffItem.Take(Buff_Count).Index())
        {
            choice.SetData(CSVCupCountryTeamBuff.Instance().GetItem(place + 1));
        }

        this.Listen<GameEvent>(MessageName.MN_CC_CityBuff, OnCityBuff);
        this.Listen<int>(MessageName.MN_CC_TEAMGONOW, OnGone);
        this.Listen<CCPlayer>(MessageName.MN_CC_FightTeamUpdate, _ => SetData(War.findSelfTeam(), false));
        this.Listen<int, int, int>(MessageName.MN_CC_KICKMEMBER, OnMemberLeft);
        UIEventListener.Get(m_kBtnClose).onClick = _ => Owner.SetActive(false);
        UIEventListener.Get(m_kBtnSelectBuff).onClick = _ => OnShowSelectBuffPanel(true);
        UIEventListener.Get(m_kObjSelectBuffCancel).onClick = _ => OnShowSelectBuffPanel(false);
        UIEventListener.Get(m_kBtnGoNow).onClick = _ =>
            Ask(ConstString.Lan("UI_CupCountry_Notice36"), War.ReqImmediatelyAttack);
    }

    // Nothing can be bought for a team that is on its way.
    protected override void OnSwitchedOff()
    {
        WarUI.Unask(_question);
        _question = null;
    }

    protected override void OnEveryFrame()
    {
        if (m_kTeamInfo is not { } team)
        {
            return;
        }

        if (WarUI.Until(team.goTime) is > 0 and var left)
        {
            m_kLabRestTime.text = ConstString.LanFormat("UI_CupCountryNotice08", UT_TimeSystem.GetFormatTimeByMin(left));
        }
        else
        {
            Owner.SetActive(false);
        }
    }

    private void ShowMembers(CCMoveTeam team, List<CCPlayer> members)
    {
        var me = War.getMyselfPlayerID();
        Seat(members, me);
        UIRows.Fill(m_kMemberList, m_kItem, m_kGrid.Owner, _places.Count, static (_, _) => { });
        m_kGrid.Reposition();
        foreach (var (row, id) in m_kMemberList.Zip(_places))
        {
            var member = members.Find(member => member.playerID == id);
            row.Owner.SetActive(member is not null);
            if (member is not null)
            {
                row.SetData(member, team.creatorID, m_nBuffParam + War.GetBingliBuffParam(team.buffID), team.goTime);
            }
        }

        if (members.Find(member => member.playerID == me) is { } own)
        {
            foreach (var (engine, choice) in m_kQiXieList.Index())
            {
                choice.SetData(engine, own);
            }
        }
    }

    // The panel opens with the player first, then the others by their troops. From then on everybody keeps his row,
    // so that a tap meets whom it was meant for; whoever comes later takes an empty one.
    private void Seat(List<CCPlayer> members, int me)
    {
        foreach (var newcomer in members.Where(member => !_places.Contains(member.playerID))
            .OrderByDescending(member => member.playerID == me).ThenByDescending(static member => member.bingli).ToList())
        {
            var free = _places.FindIndex(id => !members.Exists(member => member.playerID == id));
            if (free < 0)
            {
                _places.Add(newcomer.playerID);
            }
            else
            {
                _places[free] = newcomer.playerID;
            }
        }
    }

    private void ShowBuff(CCMoveTeam team)
    {
        var isLeader = team.creatorID == War.getMyselfPlayerID();
        var buff = CSVCupCountryTeamBuff.Instance().GetItem(team.buffID);
        m_kTexBuffIcon.Owner.SetActive(buff is not null);
        m_kBtnSelectBuff.SetActive(buff is null && isLeader);
        m_kTexBuffBg.Owner.SetActive(buff is not null);
        m_kTexBuffBg.color = buff is null ? _noBuff : new Color(buff.fColorR, buff.fColorG, buff.fColorB, Ground);
        if (buff is not null)
        {
            WarUI.Show(m_kTexBuffIcon, $"UI/WorldWar/icon_buff0{team.buffID}_tex");
        }

        m_kBtnGoNow.SetActive(isLeader && team.buffID == SYSCupCountrySystem.E_TB_GO_NOW);
    }

    private void AskForEngine()
    {
        if (War.findTeammateByPlayerID(War.getMyselfPlayerID()) is { } me)
        {
            ShowSelectUI(me.equipQixie >= (int)eCCQixieType.E_CC_QX_COUNT);
        }
    }

    // Every target has reinforcements of its own.
    private void AskAbout(int city)
    {
        if (city != m_nCityId)
        {
            (m_nCityId, m_nBuffParam) = (city, 0);
            War.OnReqCityBuff(city);
        }
    }

    private void OnCityBuff(GameEvent answer)
    {
        if (answer.intparam is [var city, _, var count, ..] && city == m_nCityId)
        {
            m_nBuffParam = count;
            SetData(War.findMoveTeamByTeamID(m_kTeamInfo?.teamId ?? 0), false);
        }
    }

    private void OnGone(int team)
    {
        if (team == m_kTeamInfo?.teamId)
        {
            Owner.SetActive(false);
        }
    }

    /// <param name="why">One of <see cref="ECCTeamPart"/>.</param>
    private void OnMemberLeft(int team, int player, int why)
    {
        if (player != War.getMyselfPlayerID())
        {
            if (War.findSelfTeam() is { } own && own.teamId == team)
            {
                SetData(own, false);
            }
        }
        else if (Enum.IsDefined((ECCTeamPart)why))
        {
            SYSInfoSystem.Toast(why == (int)ECCTeamPart.Left
                ? ConstString.Lan("UI_CupCountry_Quit_Team")
                : ConstString.LanFormat("UI_CupCountryNotice06", m_kTeamInfo?.creatorName ?? ""));
            Owner.SetActive(false);
        }
    }
}
