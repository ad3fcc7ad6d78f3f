namespace Client;

/// <summary>Scene names, scene kinds and the day variants of scenes.</summary>
public class SYSSceneHelp : Singleton<SYSSceneHelp>
{
    public string CurrentSceneName { get; set; } = "";

    public SceneType GetPlayerSceneType(ELevel iLevelType) => SceneType.ST_NONE;
    public bool IsInCityScene(ELevel iLevelType) => GetPlayerSceneType(iLevelType) == SceneType.ST_CITY;
    public bool IsInBattleScene(ELevel iLevelType) => GetPlayerSceneType(iLevelType) == SceneType.ST_BATTLEFIELD;
    public bool IsInGameScene(ELevel iLevelType) => IsInCityScene(iLevelType) || IsInBattleScene(iLevelType);
    public bool IsActivityScene(ELevel level) => level == ELevel.LVL_GlobalBoss;
    public ELevel GetCurDaySceneID(ELevel iLevelType) => iLevelType;
    public string GetSceneName(ELevel iLevelType) => "";
    public ELevel GetSceneLevel(string name) => default;
}
