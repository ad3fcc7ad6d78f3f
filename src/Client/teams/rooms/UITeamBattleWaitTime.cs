using Engine;
using Widgets;

namespace Client;

/// <summary>A clock for those who wait: for opponents, for the war to begin, or for the end of a ban.</summary>
public class UITeamBattleWaitTime : Component
{
    public const int Max_Waiting_Time = 30;

    [Layout] public UILabel m_kLabTime;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public SceneObject m_kBtnLeft;
    [Layout] public SceneObject m_kBtnRight;
    [Layout] public UILabel m_kLabLeft;
    [Layout] public UILabel m_kLabRight;

    public uint m_nTime;
    public ENoticeType m_eType;

    /// <summary>The player has been taken to the war once.</summary>
    public bool bEnterFlag;

    public int m_nStartFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_Start);
    public int m_nCancelFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattleCancelTeam);
    public int m_nSingleCancelFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattleCancelTeamSingle);

    private SceneObject? _question;

    public enum ENoticeType
    {
        ENT_Waiting = 0,
        ENT_Fight = 1,
        ENT_Punish = 2,
    }

    private static SYSGuildTeamBattleSystem Teams => SYSGuildTeamBattleSystem.Instance();

    private static long Now => (long)UT_TimeSystem.Instance().GetServerTime();

    /// <summary>Shows a new one.</summary>
    public static void Open(uint time, ENoticeType type)
    {
        if (UIManager.Instance().ShowWaitingTime()?.Get<UITeamBattleWaitTime>() is { } window)
        {
            window.SetData(time, (int)type);
            window.Owner.SetActive(true);
        }
    }

    public void SetData(uint time, int nType)
    {
        (m_nTime, m_eType) = (time, (ENoticeType)nType);
        switch (m_eType)
        {
            case ENoticeType.ENT_Waiting:
                m_nStartFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildTeamBattle_Start);
                Word("UI_TeamBattle_Notice20", "UI_TeamBattle_Notice21", "UI_TeamBattle_Notice22");
                if (Teams.GetTeamInfo() is { } room)
                {
                    m_kBtnLeft.SetActive(room.master_id == PlayerData.Instance().GetPlayerID());
                }

                m_kBtnRight.SetActive(true);
                UIEventListener.Get(m_kBtnLeft).onClick += _ => AskToCancel();
                UIEventListener.Get(m_kBtnRight).onClick += _ => Close();
                break;
            case ENoticeType.ENT_Fight:
                Word("UI_TeamBattle_Notice23", "UI_TeamBattle_Notice26", "UI_TeamBattle_Notice25");
                m_kBtnLeft.SetActive(true);
                UIEventListener.Get(m_kBtnLeft).onClick += _ => Close();
                if (Game.Instance()?.GetCurScene() is not (ELevel.LVL_BattleField_0 or ELevel.LVL_BattleField_1))
                {
                    m_kBtnRight.SetActive(true);
                    UIEventListener.Get(m_kBtnRight).onClick += static _ => TeamRooms.EnterWar();
                }

                break;
            case ENoticeType.ENT_Punish:
                Word("UI_TeamBattle_Notice47", null, "OK");
                m_kBtnLeft.SetActive(false);
                m_kBtnRight.SetActive(true);
                var (left, right) = (m_kBtnLeft.Transform.LocalPosition, m_kBtnRight.Transform.LocalPosition);
                m_kBtnRight.Transform.LocalPosition = right with { X = (left.X + right.X) / 2 };
                UIEventListener.Get(m_kBtnRight).onClick += _ => Close();
                break;
        }
    }

    /// <summary>The back key hides it, and never enters the war.</summary>
    protected override void OnCreated() => m_kBtnRight.Get<UIBackKey>()!.ClosesFirst = () =>
    {
        Close();
        return true;
    };

    protected override void OnEveryFrame()
    {
        if (m_eType == ENoticeType.ENT_Waiting && PlayerData.Moved(ref m_nStartFlag, DataTypeIndex.DTI_GuildTeamBattle_Start))
        {
            Close();
        }
        else if (PlayerData.Moved(ref m_nCancelFlag, DataTypeIndex.DTI_GuildTeamBattleCancelTeam))
        {
            UIManager.Instance().ShowTeamBattleUI();
            Close();
        }
        else if (PlayerData.Moved(ref m_nSingleCancelFlag, DataTypeIndex.DTI_GuildTeamBattleCancelTeamSingle))
        {
            Close();
        }
        else
        {
            ShowTime();
        }
    }

    /// <summary>Once the search is over there is nothing left to cancel.</summary>
    protected override void OnDestroyed() => Scenes.Destroy(_question);

    // Over this window, which lies higher than the questions of the rooms.
    private void AskToCancel() => _question = UIManager.Instance().ShowConfirmAskUI(
        ConstString.Lan("UI_TeamBattle_Notice41"), Teams.OnReqCancelApply, UIManager.Instance().OnCloseConfirmAskUI);

    private void ShowTime()
    {
        switch (m_eType)
        {
            case ENoticeType.ENT_Waiting when m_nTime != 0:
                var waited = Now - m_nTime;
                m_kLabTime.text = waited < 1
                    ? ConstString.Lan("UI_TeamBattle_Notice18")
                    : UT_TimeSystem.GetFormatTime((ulong)waited);
                break;
            case ENoticeType.ENT_Fight when !bEnterFlag:
                var left = m_nTime + Max_Waiting_Time - Now;
                if (left > 0)
                {
                    m_kLabTime.text = ConstString.LanFormat("UI_TeamBattle_Notice24", left);
                }
                else
                {
                    bEnterFlag = true;
                    TeamRooms.EnterWar();
                }

                break;
            case ENoticeType.ENT_Punish when m_nTime != 0:
                if (m_nTime - Now < 1)
                {
                    Close();
                }
                else
                {
                    m_kLabTime.text = UT_TimeSystem.GetFormatTime((ulong)(m_nTime - Now));
                }

                break;
        }
    }

    private void Word(string title, string? left, string right)
    {
        m_kLabTitle.text = ConstString.Lan(title);
        m_kLabLeft.text = left is null ? "" : ConstString.Lan(left);
        m_kLabRight.text = ConstString.Lan(right);
    }

    private void Close()
    {
        UIManager.Instance().CloseTeamBattleWaitingUI();
        Scenes.Destroy(Owner);
    }
}
