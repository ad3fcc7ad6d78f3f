using Shared;
using velmorprotocol;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>
/// The war between rooms of players from several servers.
/// The rooms themselves belong to <see cref="SYSGuildTeamBattleSystem"/>.
/// </summary>
public class SYSGlobalBattleSystem : WarSystem
{
    private const int UsualRoom = 10;

    /// <summary>The player's honour.</summary>
    public int m_iGlobalHonor;

    public SCGlobalWarNotifyStage? GlobalWarStage;
    public SCGlobalWarNotifyPlayerBattle? m_kBattleData;

    private static SYSGlobalBattleSystem? _instance;

    /// <summary>The two rooms, for callers that speak of teams.</summary>
    public uint m_iTeamIDRed => m_iGuildIDRed;

    public uint m_iTeamIDBlue => m_iGuildIDBlue;

    public uint m_iTeamIDWin => m_iGuildIDWin;

    public uint m_iTeamIDLose => m_iGuildIDLose;

    public uint m_iMyTeamID => m_iMyGuildID;

    public uint m_nReqTeamID => m_nReqGuildID;

    public int m_iGlobalTitle => m_iGuildTitle;

    protected override EChatMsgType Channel => EChatMsgType.CMT_Team;

    public static SYSGlobalBattleSystem Instance() => _instance ??= new SYSGlobalBattleSystem();

    public static void Release() => _instance = null;

    public void Init()
    {
        m_bInit = true;
        Wire.Listen<SCGlobalWarPlayerRanking>(ProtocolType.SC_GLOBAL_WAR_PLAYER_RANKING, OnRecKillList);
        Wire.Listen<SCGlobalWarBattleFeed>(ProtocolType.SC_GLOBAL_WAR_BATTLE_FEED, OnBattleFeed);
        Wire.Listen<SCGlobalWarNotifyPlayerBattle>(ProtocolType.SC_NOTIFY_GLOBAL_WAR_PLAYER_BATTLE, OnNotifyBattle);
        Wire.Listen<SCGlobalWarNotifyBattleRlt>(ProtocolType.SC_NOTIFY_GLOBAL_WAR_BATTLE_RLT, OnBattleOver);
        Wire.Listen<SCGlobalWarBattleFeed>(ProtocolType.SC_NOTIFY_GLOBAL_WAR_FEED,
            static feed => Instance().Tell(new T_SCBattleFeed(feed)));
        Wire.Listen<GameEvent>(ProtocolType.SC_NOTIFY_GLOBAL_WAR_SCORE, OnGlobalPointReceive);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_GLOBAL_WAR_PLAYER_INFO, OnGlobalWarPlayerInfo);
        _InitTextInfo();
    }

    /// <summary>Every thirtieth frame.</summary>
    public void Update() => MarchOn();

    public override WarBuilding? RowOf(int building) => WarBuilding.OfRooms(building);

    public override void RequestFeed(uint iRedID, uint iBlueID)
    {
        if (iRedID != 0 && iBlueID != 0)
        {
            Wire.Send(new CSReqGlobalWarBattleFeed { room_id_a = iRedID, room_id_b = iBlueID },
                ProtocolType.CS_REQ_GLOBAL_WAR_BATTLE_FEED);
        }
    }

    /// <summary>Takes the player's fatigue away, in the war whose chat is named.</summary>
    public void OnReqClearDebuff(EChatMsgType eType) =>
        Wire.Send(new GameEvent(), eType == EChatMsgType.CMT_Group
            ? ProtocolType.CS_REQ_CLEAR_TIRED_LAYER
            : ProtocolType.CS_REQ_GLOBAL_CLEAR_TIRED_LAYER);

    public void OnGlobalWarInfo()
    {
        Forget();
        if (PlayerData.Instance().GetDataObject<SCGlobalWarInfo>(DTI_GlobalWarInfo) is not { } info)
        {
            return;
        }

        m_iMyGuildID = info.player_info?.room_id ?? NoSide;
        if (info.pair_info is { } stage)
        {
            TakeStage(stage.stage_idx, stage.stage_end_time);
        }

        TakePlace(info.cur_building_id);
        TakeOwn(info.player_info is { } own ? new T_BuildingPlayerNode(own) : null);
        if (info.pair_info is { } pair)
        {
            TakePair(new T_PairNode(pair));
        }

        // Rooms have neither names nor different sizes.
        (m_strNameRed, m_strNameBlue) = (ConstString.Lan("UI_GuildWar_RedGuild"), ConstString.Lan("UI_GuildWar_BlueGuild"));
        m_iTotalMemberRed = m_iTotalMemberBlue = (uint)UT_IniConfigSystem.Instance().GetIntValue("GlobalWar",
            "TotalMemberCount", UsualRoom);
        m_iGuildTitle = (int)info.room_title;
        m_kBuildInfoList.Clear();
        foreach (var node in info.building_states ?? [])
        {
            if (node.building_id != 0)
            {
                Building(node.building_id).SetBuildingStateNode(new T_BuildingStateNode(node));
            }
        }

        CountAnew();
        TakeWarriors(
            info.self_state is { } self ? new T_PlayerState(self) : null,
            (info.player_states ?? []).Select(static state => new T_PlayerState(state)),
            info.cmd is { } cmd ? (cmd.building_id, cmd.send_time) : null);
    }

    public void OnViewBuildingInfo() =>
        Read<SCGlobalWarViewBuilding>(DTI_GlobalWarBuildingView, view => See(new T_SCViewBuilding(view)));

    public void OnNotifyBuildingState() => Read<SCGlobalWarNotifyBuildingState>(DTI_GlobalWarBuildingState, told =>
        Hear(told.state_info, static node => node.building_id,
            static (building, node) => building.SetBuildingStateNode(new T_BuildingStateNode(node))));

    public void OnNotifyPlayerState() => Read<SCGlobalWarNotifyPlayerState>(DTI_GlobalWarPlayerState,
        told => Hear(told.player_state?.Select(static state => new T_PlayerState(state))));

    public void OnNotifyWarStage()
    {
        if (PlayerData.Instance().GetDataObject<SCGlobalWarNotifyStage>(DTI_GlobalWarStage) is not { } told)
        {
            return;
        }

        m_iRoundID = told.stage_idx;
        if (BeginsBattle(told.stage_idx))
        {
            GetBattleData(m_nReqServerID, m_nReqGuildID);
        }

        StartRound();
        TakeStage(told.stage_idx, told.stage_end_time);
        GlobalWarStage = told;
        m_nBattleDirty++;
        SYSGuildTeamBattleSystem.Instance().SetStage(told);
        PlayerData.Instance().IncreaseDirtyFlag(DTI_GlobalWarStage);
    }

    public void OnNotifyCmd() => Read<SCGlobalWarMasterCmd>(DTI_GlobalWarCmd, told =>
    {
        if (told.cmd is { } cmd)
        {
            HearCommand(cmd.building_id, cmd.send_time);
        }
    });

    protected override void AskAgain() => SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_REQ_GLOBAL_WAR_INFO,
        (int)m_nReqGuildID, (int)m_nReqServerID);

    protected override void LookAt(uint building) =>
        Wire.Send(new CSReqGlobalWarAct { act_type = (uint)player_act_type.ACT_BUILDING_VIEW, building_id = building },
            ProtocolType.CS_REQ_GLOBAL_WAR_ACT);

    protected override void Act(player_act_type act, T_BattleWarriorData warrior) =>
        Wire.Send(new CSReqGlobalWarAct { act_type = (uint)act, player_id = warrior.m_iID, room_id = warrior.m_iGuildID },
            ProtocolType.CS_REQ_GLOBAL_WAR_ACT);

    private static void OnGlobalWarPlayerInfo()
    {
        if (PlayerData.Instance().GetGameEvent()
            is { eventtype: (int)EGameEvent.GE_GLOBAL_WAR_PLAYER_INFO, intparam: [var honour, ..] })
        {
            Instance().m_iGlobalHonor = honour;
        }
    }

    private void OnRecKillList(SCGlobalWarPlayerRanking? ranking) =>
        Keep(ranking is null ? null : new T_PlayerRanking(ranking), DTI_GlobalWarKillRank);

    private void OnBattleFeed(SCGlobalWarBattleFeed feed) => Keep(new T_SCBattleFeed(feed));

    private void OnNotifyBattle(SCGlobalWarNotifyPlayerBattle battle)
    {
        m_kBattleData = battle;
        var name = SYSGuildAndGlobleInterface.Instance().FormatNameByBuff(battle.buff_id, battle.target_name ?? "");
        SYSGuildAndGlobleInterface.Instance().Meet(battle.battle_id ?? "", name, battle.tired_layer);
    }

    private void OnBattleOver(SCGlobalWarNotifyBattleRlt result)
    {
        if (End(result.room_id_winner, result.room_id_loser, result.room_a_score, result.room_b_score))
        {
            m_nReqGuildID = 0;
            SYSGuildTeamBattleSystem.Instance().ClearTeamState();
        }
    }

    private void OnGlobalPointReceive(GameEvent score)
    {
        if (score.intparam is [var red, var blue, ..])
        {
            DoCalTotalPoint(red, blue, true);
        }
    }
}
