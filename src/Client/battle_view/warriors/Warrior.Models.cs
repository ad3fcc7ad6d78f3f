using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>How a troop looks and sounds.</summary>
public partial class Warrior
{
    private const string WreckEffect = "Fx/Zzgf/Fx_QX_Die_prefab", UnitSkillMark = "Fx_UI_UnitSkill_Reach";

    private static readonly Vector3 _shadowLight = new(-.12f, -.2f, -.15f);

    public static void SetUnitMilitype(SceneObject unitGO, EMiliType type) => TroopOutfit.Arm(unitGO, type, shootsByClip: true);

    public static void SetUnitAnimationSpeed(SceneObject unitGO, float speed) => TroopOutfit.SetPace(unitGO, speed);

    /// <summary>Turns what is red about a model of the blue side to blue.</summary>
    public static void ChageMaterial(SceneObject kObj, ESide eMySide)
    {
        foreach (var drawn in eMySide == ESide.SIDE_Blue ? kObj.GetAllBelow<Drawable>() : [])
        {
            if (drawn.SharedMaterial.OrNull()?.MainTexture.OrNull()?.Name is { } name
                && name.Contains("red", StringComparison.Ordinal))
            {
                TroopOutfit.Dye(drawn, name.Replace("red", "blue", StringComparison.Ordinal));
            }
        }
    }

    /// <summary>
    /// The rank that a side's soldier technology gives an arm.
    /// Old records name no levels, only the bonus that they came to.
    /// </summary>
    public static int RankOf(EMiliType type, velmorprotocol.TechRestraint? own, velmorprotocol.TechRestraint? attacker)
    {
        var (level, restraint) = CSVUtility.GetModelType(type) switch
        {
            EMiliType.MT_QiangBing => (own?.QiangLevel, attacker?.fQiangToQi),
            EMiliType.MT_GongBing => (own?.GongLevel, attacker?.fGongToQiang),
            EMiliType.MT_QiBing => (own?.QiLevel, attacker?.fQiToGong),
            _ => (1, null),
        };
        if (level >= 1 || restraint is null)
        {
            return level ?? 1;
        }

        const int IdsOfAnArm = 1000, IdsOfALevel = 100;
        var sum = 1.0;
        foreach (var row in CSVTechLevel.Instance().m_kItems.Values.Where(row => row.id / IdsOfAnArm == (int)type + 1))
        {
            sum += row.fResBonus;
            if (Math.Abs(sum - restraint.Value) <= 1e-6 * sum)
            {
                return row.id % IdsOfAnArm / IdsOfALevel;
            }
        }

        return 1;
    }

    private int Rank
    {
        get
        {
            var battle = SYSBattleSystem.Instance().m_kBattleData;
            return RankOf(m_kData.m_eMiliType, (m_eMySide == ESide.SIDE_Red ? battle?.attack : battle?.defence)?.tech,
                battle?.attack?.tech);
        }
    }

    public void SetMaterial(SceneObject kObj, ESide eMySide)
    {
        if (IsNeutral())
        {
            return;
        }

        Array.ForEach(m_bCreature ? kObj.GetAllBelow<UT_RenderSwitch>(true) : [],
            dyes => dyes.Switch(eMySide == ESide.SIDE_Red ? 0 : 1));
        Array.ForEach(kObj.GetAllBelow<BakedDrawable>(),
            figure => TroopOutfit.Dye(figure, TroopOutfit.DyesOf(m_kData.m_eMiliType, eMySide, Rank)));
    }

    /// <summary>The troop stands in its ranks at once, facing the enemy.</summary>
    public void SetFormation(int nSoldires)
    {
        if (IsNeutral() || m_kCommander is null)
        {
            return;
        }

        var ahead = m_eMySide == ESide.SIDE_Blue ? -Vector3.UnitX : Vector3.UnitX;
        m_lsUnits.ForEach(unit => unit.GetTransform().Rotation = Geo.Facing(ahead));
        if (TroopOutfit.FormationOf(m_kData.m_eMiliType) is { } type)
        {
            m_kFormation = new Formation(type, GetPos(), ahead, nSoldires, false);
            UpdateFormationPosition();
            m_lsUnits.ForEach(unit => unit.GetTransform().Position = unit.GetTargetPos());
            Ranks.Muster(m_lsUnits.ConvertAll(unit => unit.GetSceneObject()), m_kFormation.Slots, m_eMySide,
                m_kData.m_strBigIcon, Rank);
        }
    }

    public void loadEffect(int nWarriorIndex)
    {
        if (m_bCreature)
        {
            m_kDestoryEffect = Battlefield.Load(WreckEffect);
            m_kDestoryEffect.SetActive(false);
        }

        if (CSVZhanfa.Instance().GetItem(m_kData.m_nZhanfa) is not { strFxNormal.Length: > 0 } tactic)
        {
            return;
        }

        var name = TroopOutfit.HolderName(nWarriorIndex, m_eMySide);
        m_kGroupEffect = Scenes.Find(name) ?? new SceneObject(name);
        SceneObject? effect = null;
        foreach (var child in m_kGroupEffect.Transform)
        {
            if (child.Owner.Name.Contains(UnitSkillMark, StringComparison.Ordinal))
            {
                Scenes.Destroy(child.Owner);
            }
            else
            {
                effect ??= child.Owner;
            }
        }

        effect ??= ResourceMgr.SyncLoadResource(
            m_bSkillData && tactic.strFxUnit.Length > 0 ? tactic.strFxUnit : tactic.strFxNormal, true, false);
        effect?.Transform.SetParent(m_kGroupEffect.Transform, keepWorld: false);
        effect?.Name = TroopOutfit.EffectName(nWarriorIndex, m_eMySide);
        showFx(false);
    }

    public void loadSoldireAudio()
    {
        var source = Battlefield.Load("Battlefield/SoldireAudioPrefab");
        source.Transform.SetParent(Battlefield.Current.OrNull()?.m_kAudioRoot.OrNull()?.Transform);
        m_kSoldireAudio = source.Get<SoldireAudio>();
    }

    /// <summary>All wear the commander's material: they are drawn in one go, and his fading darkens them too.</summary>
    private void Dress(SceneObject model, bool isCommander)
    {
        if (isCommander)
        {
            SetMaterial(model, m_eMySide);
            model.GetOrAdd<FadeBlackCtrl>();
        }
        else if (m_kCommander?.GetSceneObject().GetBelow<BakedDrawable>()?.Material is { } worn)
        {
            Array.ForEach(model.GetAllBelow<BakedDrawable>(), figure => figure.SharedMaterial = worn);
        }
    }

    /// <summary>Baked figures of one material need no merged mesh, only its shadow.</summary>
    private void Merge()
    {
        if (TroopOutfit.HasSoldiers(m_kData.m_eMiliType))
        {
            PlanarShadows.SetShadowParam(_shadowLight, Color.Black with { A = .5f });
            PlanarShadows.EnableShadowOnSceneObject(m_kWarriorObj, true);
        }
    }
}
