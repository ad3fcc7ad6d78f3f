using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>The NPCs of the city scene, the places around them and the distances in the city.</summary>
public static partial class CityHelper
{
    public const string NpcTag = "NPC";

    public static Dictionary<string, SceneObject> m_kNpcGo = [];
    public static Dictionary<int, CP_ConversationNpc> mNpcConversationDic = [];
    public static float m_fValidDestinaionDistance = 0.1f;
    public static float m_fValidNpcInteractDistance = 1.8f;
    public static bool m_bNpcInitialized;
    public static CityPlayer? mPlayer;
    public static Dictionary<int, List<int>>? m_dictCSVMap;

    private const int NpcSpread = 180;
    private const int DrawsOfAPlace = 16;
    private const float InsideCampaignSpot = 1.5f;

    /// <summary>The map of the loaded scene, the same by day and night.</summary>
    public static int CurrentMap() => (int)SYSSceneHelp.Instance().GetCurDaySceneID(Game.Instance()?.GetCurScene() ?? default);

    public static void InitialiseNpc()
    {
        foreach (SceneObject npc in Scenes.AllTagged(NpcTag))
        {
            m_kNpcGo[npc.Name] = npc;
            if (npc.Get<CP_ConversationNpc>() is { } talk)
            {
                mNpcConversationDic[talk.m_nNpcId] = talk;
            }
        }

        m_bNpcInitialized = true;
    }

    public static void DeinitialiseNpc() => m_bNpcInitialized = false;

    public static bool HasInitializedNpc() => m_bNpcInitialized;

    public static SceneObject? GetNpcGo(int nNpcId)
    {
        TryGetNpcByScript(nNpcId, out SceneObject? npc);
        return npc
            ?? (CSVNPC.Instance().GetItem(nNpcId) is { } row ? m_kNpcGo.GetValueOrDefault(ObjectName(row)).OrNull() : null);
    }

    public static void TryGetNpcByScript(int nNpcId, out SceneObject? kNpc) =>
        kNpc = mNpcConversationDic.GetValueOrDefault(nNpcId).OrNull()?.Owner;

    public static bool GetNpcPosition(int nNpcId, out Vector3 kPos)
    {
        SceneObject? npc = GetNpcGo(nNpcId);
        kPos = npc?.Transform.Position ?? default;
        return npc is not null;
    }

    public static float GetHorizontalDistance(Vector3 kFrom, Vector3 kTo) => MotorTools.GetHorizontalDistance(kFrom, kTo);

    /// <summary>A place on the ground from which one can talk to whoever stands at the point.</summary>
    public static Vector3 GetRandomPositionFromPoint(Vector3 kPoint, Vector3 kOrientation, float fAngle, float fRadius)
    {
        Vector3 place = MotorTools.GetRandomPositionFromPoint(kPoint, kOrientation, fAngle, fRadius, m_fValidNpcInteractDistance);
        return place with { Y = 0 };
    }

    public static void GetRandomPositionAroundNpc(int nNpcId, out Vector3 kPos)
    {
        if (GetNpcGo(nNpcId) is { } npc)
        {
            kPos = WayIntoCampaign(nNpcId, npc.Transform.Position)
                ?? PlaceBeside(npc.Transform);
            return;
        }

        kPos = default;
        if (SYSServerSystem.Instance().BeConnectLan)
        {
            SYSInfoSystem.Toast($"npcId = {nNpcId} not find");
        }
    }

    public static void AdjustPlayerOrientationToNpc(Transform kTrans, int nNpcId)
    {
        if (GetNpcGo(nNpcId) is { } npc)
        {
            MotorTools.AdjustSrcOrientationToTargart(kTrans, npc.Transform);
        }
    }

    /// <summary>Sets the id when somebody stands near the point.</summary>
    public static void GetNearbyNPC(Vector3 kPos, ref int nNpcId)
    {
        if (!m_bNpcInitialized)
        {
            return;
        }

        foreach (SceneObject npc in m_kNpcGo.Values)
        {
            // Those of an earlier map stay in the list.
            if (npc != null && GetHorizontalDistance(npc.Transform.Position, kPos) < m_fValidNpcInteractDistance)
            {
                nNpcId = npc.Get<CP_ConversationNpc>()?.m_nNpcId ?? nNpcId;
                return;
            }
        }
    }

    /// <summary>The points between which people stroll, by map.</summary>
    public static Dictionary<int, List<int>> GetMovingMap()
    {
        if (m_dictCSVMap is null)
        {
            m_dictCSVMap = [];
            for (int id = 1; CSVMovePosition.Instance().GetItem(id) is { } row; id++)
            {
                if (!m_dictCSVMap.TryGetValue(row.iMapID, out List<int>? points))
                {
                    m_dictCSVMap[row.iMapID] = points = [];
                }

                points.Add(id);
            }
        }

        return m_dictCSVMap;
    }

    /// <summary>Sends the player to somebody on foot, even into another town.</summary>
    public static void WalkTo(int npc)
    {
        GameGlobalData.Instance().SetFindPathState(true);
        CityPlayer.SetCurConvNPCID(npc);
        MessageHelper.Broadcast(MessageName.MN_PlayerGoto, CSVNPC.Instance().GetItem(npc));
    }

    public static float GetDistanceFormCityPlayer(Vector3 kPos) =>
        mPlayer.OrNull() is { } player ? GetHorizontalDistance(player.Transform.Position, kPos) : 0;

    // Beside a wall or the water the nearest free ground may lie out of reach, and the talk would never begin.
    private static Vector3 PlaceBeside(Transform npc)
    {
        Vector3 place = npc.Position;
        for (int draw = 0; draw < DrawsOfAPlace; draw++)
        {
            place = CityWalker.Grounded(GetRandomPositionFromPoint(npc.Position, npc.Forward, NpcSpread, 0));
            if (GetHorizontalDistance(place, npc.Position) < m_fValidNpcInteractDistance - m_fValidDestinaionDistance)
            {
                break;
            }
        }

        return place;
    }

    private static string ObjectName(CSVNPC.Item row) =>
        row.iType == (int)ENPCTYPE.EGiftBox ? CityGiftBox.NameOf(row.id)
        : row.strPrefab is not { } path ? ""
        : path.StartsWith("npc", StringComparison.Ordinal) ? path.Replace("npc/", "", StringComparison.Ordinal)
        : path.StartsWith('!') ? path.Replace("!", "", StringComparison.Ordinal)
        : "";

    // A scout stands beside the spot that opens the campaign map; a player whom the story sends to her must step into it.
    private static Vector3? WayIntoCampaign(int npc, Vector3 npcPlace) =>
        npc == SYSTaskSystem.Instance().GetNextNPCID()
            && CSVNPC.Instance().GetItem(npc) is { iType: (int)ENPCTYPE.ETransferPoint } scout
            && CityPlayer.CampaignSpots.TryGetValue((ELevel)scout.iMapID, out var spot)
            ? (spot + (InsideCampaignSpot * Vector3.Normalize((npcPlace - spot) with { Y = 0 }))) with { Y = 0 }
            : null;
}
