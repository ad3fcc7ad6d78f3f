using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Lets the player back one of two teams that meet.</summary>
public class UIPVPGuess : Component
{
    private const int MAXBETSINDEX = 4;
    private const int MAXREWARDCOUNT = 7;
    private const int None = -1;
    private const float IconScale = 0.75f;

    private static readonly Vector3 _promptLeft = new(-130, 160, 0);
    private static readonly Vector3 _promptRight = new(150, 160, 0);

    [Layout] public UITeamAbstract m_kTeam1;
    [Layout] public UITeamAbstract m_kTeam2;
    [Layout] public SceneObject m_kSelect1;
    [Layout] public SceneObject m_kSelect2;
    [Layout] public SceneObject m_kBG1;
    [Layout] public SceneObject m_kBG2;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kPrompt;
    [Layout] public SceneObject m_kSelectTip;

    /// <summary>Lies under the backed team.</summary>
    [Layout] public SceneObject m_kPromptBG;
    [Layout] public SceneObject m_kModeGuess;
    [Layout] public SceneObject m_kGuessCost;
    [Layout] public SceneObject m_kGuessGet;
    [Layout] public SceneObject m_kRewards;
    [Layout] public UIGridBox m_kGridRewards;

    public UIResIcon? m_kCostIcon;
    public UIResIcon? m_kGetIcon;
    public List<UIResIcon> m_kRewardIcons = [];
    public int m_nSelectTeamID = None;
    public int m_nSelectBet = None;
    public int m_nRound = None;

    /// <summary>The server has taken a bet that was made here.</summary>
    public bool m_bBet;

    private GameEventAttacher? m_kGuessOK;

    public static bool m_bGuess => Finals.IsGuessMode();

    private static SYSTeamBattleSystem Finals => SYSTeamBattleSystem.Instance();

    private static SYSInfoSystem Info => SYSInfoSystem.Instance();

    // Prices and the player's own bet are fetched together and come in any order.
    private static int Version => Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.TeamBet)
        + Finals.GetDataVersion(SYSTeamBattleSystem.DataVersion.MyBet);

    private CSVCupTeamBet.Item? Bet => CSVCupTeamBet.Instance().GetItem(m_nRound + 1);

    public void Fill(int round, int teamid1, int teamid2)
    {
        // A stake that was taken in another round says nothing about this one.
        m_bBet &= round == m_nRound;
        m_nRound = round;
        m_kTeam1.FillTeam(round, teamid1);
        m_kTeam2.FillTeam(round, teamid2);
        m_kLabTitle.text = ConstString.Lan(m_bGuess ? "UI_CupTeam_Base_Title2" : "UI_CupTeam_Support_Tip01");
        var backed = Finals.GetOwnBet() is { join: true } bet ? bet.teamid : None;
        var (isOpen, isFirst, isSecond) =
            (backed == None, backed == teamid1 && backed != None, backed == teamid2 && backed != None);
        m_kSelect1.SetActive(isOpen);
        m_kSelect2.SetActive(isOpen);
        m_kSelectTip.SetActive(isOpen);
        m_kBG1.SetActive(isFirst || (isOpen && m_nSelectTeamID == teamid1));
        m_kBG2.SetActive(isSecond || (isOpen && m_nSelectTeamID == teamid2));
        m_kPromptBG.SetActive(isFirst || isSecond);
        m_kPromptBG.Transform.LocalPosition = isSecond ? _promptRight : _promptLeft;

        var areRewardsShown = !isOpen || !m_bGuess;
        m_kPrompt.text = !areRewardsShown ? ""
            : ConstString.Lan("UI_CupTeam_Support_Tip09")
                + (isOpen || isFirst || isSecond
                    ? ""
                    : ConstString.LanFormat("UI_CupTeam_Support_Tip10", Finals.GetTeamName(backed)));
        m_kRewards.SetActive(areRewardsShown);
        m_kModeGuess.SetActive(!areRewardsShown);
        if (areRewardsShown)
        {
            ShowRewards();
        }
        else
        {
            ShowGuessBet();
        }
    }

    public void Refresh() => Fill(m_nRound, m_kTeam1.m_nTeamid, m_kTeam2.m_nTeamid);

    public void ShowGuessBet()
    {
        m_kCostIcon = m_kCostIcon.OrNull() ?? IconIn(m_kGuessCost);
        m_kGetIcon = m_kGetIcon.OrNull() ?? IconIn(m_kGuessGet);
        if (Bet is { } bet)
        {
            m_kCostIcon.OrNull()?.SetResData(Info.FillResData(bet.strBetValue));
            m_kGetIcon.OrNull()?.SetResData(Info.FillResData(bet.strBetReward1));
        }
    }

    public void ShowRewards()
    {
        if (Bet is not { } bet)
        {
            return;
        }

        while (m_kRewardIcons.Count < MAXREWARDCOUNT && IconIn(m_kGridRewards.Owner) is { } made)
        {
            m_kRewardIcons.Add(made);
        }

        string[] rewards =
        [
            bet.strBetReward1, bet.strBetReward2, bet.strBetReward3,
            bet.strBetReward4, bet.strBetReward5, bet.strBetReward6, bet.strBetReward7,
        ];
        rewards = [.. rewards.Where(static reward => reward.Split('|').Length == 3)];
        foreach (var (place, icon) in m_kRewardIcons.Index())
        {
            icon.Owner.SetActive(place < rewards.Length);
            if (place < rewards.Length)
            {
                icon.SetResData(Info.FillResData(rewards[place]));
            }
        }

        m_kGridRewards.Reposition();
    }

    public void OnBetClick(SceneObject go, bool pressed)
    {
        if (pressed || m_bBet)
        {
            return;
        }

        m_kBG1.SetActive(go == m_kSelect1);
        m_kBG2.SetActive(go == m_kSelect2);
        m_nSelectTeamID = go == m_kSelect1 ? m_kTeam1.m_nTeamid : go == m_kSelect2 ? m_kTeam2.m_nTeamid : m_nSelectTeamID;
        if (m_nSelectTeamID == None)
        {
            SYSInfoSystem.ToastKey("PVPGuessPromptLan");
            return;
        }

        if (Bet is not { } bet)
        {
            return;
        }

        var stake = Info.FillResData(bet.strBetValue);
        if (Info.IsEnoughResourceCount(stake.nCount, stake.eType, stake.kParam?.FirstOrDefault() ?? 0, true))
        {
            m_nSelectBet = m_nRound;
            var team = Finals.GetTeamName(m_nSelectTeamID);
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.LanFormat(m_bGuess ? "GuessQuery" : "UI_CupTeam_Support_Tip05", team, Info.GetResourceNumDesc(bet.strBetValue)),
                OnSelectReqOk, null);
        }
    }

    public void OnSelectReqOk()
    {
        const ProtocolType Id = ProtocolType.CS_CUP_TEAM_GUESS;
        Wire.Send(new GameEvent { eventtype = (int)Id, intparam = [m_nSelectTeamID, m_nSelectBet] }, Id);
    }

    public void OnBetOK()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is [_, >= 0 and <= MAXBETSINDEX, ..])
        {
            Finals.UpdateBetsInfo();
            Finals.UpdateTeamBetInfo(m_nRound, m_kTeam1.m_nTeamid, m_kTeam2.m_nTeamid);
            m_bBet = true;
        }
    }

    protected override void OnCreated()
    {
        m_kGuessOK = new GameEventAttacher((int)EGameEvent.GE_Cupteam_Bet_OK, OnBetOK);
        this.WhenChanged(() => Version, Refresh);
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kSelect1).onClick += go => OnBetClick(go, false);
        UIEventListener.Get(m_kSelect2).onClick += go => OnBetClick(go, false);
    }

    protected override void OnSwitchedOn()
    {
        if (!m_bBet && m_nRound != None)
        {
            (m_nSelectTeamID, m_nSelectBet) = (None, None);
            Refresh();
        }
    }

    protected override void OnDestroyed() => m_kGuessOK?.Dispose();

    private static UIResIcon? IconIn(SceneObject parent)
    {
        var icon = Info.GetResIcon();
        UIManager.Instance().AddChild(parent, icon.OrNull()?.Owner);
        icon.OrNull()?.Transform.LocalScale = new Vector3(IconScale, IconScale, 1);
        return icon;
    }
}
