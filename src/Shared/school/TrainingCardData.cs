using Shared;

namespace velmorprotocol;

/// <summary>The training state of one card.</summary>
[Message(422)]
public sealed class TrainingCardData
{
    [Field(1)] public int iGUID; // guid of the player's card
    [Field(2)] public int iIndex; // the technique the card is trained in
    [Field(3)] public List<int>? iBookID; // the books in the card's slots, by slot position
}
