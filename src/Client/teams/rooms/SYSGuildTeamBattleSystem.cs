using Shared;
using velmorprotocol;
using static Client.DataTypeIndex;
using static Shared.EGameEvent;
using static Shared.ProtocolType;

namespace Client;

/// <summary>
/// The rooms in which players gather for the war between the servers. Whatever the server tells is kept here; the windows
/// look at the counters of <see cref="PlayerData"/>.
/// </summary>
public class SYSGuildTeamBattleSystem : Singleton<SYSGuildTeamBattleSystem>
{
    public SCGlobalGetAllInviteList? kAllInviteList;
    public SCNotifyGlobalRoomInfo? kTeamInfo;
    public SCGlobalGetAllPreparingRooms? kTeamList;
    public SCGlobalWarNotifyStage? kStage;
    public SCGlobalWarCanInvitedFriendList? kFriendData;

    /// <summary>A state of <see cref="ERoomState"/>; -1 before the server's first message.</summary>
    public int m_nTeamState = -1;

    /// <summary>When the search for opponents began, or when a ban from it ends.</summary>
    public uint m_nStartMatchTime;

    /// <summary>The room of the invitation that is being shown.</summary>
    public int m_nInviteTeamId = -1;

    private const float Shortly = 0.1f;
    private const float Soon = 0.5f;
    private const float WaitEndsAfter = 5;
    private const float LeavingEndsAfter = 2;

    private bool _isStartUntold;

    /// <summary>The room whose talk is kept.</summary>
    private uint _talkedIn;

    private static bool IsInTown => Game.Instance() is { } game && !game.IsLoadingScene()
        && SYSSceneHelp.Instance().IsInCityScene(game.GetCurScene());

    private static GameEvent? Told => PlayerData.Instance().GetGameEvent();

    public void Init()
    {
        Listen<SCGlobalGetAllInviteList>(SC_GLOBAL_GET_ALL_INVITE_LIST, OnRecMyInviteList);
        Listen<SCNotifyGlobalRoomInfo>(SC_NOTIFY_GLOBAL_ROOM_INFO, OnRecTeamInfo);
        Listen<SCGlobalGetAllPreparingRooms>(SC_GLOBAL_GET_ALL_PREPARING_ROOMS, OnRecTeamList);
        MessageDispatcher.Instance().RegeditMsgFunc((int)SC_NOTIFY_GLOBAL_WAR_STAGE, (_, _) => OnRecEnterBattle());
        Listen<SCGlobalWarCanInvitedFriendList>(SC_GLOBAL_WAR_CAN_INVITED_FRIENDS, OnRecFriendList);
        On(GE_GLOBAL_WAR_QUIT, _ => OnRecLeaveTeam());
        On(GE_GLOBAL_WAR_KICK, _ => OnRecLeaveTeam());
        On(GE_GLOBAL_WAR_INVITE, OnRecInviteTeam);
        On(GE_GLOBAL_WAR_ANSWER_INVITE, OnRecAcceptInvite);
        On(GE_GLOBAL_WAR_KICK, OnRecPicked);
        On(GE_GLOBAL_WAR_BE_MASTER, OnRecDeliverMaster);
        On(GE_GLOBAL_WAR, OnRecJoinTeam);
        On(GE_GLOBAL_WAR_CLOSE, OnRecCloseActivity);
        On(GE_GLOBAL_WAR_ENRER_AUTO_STATE, OnRecWarEnterAutoState);
        On(GE_GLOBAL_WAR_LEAVE_AUTO_STATE, OnRecWarLeaveAutoState);
        On(GE_GLOBAL_WAR_KICK_OFF, OnRecWarKickOff);
        On(GE_GLOBAL_WAR_AUTO_BE_MASTER, OnRecWarAutoBeNewMaster);
    }

    /// <summary>The way into a war that has begun during a battle is offered afterwards.</summary>
    public void Update()
    {
        if (_isStartUntold && IsInTown)
        {
            _isStartUntold = false;
            if (m_nTeamState == (int)ERoomState.ERS_TeamFight)
            {
                ShowStartUI();
            }
        }
    }

    /// <summary>After every login.</summary>
    public void Clear() => (kAllInviteList, kTeamInfo) = (null, null);

    public SCGlobalGetAllInviteList? GetMyInviteList() => kAllInviteList;

    public SCNotifyGlobalRoomInfo? GetTeamInfo() => kTeamInfo;

    public SCGlobalGetAllPreparingRooms? GetTeamList() => kTeamList;

    public SCGlobalWarCanInvitedFriendList? GetFriendList() => kFriendData;

    public SCGlobalWarNotifyStage? GetStage() => kStage;

    /// <summary>A ban ends by itself, without a message from the server.</summary>
    public ERoomState GetTeamInfoState()
    {
        if (m_nTeamState == (int)ERoomState.ERS_TeamPunish && UT_TimeSystem.Instance().GetServerTime() >= m_nStartMatchTime)
        {
            m_nTeamState = (int)ERoomState.ERS_NoTeam;
        }

        return (ERoomState)m_nTeamState;
    }

    public void SetStage(SCGlobalWarNotifyStage? stage) => kStage = stage;

    public void SetTeamId(int nId) => m_nInviteTeamId = nId;

    /// <summary>The war of the player's room is over.</summary>
    public void ClearTeamState()
    {
        m_nTeamState = (int)ERoomState.ERS_NoTeam;
        OnReqTeamBattleWarInfo();
        Raise(DTI_GuildTeamBattle_TeamInfo);
    }

    public void OnReqTeamList() =>
        AskFor(CS_REQ_GLOBAL_GET_ALL_PREPARING_ROOMS, new GameEvent(), SC_GLOBAL_GET_ALL_PREPARING_ROOMS, Soon);

    public void OnReqMyInviteList() =>
        AskFor(CS_REQ_GLOBAL_GET_ALL_INVITE_LIST, new GameEvent(), SC_GLOBAL_GET_ALL_INVITE_LIST, Shortly);

    public void OnReqCreateTeam() => AskRoom(CS_REQ_GLOBAL_CREATE_ROOM, new GameEvent(), Shortly);

    public void OnReqJoinTeam(uint nId) => AskRoom(CS_REQ_GLOBAL_ADD_TO_ROOM, new CSReqGlobalAddToRoom { room_id = nId }, Soon);

    public void OnReqPickMember(int nId) =>
        AskRoom(CS_REQ_GLOBAL_KICKOFF_FROM_ROOM, new CSReqGlobalKickOffFromRoom { kicked_id = (uint)nId }, Shortly);

    public void OnReqInviteMember(List<int> list) =>
        list.ForEach(static id => Send(new CSReqGlobalInviteToRoom { invitee_id = (uint)id }, CS_REQ_GLOBAL_INVITE_TO_ROOM));

    /// <summary>Whoever accepts one invitation has no use for the others.</summary>
    public void OnReqAcceptInvite(int nTeamId)
    {
        Send(new CSReqGlobalAnswerToEnterRoom { room_id = (uint)nTeamId }, CS_REQ_GLOBAL_ANSWER_TO_ENTER_ROOM);
        SYSInfoSystem.Instance().ClearConfirmList();
    }

    public void OnAcceptInvite() => OnReqAcceptInvite(m_nInviteTeamId);

    /// <summary>The one who has invited isn't told.</summary>
    public void OnRefuseInvite() => UIManager.Instance().OnCloseConfirmAskUI();

    public void OnReqLeaveTeam()
    {
        Send(new GameEvent(), CS_REQ_GLOBAL_QUIT_ROOM);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForGameEvent((int)GE_GLOBAL_WAR_QUIT, 0, LeavingEndsAfter, 1, 0);
    }

    public void OnReqDeliverMaster(int nId) =>
        AskRoom(CS_REQ_GLOBAL_CHANGE_MASTER, new CSReqGlobalChangeMaster { new_master_id = (uint)nId }, Shortly);

    /// <summary>Looks for opponents, for the player's room or for him alone.</summary>
    public void OnReqApply() => AskRoom(CS_REQ_GLOBAL_GO_MATCHING, new GameEvent(), Soon);

    public void OnReqCancelApply() => AskRoom(CS_REQ_GLOBAL_CANCEL_MATCHING, new GameEvent(), Shortly);

    public void OnReqTeamBattleWarInfo() => AskRoom(CS_REQ_GLOBAL_WAR_ROOM_INFO, new GameEvent(), Soon);

    public void OnReqFriendList() =>
        AskFor(CS_REQ_GLOBAL_WAR_CAN_INVITED_FRIENDS, new GameEvent(), SC_GLOBAL_WAR_CAN_INVITED_FRIENDS, Soon);

    private static void AskFor(ProtocolType request, object body, ProtocolType answer, float showsAfter)
    {
        Send(body, request);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)answer, showsAfter, WaitEndsAfter);
    }

    private static void AskRoom(ProtocolType request, object body, float showsAfter) =>
        AskFor(request, body, SC_NOTIFY_GLOBAL_ROOM_INFO, showsAfter);

    private static void Raise(DataTypeIndex counter) => PlayerData.Instance().IncreaseDirtyFlag(counter);

    private static void On(EGameEvent type, Action<GameEvent> hear) =>
        MessageDispatcher.Instance().RegeditEventFunc((int)type, () =>
        {
            if (Told is { } told && told.eventtype == (int)type)
            {
                hear(told);
            }
        });

    private static void OnRecJoinTeam(GameEvent told)
    {
        var notice = told.intparam is not [var result, ..] ? 0 : result switch
        {
            (>= 1 and <= 5) or 11 or (>= 14 and <= 16) or 100 => 7,
            (int)ERoomRefusal.NoSuchRoom => 42,
            (int)ERoomRefusal.IsFull => 43,
            (int)ERoomRefusal.IsElsewhere => 44,
            (int)ERoomRefusal.OnlyMaster => 48,
            (int)ERoomRefusal.IsBanned => 47,
            _ => 0,
        };
        if (notice != 0)
        {
            SYSInfoSystem.ToastKey($"UI_TeamBattle_Notice{notice:D2}");
        }
    }

    private static void OnRecPicked(GameEvent told)
    {
        if (UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_MAIN, true))
        {
            SYSInfoSystem.ToastKey("UI_TeamBattle_Notice08");
        }
    }

    private static void OnRecAcceptInvite(GameEvent told)
    {
        if (told.intparam is [var accepted, ..])
        {
            SYSInfoSystem.ToastKey(accepted != 0 ? "UI_TeamBattle_Notice06" : "UI_TeamBattle_Notice07");
        }
    }

    private static void OnRecDeliverMaster(GameEvent told) => SYSInfoSystem.ToastKey("UI_TeamBattle_Notice09");

    private static void OnRecWarAutoBeNewMaster(GameEvent told) => OnRecDeliverMaster(told);

    private static void OnRecWarLeaveAutoState(GameEvent told) =>
        MessageHelper.Broadcast(MessageName.MN_GlobalWar_LeaveAutoState);

    private static void OnRecWarEnterAutoState(GameEvent told)
    {
        if (told.intparam is [var until, ..])
        {
            MessageHelper.Broadcast(MessageName.MN_GlobalWar_EnterAutoState, until);

            // The near view of the map counts down. Whoever looks at something else reads it here.
            if (!UIGuildWarNormal.IsInFront)
            {
                SYSInfoSystem.Toast(ConstString.LanFormat("UI_TeamBattle_Notice46",
                    until - (long)UT_TimeSystem.Instance().GetServerTime()));
            }
        }
    }

    private static void ShowStartUI() =>
        UITeamBattleWaitTime.Open((uint)UT_TimeSystem.Instance().GetServerTime(), UITeamBattleWaitTime.ENoticeType.ENT_Fight);

    private void OnRecWarKickOff(GameEvent told)
    {
        SYSInfoSystem.ToastKey("UI_TeamBattle_Notice47");
        OnReqTeamBattleWarInfo();
        MessageHelper.Broadcast(MessageName.MN_GlobalWar_AutoKickOff);
    }

    private void OnRecCloseActivity(GameEvent told)
    {
        switch (told.intparam)
        {
            case [0, ..]: OnReqTeamBattleWarInfo(); break;
            case [_, ..]: SYSInfoSystem.ToastKey("UI_TeamBattle_Notice45"); break;
        }
    }

    private void OnRecMyInviteList(SCGlobalGetAllInviteList? list)
    {
        kAllInviteList = list;
        Raise(DTI_GuildTeamBattle_MyInviteList);
    }

    private void OnRecTeamList(SCGlobalGetAllPreparingRooms? list)
    {
        kTeamList = list;
        Raise(DTI_GuildTeamBattle_List);
    }

    private void OnRecFriendList(SCGlobalWarCanInvitedFriendList? list)
    {
        kFriendData = list;
        Raise(DTI_GuildTeamBattleInviteFriend);
    }

    private void OnRecTeamInfo(SCNotifyGlobalRoomInfo? room)
    {
        // What was said in the last room stays until there is another. A war has a number of its own.
        if (room is { room_id: not 0, room_state: not (uint)ERoomState.ERS_TeamFight } && room.room_id != _talkedIn)
        {
            _talkedIn = room.room_id;
            SYSChat.Instance().ClearChatByChannel(EChatMsgType.CMT_Team, 0);
        }

        kTeamInfo = room;
        if (room is null)
        {
            return;
        }

        switch ((ERoomState)m_nTeamState, (ERoomState)room.room_state)
        {
            case (ERoomState.ERS_TeamJoin, ERoomState.ERS_TeamReady):
                SYSInfoSystem.ToastKey("UI_TeamBattle_Notice40");
                Raise(DTI_GuildTeamBattleCancelTeam);
                break;
            case (ERoomState.ERS_TeamJoin, ERoomState.ERS_NoTeam):
                Raise(DTI_GuildTeamBattleCancelTeamSingle);
                break;
        }

        (m_nTeamState, m_nStartMatchTime) = ((int)room.room_state, room.start_match_time);
        Raise(DTI_GuildTeamBattle_TeamInfo);
    }

    // Every stage of the war comes here; the way in is offered at the first.
    private void OnRecEnterBattle()
    {
        if (UIManager.Instance().GetTeamBattleWaitingFlag())
        {
            Raise(DTI_GuildTeamBattle_Start);
        }

        if (m_nTeamState != (int)ERoomState.ERS_TeamFight)
        {
            _isStartUntold = Game.Instance()?.GetCurScene() is ELevel.LVL_BattleField_0 or ELevel.LVL_BattleField_1
                or ELevel.LVL_Guild_Battle;
            if (!_isStartUntold)
            {
                ShowStartUI();
            }
        }

        m_nTeamState = (int)ERoomState.ERS_TeamFight;
        Raise(DTI_GuildTeamBattle_TeamInfo);
        OnReqTeamBattleWarInfo();
    }

    private void OnRecLeaveTeam()
    {
        Raise(DTI_GuildTeamBattle_LeaveTeam);
        kTeamInfo = null;
        Raise(DTI_GuildTeamBattle_TeamInfo);
    }

    private void OnRecInviteTeam(GameEvent told)
    {
        if (told is { intparam: [var room, ..], strparam: [var inviter, ..] })
        {
            SYSInfoSystem.Instance().AddConfirmObj(new ConfirmAskInfo
            {
                m_strNotice = ConstString.LanFormat("UI_TeamBattle_Notice05", inviter),
                m_nParam1 = room,
                m_fConfirm = OnAcceptInvite,
                m_fRefuse = OnRefuseInvite,
            });
        }
    }
}
