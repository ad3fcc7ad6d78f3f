using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One magic weapon: an icon, or with a name label a whole row of a list.</summary>
public class UIMagicWeapon : UIDragBaseItem
{
    public const int Max_Quality_Count = 5;
    public const int Max_Spirit_Count = 3;

    private const int LowGlowFrom = 7;
    private const int HighGlowFrom = 12;

    private static readonly string[] _abilityNames = ["Force", "Intelligence", "Strength"];

    [Layout] public UIPicture m_kIcon;
    [Layout] public UIPicture m_kQualityBG;
    [Layout] public SceneObject m_kShowObj;
    [Layout] public SceneObject m_kFxRoot;
    [Layout] public UIPicture m_kFormulaIcon;
    [Layout(Optional = true)] public SceneObject? m_kEmptyObj;
    [Layout(Optional = true)] public UIPrompt? m_kPrompt;
    [Layout(Optional = true)] public SceneObject? m_kTexLock;
    [Layout(Optional = true)] public SceneObject? m_kTexDecompose;
    [Layout(Optional = true)] public UILabel? m_kName;
    [Layout(Optional = true)] public UIPicture? m_kTypeBG;
    [Layout(Optional = true)] public UILabel? m_kZhanli;
    [Layout(Optional = true)] public SceneObject? m_kEquipIcon;
    [Layout(Optional = true)] public SceneObject? m_CurEquipIcon;
    [Layout(Optional = true)] public SceneObject? m_kHighlight;
    [Layout(Optional = true)] public SceneObject[] m_kStar = [];
    [Layout(Optional = true)] public UIPicture[] m_kSpirit = [];
    [Layout(Optional = true)] public UILabel[] m_kUltraAttrs = [];

    private MagicWeapon? m_kMagicWeapon;
    private bool m_bChangeRole = true;
    private float m_nZhanli;
    private List<string> m_kListPassiveSkillDes = [];
    private (string? Path, SceneObject? Effect) _glow;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    /// <summary>The row of CSVMagicWeaponSpirit of a spirit that the player holds.</summary>
    public static CSVMagicWeaponSpirit.Item? SpiritRow(int spirit)
    {
        var id = Convert.ToInt32(
            ScriptMgr.Instance().CallScript("GetSpiritDataCsvId", spirit)?.FirstOrDefault(), CultureInfo.InvariantCulture);
        var row = CSVMagicWeaponSpirit.Instance().GetItem(id);
        if (row is null && id != 0)
        {
            EngineLog.Error($"CSVMagicWeaponSpirit没有器灵id------{id}");
        }

        return row;
    }

    public void SetWeapon(MagicWeapon? weapon, int index)
    {
        m_kMagicWeapon = weapon;
        m_kShowObj.SetActive(weapon is { CsvID: not 0 });
        m_kEmptyObj.OrNull()?.SetActive(weapon is not { CsvID: not 0 });
        if (weapon is not { CsvID: not 0 })
        {
            return;
        }

        ShowGlow(weapon);
        m_kTexLock.OrNull()?.SetActive(weapon.GetLockState());
        m_kTexDecompose.OrNull()?.SetActive(weapon.GetDescomposeState());
        ShowPicture(PictureOf(weapon), weapon.GetQuality());
        if (m_kName != null)
        {
            m_kName.text = weapon.GetName() + (weapon.GetEnhanceLev() > 0 ? $" [ffd700]+{weapon.GetEnhanceLev()}[-]" : "");
            ShowRank(weapon);
            ShowRow(weapon);
        }
    }

    public void SetWeaponByGuid(int guid) => SetWeapon(Weapons.GetMagicWeapon(guid), 0);

    public void SetWeaponCsvID(int csvId) =>
        SetWeapon(new MagicWeapon(0, csvId, 0, false, false, false, 0, 0, 0, false, null), 0);

    /// <summary>The picture of what a formula makes.</summary>
    public void SetFormula(int formulaID, bool awake)
    {
        if (CSVMagicWeaponFormula.Instance().GetItem(formulaID) is { } formula)
        {
            m_kShowObj.SetActive(true);
            ShowPicture(awake ? formula.strAwakeSprite : formula.strSprite,
                CSVMagicWeapon.Instance().GetItem(formula.nTarCsvID)?.nQuality ?? formula.nQuality);
        }
    }

    public MagicWeapon? GetWeapon() => m_kMagicWeapon;

    public float GetZhanli() => m_nZhanli;

    public List<string> GetSkillDesc() => m_kListPassiveSkillDes;

    /// <summary>None for the weapon's own name.</summary>
    public void SetName(string? name) => m_kName.OrNull()?.text = name ?? m_kMagicWeapon?.GetName() ?? "";

    /// <summary>A marker with a number.</summary>
    public void SetPrompt(int count) => m_kPrompt.OrNull()?.SetData(count);

    public void SetPrompt(bool show) => m_kPrompt.OrNull()?.Owner.SetActive(show);

    /// <summary>"Force + " for 0, and so on.</summary>
    public string GetBaseAttrString(int index) =>
        (index is >= 0 and < MagicWeapon.MW_ATTR_MAX ? ConstString.Lan(_abilityNames[index], true) : "") + " + ";

    public void SetSelected(bool selected) => OnDragSelect(selected);

    public void SetCurState()
    {
        m_kEquipIcon.OrNull()?.SetActive(false);
        m_CurEquipIcon.OrNull()?.SetActive(true);
    }

    /// <summary>Marks a weapon that is made for a general, or resonates with him.</summary>
    public void ShowMark(bool formula, bool resonance)
    {
        m_kFormulaIcon.Owner.SetActive(formula || resonance);
        RenderUtility.LoadUITextureColored(m_kFormulaIcon,
            resonance ? "UI/Icon/Icon_WeaponResonance" : "UI/Icon/IconHand_Tex", true);
    }

    public override void OnDragSelect(bool bSelect) => m_kHighlight.OrNull()?.SetActive(bSelect);

    public override void RefreshData()
    {
        if (Data is UIMagicWeapnonData data)
        {
            m_bChangeRole = !data.showAllEquip;
            SetWeapon(data.mg, RealIndex);
        }
    }

    /// <summary>In the window of all weapons, holding one turns its lock.</summary>
    public void OnDoPress()
    {
        if (UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Weapon, true))
        {
            TurnLock(m_kMagicWeapon);
        }
    }

    /// <summary>Opening the lock asks first.</summary>
    public static void TurnLock(MagicWeapon? weapon)
    {
        if (weapon is not { Guid: not 0 })
        {
            return;
        }

        if (weapon.GetLockState())
        {
            UIManager.Instance().ShowConfirmAskUI(
                ConstString.Lan("UI_MagicWeapoon03"), () => Weapons.OnReqLockWeapon(weapon.Guid), null);
        }
        else
        {
            Weapons.OnReqLockWeapon(weapon.Guid);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UIEventListener.Get(Owner).onLongPress += _ => OnDoPress();
    }

    private static string? PictureOf(MagicWeapon weapon) =>
        CSVMagicWeaponFormula.Instance().GetItem(weapon.FormulaID) is { } formula
            ? weapon.isAwake ? formula.strAwakeSprite : formula.strSprite
            : weapon.GetKungfu() ? CSVKungfuWeaponCard.Instance().GetItem(weapon.CsvID)?.strSprite
            : CSVMagicWeapon.Instance().GetItem(weapon.CsvID)?.strSprite;

    private static int CarrierOf(MagicWeapon weapon, bool changeRole) =>
        weapon.GetKungfu() ? -1 : Weapons.GetMagicWeaponPosition(weapon.Guid, changeRole);

    private void ShowPicture(string? picture, int quality)
    {
        RenderUtility.LoadUITextureColored(m_kIcon, picture ?? "", true);
        RenderUtility.LoadUITextureColored(m_kQualityBG, Weapons.GetQualityIcon(quality), true);
    }

    private void ShowGlow(MagicWeapon weapon)
    {
        var path = weapon.isAwake ? $"Fx/UI/Fx_Weapon_Up_Class_{weapon.GetWeaponType()}"
            : weapon.GetEnhanceLev() switch
            {
                >= HighGlowFrom => "Fx/UI/Fx_ZQ_Buff_H",
                >= LowGlowFrom => "Fx/UI/Fx_ZQ_Buff_L",
                _ => null,
            };
        if (path != _glow.Path)
        {
            Scenes.Destroy(_glow.Effect);
            _glow = (path, path is null ? null : UIEffects.Add(m_kFxRoot, path, UIEffects.InFront));
        }
    }

    // An awakened weapon shows its spirits in place of its stars.
    private void ShowRank(MagicWeapon weapon)
    {
        foreach (var (index, star) in m_kStar.Index())
        {
            star.SetActive(!weapon.isAwake && index < weapon.GetQuality());
        }

        foreach (var (index, slot) in m_kSpirit.Index())
        {
            var spirit = weapon.arrWeaponSpirit.ElementAtOrDefault(index);
            slot.Owner.SetActive(weapon.isAwake);
            RenderUtility.LoadUITextureColored(
                slot, (spirit == 0 ? null : SpiritRow(spirit)?.strColorIcon) ?? "UI/Icon/icon_spirit_color5", true);
        }
    }

    private void ShowRow(MagicWeapon weapon)
    {
        RenderUtility.LoadUITextureColored(m_kTypeBG!, Weapons.GetTypeIcon(weapon.GetWeaponType()), true);
        if (UIManager.Instance().GetUIObject(FULLSCREENUI.UI_BUDUI).OrNull()?.Get<UIBudui>() is { } troops)
        {
            ShowMark(troops.MagicWeaponIsFormulaCurGuid(weapon.FormulaID), troops.MagicWeaponIsResonance(weapon.nResonateCardId));
        }

        m_kEquipIcon.OrNull()?.SetActive(CarrierOf(weapon, m_bChangeRole) >= 0);
        m_CurEquipIcon.OrNull()?.SetActive(false);
        Weapons.CalcWeaponAttrLev(weapon, out var levels);
        m_kListPassiveSkillDes =
        [
            .. from level in levels.Index()
               let skill = Weapons.GetSkill(weapon.GetUltraAttr(level.Index), level.Item)
               where skill is not null
               select $"{skill.NameOfAllLevels}  {StringHelper.Level(level.Item)}",
        ];
        foreach (var (index, label) in m_kUltraAttrs.Index())
        {
            label.text = m_kListPassiveSkillDes.ElementAtOrDefault(index) ?? "";
        }

        // Other plans count only for the mark: in this one, somebody else may stand at the same place.
        m_nZhanli = Weapons.GetWeaponZhanli(CarrierOf(weapon, true), weapon);
        var forged = weapon.isAwake ? CSVMagicWeaponStrengthen.Instance().GetItem(weapon.nStrengthenLevel)?.strLevelName : null;
        m_kZhanli.OrNull()?.text =
            ConstString.Before("UI_Weapon_Zhanli", $"{m_nZhanli:N0}", "[ffd700]")
            + (forged is null ? "" : $"\n{forged}");
    }

    public class UIMagicWeapnonData
    {
        public MagicWeapon? mg;
        public int csvid;

        /// <summary>The troops of every plan count as bearers, not only those in use.</summary>
        public bool showAllEquip;
    }
}
