namespace Shared;

/// <summary>What became of a character creation.</summary>
public enum ECreateCharResult
{
    CCR_OK = 0,
    CCR_NameAlreadyExisted = 1,
}
