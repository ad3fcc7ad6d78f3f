using System.Collections;
using Engine;
using RemotePlayer = Client.SYSRemotePlayerSystem.RemotePlayer;

namespace Client;

/// <summary>
/// The figures of the other players. They come and go one at a time, by turns,
/// so that a crowd never costs a frame.
/// </summary>
public partial class City
{
    private const float StepTime = 0.1f;
    private const int Avatars = 6;

    public Dictionary<uint, RemotePlayer> m_kPlayers = [];
    public List<RemotePlayer> m_kRemovedPlayers = [];
    public List<RemotePlayer> m_kAddPlayers = [];
    public List<RemotePlayer> m_kUpdatePlayers = [];
    public Dictionary<uint, RemoteCityPlayer> m_kCityPlayers = [];
    public int m_nDirtyFlag = -1;
    public bool m_bAdding;
    public bool m_bRemoving;
    public bool m_bTurnToAdd;

    public void UpdatePlayerInfo()
    {
        Dictionary<uint, RemotePlayer> now = SYSRemotePlayerSystem.Instance().GetPlayersInfo();
        m_kRemovedPlayers = [.. m_kPlayers.Where(p => !now.ContainsKey(p.Key)).Select(static p => p.Value)];
        m_kAddPlayers = [.. now.Where(p => !m_kPlayers.ContainsKey(p.Key)).Select(static p => p.Value)];
        m_kUpdatePlayers = [.. now.Where(p => m_kPlayers.ContainsKey(p.Key)).Select(static p => p.Value)];
        m_kPlayers = new Dictionary<uint, RemotePlayer>(now);
    }

    public void UpdatePlayerUI()
    {
        RunRoutine(CoroutinueAddCityPlayer());
        RunRoutine(CoroutinueRemoveCityPlayer());
        m_kUpdatePlayers.ForEach(UpdateViewPlayer);
    }

    public void AddViewPlayer(RemotePlayer? kPlayer)
    {
        if (kPlayer is null || m_kCityPlayers.ContainsKey(kPlayer.playerid))
        {
            return;
        }

        int avatar = kPlayer.bRobot ? Chance.Range(0, Avatars) : kPlayer.avatarid;
        if (MakeFigure(avatar) is not { } figure)
        {
            return;
        }

        RemoteCityPlayer walker = figure.Add<RemoteCityPlayer>();
        m_kCityPlayers[kPlayer.playerid] = walker;
        if (kPlayer.bRobot)
        {
            walker.SetPlayerInfo(avatar);
        }
        else
        {
            walker.SetPlayerInfo(kPlayer.zhanLevel, kPlayer.playername);
        }
    }

    public void RemoveViewPlayer(RemotePlayer? kPlayer)
    {
        if (kPlayer is not null && m_kCityPlayers.Remove(kPlayer.playerid, out RemoteCityPlayer? walker) && walker != null)
        {
            Scenes.Destroy(walker.Owner);
        }
    }

    public void UpdateViewPlayer(RemotePlayer? kPlayer)
    {
        if (kPlayer is { bRobot: false } && m_kPlayers.TryGetValue(kPlayer.playerid, out RemotePlayer? known)
            && m_kCityPlayers.TryGetValue(kPlayer.playerid, out RemoteCityPlayer? walker))
        {
            walker.SetDestination(known.position, 0);
            walker.SetPlayerInfo(known.zhanLevel, known.playername);
        }
    }

    public IEnumerator CoroutinueAddCityPlayer()
    {
        // Taken before the wait: the lists are rebuilt whenever anybody moves, and those who came meanwhile would never be shown.
        List<RemotePlayer> waiting = [.. m_kAddPlayers];
        while (m_bAdding && waiting.Count > 0)
        {
            yield return null;
        }

        m_bAdding |= waiting.Count > 0;
        while (waiting.Count > 0)
        {
            if (m_bTurnToAdd || !m_bRemoving)
            {
                m_bTurnToAdd = false;
                waiting.RemoveAll(p => !m_kPlayers.ContainsKey(p.playerid));
                TakeFirst(waiting, AddViewPlayer);
            }

            yield return new WaitSeconds(StepTime);
            if (waiting.Count == 0)
            {
                m_bTurnToAdd = m_bAdding = false;
            }
        }
    }

    public IEnumerator CoroutinueRemoveCityPlayer()
    {
        List<RemotePlayer> waiting = [.. m_kRemovedPlayers];
        while (m_bRemoving && waiting.Count > 0)
        {
            yield return null;
        }

        m_bRemoving |= waiting.Count > 0;
        while (waiting.Count > 0)
        {
            if (!m_bTurnToAdd || !m_bAdding)
            {
                m_bTurnToAdd = true;
                waiting.RemoveAll(p => !m_kCityPlayers.ContainsKey(p.playerid) || m_kPlayers.ContainsKey(p.playerid));
                TakeFirst(waiting, RemoveViewPlayer);
            }

            yield return new WaitSeconds(StepTime);
            if (waiting.Count == 0)
            {
                m_bTurnToAdd = true;
                m_bRemoving = false;
            }
        }
    }

    private static void TakeFirst(List<RemotePlayer> waiting, Action<RemotePlayer> act)
    {
        if (waiting.Count > 0)
        {
            act(waiting[0]);
            waiting.RemoveAt(0);
        }
    }
}
