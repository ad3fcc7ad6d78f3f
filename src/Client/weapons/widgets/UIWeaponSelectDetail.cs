using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// All about one weapon: a table of what it adds, in pages, and below it its skills,
/// owners, story and spirits.
/// </summary>
public class UIWeaponSelectDetail : Component
{
    private const int RowsOnAPage = 4;
    private const int CellsInARow = 4;

    [Layout] public SceneObject m_kWeaponBg;
    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kType;
    [Layout] public UILabel m_kQuality;

    /// <summary>Row by row: the title, force, intelligence and troops.</summary>
    [Layout] public UILabel[] m_kLabAttrs = [];
    [Layout] public SceneObject m_kNextAttri;
    [Layout] public UIScrollArea m_kScroll;

    /// <summary>Puts the blocks below one another.</summary>
    [Layout] public UITableBox m_kBlocks;
    [Layout] public UIWeaponUltarArrItem[] m_kUltraAttrItemList;
    [Layout] public UILabel m_kLabDetail;
    [Layout] public UIScript[] m_kSpititScrip;

    private UIMagicWeapon? kWeaponIcon;
    private MagicWeapon? m_kWeapon;
    private List<string[]> m_kAttriLab = [];
    private Dictionary<int, int> nUpgradeExpDictionary = [];
    private int _firstRow;
    private bool m_bTip;
    private bool isFormula;
    private bool isResonance;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    public void SetData(MagicWeapon? kWeapon, bool tip, bool _isFormula, bool _isReso)
    {
        if (kWeapon is not null)
        {
            (m_kWeapon, m_bTip, isFormula, isResonance) = (kWeapon, tip, _isFormula, _isReso);
            Owner.SetActive(true);
            RefreshUI();
        }
    }

    public MagicWeapon? GetSelectedWeapon() => m_kWeapon;

    /// <summary>Keeps the experience that is meant for the weapon's own passive types, and drops the rest.</summary>
    public void SetUpgradeExp(Dictionary<int, int>? byType)
    {
        if (m_kWeapon is { } weapon)
        {
            nUpgradeExpDictionary = byType is null ? [] : Enumerable.Range(0, weapon.GetPassiveSkillCount())
                .Select(weapon.GetUltraAttr).Distinct().ToDictionary(static type => type, type => byType.GetValueOrDefault(type));
            RefreshUI();
        }
    }

    /// <summary>All of it.</summary>
    public int GetUpgradeExp() => nUpgradeExpDictionary.Values.Sum();

    public void RefreshUI()
    {
        if (m_kWeapon is not { } weapon || CSVMagicWeapon.Instance().GetItem(weapon.CsvID) is not { } row)
        {
            return;
        }

        kWeaponIcon = kWeaponIcon.OrNull() ?? Weapons.GetUIWeaponIcon().PlaceUnder(m_kWeaponBg);
        kWeaponIcon.OrNull()?.SetWeapon(weapon, 0);
        kWeaponIcon.OrNull()?.ShowMark(isFormula, isResonance);
        m_kName.text = WeaponTexts.Title(weapon);
        m_kType.text = $"{ConstString.Lan("UI_Weapon_Type")} {Weapons.GetWeaponTypeName(weapon.GetWeaponType())}";
        m_kQuality.text = ConstString.Pair("Qualtiy", Weapons.GetWeaponQualityName(weapon.GetQuality()));
        m_kAttriLab = [.. Rows(weapon, row)];
        m_kNextAttri.SetActive(m_kAttriLab.Count > RowsOnAPage);
        ShowPage(0);

        var formula = CSVMagicWeaponFormula.Instance().GetItem(weapon.FormulaID);
        UIWeaponUltarArrItem.Fill(m_kUltraAttrItemList, weapon);
        string[] blocks =
        [
            Block("UI_Weapon_Smelt_Attr", Smelted(weapon)),
            Block("UI_Weapon_Exclusive2", formula is null ? [] : WeaponTexts.Owners(formula, Shown(Bearer(weapon)).Equals)),
            Block("Weapon_Story", [formula?.strDesc11 ?? row.strDesc]),
        ];
        m_kLabDetail.text = string.Join('\n', blocks.Where(block => block != ""));
        foreach (var (slot, view) in m_kSpititScrip.Index())
        {
            var spirit = weapon.isAwake ? weapon.arrWeaponSpirit[slot] : 0;
            view.Owner.SetActive(spirit != 0);
            if (spirit != 0)
            {
                view.CallMethod("SetDataById", spirit);
            }
        }

        m_kBlocks.Arranged = m_kScroll.ResetPosition;
        m_kBlocks.RepositionSoon();
    }

    /// <summary>Whether the panel takes taps. Only a tip has a use for them.</summary>
    public void SetCollider(bool takesTaps) => Owner.Get<BoxCollider>().OrNull()?.Enabled = takesTaps;

    protected void OnClick() => Owner.SetActive(!m_bTip);

    protected void ShowNextPage() => ShowPage(_firstRow + RowsOnAPage < m_kAttriLab.Count ? _firstRow + RowsOnAPage : 0);

    // One that the player doesn't hold stays as it was given.
    protected override void OnFirstFrame() => this.Watch(
        () => PlayerData.Changes(DataTypeIndex.DTI_MagicWeapon),
        () => SetData(m_kWeapon?.UpdataData, m_bTip, isFormula, isResonance));

    private static int Bearer(MagicWeapon weapon) => SYSCardSystem.Instance()
        .FindOneCard(SYSBuduiSystem.Instance().GetTroopGuid(Weapons.GetMagicWeaponPosition(weapon.Guid, true)))?.GetCsvId() ?? 0;

    private static string[] Row(string title, Func<int, int> value, Func<int, string>? colour = null) =>
        [ConstString.Lan(title),
            .. Enumerable.Range(0, Abilities.Count).Select(i => $"[{colour?.Invoke(i) ?? "7fe08a"}]{value(i)}[-]")];

    private static IEnumerable<string[]> Rows(MagicWeapon weapon, CSVMagicWeapon.Item row)
    {
        var (type, most) = ((EEquipType)weapon.GetWeaponType(), new int[Abilities.Count]);
        Weapons.GetBaseAttrMax(row.nAttrLootID, out most[0], out most[1], out most[2]);
        Weapons.GetAddAttrsWithOutEnhance(Bearer(weapon), weapon.FormulaID, out var exclusive, out _, out _);
        yield return Row("UI_BuiDui_Title_BaseAtt", weapon.GetBaseAttr,
            i => weapon.GetBaseAttr(i) >= most[i] ? "FF8C00" : "ffffff");
        yield return Row("UI_Weapon_QiangHua", i => Weapons.GetEnhanceSingleAttr((int)type, i + 1, weapon.GetEnhanceLev()));
        yield return Row("UI_Weapon_Smelt_Attr", i => Weapons.GetAddAttrsByPassiveSkill(weapon.Guid, i + 1));
        yield return Row("UI_Weapon_Exclusive2", _ => (int)exclusive);
        if (weapon.isAwake)
        {
            yield return Row("UI_Weapon_Awake", i => Weapons.WeaponAwakeAttr(type)?[i] ?? 0);
        }

        if (weapon.nStrengthenLevel > 0)
        {
            yield return Row("UI_Weapon_Forge", i => Weapons.WeaponStrengthenAttr(weapon.nStrengthenLevel, type)?[i] ?? 0);
        }

        if (weapon.isAwake)
        {
            yield return Row("UI_Weapon_Spirit", weapon.GetSpiritAttr);
        }
    }

    private static string Block(string title, IEnumerable<string> lines) =>
        string.Join('\n', lines) is { Length: > 0 } text ? $"[ffb860]{ConstString.Lan(title)}[-]\n{text}" : "";

    private static IEnumerable<string> Smelted(MagicWeapon weapon) =>
        from line in weapon.m_smeltAttrs.m_arr_value_list.Index()
        let row = CSVMagicWeaponSmeltAttr.Instance().GetItem(line.Item.m_key)
        where row is not null
        select $"[ffd700]{WeaponTexts.LineTitle(weapon, line.Index, row, "UI_Weapon_Smelt_Tip02")}[-]"
            + WeaponTexts.LineText(row, line.Item.m_value, "ffd700");

    // A special card is listed as the general whom it shows.
    private static int Shown(int card) => CSVCardSpecial.Instance().GetItem(card)?.nSrcCardID ?? card;

    private void ShowPage(int firstRow)
    {
        _firstRow = firstRow;
        foreach (var (cell, label) in m_kLabAttrs.Index())
        {
            label.text = m_kAttriLab.ElementAtOrDefault(firstRow + (cell / CellsInARow))?[cell % CellsInARow] ?? "";
        }
    }
}
