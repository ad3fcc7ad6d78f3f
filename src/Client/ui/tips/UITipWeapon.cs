using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A magic weapon with its values, skills, smelted attributes and what it does for particular generals.</summary>
public class UITipWeapon : Component
{
    private const int Max_Quality_Count = 5;

    /// <summary>Where the smelted attributes stand, by the number of skills above them.</summary>
    private static readonly float[] m_kPosListY = [-65, -95, -120, -150];

    private static readonly string[] _abilities = ["Force", "Intelligence", "Strength"];

    [Layout] public UIPicture m_kTypeIcon;
    [Layout] public UILabel m_kName;
    [Layout] public List<SceneObject> m_kStarList = [];
    [Layout] public UILabel m_kWuli;
    [Layout] public UILabel m_kZhili;
    [Layout] public UILabel m_kBingli;
    [Layout] public List<UILabel> m_kSkillName = [];
    [Layout] public SceneObject m_kSmeltObj;
    [Layout] public UILabel m_kLabelSmelt;
    [Layout] public SceneObject m_kExclusiveObj;
    [Layout] public UILabel m_kLabelkExclusive;
    [Layout] public SceneObject m_kBg;
    [Layout] public SceneObject m_kBgShadow;
    [Layout] public SceneObject m_kObjMainUI;

    private UIMagicWeapon? m_kIconWeapon;
    private int m_nSkillCount;
    private MagicWeapon? m_kWeapon;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    public void SetTipWeapon(MagicWeapon? kWeapon)
    {
        m_kWeapon = kWeapon;
        if (kWeapon is not null)
        {
            Owner.SetActive(true);
            InitUI();
        }
    }

    public void InitUI()
    {
        var weapon = m_kWeapon!;
        ShowIcon(weapon);
        m_kExclusiveObj.SetActive(false);
        refreshType(weapon.GetWeaponType());
        for (var i = 0; i < Max_Quality_Count; i++)
        {
            m_kStarList[i].SetActive(i < weapon.GetQuality());
        }

        if (CSVMagicWeapon.Instance().GetItem(weapon.CsvID) is not { } row)
        {
            return;
        }

        ShowAbilities(weapon, row);
        m_nSkillCount = weapon.GetPassiveSkillCount();
        if (!Weapons.CalcWeaponAttrLev(weapon, out var levels) || !ShowSkills(weapon, row, levels))
        {
            return;
        }

        m_kSmeltObj.Transform.LocalPosition = new Vector3(0, m_kPosListY[Math.Min(m_nSkillCount, m_kPosListY.Length - 1)], 0);
        updateSmelt();
        if (!m_kSmeltObj.Active)
        {
            m_kExclusiveObj.Transform.LocalPosition = m_kSmeltObj.Transform.LocalPosition;
            updateExclusive();
        }
    }

    public void refreshType(int type) => RenderUtility.LoadUITextureColored(m_kTypeIcon, Weapons.GetTypeIcon(type), true);

    public void updateSmelt()
    {
        var attributes = m_kWeapon!.m_smeltAttrs.m_arr_value_list;
        m_kSmeltObj.SetActive(attributes.Count > 0);
        var text = "";
        foreach (var attribute in attributes)
        {
            if (CSVMagicWeaponSmeltAttr.Instance().GetItem(attribute.m_key) is not { } row)
            {
                return;
            }

            var heading = row.nType switch { 1 => "UI_Weapon_SmeltType01", 2 => "UI_Weapon_SmeltType02", _ => null };
            text += heading is null ? "" : $"[ffe07a]{ConstString.Lan(heading)}{ConstString.Lan("Colon")}[-]";
            text += string.Format(CultureInfo.CurrentCulture, row.strDesc,
                $"[ffe07a]{Weapons.FormatAttrValue(attribute.m_key, attribute.m_value)}[-]") + "\n";
        }

        if (attributes.Count > 0)
        {
            m_kLabelSmelt.text = text;
        }
    }

    public void updateExclusive()
    {
        var row = CSVMagicWeaponFormula.Instance().GetItem(m_kWeapon!.FormulaID);
        m_kExclusiveObj.SetActive(row is not null);
        if (row is null)
        {
            m_kBg.Get<UIWidget>()!.height -= 160;
            m_kBgShadow.Get<UIWidget>()!.height -= 160;
            return;
        }

        m_kLabelkExclusive.text = string.Concat(WeaponTexts.Bearers(row).Select(static bearer =>
            $"[ffe07a]{bearer.General.strName}{ConstString.Lan("Colon")}[-]"
            + $"{ConstString.Lan("MilitaryProperty")} + {bearer.Values}"
            + (bearer.Talent is null ? "\n" : $"{ConstString.Lan("UI_Tip_And")}{bearer.Talent} + {bearer.Levels}\n")));
    }

    private void ShowIcon(MagicWeapon weapon)
    {
        if (m_kIconWeapon == null)
        {
            m_kIconWeapon = Weapons.GetUIWeaponIcon();
            UIManager.Instance().AddChild(m_kObjMainUI, m_kIconWeapon.OrNull()?.Owner);
        }

        if (m_kIconWeapon != null)
        {
            m_kIconWeapon.Transform.LocalPosition = new Vector3(-110, 208, 0);
            m_kIconWeapon.SetWeapon(weapon, 0);
            m_kIconWeapon.Owner.SetActive(true);
        }
    }

    private void ShowAbilities(MagicWeapon weapon, CSVMagicWeapon.Item row)
    {
        var chief = weapon.IsForeign ? SYSCardSystem.INVALID_GUID
            : SYSBuduiSystem.Instance().GetChiefGUID(Weapons.GetMagicWeaponPosition(weapon.Guid, false), EBattleType.EBT_None, 0);
        var wielder = SYSCardSystem.Instance().FindOneCard(chief);
        Weapons.GetAddAttrsWithOutEnhance(wielder?.GetCsvId() ?? 0, weapon.FormulaID, out var forWielder, out _, out _);
        Weapons.GetBaseAttrMax(row.nAttrLootID, out var force, out var intelligence, out var troops);
        int[] highest = [force, intelligence, troops];
        var bonuses = Enumerable.Range(1, 3).Select(ability => Bonus(weapon, ability)).ToArray();
        var hasBonus = bonuses.Sum() >= 1;
        m_kName.text = hasBonus ? WeaponTexts.Title(weapon) : weapon.GetName() ?? "";
        UILabel[] labels = [m_kWuli, m_kZhili, m_kBingli];
        for (var i = 0; i < labels.Length; i++)
        {
            var value = $"{weapon.GetBaseAttr(i) + (int)forWielder:N0}";
            if (weapon.GetBaseAttr(i) >= highest[i])
            {
                value = UT_UIHelper.AddColor(value, "[FF8C00]", false);
            }

            labels[i].text =
                $"[fedc6f]{ConstString.Lan(_abilities[i])}[-] + {value}{(hasBonus ? $"[00ff00] ( +{bonuses[i]} )[-]" : "")}";
        }
    }

    private static int Bonus(MagicWeapon weapon, int ability)
    {
        var type = weapon.GetWeaponType();
        var bonus = Weapons.GetEnhanceSingleAttr(type, ability, weapon.GetEnhanceLev())
            + WeaponAbilities.Smelting(weapon.Record)[ability - 1] + weapon.GetSpiritAttr(ability - 1);
        bonus += weapon.isAwake ? Weapons.WeaponAwakeAttr((EEquipType)type).At(ability - 1) : 0;
        return bonus + (weapon.nStrengthenLevel > 0
            ? Weapons.WeaponStrengthenAttr(weapon.nStrengthenLevel, (EEquipType)type).At(ability - 1)
            : 0);
    }

    private bool ShowSkills(MagicWeapon weapon, CSVMagicWeapon.Item row, int[] levels)
    {
        m_kSkillName.ForEach(static label => label.Owner.SetActive(false));
        for (var i = 0; i < Math.Min(m_nSkillCount, m_kSkillName.Count); i++)
        {
            if (Weapons.GetSkill(weapon.GetUltraAttr(i), levels[i]) is not { } skill)
            {
                return false;
            }

            var isHighest = levels[i] >= (skill.nPassive != 0 ? row.nPassiveMaxLev : row.nAttrMaxLev);
            m_kSkillName[i].text = $"[fedc6f]{skill.NameOfAllLevels}[-] {StringHelper.Level(levels[i])}{(isHighest ? " [00ff00]Max[-]" : "")}";
            m_kSkillName[i].Owner.SetActive(true);
        }

        return true;
    }
}
