namespace Shared;

/// <summary>What a player asks of the quiz; the answer says which it answers.</summary>
public enum EQuizOperation
{
    Ask = 1,

    /// <summary>Buys more questions.</summary>
    Buy = 2,

    /// <summary>Hands in an answer.</summary>
    Judge = 3,
}
