namespace Script;

public static partial class GameLogicExport2Lua
{
    /// <summary>Functions that scripts may name but that can't do anything yet.</summary>
    internal static readonly string[] Later =
    [
        "GetGlobalBossAwardList", "GetGlobalBossCurCityNum", "GetGlobalBossConigAndCurAttackNum", "GetGlobalBossRankList",
        "GetGlobalBossAwardRankList", "GetGlobalBossMyRank", "GetGlobalBossInfoList", "CityAltarIsAttack",
    ];
}
