using Shared;

namespace Client;

// Skills and rage sets in one shape, for the screens.
public partial class SYSBattleSystem
{
    private readonly Dictionary<int, CSVSkillItem> m_dCSVSkills = [];
    private readonly Dictionary<int, CSVSkillItem> rageSkillCsvSet = [];
    private readonly List<int> m_JianghunSkills = [];
    private readonly List<EPassiveSkill> m_kListTeamBuff = [];

    /// <summary>One part of a skill.</summary>
    public class SkillItem
    {
        public int id;
        public int nIndex;
        public int nTarget;
        public int nExType;
        public int nExCondition;
        public int nWeather;
        public int[] nArrEquipEffectID = new int[CSVSkill.Max_nArrEquipEffectIDIndex + 1];
        public string strFX = "";
        public float fxDelayTime;
        public int nDisplayType;
        public string sExDisplayFontPath = "";
        public float[] fDisplayColor = [];
        public int nType;
        public int nRange;
        public int nLifeRound;
        public float fSpeed;
        public float fBaseCureValue;
        public float fBaseDamageValue1;
        public float fBaseDamageValue2;
        public float fForceEffect;
        public float fIntelligenceEffect;
        public string strBrife = "";
        public string strDesc = "";
        public int nEffectType;
        public int[] nFxType = [];
    }

    /// <summary>A skill with its main and sub part, or a rage set with its skills.</summary>
    public class CSVSkillItem
    {
        public const int max_skill_count = 10;

        public int id;
        public string strName = "";
        public float fNeedMorale;
        public string strBrife = "";
        public string strDesc = "";
        public SkillItem?[] m_arrSkills = new SkillItem?[max_skill_count];
        public SkillType skillType;
    }

    public CSVSkillItem? GetCSVSkill(int nSkillID, SkillType type) => type switch
    {
        SkillType.NormalSkill => m_dCSVSkills.GetValueOrDefault(nSkillID),
        SkillType.RageSkill => rageSkillCsvSet.GetValueOrDefault(nSkillID),
        _ => null,
    };

    public SkillItem? GetSkill(int nSkillID, int nSkillIndex, SkillType type) =>
        nSkillIndex is >= 0 and < CSVSkillItem.max_skill_count ? GetCSVSkill(nSkillID, type)?.m_arrSkills[nSkillIndex] : null;

    public bool IsJianghunSkill(int skill_id) => m_JianghunSkills.Contains(skill_id);

    /// <summary>The kinds of passive skills that act for a whole team.</summary>
    public List<EPassiveSkill> GetTeamBattleBuff() => m_kListTeamBuff;

    private void _initCSVSkills()
    {
        m_dCSVSkills.Clear();
        foreach (var row in CSVSkill.Instance().m_kItems.Values)
        {
            var skill = new CSVSkillItem
            {
                id = row.id,
                strName = row.strName,
                fNeedMorale = row.fNeedMoral,
                strBrife = row.strBrife,
                strDesc = row.strDesc,
            };
            skill.m_arrSkills[0] = row.nMainType == 0 ? null : MainPartOf(row);
            skill.m_arrSkills[1] = row.nSubType == 0 ? null : SubPartOf(row);
            m_dCSVSkills.TryAdd(row.id, skill);
        }

        rageSkillCsvSet.Clear();
        foreach (var row in CSVRageSet.Instance().m_kItems.Values)
        {
            if (!rageSkillCsvSet.TryAdd(row.id, RageSetOf(row)))
            {
                DebugEx.LogError($"id repetition：{row.id}");
            }
        }
    }

    private void InitTeamBattleBuff()
    {
        m_kListTeamBuff.Clear();
        var ofTeams = CSVPassiveSkill.Instance().m_kItems.Values.Where(static row => row.nTeam == 1);
        m_kListTeamBuff.AddRange(ofTeams.Select(static row => (EPassiveSkill)row.nType).Distinct());
    }

    private static SkillItem MainPartOf(CSVSkill.Item row) => new()
    {
        id = row.id,
        nIndex = 0,
        nTarget = row.nMainTarget,
        strFX = row.strMainFX,
        nWeather = row.nWeatherID,
        nArrEquipEffectID = FirstEquipments(row.nArrEquipEffectID),
        nDisplayType = row.nMainDisplayType,
        nType = row.nMainType,
        nRange = row.nMainRange,
        nLifeRound = row.nMainLifeRound,
        fSpeed = row.fMainSpeed,
        fBaseCureValue = row.fMainBaseCureValue,
        fBaseDamageValue1 = row.fMainBaseDamageValue1,
        fBaseDamageValue2 = row.fMainBaseDamageValue2,
        fForceEffect = row.fMainForceEffect,
        fIntelligenceEffect = row.fMainIntelligenceEffect,
        nExType = row.nExType,
        nExCondition = row.nExCondition,
        nEffectType = row.nMainEffectType,
        nFxType = row.nMainFXType,
        fxDelayTime = row.fFxDelayTime,
        sExDisplayFontPath = row.sExDisplayFontPath,
        fDisplayColor = row.nDisPlayColor,
    };

    private static SkillItem SubPartOf(CSVSkill.Item row) => new()
    {
        id = row.id,
        nIndex = 1,
        nTarget = row.nSubTarget,
        strFX = row.strSubFX,
        nWeather = row.nSubWeatherID,
        nArrEquipEffectID = FirstEquipments(row.nArrSubEquipEffectID),
        nDisplayType = row.nSubDisplayType,
        nType = row.nSubType,
        nRange = row.nSubRange,
        nLifeRound = row.nSubLifeRound,
        fSpeed = row.fSubSpeed,
        fBaseCureValue = row.fSubBaseCureValue,
        fBaseDamageValue1 = row.fSubBaseDamageValue1,
        fBaseDamageValue2 = row.fSubBaseDamageValue2,
        fForceEffect = row.fSubForceEffect,
        fIntelligenceEffect = row.fSubIntelligenceEffect,
        nExType = row.nSubExType,
        nEffectType = row.nSubEffectType,
        nFxType = row.nSubFXType,
        fxDelayTime = row.fSubFxDelayTime,
    };

    private static int[] FirstEquipments(int[] ids) =>
        [.. Enumerable.Range(0, CSVSkill.Max_nArrEquipEffectIDIndex + 1).Select(at => ids.ElementAtOrDefault(at))];

    private static CSVSkillItem RageSetOf(CSVRageSet.Item row)
    {
        var set = new CSVSkillItem { id = row.id, strName = row.strName, strDesc = row.strDesc, skillType = SkillType.RageSkill };
        foreach (var (at, id) in row.arrSkill.Take(CSVSkillItem.max_skill_count).Index().Where(static skill => skill.Item != 0))
        {
            if (CSVRageSkill.Instance().GetItem(id) is not { } skill)
            {
                DebugEx.LogError($"no rage skill id:{id}");
                continue;
            }

            set.m_arrSkills[at] = new SkillItem
            {
                id = row.id,
                strFX = skill.strMainFX,
                nFxType = skill.nMainFXType,
                fxDelayTime = skill.fFxDelayTime,
                nDisplayType = skill.nMainDisplayType,
                nType = skill.nMainType,
                nWeather = skill.nWeatherID,
            };
        }

        return set;
    }
}
