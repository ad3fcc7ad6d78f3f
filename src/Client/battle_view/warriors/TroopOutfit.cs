using Engine;
using Shared;

namespace Client;

/// <summary>What troops have in common on the formation field and in the fight: names, sizes, dyes and weapons.</summary>
public static class TroopOutfit
{
    public const float Scale = 1.4f;

    /// <summary>Of soldiers, by their tech: each has its metal and its pennons.</summary>
    public const int Ranks = 4;

    private const int TowerArrows = 10;

    /// <summary>The motion of a standard that tells a rank.</summary>
    public static string ClipOfRank(string clip, int rank) => rank > 1 ? $"{clip}{rank}" : clip;

    public static string GroupName(int index, ESide side) => $"warrior{index}{side}";

    public static string HolderName(int index, ESide side) => $"Group_{index}_{side}";

    public static string EffectName(int index, ESide side) => $"Effect_{index}_{side}";

    /// <summary>Foot or horse; the others are engines.</summary>
    public static bool HasSoldiers(EMiliType type) => CSVUtility.GetModelType(type) <= EMiliType.MT_QiBing;

    /// <summary>The commander counts too.</summary>
    public static int UnitCount(EMiliType type, QualityLevel quality)
    {
        var full = CSVUtility.GetModelType(type) switch
        {
            EMiliType.MT_QiangBing => VelmorDef.MAX_SOLDIRE_QIANGBING,
            EMiliType.MT_GongBing => VelmorDef.MAX_SOLDIRE_GONGBING,
            EMiliType.MT_QiBing => VelmorDef.MAX_SOLDIRE_QIBING,
            _ => 1,
        };
        var share = quality switch { QualityLevel.Low => .25f, QualityLevel.Medium => .5f, _ => 1 };
        return Math.Max(1, (int)MathF.Round(full * share));
    }

    public static Formation.eFormationType? FormationOf(EMiliType type) => CSVUtility.GetModelType(type) switch
    {
        EMiliType.MT_QiangBing => Formation.eFormationType.FT_QIANG,
        EMiliType.MT_GongBing => Formation.eFormationType.FT_GONG,
        EMiliType.MT_QiBing => Formation.eFormationType.FT_QI,
        _ => null,
    };

    public static BattlefieldArrowPool.eArrowColor ArrowColour(EMiliType type, int tactic, bool hasMatchWeapon)
    {
        var passives = CSVZhanfa.Instance().GetItem(tactic)?.strPassives;
        var pierces = CSVUtility.HasPassive(EPassiveSkill.ES_Guanshe, passives)
            || CSVUtility.HasPassive(EPassiveSkill.ES_Jianluan, passives);
        return type == EMiliType.MT_Tower ? BattlefieldArrowPool.eArrowColor.AC_Super
            : passives is null || pierces ? BattlefieldArrowPool.eArrowColor.AC_RED
            : hasMatchWeapon ? BattlefieldArrowPool.eArrowColor.AC_Super : BattlefieldArrowPool.eArrowColor.AC_BLUE;
    }

    /// <summary>The picture with a side's cloth and a rank's metal. The special corps have no ranks.</summary>
    public static string DyesOf(EMiliType type, ESide side, int rank)
    {
        var colour = side == ESide.SIDE_Red ? "red" : "blue";
        return type >= EMiliType.MT_FangQiang
            ? $"Soldier/bzzf_soldier_{colour}"
            : $"Soldier/soldiers_{colour}_{Math.Clamp(rank, 1, Ranks)}";
    }

    public static void Dye(Drawable drawn, string picture)
    {
        if (!RenderUtility.LoadMeshRenderer(drawn, picture, false))
        {
            DebugEx.LogError($"can't find texture '{picture}'");
        }
    }

    /// <summary>Gives a model what it shoots with. One that has it already keeps it.</summary>
    public static void Arm(SceneObject model, EMiliType type, bool shootsByClip)
    {
        var isTower = type == EMiliType.MT_Tower;
        if (type == EMiliType.MT_Turret)
        {
            model.GetOrAdd<TurretAnim>();
        }
        else if (isTower || CSVUtility.GetModelType(type) == EMiliType.MT_GongBing)
        {
            var bow = model.GetOrAdd<GongAnimEvent>();
            (bow.m_eMili, bow.m_nArrowCount, bow.m_bShotByAnimation) =
                (type, isTower ? TowerArrows : 1, shootsByClip && !isTower);
            bow.Pause();
        }
    }

    public static void SetPace(SceneObject model, float speed)
    {
        if (model.GetBelow<ClipPlayer>() is { } player)
        {
            player.Stop();
            foreach (var state in player.States)
            {
                state.Speed = speed;
            }
        }
    }
}
