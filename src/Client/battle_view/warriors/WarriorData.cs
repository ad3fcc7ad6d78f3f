using Shared;

namespace Client;

/// <summary>
/// A warrior's values while a battle is shown. Changes reach his bar by counters: the writer raises one, and the bar shows the
/// value when the counter differs from what it saw last.
/// </summary>
public class WarriorData
{
    public float m_fHPInit { get; set; } = -1;
    public float m_fHP { get; set; } = 5;
    public float m_fShieldPoint { get; set; }

    /// <summary>All that was granted and hasn't expired.</summary>
    public float m_fTotalShieldPoint { get; set; }
    public float m_fForce { get; set; }
    public float m_fIntel { get; set; }
    public float m_fSpeed { get; set; }
    public EMiliType m_eMiliType { get; set; }
    public int m_nZhanfa { get; set; }
    public string? m_strName { get; set; }
    public string? m_strBigIcon { get; set; }
    public int m_nSkillId { get; set; }
    public int m_nAdvLevel { get; set; }
    public int m_nLevel { get; set; }

    public int nSkinID;

    /// <summary>What is left of a creature's life.</summary>
    public int m_nLifeRound;
    public int m_nJoinRound;
    public int m_nController;
    public int nRagePoint;
    public int m_nRagePointChange;
    public int m_nRagePointChangeDirtyFlag;
    public float m_fForceChange;
    public int m_nForceChangeDirtyFlag;
    public float m_fIntelligenceChange;
    public int m_nIntelligenceChangeDirtyFlag;
    public float m_fRageDamageChange;
    public int m_nRageDamageChangeType;
    public int m_nRageDamageChangeDirtyFlag;
    public float m_fJiangLiChange;
    public int m_nJiangLiChangeDirtyFlag;
    public float m_fRageCriChange;
    public int m_nRageCriChangeType;
    public int m_nRageCriChangeDirtyFlag;

    /// <summary>The next number is a critical hit; the bar clears it.</summary>
    public bool m_bCritDamage;

    /// <summary>A parry waits to be shown; the bar clears it.</summary>
    public bool m_bChidun;

    /// <summary>What happened to the warrior in this round, by <see cref="PassiveSkillFxPool.ShowTime"/>.</summary>
    public readonly bool[] m_bSelfState = new bool[(int)PassiveSkillFxPool.ShowTime.Count];

    public readonly Dictionary<ESkillUIEffectType, List<DamageData>> m_DamageData =
        Enum.GetValues<ESkillUIEffectType>().ToDictionary(type => type,
            type => new List<DamageData> { new(type, true), new(type, false) });

    public readonly List<CureData> m_CureData = [new(true), new(false)];

    public DamageData? GetDamageData(ESkillUIEffectType uiType, bool bOnce) =>
        m_DamageData.GetValueOrDefault(uiType)?.Find(sum => sum.bOnce == bOnce);

    public CureData? GetCureData(bool bOnce) => m_CureData.Find(sum => sum.bOnce == bOnce);

    /// <summary>Single amounts are due in the next battle frame, the others when they have gathered for a second.</summary>
    public void Age(int frame, int framesPerSecond)
    {
        foreach (var sums in m_DamageData.Values)
        {
            foreach (var sum in sums)
            {
                if (sum.bOnce)
                {
                    sum.nDirty += sum.nStartFrame >= 1 && sum.fDamage != 0 ? 1 : 0;
                }
                else
                {
                    sum.CloseAfter(framesPerSecond, frame);
                }
            }
        }

        m_CureData.ForEach(sum => sum.CloseAfter(sum.bOnce ? 0 : framesPerSecond, frame));
    }

    /// <summary>Amounts that are shown as one number.</summary>
    public abstract class Sum(bool once, int idle)
    {
        public readonly bool bOnce = once;

        /// <summary>Below 1 while nothing gathers.</summary>
        public int nStartFrame = idle;
        public int nDirty;

        public void Open(int frame) => nStartFrame = nStartFrame < 1 ? frame : nStartFrame;

        public void CloseAfter(int frames, int frame)
        {
            if (nStartFrame >= 1 && frame - nStartFrame >= frames)
            {
                (nStartFrame, nDirty) = (-1, nDirty + 1);
            }
        }
    }

    public class DamageData(ESkillUIEffectType type, bool once) : Sum(once, -1)
    {
        public readonly ESkillUIEffectType eType = type;
        public float fDamage;
        public bool bCDamageChanged;

        public void SetCDamageChanged(bool isCDamageChanged) => bCDamageChanged = isCDamageChanged;
    }

    public class CureData(bool once) : Sum(once, 0)
    {
        public float fCure;
    }
}
