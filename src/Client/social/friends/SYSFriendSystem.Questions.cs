using Engine;
using velmorprotocol;

namespace Client;

/// <summary>
/// What the player is asked on the main screen:
/// to accept somebody's friendship, or to offer his own to the ally of the last battle.
/// </summary>
public partial class SYSFriendSystem
{
    /// <summary>Somebody who asks for the player's friendship.</summary>
    public class ReqFriendNoticData
    {
        public int m_iPlayerID;
        public string m_strName = "";
    }

    public List<ReqFriendNoticData> m_kReqNoticeList = [];

    /// <summary>The player is being asked about the first of them.</summary>
    public bool m_bShowNotice;

    public int m_iPlayerID;

    /// <summary>The ally of the last battle; 0 for none.</summary>
    public int m_iLasetBattleFriendID;

    /// <summary>The general whom he lends; -1 while unknown.</summary>
    public int m_iLasetBattleFriendCardID = -1;

    private int m_iReqBattleFriendID;

    private static UIManager Windows => UIManager.Instance();

    /// <summary>No other question is open. Whether to take up a waiting battle again is asked first.</summary>
    internal static bool IsAtMainScreen =>
        Windows.IsUIOpen(FULLSCREENUI.UI_MAIN, true) && !Windows.IsUIOpen(FULLSCREENUI.UI_Dialog, true)
            && !Windows.IsConfirmAskUIOpen() && !Windows.HasDialog() && !SYSBattleSystem.Instance().m_bRestartConfirm;

    public int GetLastBattleFriendID() => m_iLasetBattleFriendID;

    public int GettLastBattleFriendCardID() => m_iLasetBattleFriendCardID;

    public void SetLastBattleFriendCardID(int iCardID) => m_iLasetBattleFriendCardID = iCardID;

    public void SetLastBattleFriendID(int iPlayerID) => (m_iLasetBattleFriendID, m_iLasetBattleFriendCardID) =
        (iPlayerID, GetStrangerList()?.FindLast(lender => lender.iPlayerID == iPlayerID)?.iCardID ?? -1);

    public void Update()
    {
        if (m_kReqNoticeList.Count == 0 || m_bShowNotice)
        {
            UpdateSelect();
        }
        else if (IsAtMainScreen)
        {
            AskAbout(m_kReqNoticeList[0]);
        }
    }

    public void OnSelectNeedReqAddFriendOk()
    {
        if (m_iReqBattleFriendID > 0)
        {
            Request(Shared.ProtocolType.CS_FRIEND_REQ_PLAYERID, m_iReqBattleFriendID,
                SYSServerSystem.Instance().GetRealServerID());
        }

        m_iReqBattleFriendID = 0;
    }

    public void OnSelectNeedReqAddFriendCancel() => m_iReqBattleFriendID = 0;

    /// <summary>Unless the request was answered meanwhile. One that is put off stays in the window of friends.</summary>
    private void AskAbout(ReqFriendNoticData request)
    {
        if (GetReqFriendList()?.Find(player => player.iPlayerID == request.m_iPlayerID) is not { } asker)
        {
            m_kReqNoticeList.RemoveAt(0);
            return;
        }

        (m_iPlayerID, m_bShowNotice) = (request.m_iPlayerID, true);
        Windows.ShowConfirmAskUI(ConstString.LanFormat("FriendAdd", request.m_strName), () =>
        {
            ReqConfirmAddFriend(asker.iPlayerID, asker.iServerID);
            Answered();
        }, Answered);
    }

    private void Answered()
    {
        m_bShowNotice = false;
        m_kReqNoticeList.RemoveAt(0);
    }

    /// <summary>Offers friendship to the ally of the last battle.</summary>
    private void UpdateSelect()
    {
        if (m_iLasetBattleFriendID < 1 || !IsAtMainScreen || Game.Instance().OrNull()?.IsLoadingScene() != false
            || GetStrangerList() is not { } lenders)
        {
            return;
        }

        var ally = m_iLasetBattleFriendID;
        m_iLasetBattleFriendID = 0;
        if (lenders.Find(lender => lender.iPlayerID == ally) is not { } lender || CheckFriend(ally).Length > 0)
        {
            return;
        }

        m_iReqBattleFriendID = ally;
        if (UIFriendSelectPanel.TakesAny)
        {
            OnSelectNeedReqAddFriendOk();
        }
        else
        {
            Windows.ShowConfirmAskUI(ConstString.LanFormat("FriendAdd", lender.strName ?? ""), OnSelectNeedReqAddFriendOk,
                OnSelectNeedReqAddFriendCancel);
        }
    }
}
