using Client;
using Lua;

namespace Script;

// What scripts show of the world boss.
public static partial class GameLogicExport2Lua
{
    private static SYSGlobalBossSystem Boss => SYSGlobalBossSystem.Instance();

    public static int GetGlobalBossAwardList(in LuaArguments a) => a.Return(Boss.GetGlobalBossAwardList(a.Int(1)));

    public static int GetGlobalBossCurCityNum(in LuaArguments a) => a.Return(Boss.GetGlobalBossCurCityNum());

    /// <summary>The battles that an award asks for, and those that were fought.</summary>
    public static int GetGlobalBossConigAndCurAttackNum(in LuaArguments a) => a.Return(Boss.GetGlobalBossConigAndCurAttackNum());

    public static int GetGlobalBossRankList(in LuaArguments a) => a.Return(Boss.GetRankInfo());

    public static int GetGlobalBossAwardRankList(in LuaArguments a) => a.Return(Boss.GetAwardRankInfo());

    public static int GetGlobalBossMyRank(in LuaArguments a) => a.Return(Boss.GetMyRankIndex());

    /// <summary>1 lists the bonuses, 2 the reports.</summary>
    public static int GetGlobalBossInfoList(in LuaArguments a) => a.Return((EGlobalBossInfo)a.Int(1) switch
    {
        EGlobalBossInfo.Buffs => Boss.GetBuffInfo(),
        EGlobalBossInfo.Reports => Boss.GetReportInfo(),
        _ => [],
    });

    public static int CityAltarIsAttack(in LuaArguments a) => a.Return(Boss.CityAltarIsAttack(a.Int(1)));
}
