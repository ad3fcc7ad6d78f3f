using System.Diagnostics.CodeAnalysis;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The duel room that the player is in, or has looked up by its number.</summary>
public class SYSDate : Singleton<SYSDate>
{
    private const float WaitShowsAfter = 0.1f;
    private const float WaitEndsAfter = 5;

    private SCDateInfo? m_kDateInfo;

    /// <summary>An answer without a room has to be explained.</summary>
    private bool m_bWaitingForEnter;

    private bool m_bWaitForQuit;

    public void Init() => MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_DATE, OnRecRoomInfo);

    /// <param name="nRoomId">0 for requests that concern the player's own room.</param>
    /// <param name="nEnterType">An <see cref="EDateEnter"/>; negative for none.</param>
    public void OnReqRoom(EDateOP eOpType, int nRoomId, int nEnterType)
    {
        List<int> numbers = [];
        if (nRoomId != 0)
        {
            numbers.Add(nRoomId);
        }

        if (nEnterType >= 0)
        {
            numbers.Add(nEnterType);
        }

        Send(new GameEvent { eventtype = (int)eOpType, intparam = numbers }, ProtocolType.CS_DATE);

        // The end of a stored duel, which is watched without any room, is reported too.
        m_bWaitingForEnter |= eOpType != EDateOP.ED_BATTLE_OVER;
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_DATE, WaitShowsAfter, WaitEndsAfter);
    }

    public void OnSendLink() => Send(new GameEvent { eventtype = (int)EDateOP.ED_SEND_LINK }, ProtocolType.CS_DATE);

    public void OnQuit()
    {
        m_bWaitForQuit = true;
        Send(new GameEvent { eventtype = (int)EDateOP.ED_QUIT_ROOM }, ProtocolType.CS_DATE);
    }

    public void OnRecRoomInfo(int iMsgType, Stream kStream)
    {
        m_kDateInfo = NetReciever.DeserializeResetPosition<SCDateInfo>(kStream, true);
        if (m_kDateInfo?.kRoom is null)
        {
            if (m_bWaitingForEnter)
            {
                SYSInfoSystem.ToastKey("UI_Date_Notice23");
            }

            if (m_bWaitForQuit)
            {
                SYSChat.Instance().ClearChatByChannel(EChatMsgType.CMT_Date, 0);
            }
        }

        (m_bWaitingForEnter, m_bWaitForQuit) = (false, false);
        MessageHelper.Broadcast(MessageName.MN_UpdateDateInfo);
    }

    public SCDateInfo? GetRoomInfo() => m_kDateInfo;

    /// <summary>-1 when there is no room.</summary>
    public int GetMyRoomId() => m_kDateInfo?.kRoom?.iRoomId ?? -1;

    public EDateRoomSide GetMySide() =>
        m_kDateInfo?.kRoom is not { } room ? EDateRoomSide.ES_None
        : IsMe(room.kRed) ? EDateRoomSide.ES_Red
        : IsMe(room.kBlue) ? EDateRoomSide.ES_Blue
        : room.kViewer?.Exists(IsMe) == true ? EDateRoomSide.ES_View
        : EDateRoomSide.ES_None;

    /// <summary>The room's battle is on, and the player belongs to it.</summary>
    public bool IsOnTime() => m_kDateInfo?.kRoom is { } room && Fights(room.kBlue) && Fights(room.kRed)
        && GetMySide() != EDateRoomSide.ES_None;

    /// <summary>Plays the room's battle, for those who fight as for those who watch.</summary>
    public void EnterFight()
    {
        if (m_kDateInfo?.kRoom?.kBattleInfo?.battledata is { } battle)
        {
            SYSBattleSystem.Instance().WatchRecord(battle, false, null, true);
        }
    }

    private static bool Fights([NotNullWhen(true)] GlobalPlayer? player) =>
        player?.iState == (int)EDatePlayerState.ED_STATE_FIGHT;

    private static bool IsMe(GlobalPlayer? player) =>
        player is not null && player.iPlayerId == (int)PlayerData.Instance().GetPlayerID()
        && player.iServerId == SYSServerSystem.Instance().GetRealServerID();
}
