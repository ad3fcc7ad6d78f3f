namespace Client;

/// <summary>The kinds of the guild war's timed texts.</summary>
public enum EGWTextType
{
    EGWTT_Notice = 1,
    EGWTT_Title = 2,
    EGWTT_Round = 3,
    EGWTT_FX = 4,
}
