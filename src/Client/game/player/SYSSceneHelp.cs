namespace Client;

/// <summary>Knows the scene of every level and what kind of place it is.</summary>
public class SYSSceneHelp : Singleton<SYSSceneHelp>
{
    // A scene's name is looked up in this order.
    private static readonly (ELevel Level, string Scene)[] ScenceMap =
    [
        (ELevel.LVL_Start, "00Login"),
        (ELevel.LVL_CharCreate, "01CharCreate"),
        (ELevel.LVL_Town, "02Village_day"),
        (ELevel.LVL_Town_Night, "02Village_night"),
        (ELevel.LVL_Jinzhou, "03Capital_day"),
        (ELevel.LVL_Jinzhou_Night, "03Capital_night"),
        (ELevel.LVL_Junying, "04Desert_day"),
        (ELevel.LVL_Junying_Night, "04Desert_night"),
        (ELevel.LVL_BattleField_0, "07battlefield_new_3v3"),
        (ELevel.LVL_BattleField_1, "08battlefield_new"),
        (ELevel.LVL_Guild_Day, "10Guild_Day"),
        (ELevel.LVL_Guild_Night, "11Guild_Night"),
        (ELevel.LVL_Guild_Battle, "12battle_guild"),
        (ELevel.LVL_CupCountry, "13CupCountry"),
        (ELevel.LVL_CupCountryBattleField, "14Battlefield_cc"),
        (ELevel.LVL_ScenesTransition, "98ScenesTransition"),
        (ELevel.LVL_Disconnection, "99Disconnection"),
        (ELevel.LVL_GlobalBoss, "15_zhanbeichu"),
        (ELevel.LVL_Town_SixYear_Day, "02Village_day_6_year"),
        (ELevel.LVL_Town_SixYear_Night, "02Village_night_6_year"),
        (ELevel.LVL_Jinzhou_SixYear_Day, "03Capital_day_6_year"),
        (ELevel.LVL_Jinzhou_SixYear_Night, "03Capital_night_6_year"),
        (ELevel.LVL_Junying_SixYear_Day, "04Desert_day_6_year"),
        (ELevel.LVL_Junying_SixYear_Night, "04Desert_night_6_year"),
    ];

    private static readonly Dictionary<ELevel, SceneType> _kinds = new()
    {
        [ELevel.LVL_Start] = SceneType.ST_OTHER,
        [ELevel.LVL_CharCreate] = SceneType.ST_OTHER,
        [ELevel.LVL_Disconnection] = SceneType.ST_OTHER,
        [ELevel.LVL_Town] = SceneType.ST_CITY,
        [ELevel.LVL_Jinzhou] = SceneType.ST_CITY,
        [ELevel.LVL_Junying] = SceneType.ST_CITY,
        [ELevel.LVL_Town_Night] = SceneType.ST_CITY,
        [ELevel.LVL_Jinzhou_Night] = SceneType.ST_CITY,
        [ELevel.LVL_Junying_Night] = SceneType.ST_CITY,
        [ELevel.LVL_GlobalBoss] = SceneType.ST_CITY,
        [ELevel.LVL_BattleField_0] = SceneType.ST_BATTLEFIELD,
        [ELevel.LVL_BattleField_1] = SceneType.ST_BATTLEFIELD,
        [ELevel.LVL_Guild_Day] = SceneType.ST_Guild,
        [ELevel.LVL_Guild_Night] = SceneType.ST_Guild,
        [ELevel.LVL_Guild_Battle] = SceneType.ST_Guild_War,
        [ELevel.LVL_CupCountry] = SceneType.ST_CUPCOUNTRY,
        [ELevel.LVL_CupCountryBattleField] = SceneType.ST_CUPCOUNTRY_War,
    };

    private static readonly Dictionary<ELevel, ELevel> _dayOf = new()
    {
        [ELevel.LVL_Town_Night] = ELevel.LVL_Town,
        [ELevel.LVL_Jinzhou_Night] = ELevel.LVL_Jinzhou,
        [ELevel.LVL_Junying_Night] = ELevel.LVL_Junying,
    };

    private static readonly Dictionary<ELevel, ELevel> _usualOfAnniversary = new()
    {
        [ELevel.LVL_Town_SixYear_Day] = ELevel.LVL_Town,
        [ELevel.LVL_Town_SixYear_Night] = ELevel.LVL_Town_Night,
        [ELevel.LVL_Jinzhou_SixYear_Day] = ELevel.LVL_Jinzhou,
        [ELevel.LVL_Jinzhou_SixYear_Night] = ELevel.LVL_Jinzhou_Night,
        [ELevel.LVL_Junying_SixYear_Day] = ELevel.LVL_Junying,
        [ELevel.LVL_Junying_SixYear_Night] = ELevel.LVL_Junying_Night,
    };

    /// <summary>The scene that was loaded last.</summary>
    public string CurrentSceneName { get; set; } = "";

    /// <summary>The field of a chapter, while it is loaded in place of one of the two usual battlefields.</summary>
    public (ELevel Level, string Scene)? StandIn { get; set; }

    private IEnumerable<(ELevel Level, string Scene)> AllScenes =>
        StandIn is { } standIn ? ScenceMap.Prepend(standIn) : ScenceMap;

    public SceneType GetPlayerSceneType(ELevel iLevelType) => _kinds.GetValueOrDefault(iLevelType, SceneType.ST_NONE);

    public bool IsInCityScene(ELevel iLevelType) => GetPlayerSceneType(iLevelType) == SceneType.ST_CITY;

    public bool IsInBattleScene(ELevel iLevelType) => GetPlayerSceneType(iLevelType) == SceneType.ST_BATTLEFIELD;

    public bool IsInGameScene(ELevel iLevelType) => IsInCityScene(iLevelType) || IsInBattleScene(iLevelType);

    public bool IsActivityScene(ELevel level) => level == ELevel.LVL_GlobalBoss;

    public ELevel GetCurDaySceneID(ELevel iLevelType) => _dayOf.GetValueOrDefault(iLevelType, iLevelType);

    public ELevel ReplaceSceneLevel(ELevel level) => _usualOfAnniversary.GetValueOrDefault(level, level);

    public string? GetSceneName(ELevel iLevelType)
    {
        if (SYSGlobalBossSystem.Instance().HasOpen()
            && SYSGlobalBossSystem.Instance().GetRuinedScene((int)iLevelType) is > 0 and var ruined)
        {
            iLevelType = (ELevel)ruined;
        }

        foreach (var (level, scene) in AllScenes)
        {
            if (level == iLevelType)
            {
                return scene;
            }
        }

        DebugEx.LogError($"GetSceneName Error: {(int)iLevelType}");
        return null;
    }

    public ELevel GetSceneLevel(string name)
    {
        foreach (var (level, scene) in AllScenes)
        {
            if (scene == name)
            {
                return ReplaceSceneLevel(level);
            }
        }

        return (ELevel)(-1);
    }
}
