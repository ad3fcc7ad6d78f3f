using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The other players around the player, filled up with passers-by, and what the server tells about individual players.
/// </summary>
public partial class SYSRemotePlayerSystem : Singleton<SYSRemotePlayerSystem>
{
    /// <summary>One figure in the city.</summary>
    public class RemotePlayer
    {
        public uint playerid;
        public string playername = "";
        public int zhanLevel;
        public int coreWarriorCardId;
        public int coreWarriorSkillId;
        public bool bRobot = true;
        public int avatarid;
        public Vector3 position;
        public SelfAvatar? avatar;
    }

    public List<uint> m_kViewRemovedInfo = [];
    public Dictionary<uint, RemotePlayerInfo> m_kViewAddInfo = [];
    public Dictionary<uint, SCViewPositionDiffData> m_kViewDiffPositionInfo = [];
    public int m_nDirtyFlag = -1;
    public bool m_bDirtyDataFlag;
    public Dictionary<uint, RemotePlayer> m_kPlayerInfo = [];

    private static IEnumerable<uint> RobotKeys =>
        Enumerable.Range(0, QualityManager.Instance().MaxActivePlayer).Select(static k => (uint)k);

    public void Init()
    {
        ResetPlayerInfo();
        MessageDispatcher messages = MessageDispatcher.Instance();
        messages.RegeditMsgFunc((int)ProtocolType.SC_PLAYERVIEW_ADD, OnRecieveAddData);
        messages.RegeditMsgFunc((int)ProtocolType.SC_PLAYERVIEW_REMOVE, OnRecieveRemoveData);
        messages.RegeditMsgFunc((int)ProtocolType.SC_POSITON_DIFFDATA, OnRecieveMoveData);
        messages.RegeditEventFunc((int)EGameEvent.GE_CASUALFIGHTRESULT, OnCasualFightResult);
    }

    public int GetDirtyFlag() => m_nDirtyFlag;

    public Dictionary<uint, RemotePlayer> GetPlayersInfo() => m_kPlayerInfo;

    public Dictionary<uint, RemotePlayer> GetRemotePlayerInfo() => m_kPlayerInfo;

    public RemotePlayer? GetOneRemotePlayerInfo(uint playerid) => m_kPlayerInfo.GetValueOrDefault(playerid);

    /// <summary>The player leaves for another map: the server shows him to those who are there, and them to him.</summary>
    public void GoTo(int map)
    {
        Game.Instance()?.GetNetMsgSender()?.Send(new CSMove { prototype = (int)ProtocolType.CS_MOVE, mapid = map },
            ProtocolType.CS_MOVE);
        ResetPlayerInfo();
    }

    public void ResetPlayerInfo()
    {
        m_nDirtyFlag++;
        RemoveAllPlayers();
        foreach (uint key in RobotKeys)
        {
            m_kPlayerInfo[key] = new RemotePlayer { playerid = key };
        }
    }

    public void RemoveAllPlayers()
    {
        m_kPlayerInfo.Clear();
        ForgetChanges();
    }

    public void AddOneRobot()
    {
        foreach (uint key in RobotKeys)
        {
            if (m_kPlayerInfo.TryAdd(key, new RemotePlayer { playerid = key }))
            {
                return;
            }
        }
    }

    public void RemoveOneRobot()
    {
        foreach (uint key in RobotKeys)
        {
            if (m_kPlayerInfo.Remove(key))
            {
                return;
            }
        }
    }

    public void OnRecieveAddData(int iMsgType, Stream kStream)
    {
        m_bDirtyDataFlag = true;
        NetReciever.Deserialize(kStream, out SCViewPlayerAddList? list);
        if (list?.changedlist is { } players)
        {
            foreach (RemotePlayerInfo player in players)
            {
                uint id = unchecked((uint)player.playerid);
                m_kViewRemovedInfo.Remove(id);
                m_kViewAddInfo.TryAdd(id, player);
            }
        }
    }

    public void OnRecieveRemoveData(int iMsgType, Stream kStream)
    {
        m_bDirtyDataFlag = true;
        NetReciever.Deserialize(kStream, out SCViewPlayerRemoveList? list);
        if (list?.playerid is { } players)
        {
            foreach (uint id in players.Select(static p => unchecked((uint)p)))
            {
                m_kViewAddInfo.Remove(id);
                if (!m_kViewRemovedInfo.Contains(id))
                {
                    m_kViewRemovedInfo.Add(id);
                }
            }
        }
    }

    public void OnRecieveMoveData(int iMsgType, Stream kStream)
    {
        m_bDirtyDataFlag = true;
        NetReciever.Deserialize(kStream, out SCViewPositionDiffData? move);
        if (move is not null)
        {
            m_kViewDiffPositionInfo[unchecked((uint)move.playerid)] = move;
        }
    }

    /// <summary>Applies what has come since the last frame, as one change.</summary>
    public void Update()
    {
        if (!m_bDirtyDataFlag)
        {
            return;
        }

        m_bDirtyDataFlag = false;
        bool changed = m_kViewAddInfo.Count > 0;
        foreach (uint id in m_kViewRemovedInfo)
        {
            if (m_kPlayerInfo.Remove(id))
            {
                AddOneRobot();
                changed = true;
            }
        }

        foreach ((uint id, RemotePlayerInfo player) in m_kViewAddInfo)
        {
            if (!m_kPlayerInfo.ContainsKey(id))
            {
                RemoveOneRobot();
            }

            m_kPlayerInfo[id] = FigureOf(id, player);
        }

        foreach ((uint id, SCViewPositionDiffData move) in m_kViewDiffPositionInfo)
        {
            if (m_kPlayerInfo.TryGetValue(id, out RemotePlayer? player))
            {
                player.position = new Vector3(move.destposx, 0, move.destposz);
                player.zhanLevel = move.zhanLevel;
                changed = true;
            }
        }

        m_nDirtyFlag += changed ? 1 : 0;
        ForgetChanges();
    }

    public void OnCasualFightResult()
    {
        if (PlayerData.Instance().m_kGameEvent is { strparam: [var name, ..], intparam: [var result, ..] })
        {
            string outcome = ConstString.Lan(
                result == (int)EFriendlyFight.Lost ? "casual_fight_result_beaten" : "casual_fight_result_won");
            SYSInfoSystem.Toast(StringHelper.SafeStringFormat(ConstString.Lan("casual_fight_result"), name, outcome));
        }
    }

    private static RemotePlayer FigureOf(uint id, RemotePlayerInfo player) => new()
    {
        playerid = id,
        playername = player.playername ?? "",
        zhanLevel = player.zhanLevel,
        coreWarriorCardId = player.coreWarriorCardId,
        coreWarriorSkillId = player.coreWarriorSkillId,
        bRobot = false,
        avatarid = player.avatarid,
        avatar = player.avatarInfo,
    };

    private void ForgetChanges()
    {
        m_kViewRemovedInfo.Clear();
        m_kViewAddInfo.Clear();
        m_kViewDiffPositionInfo.Clear();
    }
}
