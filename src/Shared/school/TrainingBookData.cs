using Shared;

namespace velmorprotocol;

/// <summary>One kind of book in the player's bag.</summary>
[Message(420)]
public sealed class TrainingBookData
{
    [Field(1)] public int iCount; // number of copies of this book the player holds
    [Field(2)] public int iBookID;
}
