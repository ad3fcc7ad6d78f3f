namespace Client;

/// <summary>Where the player is.</summary>
public enum ELocationType
{
    LT_LoginScene = 0,
    LT_CityScene = 1,
    LT_BattleScene = 2,
}
