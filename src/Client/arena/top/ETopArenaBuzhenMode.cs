namespace Client;

/// <summary>What the formation screen is open for in the top arena.</summary>
public enum ETopArenaBuzhenMode
{
    EM_Battle = 0,
    EM_Defence = 1,
}
