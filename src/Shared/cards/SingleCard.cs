using Shared;

namespace velmorprotocol;

[Message(199)]
public sealed class SingleCard
{
    [Field(1)] public int cardID; // card table id
    [Field(2)] public int caredLevel;
    [Field(3)] public int cardAdvLevel; // advance level
    [Field(4)] public int cardMiliType;
    [Field(5)] public List<CardAttr>? iBaseAtt; // one attribute group per bonus source
    [Field(6)] public OneMagicWeapon? iWeapon;
    [Field(7)] public bool cardActive; // awakening active
    [Field(8)] public int cardJueXingExp; // awakening exp
    [Field(9)] public int schoolSkillId;
    [Field(10)] public ValueGroup? rebelFateTalent;
    [Field(11)] public int cardJiangLi; // the card's destiny reward points
    [Field(12)] public int cardZhanli; // power as the owner sees it; 0 when only the attributes tell it
}
