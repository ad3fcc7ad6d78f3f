using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// One troop in the fight: a commander and his soldiers, or a creature of war equipment.
/// The battle flow tells it what it does.
/// </summary>
public partial class Warrior : MiliBase
{
    public enum eGroupAction
    {
        GA_IDLE,
        GA_MOVE,
        GA_HAND2HAND_ATTACK,
        GA_GONGBING_SHEJI,
        GA_TOWER_SHEJI,
        GA_TURRET_SHEJI,
        GA_TUJI,
        GA_YINGJI,
        GA_WIN,
        GA_SUFFER_TUJI,
        GA_QIANGJIAN,
        GA_GUANSHE,
    }

    private const float GroupEffectAhead = 3, AreaCircleHeight = .4f;

    /// <summary>The commander first.</summary>
    private readonly List<Unit> m_lsUnits = [];
    private readonly WarriorData m_kData = new();
    private readonly AttackTargetMgr m_kAttackMgr;
    private readonly WarriorList? m_kMiliInfo;
    private Unit? m_kCommander;
    private Formation? m_kFormation;
    private SoldireAudio? m_kSoldireAudio;
    private SceneObject? m_kGroupEffect;
    private SceneObject? m_kDestoryEffect;
    private SkillTargetCircle? _skillTargetCircle;
    private int m_nCsvID;

    /// <summary>How far a creature reaches that works on an area; 0 for all others.</summary>
    private float m_fAreaRange;
    private bool _released;

    public eGroupAction m_eCurrentAction { get; private set; }
    public bool IsInitialized { get; private set; }
    public bool m_bWarriorDead { get; private set; }
    public bool m_bSummon { get; private set; }
    public bool m_bCreature { get; private set; }
    public bool m_bHasMatchWeapon { get; private set; }
    public int wSkinID => m_kData.nSkinID;

    /// <summary>Metres from the ground to where its arrows begin.</summary>
    public float AttackHeight { get; private set; }

    /// <summary>A friend who only lends a skill: a hidden commander and nothing else.</summary>
    public bool IsNeutral() => m_eMySide == ESide.SIDE_Neutral && m_kData.m_nLevel < 1;

    public bool IsBoss() => m_eMySide == ESide.SIDE_Blue && HasBossRow;
    public bool IsCreature() => m_bCreature;
    public int GetCSVID() => m_nCsvID;
    public WarriorData GetData() => m_kData;
    public WarriorList? GetMilitary() => m_kMiliInfo;
    public AttackTargetMgr GetAttackTargetMgr() => m_kAttackMgr;
    public eGroupAction GetAction() => m_eCurrentAction;
    public Unit? GetCommander() => m_kCommander;
    public Vector3 GetPos() => m_kCommander?.GetPos() ?? default;
    public int GetUnitCount() => m_lsUnits.Count;
    public Unit? GetUnitAt(int nIndex) => IsNeutral() || nIndex < 0 || nIndex >= m_lsUnits.Count ? null : m_lsUnits[nIndex];
    public int GetAliveCount() => m_lsUnits.Count(unit => !unit.m_bDeath);
    public Unit? FindFirstAliveUnit(int nStart) => m_lsUnits.Skip(nStart).FirstOrDefault(unit => !unit.m_bDeath);
    public Unit? FindFirstAliveUnitReverse(int nStart) =>
        IsNeutral() ? null : m_lsUnits.Take(nStart + 1).LastOrDefault(unit => !unit.m_bDeath);
    public float GetHP() => m_kData.m_fHP;
    public float GetHPInit() => m_kData.m_fHPInit;
    public float GetHPPercent() => m_kData.m_fHP / m_kData.m_fHPInit;
    public float GetShieldPoint() => m_kData.m_fShieldPoint;
    public float GetForce() => m_kData.m_fForce;
    public float GetIntel() => m_kData.m_fIntel;
    public int GetLevel() => m_kData.m_nLevel;
    public int GetSkillID() => m_kData.m_nSkillId;
    public int GetRagePoint() => m_kData.nRagePoint;
    public string GetName() => m_kData.m_strName ?? "";
    public string GetCardTexture() => m_kData.m_strBigIcon ?? "";
    public bool GetSelfState(PassiveSkillFxPool.ShowTime st) => m_kData.m_bSelfState[(int)st];

    public void SetForce(float value) => m_kData.m_fForce = value;
    public void SetIntel(float value) => m_kData.m_fIntel = value;
    public void SetSpeed(float value) => m_kData.m_fSpeed = value;
    public void SetRagePoint(int rage) => m_kData.nRagePoint = rage;
    public void ClearSelfState() => Array.Clear(m_kData.m_bSelfState);

    private bool HasBossRow => CSVLevelWarriors.Instance().GetItem(m_nCsvID) is { nBoss: not 0 };

    public void Update(float fDelta)
    {
        if (IsNeutral() || m_kCommander is null)
        {
            return;
        }

        foreach (var unit in m_lsUnits)
        {
            unit.Update(fDelta);
        }

        updateEffect(m_kCommander);
        if (m_fAreaRange > 0)
        {
            SetSkillRangeCircle(!m_bWarriorDead,
                m_eMySide == ESide.SIDE_Blue ? SkillTargetCircle.Color.Blue : SkillTargetCircle.Color.RED, m_fAreaRange);
        }

        _skillTargetCircle.OrNull()?.Transform.Position = GetPos() + (Vector3.UnitY * (m_fAreaRange > 0 ? AreaCircleHeight : 0));
    }

    /// <summary>Sends every soldier to his slot; those that fight set another goal for themselves afterwards.</summary>
    public void UpdateFormationPosition()
    {
        if (m_kFormation is null || m_kCommander is null)
        {
            return;
        }

        m_kFormation.SetCammanderPosAndDir(m_kCommander.GetPos(), m_kCommander.GetDir());
        for (var i = 1; i < m_lsUnits.Count; i++)
        {
            m_lsUnits[i].SetTargetPos(m_kFormation.GetPosG(i));
        }
    }

    public void SetSkillRangeCircle(bool show) => SetSkillRangeCircle(show, SkillTargetCircle.Color.UNKNOWN, 0);

    public void SetSkillRangeCircle(bool show, SkillTargetCircle.Color color, float fRange)
    {
        if (show)
        {
            _skillTargetCircle.OrNull()?.SetColor(color, fRange);
        }

        _skillTargetCircle.OrNull()?.Owner.SetActive(show);
    }

    public void OnMSGFrameChange(int nCurFrame)
    {
        m_nCurFrame = nCurFrame;
        m_kData.m_nLifeRound -= !m_bWarriorDead && m_kData.m_nLifeRound >= 1 ? 1 : 0;
        m_kData.Age(nCurFrame, SYSBattleSystem.Instance().m_nFramesPerSecond);
    }

    public void OnMSGObjectFadeBlack(FadeBlackCtrl.FadeOP op)
    {
        if (op is FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK or FadeBlackCtrl.FadeOP.FS_DARK_TO_NORMAL)
        {
            _inDark = op == FadeBlackCtrl.FadeOP.FS_NORMAL_TO_DARK;
        }
    }

    public void ReleaseResource()
    {
        if (_released)
        {
            return;
        }

        _released = true;
        Scenes.Destroy(_skillTargetCircle.OrNull()?.Owner);
        Scenes.Destroy(m_kSoldireAudio.OrNull()?.Owner);
        m_lsUnits.ForEach(unit => Scenes.Destroy(unit.GetSceneObject()));
        m_lsUnits.Clear();
        Scenes.Destroy(m_kGroupEffect);
        Scenes.Destroy(m_kDestoryEffect);
        (m_kCommander, m_kGroupEffect, m_kDestoryEffect, _skillTargetCircle) = (null, null, null, null);
        m_kAttackMgr.Release();
        MessageHelper.RemoveListener<FadeBlackCtrl.FadeOP>(MessageName.MN_ObjectFadeBlack, OnMSGObjectFadeBlack);
        MessageHelper.RemoveListener<int>(MessageName.MN_BattleFrameChanged, OnMSGFrameChange);
        DebugEx.Log($"warrior {m_nGlobalIndex} is destructed");
    }

    /// <summary>
    /// The tactic's effect goes before a troop that marches.
    /// What it has thrown up settles when the troop halts.
    /// </summary>
    private void updateEffect(Unit commander)
    {
        if (m_kGroupEffect == null)
        {
            return;
        }

        m_kGroupEffect.Transform.Position = commander.GetPos() + (commander.GetDir() * GroupEffectAhead);
        m_kGroupEffect.Transform.Rotation = commander.GetTransform().Rotation;
        showFx(!_inDark && !m_bWarriorDead && !commander.m_bDeath && m_eCurrentAction == eGroupAction.GA_MOVE
            && commander.GetVel() != default);
    }

    private void showFx(bool show)
    {
        if (show != _showsGroupEffect)
        {
            _showsGroupEffect = show;
            (show ? MotorTools.StartParticleEmitters : (Action<SceneObject?>)MotorTools.StopParticleEmitters)(m_kGroupEffect);
        }
    }
}
