using Engine;
using Shared;
using TVG;
using velmorprotocol;

namespace Client;

/// <summary>Who bears a weapon and who may, what it can become, and its names, icons and widgets.</summary>
public partial class SYSMagicWeapon
{
    private static readonly System.Numerics.Vector3 _rowSize = new(450, 110, 0);

    // By type.
    private static readonly (string Name, string Icon)[] _types =
    [
        ("All", "All"), ("WeaponType_1", "Knife"), ("WeaponType_2", "Sword"),
            ("WeaponType_3", "Pike"), ("WeaponType_4", "Bow"), ("WeaponType_5", "Fan"),
    ];

    // By quality, from 1 on.
    private static readonly (string Name, string Frame)[] _qualities =
    [
        ("FilterQualityWhite", "White"), ("FilterQualityBlack", "Black"), ("FilterQualitySliver", "Silver"),
        ("FilterQualityGold", "Golden"), ("CardBrowse_QualityDiamond", "Diamond"), ("FilterQualityInverse", "Platinum"),
            ("FilterQualityMaster", "Master"), ("FilterQualityKing", "King"),
    ];

    private static List<SCDataTroops.OneTroop> Troops =>
        PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops ?? [];

    /// <summary>The first troop that carries the weapon; -1 for none.</summary>
    /// <param name="changeRole">Only the plan in use counts, not the others.</param>
    public int GetMagicWeaponPosition(int iWeaponID, bool changeRole)
    {
        if (iWeaponID == 0)
        {
            return -1;
        }

        var army = SYSBuduiSystem.Instance();
        var others = army.GetPlanTroops().Keys.Where(plan => !changeRole && plan != army.GetUsingPlan());
        foreach (var (position, troop) in Troops.Index())
        {
            if (troop.magicweaponguid == iWeaponID
                || others.Any(plan => army.GetPlanTroop(plan, position)?.magicweaponguid == iWeaponID))
            {
                return position;
            }
        }

        return -1;
    }

    /// <param name="iCardID">A commander's guid.</param>
    public int GetCardEquipedWeapon(int iCardID) =>
        Troops.Find(troop => troop.commandercardguid == iCardID)?.magicweaponguid ?? 0;

    /// <param name="arrTypes">What the general can bear. A common weapon fits everybody.</param>
    public bool CanCardEquipWeapon(int[]? arrTypes, int iWeaponID) =>
        GetMagicWeapon(iWeaponID) is { } weapon && WeaponStages.Suits(arrTypes, weapon.CsvID);

    /// <summary>The recasts that are open to a weapon.</summary>
    public List<CSVMagicWeaponFormula.Item>? GetMatchFormulas(int iGuid) =>
        GetMagicWeapon(iGuid) is { } weapon ? WeaponStages.Recasts(weapon.Record) : null;

    public bool IsOtherPSkill(int pSkillType) => WeaponPassives.StockOf(pSkillType) == WeaponPassives.OtherStock;

    /// <summary>A weapon as the kungfu mode lends it.</summary>
    public MagicWeapon? KungfuMagicWeapon(int nCsvID)
    {
        if (CSVKungfuWeaponCard.Instance().GetItem(nCsvID) is not { } row)
        {
            return null;
        }

        var skill = CSVPassiveSkill.Instance().GetItem(row.iPassive);
        var experience = skill is null ? 0 : CSVMagicWeaponLevel.Instance().GetItem(skill.nLevel)?.nPassiveSkillExp ?? 0;
        var weapon = new MagicWeapon(0, nCsvID, 0, false, false, true, 0, 0, 0, false, null);
        weapon.TakeValues(
            new OneMagicWeapon
            {
                baseAttrs = [row.iWu, row.iZhi, row.iBing],
                ultraAttrs = [skill?.nType ?? 0],
                ultraExps = [experience],
            }, 0);
        return weapon;
    }

    /// <summary>-1 for a weapon that resonates with nobody.</summary>
    public int WeaponResonateLevel(int weaponId) =>
        GetMagicWeapon(weaponId) is { nResonateCardId: > 0 } weapon ? weapon.nResonateLevel : -1;

    public string GetWeaponTypeName(int nType) =>
        _types.ElementAtOrDefault(nType).Name is { } key ? ConstString.Lan(key, true) : "";

    public string GetWeaponQualityName(int nType) =>
        _qualities.ElementAtOrDefault(nType - 1).Name is { } key ? ConstString.Lan(key, true) : "";

    public string GetTypeIcon(int nType) => $"UI/Weapon/{_types.ElementAtOrDefault(nType).Icon ?? _types[0].Icon}_Tex";

    public string GetQualityIcon(int nQuality) =>
        _qualities.ElementAtOrDefault(nQuality - 1).Frame is { } frame ? $"UI/Weapon/{frame}Frame_Tex" : "";

    public List<(int Id, int Count)> GetSortedMaterialId2Count() => MostFirst(ERewardType.RT_WeaponItem);

    public List<(int Id, int Count)> GetSortedResonanceID2Count() => MostFirst(ERewardType.RG_RESONANCE_CHIP);

    public UIWeaponList? GetUIWeaponList() => Make("Prefab/UIWeaponListPrefab")?.Get<UIWeaponList>();

    public UIMagicWeapon? GetUIWeaponIcon() => Make("Prefab/UIWeaponIconPrefab")?.Get<UIMagicWeapon>();

    /// <summary>A row that can be tapped.</summary>
    public UIMagicWeapon? GetUIWeapon()
    {
        var row = Make("Prefab/UIWeaponItem_Prefab");
        row?.Add<BoxCollider>().Size = _rowSize;
        return row?.Get<UIMagicWeapon>();
    }

    private static SceneObject? Make(string template) => ResourceMgr.SyncLoadResource(template, true, false).OrNull();

    private static CSVMagicWeapon.Item? RowOf(MagicWeapon? weapon) =>
        weapon is null ? null : CSVMagicWeapon.Instance().GetItem(weapon.CsvID);

    private static List<(int Id, int Count)> MostFirst(ERewardType kind) =>
    [
        .. SYSInfoSystem.Instance().GetRewResourceGroup(kind).m_arr_value_list.Where(static pile => pile.m_value > 0)
            .OrderByDescending(static pile => pile.m_value).ThenBy(static pile => pile.m_key)
            .Select(static pile => (pile.m_key, pile.m_value)),
    ];
}
