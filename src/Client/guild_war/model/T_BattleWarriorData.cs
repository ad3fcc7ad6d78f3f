using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using static Shared.player_state;

namespace Client;

/// <summary>The live state of one player on the map of a war.</summary>
public class T_BattleWarriorData
{
    public uint m_iID;
    public uint m_iGuildID;
    public bool m_bDead;
    public EGuildType m_eGroup = EGuildType.EGT_COUNT;

    /// <summary>The last <see cref="player_state"/> other than death.</summary>
    public int m_iState;

    public int m_iFromBuilding;

    /// <summary>The same while he stands.</summary>
    public int m_iToBuilding;

    /// <summary>The spot at which he fights; 0 for none.</summary>
    public int m_iBattlePosID;

    public int m_iLevel = 1;

    /// <summary>When the state ends, on the clock of frames.</summary>
    public float m_fEndTime;

    public float m_fLeftTime;

    /// <summary>Where he is drawn. His figure says so.</summary>
    public Vector3 m_v3Position;

    public Vector3 m_v3FightPosition;
    public int m_iTargetID;
    public string m_strName = "unknown!";
    public int m_iFighting;
    public bool m_bGuildWar = true;
    public uint round_contribution;
    public uint m_iBuffId;
    public int m_iTitleID;

    /// <summary>Seconds that the state takes, from when it was reported.</summary>
    public int timeInterval;

    public uint m_iTiredLayer;

    public void SetData(WarSystem war, T_PlayerState data)
    {
        m_bGuildWar = war is SYSGuildBattleSystem;
        (m_iID, m_iGuildID, m_iTitleID) = (data.player_id, data.guild_id, (int)data.title_id);
        (round_contribution, m_iTiredLayer) = (data.round_contribution, data.tired_layer);
        m_eGroup = war.SideOf(data.guild_id);
        m_bDead = data.state == (uint)STATE_DEAD;
        if (!m_bDead)
        {
            m_iState = (int)data.state;
        }

        FindSpot(war, data);
        timeInterval = unchecked((int)(data.state_left_time - (uint)UT_TimeSystem.Instance().GetServerTime()));
        m_fEndTime = FrameTime.Now + timeInterval;
        m_iFighting = (int)data.fighting;
        m_iLevel = SYSInfoSystem.Instance().GetZhanliLevel(m_iFighting);
        (m_iFromBuilding, m_iToBuilding, m_iTargetID) =
            ((int)data.from_building_id, (int)data.to_building_id, (int)data.target_id);
        (m_fLeftTime, m_iBuffId) = (data.state_left_time, data.buff_id);
        m_strName = data.player_name ?? m_strName;
    }

    /// <summary>After a march he fights at the end of his road, so the way he came counts and not yet the new one.</summary>
    private void FindSpot(WarSystem war, T_PlayerState data)
    {
        var (from, to) = m_iFromBuilding != 0
            ? (m_iFromBuilding, m_iToBuilding)
            : ((int)data.from_building_id, (int)data.to_building_id);
        switch ((player_state)data.state)
        {
            case STATE_FIGHTING when data.from_building_id == data.to_building_id && data.target_id != 0:
                if (war.GetWarriorData((int)data.target_id) is { } target
                    && war.GetBuildingData((int)data.to_building_id) is { } building
                    && SpotAt(from, to, target.m_iBattlePosID) is { } spot)
                {
                    m_iBattlePosID = target.m_iBattlePosID = spot.id;
                    (m_v3FightPosition, target.m_v3FightPosition) = building.m_iOwnerID == data.guild_id
                        ? (spot.defence, spot.attack)
                        : (spot.attack, spot.defence);
                }

                break;
            case STATE_CONQUERING:
                if (SpotAt(from, to, 0) is { } place)
                {
                    (m_iBattlePosID, m_v3FightPosition) = (place.id, place.attack);
                }

                break;
            case STATE_RESTING:
                break;
            default:
                m_v3FightPosition = default;
                break;
        }
    }

    private static BattlePair? SpotAt(int from, int to, int id) =>
        SYSGuildAndGlobleInterface.Instance().GetBattlePos(from, to, id);
}
