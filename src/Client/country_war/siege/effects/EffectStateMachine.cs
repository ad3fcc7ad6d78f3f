using System.Numerics;
using Engine;
using Shared;
using TVG;
using static Client.EffectStateID;

namespace Client;

/// <summary>The effects of a siege's troop: each state has its own.</summary>
public class EffectStateMachine
{
    private const string Stone = "Fx/Guozhan/Fx_TouShi_Trail_01";
    private const float StoneFlies = 1.25f;

    public CupCountryBattleWarrior? m_warrior;
    public CupCountryFuryWarrior? m_furyWarrior;
    public CCWarriorData? m_warriorData;
    public Dictionary<EffectStateID, EffectState> m_effectStates = [];
    public EffectStateID m_curState;
    public EffectParam? m_effectParam;

    public void Init(CCWarriorData warriorData, CupCountryFuryWarrior warrior, EffectParam? param)
    {
        m_furyWarrior = warrior;
        Build(warriorData, param);
    }

    public void Init(CCWarriorData warriorData, CupCountryBattleWarrior warrior, EffectParam? param)
    {
        m_warrior = warrior;
        Build(warriorData, param);
    }

    /// <summary>A wall that is hit again shows it again.</summary>
    public void OnTriggerState(EffectStateID state)
    {
        if (state != m_curState || state == ES_Broken_Lv1)
        {
            OnExitState(m_curState);
            OnEnterState(state);
        }
    }

    public void OnEnterState(EffectStateID state)
    {
        m_curState = state;
        Current?.Start();
    }

    public void OnExitState(EffectStateID state) => m_effectStates.GetValueOrDefault(state)?.Finish();

    public void TriggerStart() => Current?.TriggerStart();

    public void Update(float dTime) => Current?.Update(dTime);

    public void AttachTo(Transform? trm) => Current?.AttachTo(trm);

    /// <summary>Shots always know the latest target, even while the troop does something else.</summary>
    public void SetSrcDst(Transform? src, Vector3 dst, Bounds dstBound)
    {
        Current?.SetSrcDst(src, dst, dstBound);
        m_effectStates.GetValueOrDefault(ES_Long_Dist_Attack)?.SetSrcDst(src, dst, dstBound);
    }

    public void Start() => Each(static state => state.Start());

    public void Finish() => Each(static state => state.Finish());

    public void Fini() => Each(static state => state.Fini());

    public void PauseAll() => Each(static state => state.Pause());

    private EffectState? Current => m_effectStates.GetValueOrDefault(m_curState);

    private void Each(Action<EffectState> act)
    {
        foreach (var state in m_effectStates.Values)
        {
            act(state);
        }
    }

    private void Build(CCWarriorData data, EffectParam? param)
    {
        (m_warriorData, m_effectParam, m_effectStates) = (data, param, []);
        switch (data.m_eMiliType)
        {
            case CCMiliType.CC_DllMT_QiangBing:
                _Init_For_Qiangbing(data);
                break;
            case CCMiliType.CC_DllMT_GongBing:
                _Init_For_Gongbing();
                break;
            case CCMiliType.CC_DLLMT_Toushi:
                _Init_For_Toushiche();
                break;
            case CCMiliType.CC_DllMT_Wall:
                Add(ES_Broken_Lv1, new ModelEffect("Fx/Guozhan/Fx_Wall_broken", 5, false));
                break;
        }

        Each(static state => state.Init());
    }

    private void _Init_For_Qiangbing(CCWarriorData data)
    {
        if (data is { m_eSide: ESide.SIDE_Blue, m_kSpawnPoint.Y: > CupCountryConfig.OnWall })
        {
            Add(ES_Long_Dist_Attack, new ModelEffect("Fx/Guozhan/Fx_Gz_TouShi_001", 1.5f, true));
        }
    }

    private void _Init_For_Gongbing()
    {
        if ((m_warrior?.GetUnitGroup() ?? m_furyWarrior?.GetUnitGroup()) is { } archers
            && CupCountryInstance.Instance().BattleField.OrNull() is { } field)
        {
            Add(ES_Long_Dist_Attack, new ArcherEffect(field.m_archerCurve, field.m_archerDuration, field.m_archerRandom, archers)
            {
                m_eClr = BattlefieldArrowPool.eArrowColor.AC_All,
            });
        }
    }

    private void _Init_For_Toushiche()
    {
        var stone = new BulletEffect(Stone, StoneFlies, true)
        {
            m_yScale = m_effectParam?._curveScale ?? 1,
            m_cameraFollow = m_effectParam?._bulletFollowCamera ?? false,
            m_wallDecal = Hidden("Fx/Guozhan/Fx_TouShi_Hit_002_01"),
            m_groundDecal = Hidden("Fx/Guozhan/Fx_TouShi_Hit_001"),
        };
        stone.m_kArriveEvent += m_warrior is { } troop ? troop.OnBulletHit : m_furyWarrior!.OnBulletHit;
        Add(ES_Long_Dist_Attack, stone);
        Add(ES_Move, new ModelEffect("Fx/Guozhan/Fx_QX_MoveTrail_001", 10000, false));
    }

    private void Add(EffectStateID state, EffectBase effect)
    {
        m_effectStates.TryAdd(state, new EffectState());
        m_effectStates[state].m_effects.Add(effect);
    }

    internal static SceneObject? Hidden(string res)
    {
        var made = ResourceMgr.SyncLoadResource(res, true, false);
        made?.SetActive(false);
        return made;
    }
}
