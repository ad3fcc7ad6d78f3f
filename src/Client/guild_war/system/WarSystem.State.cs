using Shared;
using velmorprotocol;
using static Shared.player_state;

namespace Client;

/// <summary>What a war's messages change.</summary>
public abstract partial class WarSystem
{
    /// <summary>Takes in what the player's data keep of a message, if there is one.</summary>
    protected static void Read<TRecord>(DataTypeIndex slot, Action<TRecord> hear) where TRecord : class
    {
        if (PlayerData.Instance().GetDataObject<TRecord>(slot) is { } told)
        {
            hear(told);
        }
    }

    protected void Forget()
    {
        (m_bFightingWhenEnter, m_iGuildIDWin, m_iGuildIDLose, m_iDefenceCity) = (false, 0, 0, 0);
        m_ePreviewPath = EGuideState.Over;
    }

    /// <summary>It comes by itself and with the map, in any order and more than once.</summary>
    protected void TakeStage(uint stage, uint ends)
    {
        if (stage == (uint)EGuildWarState.ES_Deploy && (stage, ends) != (m_iStage, m_iStageEndTime))
        {
            // A new round: whoever had left the last one wasn't told of its end.
            (m_bStageDeploy, m_bKicked) = (false, false);
            m_kRewardFeedDataList.Clear();
        }

        (m_iStage, m_iStageEndTime) = (stage, ends);
        if (stage == (uint)EGuildWarState.ES_Deploy)
        {
            StartRound();
        }
    }

    protected void StartRound() => (m_iShowRoundContribution, m_bShowRoundContributionInit) = (0, false);

    /// <summary>The battle begins on a fresh map.</summary>
    protected bool BeginsBattle(uint stage) =>
        m_bInBattle && m_iStage == (uint)EGuildWarState.ES_Deploy && stage == (uint)EGuildWarState.ES_Battle;

    /// <summary>The place of the player's warrior, and who else is there.</summary>
    protected void TakePlace(uint building)
    {
        m_iMyCityID = building;
        if (building != 0)
        {
            LookAt(building);
        }
    }

    protected void TakeOwn(T_BuildingPlayerNode? own)
    {
        (m_iMyKillCount, m_iMyBattleCount) = (own?.win_count ?? 0, own?.battle_count ?? 0);
        (m_iBuyCount, m_iRoundContribution) = (own?.buy_battle_count ?? 0, own?.round_contribution ?? 0);
        if (own is null)
        {
            StartRound();
        }
        else if (!m_bShowRoundContributionInit)
        {
            (m_iShowRoundContribution, m_bShowRoundContributionInit) = (own.round_contribution, true);
        }
    }

    protected void TakePair(T_PairNode pair)
    {
        var (red, blue) = (pair.guild_info_a, pair.guild_info_b);
        (m_iGuildIDRed, m_iGuildIDBlue) = (red.guild_id, blue.guild_id);
        (m_strNameRed, m_strNameBlue) = (red.guild_name ?? "", blue.guild_name ?? "");
        (m_iServerIDRed, m_iServerIDBlue) = (red.server_id, blue.server_id);
        (m_iTotalMemberRed, m_iTotalMemberBlue) = (red.mem_count, blue.mem_count);
        if (pair.battle_rlt_a + pair.battle_rlt_b != 0)
        {
            (m_iGuildIDWin, m_iGuildIDLose) = pair.battle_rlt_a != 0
                ? (m_iGuildIDRed, m_iGuildIDBlue)
                : (m_iGuildIDBlue, m_iGuildIDRed);
            (m_iPointRed, m_iPointBlue) = ((int)pair.battle_score_a, (int)pair.battle_score_b);
        }
    }

    /// <summary>The building of this number, made if the map doesn't hold it yet.</summary>
    protected T_SYSBuildingData Building(uint id)
    {
        if (!m_kBuildInfoList.TryGetValue((int)id, out var building))
        {
            m_kBuildInfoList[(int)id] = building = new T_SYSBuildingData(id);
        }

        return building;
    }

    protected void CountAnew()
    {
        _RefreshWarData();
        DoCalTotalPoint(0, 0, false);
    }

    /// <summary>The last part of a full information.</summary>
    protected void TakeWarriors(T_PlayerState? own, IEnumerable<T_PlayerState> all, (uint Building, uint SendTime)? command)
    {
        m_iTargetBuilding = own is { state: (uint)STATE_RESTING } ? own.to_building_id : 0;
        m_kWarriors.Clear();
        foreach (var state in all)
        {
            if (state.player_id == OwnId)
            {
                m_iMyCityID = state.from_building_id == state.to_building_id ? state.from_building_id : m_iMyCityID;
                TakeOwn(state);
                m_bFightingWhenEnter = state.state == (uint)STATE_FIGHTING;
            }

            Warrior(state);
        }

        m_lFocusCity.Clear();
        if (command is { } given && IsFresh(given.SendTime))
        {
            m_lFocusCity.Add(given.Building);
        }

        m_bInit = true;
        m_nBattleDirty++;
        OpenMap();
    }

    /// <summary>Changes buildings that the map holds; others are none of its own.</summary>
    protected void Hear<TNode>(List<TNode>? changed, Func<TNode, uint> number, Action<T_SYSBuildingData, TNode> store)
    {
        if (changed is null)
        {
            return;
        }

        foreach (var node in changed)
        {
            if (m_kBuildInfoList.TryGetValue((int)number(node), out var building))
            {
                store(building, node);
            }
        }

        CountAnew();
        m_nBattleDirty++;
    }

    protected void Hear(IEnumerable<T_PlayerState>? changed)
    {
        if (changed is null)
        {
            return;
        }

        foreach (var state in changed)
        {
            if (state.player_id == OwnId)
            {
                m_iMyCityID = state.from_building_id == state.to_building_id ? state.from_building_id : 0;
                if (m_iStage == (uint)EGuildWarState.ES_Deploy)
                {
                    var sentHome = state.state == (uint)STATE_KICK_TO_HOME;
                    (m_bKicked, m_iDefenceCity) = sentHome ? (true, m_iDefenceCity) : (m_bKicked, state.from_building_id);
                }

                (m_iBuyCount, m_iMyBattleCount, m_iRoundContribution) =
                    (state.buy_battle_count, state.battle_count, state.round_contribution);
                TakeOwn(state);
            }

            Warrior(state);
        }

        m_nBattleDirty++;
    }

    protected void See(T_SCViewBuilding view)
    {
        if (view.building_state is { } state && m_kBuildInfoList.TryGetValue((int)state.building_id, out var building))
        {
            building.SetBuildPlayers(view);
        }

        m_nBattleDirty++;
    }

    protected void Keep(T_PlayerRanking? ranking, DataTypeIndex counter)
    {
        PlayerRankInfo = ranking;
        PlayerData.Instance().IncreaseDirtyFlag(counter);
    }

    protected void Keep(T_SCBattleFeed feed)
    {
        m_kBattleFeed = feed;
        m_nFeedDirty++;
    }

    /// <summary>The war of this pair is over.</summary>
    /// <returns>Whether it is the pair on the map.</returns>
    protected bool End(uint winner, uint loser, uint red, uint blue)
    {
        if (winner != m_iGuildIDRed && winner != m_iGuildIDBlue)
        {
            return false;
        }

        (m_nReqServerID, m_bKicked, m_iMyBattleCount, m_iTired, m_iTargetBuilding) = (0, false, 0, 0, 0);
        m_kRewardFeedDataList.Clear();
        m_lFocusCity.Clear();
        m_eMyStatyType = EActionStateType.EAST_None;
        (m_iPointRed, m_iPointBlue) = ((int)red, (int)blue);
        var facade = SYSGuildAndGlobleInterface.Instance();
        facade.m_sDefeatEnemy = "";
        facade.OnBattlePointChange();
        m_kBuildInfoList.Clear();
        (m_iGuildIDWin, m_iGuildIDLose) = (winner, loser);
        m_nBattleDirty++;
        return true;
    }

    private void TakeOwn(T_PlayerState own)
    {
        m_iTired = own.tired_layer;
        m_iTargetBuilding = own.state == (uint)STATE_RESTING ? own.to_building_id : 0;
        m_iMyState = (int)own.state;
        m_eMyStatyType = (player_state)own.state switch
        {
            STATE_CONQUERING => EActionStateType.EAST_Fight_City,
            STATE_FIGHTING => EActionStateType.EAST_Fight,
            STATE_IDLE => own.from_building_id == own.to_building_id ? EActionStateType.EAST_Stay : EActionStateType.EAST_Move,
            _ => m_eMyStatyType,
        };
    }

    private void Warrior(T_PlayerState state)
    {
        if (!m_kWarriors.TryGetValue((int)state.player_id, out var warrior))
        {
            m_kWarriors[(int)state.player_id] = warrior = new T_BattleWarriorData();
        }

        warrior.SetData(this, state);
    }
}
