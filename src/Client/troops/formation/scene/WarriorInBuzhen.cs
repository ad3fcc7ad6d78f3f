using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>A troop on the formation field. Its models are named as the battle names them, which takes them over.</summary>
public class WarriorInBuzhen : MiliBase
{
    private const int SoldiersInAFrame = 10;
    private const float SlowestPace = 0.8f;
    private const float FastestPace = 1.2f;

    private static readonly Vector3 _shadowLight = new(-0.12f, -0.2f, -0.15f);

    private readonly List<UnitInBuzhen> m_lsUnits = [];
    private readonly WarriorData m_kData;
    private readonly Shown.WarriorDesc m_kWarriorDesc;
    private readonly bool m_bUnitSkill;
    private readonly SceneObject warriorObj;
    private Formation? m_kFormation;
    private SceneObject? m_kGroupEffect;
    private SceneObject? unitFx;

    /// <param name="nIndex">Its place on its side, from 1.</param>
    public WarriorInBuzhen(Shown.WarriorDesc kDef, ESide eMySide, int nIndex, bool unitSkil) : base(eMySide, nIndex)
    {
        (m_kWarriorDesc, m_bUnitSkill) = (kDef, unitSkil);
        m_kData = new WarriorData
        {
            m_eMiliType = kDef.m_eMiliType,
            m_nZhanfa = kDef.m_nZhanfa,
            m_nSkillId = kDef.m_nSkillID,
            m_nAdvLevel = kDef.m_nAdvLevel,
            m_nLevel = kDef.m_nLevel,
            m_nJoinRound = kDef.m_nJoinRound,
        };

        // Extra warriors who aren't neutral line up behind the player's own.
        var formation = SYSBuzhen.Instance();
        var isAlly = eMySide == ESide.SIDE_Neutral && formation.GetExWarriorType() != (int)ExWarriorType.CAMP_Neutral;
        var index = nIndex + (isAlly
            ? formation.GetBuzhenWarriors(ESide.SIDE_Red).Count
            : (int)eMySide * VelmorDef.MAX_WARRIORS_PER_SIDE);
        m_eMySide = isAlly ? ESide.SIDE_Red : eMySide;
        warriorObj = new SceneObject(
            TroopOutfit.GroupName(index, m_eMySide), Game.Instance()!.GetBattleBuzhen()?.m_kSoldrieRoot.OrNull()?.Transform);
        Game.Instance()!.RunRoutine(Load(index));
    }

    public bool IsLoading { get; private set; } = true;

    private UnitInBuzhen? Commander => m_lsUnits.FirstOrDefault();

    // A neutral warrior without a level is only there to be seen: he has no soldiers and no tactic.
    private bool IsBystander => m_eMySide == ESide.SIDE_Neutral && m_kData.m_nLevel < 1;

    public WarriorData GetData() => m_kData;

    public int GetCSVID() => m_kWarriorDesc.m_csvid;

    public Vector3 GetPos() => Commander?.GetPos() ?? m_kWarriorDesc.m_kSpawnPoint;

    /// <summary>The soldiers follow with the next update.</summary>
    public void SetPos(Vector3 kPos) => Commander?.SetPos(kPos);

    public void Update(float fDelta)
    {
        foreach (var unit in m_lsUnits)
        {
            unit.Update(fDelta);
        }

        updateEffect();
        UpdateFormationPosition();
    }

    /// <param name="nIndex">Its place among the player's troops, from 1.</param>
    public void SetZhanfaId(int nZhanfaId, int nIndex)
    {
        m_kData.m_nZhanfa = nZhanfaId;
        loadEffect(nIndex);
        SYSBuzhen.Instance().UpdateWarriorZhanfaInBuzhen(ESide.SIDE_Red, GetCSVID(), nZhanfaId);
        Game.Instance()?.GetBattleBuzhen()?.GetWarriors()?.initPathArrow(ESide.SIDE_Red);
    }

    public void ReleaseResource()
    {
        m_lsUnits.Clear();
        Scenes.Destroy(warriorObj.OrNull());
        Scenes.Destroy(m_kGroupEffect.OrNull());
        (m_kGroupEffect, m_kFormation, IsLoading) = (null, null, false);
    }

    /// <summary>Takes him off the field if he joins in a later round.</summary>
    public void Destroy()
    {
        if (m_kData.m_nJoinRound != 0)
        {
            ReleaseResource();
        }
    }

    public void UpdateFormationPosition()
    {
        if (Commander is { } commander && m_kFormation is not null
            && m_kFormation.SetCammanderPosAndDir(commander.GetPos(), commander.GetDir()))
        {
            for (var i = 1; i < m_lsUnits.Count; i++)
            {
                m_lsUnits[i].SetPos(m_kFormation.GetPosG(i));
            }
        }
    }

    private IEnumerator Load(int index)
    {
        var count = IsBystander ? 1 : TroopOutfit.UnitCount(m_kData.m_eMiliType, QualityManager.CurrentQualityLevel);
        for (var i = 0; i < count && IsLoading && warriorObj != null; i++)
        {
            AddUnit(i == 0 ? m_kWarriorDesc.m_strCommanderModel : m_kWarriorDesc.m_strUnitModel);
            if (i % SoldiersInAFrame == 0)
            {
                yield return null;
            }
        }

        if (m_lsUnits.Count > 0 && warriorObj != null)
        {
            SetAction();
            SetFormation();
            loadEffect(index);
        }

        IsLoading = false;
    }

    private void AddUnit(string template)
    {
        if (ResourceMgr.SyncLoadResource(template, true, true) is not { } model)
        {
            return;
        }

        var type = m_kData.m_eMiliType;
        model.Transform.SetParent(warriorObj.Transform);
        model.Transform.LocalScale = new Vector3(TroopOutfit.Scale);
        TroopOutfit.Arm(model, type, shootsByClip: true);
        TroopOutfit.SetPace(model, Commander is null ? 1 : Chance.Range(SlowestPace, FastestPace));
        SetMaterial(model);
        UnitInBuzhen unit = Commander is null ? new BOSSInBuzhen(model, type) : new NPCInBuzhen(model, type);
        unit.SetPos(m_kWarriorDesc.m_kSpawnPoint);
        unit.SetArrow(TroopOutfit.ArrowColour(type, m_kData.m_nZhanfa, m_kWarriorDesc.m_bHasMatchWeapon), 0);
        m_lsUnits.Add(unit);
    }

    // All wear the commander's material, so that the troop is drawn in one go.
    private void SetMaterial(SceneObject model)
    {
        var worn = Commander?.GetSceneObject().GetBelow<BakedDrawable>()?.Material;
        foreach (var figure in model.GetAllBelow<BakedDrawable>())
        {
            if (worn is null)
            {
                TroopOutfit.Dye(figure, TroopOutfit.DyesOf(m_kData.m_eMiliType, m_eMySide, m_kWarriorDesc.m_nSoldierLevel));
            }
            else
            {
                figure.SharedMaterial = worn;
            }
        }
    }

    private void SetAction()
    {
        foreach (var unit in m_lsUnits)
        {
            unit.GetTransform().Rotation = Geo.Facing(m_eMySide == ESide.SIDE_Red ? Vector3.UnitX : -Vector3.UnitX);
            unit.PlayAnim("idle1", false);
            unit.Idle();
        }
    }

    private void SetFormation()
    {
        if (TroopOutfit.FormationOf(m_kData.m_eMiliType) is { } type)
        {
            m_kFormation = new Formation(type, GetPos(), Vector3.UnitZ, m_lsUnits.Count, true);
            UpdateFormationPosition();

            // A cell has no room for squads.
            Ranks.Muster(m_lsUnits.ConvertAll(unit => unit.GetSceneObject()), null, m_eMySide,
                CSVUtility.GetWarriorBitIcon(GetCSVID()), m_kWarriorDesc.m_nSoldierLevel);
            PlanarShadows.SetShadowParam(_shadowLight, Color.Black with { A = 0.5f });
            PlanarShadows.EnableShadowOnSceneObject(warriorObj, true);
        }
    }

    private void updateEffect()
    {
        if (m_kGroupEffect != null && Commander?.GetTransform() is { } commander)
        {
            m_kGroupEffect.SetActive(true);
            (m_kGroupEffect.Transform.Position, m_kGroupEffect.Transform.Rotation) = (commander.Position, commander.Rotation);
        }
    }

    private void loadEffect(int index)
    {
        unitFx.OrNull()?.SetActive(false);
        if (IsBystander || CSVZhanfa.Instance().GetItem(m_kData.m_nZhanfa) is not { } tactic)
        {
            return;
        }

        var name = TroopOutfit.EffectName(index, m_eMySide);
        Scenes.DestroyNow(m_kGroupEffect.OrNull()?.Transform.FindChild(name)?.Owner);
        if (tactic.strFxNormal.Length == 0)
        {
            return;
        }

        m_kGroupEffect = m_kGroupEffect.OrNull() ?? new SceneObject(TroopOutfit.HolderName(index, m_eMySide));
        UnderHolder(m_bUnitSkill && tactic.strFxUnit.Length > 0 ? tactic.strFxUnit : tactic.strFxNormal)?.Name = name;
        if (m_bUnitSkill)
        {
            unitFx = unitFx.OrNull() ?? UnderHolder("Fx/UI/Battle/Fx_UI_UnitSkill_Reach");
            unitFx.OrNull()?.SetActive(true);
        }
    }

    private SceneObject? UnderHolder(string template)
    {
        var effect = ResourceMgr.SyncLoadResource(template, true, false);
        effect?.Transform.SetParent(m_kGroupEffect!.Transform, keepWorld: false);
        return effect;
    }
}
