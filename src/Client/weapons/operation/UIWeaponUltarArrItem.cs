using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One of a weapon's passive skills. Where the layout has a price, it can be raised.</summary>
public class UIWeaponUltarArrItem : Component
{
    [Layout] public UICardPassiveSkillItem m_kPassiveSkillItem;
    [Layout] public UILabel m_kSkillName;
    [Layout] public UILabel m_kLevel;
    [Layout(Optional = true)] public UILabel? m_kSkillDec;
    [Layout(Optional = true)] public UISlider? m_kExpBar;
    [Layout(Optional = true)] public UILabel? m_kLabExp;
    [Layout(Optional = true)] public UICost? m_kLabCost;
    [Layout(Optional = true)] public SceneObject? m_kUpGrade;

    private MagicWeapon? m_kWeapon;
    private int m_nIndex = -1;

    private PassiveProgress? Passive => m_kWeapon is null ? null : WeaponPassives.Progress(m_kWeapon.Record, m_nIndex);

    /// <summary>Shows as many rows as the weapon has skills.</summary>
    public static void Fill(UIWeaponUltarArrItem[] rows, MagicWeapon weapon)
    {
        foreach (var (slot, row) in rows.Index())
        {
            row.SetData(slot < weapon.GetPassiveSkillCount() ? weapon : null, slot);
        }
    }

    public void SetData(MagicWeapon? kWeapon, int nIndex)
    {
        (m_kWeapon, m_nIndex) = (kWeapon, nIndex);
        Owner.SetActive(kWeapon is not null);
        if (Passive is not { } passive)
        {
            return;
        }

        m_kSkillName.text = $"[ffd700]{passive.Skill.NameOfAllLevels}[-]";
        m_kPassiveSkillItem.SetSkillID(passive.Skill.id);
        m_kLevel.text = StringHelper.Level(passive.Level) + (passive.IsFull ? ConstString.Lan("Weapon_Full") : "");
        m_kSkillDec.OrNull()?.text = passive.Skill.strDesc;
        m_kUpGrade.OrNull()?.SetActive(!passive.IsFull);
        if (m_kExpBar != null)
        {
            // What has been gained towards the next level, and before the first gain what the skill does.
            var isOnItsWay = passive.Gained != 0 && !passive.IsFull;
            m_kExpBar.Owner.SetActive(isOnItsWay);
            m_kSkillDec.OrNull()?.Owner.SetActive(!isOnItsWay);
            m_kExpBar.value = isOnItsWay ? (float)passive.Gained / passive.Span : 0;
            m_kLabExp.OrNull()?.text = $"{passive.Gained:N0}/{passive.Span:N0}";
        }

        ShowCost();
    }

    /// <summary>Asks first, since souls go with the experience.</summary>
    public void OnClickUpgrade()
    {
        if (Passive is { } passive && WeaponPrices.Fusing(passive) is [var experience, var souls]
            && UICost.CanPay(experience, souls))
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.LanFormat("UI_Weapon_Fuse_Tip01", souls.Count, experience.Count),
                () => SYSMagicWeapon.Instance().Upgrade(m_kWeapon!.Guid, m_nIndex), null);
        }
    }

    protected void OnShowSkillDesc()
    {
        if (Passive is { } passive)
        {
            UIManager.Instance().ShowTip(false, false)?.Get<UITip>()
                ?.SetCommonText(SYSInfoSystem.Instance().GetPassiveSkillDesc(passive.Skill.id, null), false);
        }
    }

    protected override void OnFirstFrame() =>
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_Base_Assets), ShowCost);

    private void ShowCost()
    {
        if (m_kLabCost != null && Passive is { } passive)
        {
            var price = WeaponPrices.Fusing(passive)[0];
            if (passive.IsFull)
            {
                m_kLabCost.ShowNone(price);
            }
            else
            {
                m_kLabCost.ShowNeed((int)price.Kind, price.Parameter, price.Count);
            }
        }
    }
}
