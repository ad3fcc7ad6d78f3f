using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// Another figure that walks the city: a player whom the server sends about,
/// or a passer-by who strolls on his own.
/// </summary>
public class RemoteCityPlayer : CityWalker
{
    public static float S_fShadowAngle = 40;
    public static float S_fShadowXScale = 1;
    public static float S_fShadowZScale = 1;

    public bool m_bInit;
    public float m_fArrivedTime;
    public float m_fMaxStayTime;
    public UIPlayerNameBarItem? m_kUIName;
    public bool m_bRobot;
    public int m_nCurMap = -1;
    public string m_kName = "";
    public int m_nZhanLvl;
    public int m_iPreviousNpcId;

    private const float Speed = 4.5f;
    private const int NpcPoint = 1000;
    private const int Draws = 20;
    private const int HighestOrdinary = 20;
    private const int UsualLevel = 10;
    private const int Levels = 36;

    private Vector3? _firstGoal;

    public void SetPlayerInfo(int nZhanLvl, string kName)
    {
        (m_nZhanLvl, m_kName, m_bRobot, m_bInit) = (nZhanLvl, kName, false, true);
        ShowName();
    }

    public void SetPlayerInfo(int nAvatarId) =>
        (m_nZhanLvl, m_kName, m_bRobot, m_bInit) = (GetZhanliLevel(), GetFreeName(nAvatarId), true, true);

    public void Init()
    {
        if (!m_bInit)
        {
            SetPlayerInfo(Chance.Range(0, 5));
        }
    }

    public void SetDestination(Vector3 kPos, int nNpcId)
    {
        // News of a player can come before his figure's first frame.
        if (m_kNavAgent == null)
        {
            _firstGoal = kPos;
            return;
        }

        if (nNpcId == 0)
        {
            CityHelper.GetNearbyNPC(kPos, ref nNpcId);
        }

        WalkTo(kPos, nNpcId);
    }

    public void SetPosition(Vector3 kPos)
    {
        if (CityHelper.GetHorizontalDistance(kPos, Transform.Position) > CityHelper.m_fValidDestinaionDistance)
        {
            Transform.Position = Grounded(kPos);
        }
    }

    public void StopNavigation() => Stand();

    public bool GetMoving() => m_bMoving;

    public string GetFreeName(int nAvatarId) => SYSNameSystem.Instance().FullName(nAvatarId);

    /// <summary>A level near the player's own.</summary>
    public int GetZhanliLevel()
    {
        int own = SYSInfoSystem.Instance().GetZhanliLevel();
        own = own > HighestOrdinary ? UsualLevel : own;
        int spread = 2 * Chance.Range(1, 5) - 1;
        return Chance.Range(Math.Max(own - spread, 0), Math.Min(own + spread, Levels));
    }

    /// <summary>Somewhere else to go; none when a few draws find only the place where the figure stands already.</summary>
    public CSVMovePosition.Item? GetRandomPosItem()
    {
        if (!CityHelper.GetMovingMap().TryGetValue(m_nCurMap, out List<int>? points))
        {
            // A figure that arrives while the player is leaving finds the game on a map without places to stroll to.
            if (Game.Instance() is not { m_bLoadingScene: true })
            {
                DebugEx.LogError($"mapId {m_nCurMap} is not contained in CSVMovingMap");
            }

            return null;
        }

        for (int draw = 0; draw < Draws; draw++)
        {
            int index = Chance.Range(0, points.Count);
            if (CSVMovePosition.Instance().GetItem(points[index]) is not { } row)
            {
                DebugEx.LogError($"item {index} is not contained in CSVMovePosition items list");
                return null;
            }

            bool isNew;
            if ((int)row.fX == NpcPoint)
            {
                isNew = (int)row.fZ != m_iPreviousNpcId;
                m_iPreviousNpcId = (int)row.fZ;
            }
            else
            {
                isNew = CityHelper.GetHorizontalDistance(new Vector3(row.fX, 0, row.fZ), m_kNavAgent.Destination)
                    >= CityHelper.m_fValidDestinaionDistance;
                m_iPreviousNpcId = 0;
            }

            if (isNew)
            {
                return row;
            }
        }

        return null;
    }

    public void ProduceRandomDestination()
    {
        if (m_bMoving || FrameTime.Now - m_fArrivedTime <= m_fMaxStayTime || GetRandomPosItem() is not { } row)
        {
            return;
        }

        m_fArrivedTime = 0;
        m_fMaxStayTime = row.fMaxTime - Chance.Range(0f, 4f);
        if ((int)row.fX == NpcPoint)
        {
            SetDestination(SpotOf(row), (int)row.fZ);
            return;
        }

        (float z, float x) = MathF.SinCos(Chance.Range(0f, 2 * MathF.PI));
        SetDestination(SpotOf(row) + new Vector3(x, 0, z), 0);
    }

    public void UpdatePlayer()
    {
        if (!m_bMoving || !HasArrived())
        {
            return;
        }

        if (m_bRobot)
        {
            m_fArrivedTime = FrameTime.Now;
        }

        FaceTarget();
        StopNavigation();
    }

    protected override void OnFirstFrame()
    {
        Init();
        Owner.SetLayerBelow((int)EnumDefines.ELayer.RemotePlayer);
        CapsuleCollider body = Owner.Add<CapsuleCollider>();
        (body.Radius, body.Height, body.Centre) = (0.5f, 1.7f, new Vector3(0, 0.9f, 0));
        MakeAgent(Speed);
        MakeShadow(S_fShadowAngle, S_fShadowXScale, S_fShadowZScale);
        if (m_kUIName == null)
        {
            m_kUIName = UIPlayerNameBarMgr.Instance.OrNull()?.GetFreeNameBar();
        }

        if (m_kUIName == null)
        {
            DebugEx.LogError("every remote player should have a UIName");
        }

        ShowName();
        m_nCurMap = CityHelper.CurrentMap();
        if (GetRandomPosItem() is { } row)
        {
            Vector3 spot = SpotOf(row);
            SetPosition(spot);
            SetDestination(_firstGoal ?? spot, 0);
        }
    }

    protected override void OnEveryFrame()
    {
        if (Game.Instance() is not { IsInitialized: true })
        {
            return;
        }

        if (m_bRobot)
        {
            ProduceRandomDestination();
        }

        UpdatePlayer();
    }

    protected override void OnDestroyed()
    {
        if (m_kUIName != null)
        {
            UIPlayerNameBarMgr.Instance.OrNull()?.Release(m_kUIName);
        }
    }

    private static Vector3 SpotOf(CSVMovePosition.Item row)
    {
        if ((int)row.fX != NpcPoint)
        {
            return new Vector3(row.fX, 0, row.fZ);
        }

        CityHelper.GetRandomPositionAroundNpc((int)row.fZ, out Vector3 place);
        return place;
    }

    private void ShowName() => m_kUIName.OrNull()?.SetName(m_kName, Transform, m_nZhanLvl, "");
}
