namespace Client;

/// <summary>Where an activity is shown.</summary>
public enum EActivityShowType
{
    EAST_None = 0,
    EAST_ZhengTao = 1,
    EAST_HuoDong = 2,
}
