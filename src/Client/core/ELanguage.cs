namespace Client;

/// <summary>The languages of the game; their names end the names of the string tables.</summary>
public enum ELanguage
{
    zh_CN = 1,
    zh_TW = 2,
    en = 3,
    th = 4,
    ja = 5,
    ko = 6,
    vi = 7,
    In = 8,
    ar = 9,
}
