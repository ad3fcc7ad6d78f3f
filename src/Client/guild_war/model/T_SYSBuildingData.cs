using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>A building of the map as it stands. How far a conquest has come follows from when it was reported.</summary>
public class T_SYSBuildingData(uint iID)
{
    public uint m_iID = iID;
    public int m_iState;
    public uint m_iStateLeftTime;
    public uint m_iOwnerID;

    /// <summary>Since when the owner holds it, in the server's seconds.</summary>
    public uint lastChangeTime;

    public uint m_iIDRed;
    public uint m_iIDBlue;
    public int m_iGuildPlayerCountRed;
    public int m_iGuildPlayerCountBlue;

    /// <summary>When the conquest was last reported; 0 while there is none.</summary>
    public float m_fConquereTime;

    public int m_iConquereCount;

    /// <summary>The part that was still to go then.</summary>
    public float m_fConquereLeftPercent;

    /// <summary>The part that is done in a second.</summary>
    public float m_fConquerePercentSpeed;

    /// <summary>Who is there and who fights there, as of the last look at it; null before one.</summary>
    public List<T_BuildingPlayerNode>? all_players;
    public List<T_BuildingBattlePairNode>? battle_pairs;

    public int m_iDirty;
    public Action? onChangeEvt;

    /// <summary>How many of the owner's side are there.</summary>
    public int Defenders => m_iOwnerID == m_iIDBlue ? m_iGuildPlayerCountBlue : m_iGuildPlayerCountRed;

    /// <summary>The part of a conquest that is still to go now.</summary>
    public float ConquestLeft => m_fConquereLeftPercent - ((FrameTime.Now - m_fConquereTime) * m_fConquerePercentSpeed);

    public void SetBuildingStateNode(BuildingStateNode node) =>
        Store(new T_BuildingStateNode(node), node.conquere_info is not null);

    public void SetBuildingStateNode(GlobalWarBuildingStateNode node) =>
        Store(new T_BuildingStateNode(node), node.conquere_info is not null);

    /// <summary>If the state names no conquest, the default one counts.</summary>
    public void SetBuildingStateNode(T_BuildingStateNode node) => Store(node, true);

    public void SetBuildPlayers(T_SCViewBuilding view)
    {
        (all_players, battle_pairs) = (view.all_players, view.battle_pairs);
        m_iDirty++;
    }

    private void Store(T_BuildingStateNode node, bool tellsConquest)
    {
        (m_iID, m_iState, m_iStateLeftTime) = (node.building_id, (int)node.building_state, node.building_state_left_time);
        (m_iOwnerID, lastChangeTime) = (node.owner_t_id, node.lastChangeTime);
        (m_iIDRed, m_iGuildPlayerCountRed) = (node.t_id_a, (int)node.player_count_a);
        (m_iIDBlue, m_iGuildPlayerCountBlue) = (node.t_id_b, (int)node.player_count_b);
        onChangeEvt?.Invoke();

        var conquest = node.conquere_info;
        if (m_iState == (int)building_state.BUILDING_CONQUERING && tellsConquest && conquest.total_length > 0)
        {
            (m_fConquereTime, m_iConquereCount) = (FrameTime.Now, (int)conquest.conquere_player_count);
            m_fConquereLeftPercent = (float)conquest.left_length / conquest.total_length;
            m_fConquerePercentSpeed = (float)conquest.speed / conquest.total_length;
        }
        else
        {
            (m_fConquereTime, m_iConquereCount, m_fConquereLeftPercent, m_fConquerePercentSpeed) = (0, 0, 0, 0);
        }

        m_iDirty++;
    }
}
