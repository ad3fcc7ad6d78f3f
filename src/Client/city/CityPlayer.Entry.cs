using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Where the player stands on entering a map, and the way on to a person in another map.</summary>
public partial class CityPlayer
{
    private const int Any = -1;

    /// <summary>By whether the player comes from a battle, the map entered and the map left.</summary>
    private static readonly (bool FromBattle, ELevel Map, int Last, Vector3 Place)[] _entries =
    [
        (true, ELevel.LVL_Town, Any, new(13.75452f, 0.1040978f, 4.241956f)),
        (true, ELevel.LVL_Junying, Any, new(18.74251f, 0.7690367f, -1.951884f)),
        (true, ELevel.LVL_Jinzhou, Any, new(-10.46968f, -1.184284f, 66.07304f)),
        (false, ELevel.LVL_Town, 4, new(24.6072f, -0.502f, 1.91f)),
        (false, ELevel.LVL_Town, 3, new(-11.4652f, -0.289f, -26.754f)),
        (false, ELevel.LVL_Town, Any, new(-2.5f, -0.839f, -6.86f)),
        (false, ELevel.LVL_Jinzhou, Any, new(0, 0, 5)),
        (false, ELevel.LVL_Junying, 2, new(11, 0.751f, 26.05f)),
        (false, ELevel.LVL_Junying, 3, new(1.668088f, 0.5970812f, -16.43353f)),
        (false, ELevel.LVL_GlobalBoss, Any, new(3.03f, -2.5f, -10.25f)),
    ];

    public void _setInitPlayerPos()
    {
        ELevel level = Game.Instance()?.GetCurScene() ?? default;
        SYSAreaPathSystem paths = SYSAreaPathSystem.Instance();
        if (!InCity())
        {
            ForgetGoal(paths);
            return;
        }

        GameGlobalData journey = GameGlobalData.Instance();
        journey.SetLastCityMapID((int)level);

        // A war's map that opens out of a formation leads back here, and not to the town of an earlier visit.
        SYSInfoSystem.Instance().SetLastScene(level);
        if (!SYSSceneHelp.Instance().IsActivityScene(level))
        {
            journey.LastTown = journey.GetLastCityMapID();
        }

        int last = journey.GetLastMapID();
        journey.SetLastMapID((int)level);
        SceneType from = SYSSceneHelp.Instance().GetPlayerSceneType((ELevel)last);
        m_kNavAgent.Enabled = false;
        if (EntryOf(level, last, from) is { } place)
        {
            Transform.LocalPosition = place;
        }

        Transform.Position = Grounded(Transform.Position);
        m_kNavAgent.Enabled = true;

        journey.SetFindPathState(false);

        // A button takes the player where an activity is held and ends the walk before it, which would lead straight out again.
        if (SYSSceneHelp.Instance().IsActivityScene(level) && paths.m_kGotoDestMapID != (int)level)
        {
            ForgetGoal(paths);
        }

        int target = paths.m_kGotoDestMapID;

        // Only a walk from town to town goes on; one that a new login has cut off doesn't.
        if (from != SceneType.ST_CITY || (int)level == last || target < 1)
        {
            return;
        }

        GoOn(paths, target);
        journey.SetFindPathState(true);
        sendMyMovement(FrameTime.Delta, false);
    }

    private static void ForgetGoal(SYSAreaPathSystem paths) =>
        (paths.m_iGotoDestNpcId, paths.m_kGotoDestMapID, paths.m_eGotoDesNpcType) = (0, 0, ENPCTYPE.None);

    private static Vector3? EntryOf(ELevel level, int last, SceneType from)
    {
        if (from > SceneType.ST_CUPCOUNTRY)
        {
            DebugEx.LogError("The last level type error!");
            return null;
        }

        // From a guild's war the way leads to the guild's yard first, from one between rooms straight here.
        bool fromBattle = from is SceneType.ST_BATTLEFIELD or SceneType.ST_Guild or SceneType.ST_Guild_War
            or SceneType.ST_CUPCOUNTRY;
        if (!fromBattle && from is not (SceneType.ST_CITY or SceneType.ST_OTHER))
        {
            return null;
        }

        foreach ((bool battle, ELevel map, int before, Vector3 place) in _entries)
        {
            if (battle == fromBattle && map == level && (before == Any || before == last))
            {
                return place;
            }
        }

        return null;
    }

    private void GoOn(SYSAreaPathSystem paths, int target)
    {
        int map = CityHelper.CurrentMap();
        int npc = paths.m_iGotoDestNpcId;
        if (target != map)
        {
            SetDestination(paths.GetEnterPos(map, target), 0);
        }
        else if (paths.m_eGotoDesNpcType == ENPCTYPE.ENPC)
        {
            CityHelper.GetRandomPositionAroundNpc(npc, out Vector3 place);
            SetDestination(place, npc);
        }
        else if (CSVNPC.Instance().GetItem(npc) is { } row)
        {
            SetDestination(new Vector3(row.fX, row.fY, row.fZ), 0);
        }
    }
}
