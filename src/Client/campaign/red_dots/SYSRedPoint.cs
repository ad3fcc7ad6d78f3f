using System.Globalization;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Asks whether anything can be improved, and names it. The scripts make red dots of the answers.</summary>
public partial class SYSRedPoint : Singleton<SYSRedPoint>
{
    public CSVSchoolConf.Item? m_kItemConf;

    private const int milliteryMax = 3;
    private const int DrillsOfAnArm = 4;
    private const int HighestDrillAsked = 3;
    private const int RewardBits = 64;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    private static PlayerData Data => PlayerData.Instance();

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    private static SYSSchool School => SYSSchool.Instance();

    public void Init() => m_kItemConf = CSVSchoolConf.Instance().GetItem(1);

    public bool CheckZhanyiCanTrain() =>
        m_kItemConf is not null
        && School.GetSchoolFiledDic().Values.Any(static field => field.iCardId == SYSCardSystem.INVALID_GUID)
        && CanPay(m_kItemConf.sTrainCostRes)
        && Cards.m_kCardMap.Values.Any(static card => card.Quality() == Diamond && card.CsvCard?.nUncommon == 0);

    public bool CheckZhanyiLevelUp() =>
        School.GetSchoolInfo() is { iUpgradeEndTime: 0 } && School.GetSchoolUpgradeItem(false) is not null
        && School.GetSchoolUpgradeItem(true) is { } next && CanPay(next.strResCost)
        && School.GetSchoolLevel() < School.GetMaxSchoolLevel();

    public bool CheckRuneSuitesCanLevelUp(out int uid) => FirstRune(out uid, static rune =>
        rune.GetRuneLevel() is var level && level < Runes.GetRuneUpgradeMaxLevel()
        && Runes.GetRuneUpgradeCost(level, rune.Quality) is [var soulsPaid, var stonesPaid]
        && Runes.GetRuneUpgradeCost(level + 1, rune.Quality) is [var souls, var stones]
        && CanPay(stones - stonesPaid, ERewardType.RG_NORMAL, RuneGoods.Dust)
        && CanPay(souls - soulsPaid, ERewardType.RT_CardSoul));

    public bool CheckRuneSuitesCanFixed(out int uid) => FirstRune(out uid, static rune =>
        rune.SecondAttr.count() < Runes.GetRuneSecondAttrsMaxNum(rune.Quality)
        && CanPay(Runes.GetEnchantCost(rune.Quality), ERewardType.RG_NORMAL, RuneGoods.Ink));

    public bool CheckRuneSuitesCanRefine(out int uid) => FirstRune(out uid, static rune =>
        rune.SecondAttr.m_arr_value_list.Exists(pair =>
            Math.Abs(pair.m_value) < Math.Abs(Runes.GetRuneSecondAttrMaxValue(pair.m_key, rune.Quality)))
        && CanPay(Runes.GetRefineCost(rune.Quality), ERewardType.RG_NORMAL, RuneGoods.Wax));

    public bool CheckEquipmentLevelCanUp(out int targetID)
    {
        var buildable = Army.GetEquipmentAsset()?.AssetData is { } owned
            ? CSVEquipmentLevelInfo.Instance().m_kItems.Values.LastOrDefault(type => CanBuild(type, owned))
            : null;
        targetID = buildable?.id ?? 0;
        return buildable is not null;
    }

    public bool CheckEquipLevelRes(string s) =>
        Triples(s).TrueForAll(static price => CanPay(price.m_iParam2, (ERewardType)price.m_iParam1));

    /// <summary>A weapon of the plan in use on which that operation can be done; 0 for none.</summary>
    public int GetCurTroopWeaponByType(int type)
    {
        var weapons = SYSMagicWeapon.Instance();
        Func<int, bool>[] checks =
            [
                weapons.CanFuse, weapons.CanRecast, weapons.CanUpgrade, weapons.CanSmelt,
                weapons.CanAwake, weapons.CanForge, weapons.CanResonate,
            ];
        return checks.ElementAtOrDefault(type) is { } isPossible
            ? FirstWeapon((UIWeaponOperation.EWeaponOperationUIType)type, isPossible)
            : 0;
    }

    /// <summary>A weapon of the plan in use that serves its bearer better after a recast; 0 for none.</summary>
    public int WeaponToRecast() => FirstWeapon(UIWeaponOperation.EWeaponOperationUIType.EWOUT_Recast,
        static guid => SYSMagicWeapon.Instance().CanRecast(guid) && SYSMagicWeapon.Instance().GainsByRecast(guid));

    public bool CheckTechCanLevelUp() =>
        (Data.GetDataObject<SCDataSoldiresTech>(DataTypeIndex.DTI_Tech)?.soldires ?? []).Take(milliteryMax).Index()
            .Any(static arm => (arm.Item.itemsLevel ?? []).Take(DrillsOfAnArm).Index().Any(drill =>
                drill.Item <= HighestDrillAsked
                && TechSystem.GetNextTechLevelItem((EMiliType)arm.Index, drill.Index)?.nStar <= Hub.GetTechPower()));

    public bool CheckBattleArray()
    {
        var array = SYSBattleArraySystem.Instance();
        return CSVBattleArrayLevel.Instance().GetItem(array.GetCurBattleArrayLevel(array.GetBattleArrayExp())) is { } level
            && CanPay(level.nCostZhangongQuan, ERewardType.RT_Zhangong);
    }

    public bool CheckSystemLimitCanReward(out int uid)
    {
        // IsLimitCanReward is true for a reward that has been taken.
        var waiting = Data.GetDataObject(DataTypeIndex.DTI_Limit) is null ? null : CSVSystemLimit.Instance().m_kItems.Values
            .Where(static row => row is { nOrder: < RewardBits, arrExtraReward: [not 0, ..] })
            .Where(static row => !Data.IsLimitCanReward(row.nOrder) && Data.IsLimitOpened(row.id))
            .MinBy(static row => row.nOrder);
        uid = waiting?.id ?? 0;
        return waiting is not null;
    }

    private static bool CanPay(string reward) => Hub.CheckResource(reward) == "";

    private static bool CanPay(int amount, ERewardType kind, int parameter = 0) =>
        amount <= 0 || Hub.GetResourceNum(kind, parameter) >= amount;

    private static int FirstWeapon(UIWeaponOperation.EWeaponOperationUIType operation, Func<int, bool> isPossible) =>
        (Army.GetTroopData(Army.GetUsingPlan())?.troops ?? []).Select(static troop => troop.magicweaponguid)
            .FirstOrDefault(guid => guid != 0 && SYSMagicWeapon.Instance().CheckCondition(operation, guid) && isPossible(guid));

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static List<SParamData3> Triples(string text)
    {
        CInt3ParamList list = new();
        list.SetData(text);
        return list.GetList();
    }

    private static bool FirstRune(out int uid, Func<RuneInfo, bool> passes)
    {
        uid = Runes.GetRuneTroopInfo(Army.GetUsingPlan())
            ?.RuneList?.Find(guid => guid > 0 && Runes.GetOneRune(guid) is { } rune && passes(rune)) ?? 0;
        return uid != 0;
    }

    private bool CanBuild(CSVEquipmentLevelInfo.Item type, List<EquipmentAssetData> owned) =>
        Data.GetReservedInt32Value(0) >= type.nLimitZhanli
        && (Number(type.nLimitID) == 0 || Army.CheckHasEquipment(Number(type.nLimitID)) is not null)
        && !owned.Exists(piece => Army.GetBaseTypeById(piece.EquipmentTypeID) == type.id
            && CSVEquipment.Instance().GetItem(piece.EquipmentTypeID) is not null)
        && CSVEquipment.Instance().m_kItems.Values.FirstOrDefault(row => row.nBaseTypeID == type.id && row.nStar == 0)
            is { } firstStar
        && CheckEquipLevelRes(firstStar.strOpenCondition);
}
