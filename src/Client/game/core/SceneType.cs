namespace Client;

/// <summary>What kind of place a scene is.</summary>
public enum SceneType
{
    ST_CITY = 0,
    ST_BATTLEFIELD = 1,
    ST_OTHER = 2,
    ST_Guild = 3,
    ST_Guild_War = 4,
    ST_CUPCOUNTRY = 5,
    ST_CUPCOUNTRY_War = 6,
    ST_NONE = 7,
}
