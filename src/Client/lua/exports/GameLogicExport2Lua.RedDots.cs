using Client;
using Lua;

namespace Script;

public static partial class GameLogicExport2Lua
{
    private delegate bool Search(out int id);

    private static SYSRedPoint Dots => SYSRedPoint.Instance();

    public static int GetSystemDirty(in LuaArguments a) => a.Return(a.Int(1) switch
    {
        1 => Info.GetAssetDirty(),
        2 => SYSCardSystem.Instance().GetDirtyFlag(),
        3 => SYSBuduiSystem.Instance().GetDirty(),
        4 => SYSRuneSystem.Instance().GetDataDirty(),
        _ => 0,
    });

    public static int GetCurTroopWeaponByType(in LuaArguments a) => a.Return(Dots.GetCurTroopWeaponByType(a.Int(1)));

    public static int GetWeaponToRecast(in LuaArguments a) => a.Return(Dots.WeaponToRecast());

    public static int ZhanyiCanTrainState(in LuaArguments a) => a.Return(Dots.CheckZhanyiCanTrain());

    public static int GetLowestTroop(in LuaArguments a) => a.Return(SYSDefeatGuideSystem.LowestTroop);

    public static int CountPupils(in LuaArguments a) => a.Return(Dots.CountPupils());

    public static int ZhanyiCanLevelUpState(in LuaArguments a) => a.Return(Dots.CheckZhanyiLevelUp());

    public static int TechMilliteryCanLevelUp(in LuaArguments a) => a.Return(Dots.CheckTechCanLevelUp());

    public static int BattleArrayCanUp(in LuaArguments a) => a.Return(Dots.CheckBattleArray());

    public static int EquipedRuneCanUpgrade(in LuaArguments a) => ReturnFound(a, Dots.CheckRuneSuitesCanLevelUp);

    public static int EquipedRuneCanFixed(in LuaArguments a) => ReturnFound(a, Dots.CheckRuneSuitesCanFixed);

    public static int EquipedRuneCanRefine(in LuaArguments a) => ReturnFound(a, Dots.CheckRuneSuitesCanRefine);

    public static int EquipmentLevelCanUp(in LuaArguments a) => ReturnFound(a, Dots.CheckEquipmentLevelCanUp);

    public static int CardStoneCanLevelUp(in LuaArguments a) => ReturnFound(a, Dots.CheckCardStoneCanLevelUp);

    public static int CardTraningBookCanEquip(in LuaArguments a) => ReturnFound(a, Dots.CheckWarriosCanEquipment);

    public static int CardCanLevelUp(in LuaArguments a) => ReturnFound(a, Dots.CheckCardCanLevelUp);

    public static int GetLowestToLevelUp(in LuaArguments a) => a.Return(Dots.LowestToLevelUp());

    public static int CardCanAdv(in LuaArguments a) => ReturnFound(a, Dots.CheckCardCanAdv);

    public static int CardCanJueXing(in LuaArguments a) => ReturnFound(a, Dots.CheckCardCanJueXing);

    public static int GetCommanderToAwaken(in LuaArguments a) => a.Return(Dots.CommanderToAwaken());

    public static int RebelfateCanLevelUp(in LuaArguments a) => ReturnFound(a, Dots.CheckRebelfateCanLevelUp);

    public static int SystemLimitCanReward(in LuaArguments a) => ReturnFound(a, Dots.CheckSystemLimitCanReward);

    private static int ReturnFound(in LuaArguments a, Search search) => a.ReturnTable(new object[] { search(out var id), id });
}
