using Engine;
using Shared;

namespace Client;

/// <summary>Keeps what skills have laid on each warrior, and shows on him the last of those that still run.</summary>
public class SkillBuffFxManager : Component
{
    public enum SKILLBUFFFX
    {
        SBF_NONE,
        SBF_STRENGTHEN,
        SBF_WEAKEN,
        SBF_FIRE,
        SBF_POISON,
        SBF_HOT,
        SPF_SHIELDPOINT,
        SPF_VULNERABLE,
        SBF_COUNT,
    }

    private static readonly string[] m_kSkillBuffFxNames =
    [
        "", "Battlefield/skillfxStrengthenState_Prefab", "Battlefield/skillfxWeakenState_Prefab",
        "Battlefield/skillfxFireState_Prefab", "Battlefield/skillfxPoisonState_Prefab", "Battlefield/skillfxCureState_Prefab",
        "Battlefield/SkillfxShieldPointState_Prefab", "Battlefield/SkillfxVulnerableState_Prefab",
    ];

    private static readonly Dictionary<SKILLTEXT, SKILLBUFFFX> m_kSkillTextToFx = new()
    {
        [SKILLTEXT.ST_QIANGHUA] = SKILLBUFFFX.SBF_STRENGTHEN,
        [SKILLTEXT.ST_RUOHUA] = SKILLBUFFFX.SBF_WEAKEN,
        [SKILLTEXT.ST_HUIFU] = SKILLBUFFFX.SBF_HOT,
        [SKILLTEXT.ST_HUOJI] = SKILLBUFFFX.SBF_FIRE,
        [SKILLTEXT.ST_HAOLING] = SKILLBUFFFX.SBF_STRENGTHEN,
        [SKILLTEXT.ST_QIANGHUA_SUPER] = SKILLBUFFFX.SBF_STRENGTHEN,
        [SKILLTEXT.ST_DUJI] = SKILLBUFFFX.SBF_POISON,
        [SKILLTEXT.ST_SHIELDPOINT] = SKILLBUFFFX.SPF_SHIELDPOINT,
        [SKILLTEXT.ST_VULNERABLE] = SKILLBUFFFX.SPF_VULNERABLE,
    };

    private readonly Dictionary<int, List<SkillBuffState>> m_kWarriorsSkillBuffState = [];
    private readonly Dictionary<int, (SKILLBUFFFX Kind, SceneObject Effect)> m_kWarriorsFxState = [];
    private readonly EffectStock m_kFxPool = new("BuffFxRoot");

    /// <summary>What is to be seen on a warrior.</summary>
    public SKILLBUFFFX ShownOn(int nWarriorId) => m_kWarriorsFxState.GetValueOrDefault(nWarriorId).Kind;

    public void AddWarriorSkillBuff(int nWarriorId, int nLifeRound, SKILLTEXT eType, int skillID, int skillIndex) =>
        AddWarriorSkillBuffEx(nWarriorId, nLifeRound, eType, skillID, skillIndex, SkillType.NormalSkill);

    /// <summary>It shows from the next round on.</summary>
    public void AddWarriorSkillBuffEx(
        int nWarriorId, int nLifeRound, SKILLTEXT eType, int skillID, int skillIndex, SkillType skilltype)
    {
        m_kWarriorsSkillBuffState.TryAdd(nWarriorId, []);
        m_kWarriorsSkillBuffState[nWarriorId].Add(
            new(m_kSkillTextToFx.GetValueOrDefault(eType), skillID, skillIndex, skilltype) { Left = nLifeRound });
    }

    public void RemoveWarriorSkillBuff(int nWarriorId)
    {
        m_kWarriorsSkillBuffState.Remove(nWarriorId);
        Show(nWarriorId, SKILLBUFFFX.SBF_NONE);
    }

    public void OnMSGBattleFrameChanged(int nCurFrame) => UpdateRound();

    public void UpdateRound()
    {
        foreach (var (gid, buffs) in m_kWarriorsSkillBuffState)
        {
            buffs.RemoveAll(buff => --buff.Left < 0);
            var last = buffs.LastOrDefault();
            Show(gid, last?.m_eType ?? SKILLBUFFFX.SBF_NONE);
            if (last?.m_eType == SKILLBUFFFX.SPF_SHIELDPOINT && !(Battlefield.Find(gid)?.GetShieldPoint() > 0))
            {
                last.Left = -1;
            }
        }
    }

    /// <summary>For the developers' overlay.</summary>
    public string GetWarrirorsBuffStateDebug(int nID)
    {
        var listed = m_kWarriorsSkillBuffState.GetValueOrDefault(nID, []).GroupBy(buff => (buff.m_nSkillID, buff.m_nSkillIndex))
            .Where(same => same.First().Name is not null)
            .Select(same => $"[{same.First().Name} | {same.Key.m_nSkillIndex} [00FF00]{same.Max(buff => buff.Left)}[-]] ");
        return "[FF0000]Buffs:[-]" + string.Concat(listed);
    }

    protected override void OnCreated() => this.Listen<int>(MessageName.MN_BattleFrameChanged, OnMSGBattleFrameChanged);

    protected override void OnEveryFrame()
    {
        foreach (var (gid, shown) in m_kWarriorsFxState)
        {
            shown.Effect.Transform.Position = Battlefield.Find(gid)?.GetPos() ?? shown.Effect.Transform.Position;
        }
    }

    protected override void OnDestroyed() => m_kFxPool.DestroyAll();

    private void Show(int gid, SKILLBUFFFX kind)
    {
        if (ShownOn(gid) == kind)
        {
            return;
        }

        if (m_kWarriorsFxState.Remove(gid, out var old))
        {
            old.Effect.OrNull()?.SetActive(false);
        }

        if (Battlefield.Find(gid) is { m_bWarriorDead: false } warrior
            && m_kFxPool.Free(m_kSkillBuffFxNames[(int)kind]) is { } effect)
        {
            m_kWarriorsFxState[gid] = (kind, effect);
            effect.Transform.Position = warrior.GetPos();
            effect.SetActive(true);
        }
    }

    private sealed record SkillBuffState(SKILLBUFFFX m_eType, int m_nSkillID, int m_nSkillIndex, SkillType m_SkillType)
    {
        /// <summary>Rounds; it is over below 0.</summary>
        public int Left { get; set; }

        public string? Name =>
            m_SkillType == SkillType.RageSkill
                ? CSVRageSet.Instance().GetItem(m_nSkillID)?.strName
                : CSVSkill.Instance().GetItem(m_nSkillID)?.strName;
    }
}
