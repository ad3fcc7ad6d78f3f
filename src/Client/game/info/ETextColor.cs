namespace Client;

/// <summary>The colours that texts are set in.</summary>
public enum ETextColor
{
    ETC_White = 0,
    ETC_Yellow = 1,
    ETC_Gray = 2,
    ETC_Red = 3,
    ETC_Green = 4,
    ETC_ButtonGreen = 10,
    ETC_ButtonYellow = 11,
}
