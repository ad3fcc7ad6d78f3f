using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

// The bar of buttons, which slides out of the way, and what they open.
public partial class UITeamMain
{
    private const float movetime = 0.4f;
    private const int ShortestNote = 1;

    private static readonly Vector3 buttonShowPos = new(357, -38, 0);
    private static readonly Vector3 buttonHidePos = new(830, -38, 0);

    [Layout] public SceneObject m_kTranButton;
    [Layout] public SceneObject m_kBtnHide;
    [Layout] public SceneObject m_kBtnShow;
    [Layout] public UISprite m_kBtnBuzhen;
    [Layout] public UISprite m_kBtnTeam;
    [Layout] public UISprite m_kBtnFight;
    [Layout] public SceneObject m_kBtnReward;
    [Layout] public SceneObject m_kBtnMyGuess;
    [Layout] public SceneObject m_kBtnHelp;
    [Layout] public UILabel m_kLabMyGuess;
    [Layout] public SceneObject m_kPanelNotice;
    [Layout] public SceneObject m_kNoticeConfirm;
    [Layout] public SceneObject m_kNoticeCancel;
    [Layout] public UITextInput m_kNoticeInput;
    [Layout] public UILabel m_kNoticeText;

    private bool m_bMoving;
    private bool m_bShow = true;
    private float m_fMovedTime;

    private void ListenToButtons()
    {
        On(m_kBtnHide, () => Slide(false));
        On(m_kBtnShow, () => Slide(true));
        On(m_kBtnBuzhen.Owner, static () => SYSBuzhen.Instance().Arrange(EBattleType.EBT_CupTeam, true));
        On(m_kBtnTeam.Owner, () =>
        {
            m_kPanelTeamDetail.SetActive(true);
            m_kTeamDetail.Fill(m_nCurRound, m_nTeamID);
            Finals.UpdateNotesInfo(m_nTeamID);
            Finals.UpdateChallengeInfo(m_nCurRound);
        });
        On(m_kTeamClose, () => m_kPanelTeamDetail.SetActive(false));
        On(m_kTeamDetail.m_kBtnLeaveMsg, () =>
        {
            m_kPanelNotice.SetActive(true);
            m_kNoticeInput.Focused = true;
        });
        m_kNoticeInput.Submitted.Add(() => OnFinishNotice(m_kNoticeConfirm));
        On(m_kBtnReward, () => m_kPanelReward.SetActive(true));
        On(m_kBtnRewardClose, () => m_kPanelReward.SetActive(false));
        On(m_kBtnMyGuess, () =>
        {
            m_kPanelMyGuess.SetActive(true);
            Finals.UpdateBetsInfo();
        });
        On(m_kMyGuessClose, () => m_kPanelMyGuess.SetActive(false));
        On(m_kGuessClose, () => m_kPanelGuess.SetActive(false));
        On(m_kBtnFight.Owner, () =>
        {
            var (first, second) = Finals.GetRoundTeamPair(Finals.GetRound(), m_nTeamID);
            ShowSituation(first, second, Finals.GetRound());
        });
        On(m_kBtnHelp, static () =>
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, (int)UIHelp.HelpItem.HI_CupTeam, 0, null, null));

        static void On(SceneObject button, Action act) => UIEventListener.Get(button).onClick += _ => act();
    }

    /// <summary>Only a player who takes part in the round has a troop to arrange and somebody to fight.</summary>
    private void initButtons()
    {
        m_kLabMyGuess.text = ConstString.Lan(m_bGuess ? "UI_CupTeam_Base_Title2" : "UI_CupTeam_Support_Tip01");
        var isIn = Finals.HaveJoin() && Finals.CanBuzhen();
        Switch(m_kBtnBuzhen, isIn, "ButtoneConfig03");
        Switch(m_kBtnTeam, isIn, "ButtoneConfig03");
        var (first, second) = Finals.GetRoundTeamPair(Finals.GetRound(), m_nTeamID);
        Switch(m_kBtnFight,
            isIn && Finals.GetTeamInfo(first) is { teamid: not -1 } && Finals.GetTeamInfo(second) is { teamid: not -1 },
            "ButtoneConfig01");

        static void Switch(UISprite button, bool isOn, string face)
        {
            button.Owner.Get<BoxCollider>()!.Enabled = isOn;
            button.Sprite = isOn ? face : "ButtoneConfig00";
        }
    }

    private void Slide(bool isIn)
    {
        if (!m_bMoving)
        {
            (m_bMoving, m_bShow) = (true, isIn);
            (isIn ? m_kBtnShow : m_kBtnHide).SetActive(false);
        }
    }

    private void MoveButtons()
    {
        if (!m_bMoving)
        {
            return;
        }

        m_fMovedTime += FrameTime.Delta;
        var way = Math.Min(1, m_fMovedTime / movetime);
        m_kTranButton.Transform.LocalPosition = Vector3.Lerp(buttonHidePos, buttonShowPos, m_bShow ? way : 1 - way);
        if (way >= 1)
        {
            (m_bMoving, m_fMovedTime) = (false, 0);
            (m_bShow ? m_kBtnHide : m_kBtnShow).SetActive(true);
        }
    }

    private void OnMatchPress(UITeamFightGroup row) =>
        ShowSituation(row.m_kTeam1.m_nTeamid, row.m_kTeam2.m_nTeamid, row.m_nRound);

    private void OnGuessPress(UITeamFightGroup row)
    {
        m_kPVPGuess.Fill(m_nCurRound, row.m_kTeam1.m_nTeamid, row.m_kTeam2.m_nTeamid);
        Finals.UpdateTeamBetInfo(m_nCurRound, row.m_kTeam1.m_nTeamid, row.m_kTeam2.m_nTeamid);
        m_kPanelGuess.SetActive(true);
    }

    private static void ShowSituation(int first, int second, int round)
    {
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_WarSituation, 0, 0)?.Get<UIWarSituation>()?.Fill(first, second, round);
        Finals.UpdateChallengeInfo(round);
    }

    private void OnFinishNotice(SceneObject go)
    {
        if (go == m_kNoticeCancel)
        {
            m_kPanelNotice.SetActive(false);
            return;
        }

        var text = m_kNoticeInput.value;
        if (Finals.GetMemberInfo(Own) is null || text.Length == 0)
        {
            return;
        }

        if (SYSInfoSystem.Instance().CheckContent(text, ShortestNote, CupRules.LongestNote) is { Length: > 0 } fault)
        {
            SYSInfoSystem.Toast(fault);
            return;
        }

        m_kTeamDetail.AddWords(text);
        m_kNoticeInput.value = m_kNoticeText.text = "";
        const ProtocolType Id = ProtocolType.CS_CUP_TEAM_ADD_NOTE;
        Game.Instance()?.GetNetMsgSender()?.Send(new GameEvent { eventtype = (int)Id, strparam = [text] }, Id);
        m_kPanelNotice.SetActive(false);
    }
}
