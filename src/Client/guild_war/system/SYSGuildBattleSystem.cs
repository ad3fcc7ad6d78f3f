using Shared;
using velmorprotocol;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>The war between guilds: the map of one pair, and the lists of all who take part.</summary>
public partial class SYSGuildBattleSystem : WarSystem
{
    public uint m_iSeasonID;
    public SCNotifyGuildWarStage? GuildWarStage;
    public SCNotifyPlayerBattle? m_kBattleData;

    private static SYSGuildBattleSystem? _instance;

    /// <summary>The player who has lost his connection in the war, and comes back to a city; 0 for nobody.</summary>
    private uint _cutOff;

    protected override EChatMsgType Channel => EChatMsgType.CMT_Group;

    public static SYSGuildBattleSystem Instance() => _instance ??= new SYSGuildBattleSystem();

    public static void Release() => _instance = null;

    public void Init()
    {
        m_bInit = true;
        m_nGuildWarStateFlag = PlayerData.Changes(DTI_GuildWarState);
        ListenToLists();
        Wire.Listen<SCGuildWarRoundGlobalPlayerRanking>(ProtocolType.SC_GUILD_WAR_ROUND_GLOBAL_PLAYER_RANKING, OnRecKillList);
        Wire.Listen<SCGuildWarBattleFeed>(ProtocolType.SC_GUILD_WAR_ROUND_BATTLE_FEED, OnBattleFeed);
        Wire.Listen<SCNotifyPlayerBattle>(ProtocolType.SC_NOTIFY_PLAYER_BATTLE, OnNotifyBattle);
        Wire.Listen<SCNotifyGuildWarBattleRlt>(ProtocolType.SC_NOTIFY_GUILD_WAR_BATTLE_RLT, OnBattleOver);
        Wire.Listen<SCGuildWarBattleFeed>(ProtocolType.SC_NOTIFY_GUILD_WAR_FEED,
            static feed => Instance().Tell(new T_SCBattleFeed(feed)));
        Wire.Listen<SCGuildWarBasicScore>(ProtocolType.SC_NOTIFY_GUILD_WAR_SCORE, OnGuildPointReceive);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_GUILD_WAR_CMD, OnGuildCmd);
        _InitTextInfo();
    }

    /// <summary>Every thirtieth frame.</summary>
    public void Update()
    {
        MarchOn();
        RefreshOpenState();
        AskBack();
    }

    /// <summary>The connection is lost.</summary>
    public void NoteLoss()
    {
        var war = SYSGuildAndGlobleInterface.Instance();
        if (war.isInGuildBattle && (war.m_bFighting || Game.Instance()?.GetCurScene() == ELevel.LVL_Guild_Battle))
        {
            _cutOff = PlayerData.Instance().GetPlayerID();
        }
    }

    public override void GetBattleData(uint nServerId, uint nSideId)
    {
        // The map asks it for the player's side and for what the round pays.
        if (GuildWarSituation is null && SYSGuild.Instance().Own is { } own)
        {
            OnReqGuildWarSituation((int)nServerId, (int)own.id);
        }

        base.GetBattleData(nServerId, nSideId);
    }

    public override WarBuilding? RowOf(int building) => WarBuilding.OfGuilds(building);

    public override void RequestFeed(uint iRedID, uint iBlueID)
    {
        if (iRedID != 0 && iBlueID != 0)
        {
            Wire.Send(new CSReqGuildWarBattleFeed { guild_id_a = iRedID, guild_id_b = iBlueID },
                ProtocolType.CS_REQ_GUILD_WAR_ROUND_BATTLE_FEED);
        }
    }

    public void OnGuildWarInfo()
    {
        Forget();
        m_iMyGuildID = SYSGuild.Instance().Own?.id ?? NoSide;
        if (PlayerData.Instance().GetDataObject<SCGuildWarInfo>(DTI_GuildWarInfo) is not { } info)
        {
            return;
        }

        if (info.season_info is { } season)
        {
            (m_iSeasonID, m_iRoundID) = (season.guild_war_idx, season.round_idx);
            TakeStage(season.stage_idx, season.stage_end_time);
        }

        TakePlace(info.cur_building_id);
        TakeOwn(info.player_info is { } own ? new T_BuildingPlayerNode(own) : null);
        if (info.pair_info is { } pair)
        {
            TakePair(new T_PairNode(pair));
        }

        m_iGuildTitle = (int)info.guild_title;
        foreach (var node in info.building_states ?? [])
        {
            if (node.building_id != 0)
            {
                Building(node.building_id).SetBuildingStateNode(node);
            }
        }

        CountAnew();
        TakeWarriors(
            info.self_state is { } self ? new T_PlayerState(self) : null,
            (info.player_states ?? []).Select(static state => new T_PlayerState(state)),
            info.cmd is { } cmd ? (cmd.building_id, cmd.send_time) : null);
    }

    public void OnViewBuildingInfo() => Read<SCViewBuilding>(DTI_GuildWarBuildingView, view => See(new T_SCViewBuilding(view)));

    public void OnNotifyBuildingState() => Read<SCNotifyBuildingState>(DTI_GuildWarBuildingState, told =>
        Hear(told.state_info, static node => node.building_id, static (building, node) => building.SetBuildingStateNode(node)));

    public void OnNotifyPlayerState() => Read<SCNotifyGuildWarPlayerState>(DTI_GuildWarPlayerState,
        told => Hear(told.player_state?.Select(static state => new T_PlayerState(state))));

    public void OnNotifyWarStage()
    {
        if (PlayerData.Instance().GetDataObject<SCNotifyGuildWarStage>(DTI_GuildWarStage) is not { season_info: { } season } told)
        {
            return;
        }

        (m_iSeasonID, m_iRoundID) = (season.guild_war_idx, season.round_idx);
        if (BeginsBattle(season.stage_idx))
        {
            GetBattleData(m_nReqServerID, m_nReqGuildID);
        }

        StartRound();
        TakeStage(season.stage_idx, season.stage_end_time);
        GuildWarStage = told;
        m_nBattleDirty++;
        PlayerData.Instance().IncreaseDirtyFlag(DTI_GuildWarState);
    }

    public void OnNotifyCmd() => Read<SCGuildWarMasterCmd>(DTI_GuildWarCmd, told =>
    {
        if (told.cmd is { } cmd)
        {
            HearCommand(cmd.building_id, cmd.send_time);
        }
    });

    protected override void AskAgain() =>
        Wire.Send(new CSReqGuildWarInfo { guild_id = m_nReqGuildID, server_id = m_nReqServerID },
            ProtocolType.CS_REQ_GUILD_WAR_INFO);

    protected override void LookAt(uint building) =>
        Wire.Send(new CSReqGuildWarAct { act_type = (uint)player_act_type.ACT_BUILDING_VIEW, building_id = building },
            ProtocolType.CS_REQ_GUILD_WAR_ACT);

    protected override void Act(player_act_type act, T_BattleWarriorData warrior) =>
        Wire.Send(new CSReqGuildWarAct { act_type = (uint)act, player_id = warrior.m_iID, guild_id = warrior.m_iGuildID },
            ProtocolType.CS_REQ_GUILD_WAR_ACT);

    private void AskBack()
    {
        if (_cutOff == 0 || !SYSFriendSystem.IsAtMainScreen)
        {
            return;
        }

        var isBack = _cutOff == PlayerData.Instance().GetPlayerID();
        _cutOff = 0;
        if (isBack && OwnState is EGuildWarState.ES_Deploy or EGuildWarState.ES_Battle)
        {
            var windows = UIManager.Instance();
            windows.ShowConfirmAskUI(ConstString.Lan("GuildWar_GoesOn"), () => windows.ShowUI(FULLSCREENUI.UI_Guild_War, 0, 0),
                windows.OnCloseConfirmAskUI);
        }
    }

    private void OnRecKillList(SCGuildWarRoundGlobalPlayerRanking? ranking) =>
        Keep(ranking is null ? null : new T_PlayerRanking(ranking), DTI_GuildWarKillRank);

    private void OnBattleFeed(SCGuildWarBattleFeed feed) => Keep(new T_SCBattleFeed(feed));

    private void OnNotifyBattle(SCNotifyPlayerBattle battle)
    {
        m_kBattleData = battle;
        SYSGuildAndGlobleInterface.Instance().Meet(battle.battle_id ?? "", battle.target_name ?? "", battle.tired_layer);
    }

    private void OnBattleOver(SCNotifyGuildWarBattleRlt result) =>
        End(result.guild_id_winner, result.guild_id_loser, result.guild_score_a, result.guild_score_b);

    private void OnGuildPointReceive(SCGuildWarBasicScore score) =>
        DoCalTotalPoint((int)score.guildscore_a, (int)score.guildscore_b, true);

    /// <summary>The server has refused a command that came too soon, so the one before counts again.</summary>
    private void OnGuildCmd()
    {
        SYSInfoSystem.Toast(ConstString.Lan("UI_GuildWar_CmdInCD"));
        m_fCmdTime = m_fLastCmdTime;
    }
}
