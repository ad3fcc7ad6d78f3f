using Shared;

namespace velmorprotocol;

/// <summary>One owned general card as the server sends it.</summary>
[Message(28)]
public sealed class OneCard
{
    [Always(1)] public int guid; // the card's unique id in the player's collection
    [Always(2)] public int cardID; // card table id (CSVCard row)
    [Always(3)] public int caredLevel; // card level
    [Always(4)] public int cardAdvLevel; // advance level
    [Field(5)] public List<int>? arrStoneLevel; // level of each of the card's stones, by stone type (0 to 3)
    [Field(6)] public List<int>? arrStoneStar; // star of each stone, by stone type
    [Field(7)] public bool locked; // the card is locked against consumption
    [Field(8)] public bool juexingActive; // awakening has been activated
    [Field(9)] public int juexingExp; // awakening exp
    [Field(10)] public List<int>? juexingTalent; // awakening talent mask
    [Field(11)] public int schoolSkillId; // skill learned in the school
    [Field(12)] public ValueGroup? rebelFateTalent; // rebel-fate talents as key/value pairs
    [Field(13)] public int cardSkinId; // skin worn
    [Field(14)] public int mingmenLvl; // destiny level (mingmen level)
    [Field(15)] public int mingweiExp; // destiny exp towards the next destiny level
}
