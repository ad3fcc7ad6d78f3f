using Shared;

namespace velmorprotocol;

/// <summary>A card reduced to table id, level and advance level.</summary>
[Message(12)]
public sealed class ShrinkedCard
{
    [Always(1)] public int iCardCSVId;
    [Always(2)] public int iCardLvl;
    [Always(3)] public int iCardAdvLvl;
}
