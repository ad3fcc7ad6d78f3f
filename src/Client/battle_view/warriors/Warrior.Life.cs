using Engine;

namespace Client;

/// <summary>
/// Losses and cures. Every unit carries an equal share of the troop's life,
/// and they fall from the last to the commander.
/// </summary>
public partial class Warrior
{
    private const string Pennant = "zzgf_qi";

    private int m_nCurFrame;
    private float m_fHPPerSoldire;

    public void CaculateHpPerSoldire()
    {
        if (m_kData.m_nLevel > 0 && m_lsUnits.Count > 0)
        {
            m_fHPPerSoldire = m_kData.m_fHP / m_lsUnits.Count;
        }
    }

    /// <param name="bOnce">Shown by itself, and not gathered with the blows of a second.</param>
    public void HpChangeDecrese(float fChange, EDamageType eType, bool bOnce, bool isCDamageChanged)
    {
        var damage = MathF.Abs(fChange);
        var absorbed = MathF.Min(damage, m_kData.m_fShieldPoint);
        m_kData.m_fShieldPoint -= absorbed;
        m_kData.m_fHP -= damage - absorbed;
        SomeBodyDeath();

        var shown = CSVUtility.GetDamageNumShowType(eType);
        if (shown is ESkillUIEffectType.SUI_NoramlAttack or ESkillUIEffectType.SUI_Skill or ESkillUIEffectType.SUI_RageSkill)
        {
            Note(PassiveSkillFxPool.ShowTime.BeHurted);
            Note(shown == ESkillUIEffectType.SUI_NoramlAttack
                ? PassiveSkillFxPool.ShowTime.GetPhysicalDamage
                : PassiveSkillFxPool.ShowTime.GetMagicDamage);
        }

        if (m_kData.GetDamageData(shown, bOnce) is { } sum)
        {
            sum.fDamage += damage;
            sum.SetCDamageChanged(isCDamageChanged);
            sum.Open(m_nCurFrame);
            sum.nStartFrame += damage == 0 ? 1 : 0;
        }
    }

    /// <summary>The fallen stay fallen.</summary>
    public void HpChangeIncrease(float fChange, bool bOnce)
    {
        if (fChange < 0)
        {
            DebugEx.LogError("HpChageIncrease can't accept a nagtive value ");
        }

        m_kData.m_fHP += MathF.Abs(fChange);
        if (m_kData.GetCureData(bOnce) is { } sum)
        {
            sum.fCure += MathF.Abs(fChange);
            sum.Open(m_nCurFrame);
        }

        CaculateHpPerSoldire();
    }

    /// <summary>A shield is granted, or with a negative value it expires.</summary>
    public void ChangeTotalSheildPoint(float value)
    {
        m_kData.m_fTotalShieldPoint = MathF.Max(0, m_kData.m_fTotalShieldPoint + value);
        m_kData.m_fShieldPoint = value >= 0
            ? m_kData.m_fShieldPoint + value
            : MathF.Min(m_kData.m_fShieldPoint, m_kData.m_fTotalShieldPoint);
    }

    public void SetAllDeath()
    {
        showFx(false);
        if (Battlefield.Current.OrNull() is { } field)
        {
            field.GetFxPool()?.RemoveWarriorFx(m_nGlobalIndex);
            field.GetSkillBuffFxManager()?.RemoveWarriorSkillBuff(m_nGlobalIndex);
            field.GetUIHPMgr()?.SetInUse(m_nGlobalIndex, false);
        }

        m_bWarriorDead = true;
    }

    /// <summary>A creature breaks down in smoke.</summary>
    public void PlayDestroyEffect()
    {
        if (m_kDestoryEffect == null)
        {
            return;
        }

        m_kDestoryEffect.Transform.Position = GetPos();
        m_kDestoryEffect.SetActive(true);
        MotorTools.ReplayAnimation(m_kDestoryEffect);
        foreach (var unit in m_lsUnits)
        {
            unit.Pause();
            unit.PlayAnim("die", false, false);
            MotorTools.FindRecursive(unit.GetSceneObject(), Pennant).OrNull()?.SetActive(false);
        }
    }

    private void SomeBodyDeath()
    {
        var living = m_kData.m_fHP <= 0 ? 0
            : m_fHPPerSoldire > 0 ? MathF.Ceiling(m_kData.m_fHP / m_fHPPerSoldire)
            : m_lsUnits.Count;
        for (var i = m_lsUnits.Count - 1; i >= living; i--)
        {
            if (!m_lsUnits[i].m_bDeath)
            {
                m_lsUnits[i].SetDeath();
                MessageHelper.Broadcast(MessageName.MN_SoldireDead, m_nGlobalIndex, i);
            }
        }
    }
}
