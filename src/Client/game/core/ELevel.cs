namespace Client;

/// <summary>The scenes of the game.</summary>
public enum ELevel
{
    LVL_Start = 0,
    LVL_CharCreate = 1,
    LVL_Town = 2,
    LVL_Jinzhou = 3,
    LVL_Junying = 4,
    LVL_BattleField_0 = 5,
    LVL_BattleField_1 = 6,
    LVL_Guild_Day = 7,
    LVL_Guild_Night = 8,
    LVL_Guild_Battle = 9,
    LVL_CupCountry = 10,
    LVL_CupCountryBattleField = 11,
    LVL_ScenesTransition = 12,
    LVL_Disconnection = 13,
    LVL_Town_Night = 14,
    LVL_Jinzhou_Night = 15,
    LVL_Junying_Night = 16,
    LVL_GlobalBoss = 17,
    LVL_Town_SixYear_Day = 18,
    LVL_Town_SixYear_Night = 19,
    LVL_Jinzhou_SixYear_Day = 20,
    LVL_Jinzhou_SixYear_Night = 21,
    LVL_Junying_SixYear_Day = 22,
    LVL_Junying_SixYear_Night = 23,
    LVL_Count = 24,
}
