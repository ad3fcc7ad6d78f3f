using Shared;

namespace velmorprotocol;

/// <summary>The full public information of one player, asked for by id.</summary>
[Message(13)]
public sealed class SCRemotePlayerDetailedInfo
{
    [Always(1)] public int iRemotePlayerID;
    [Field(2)] public string? strRemotePlayerName;
    [Always(3)] public int iTechGong; // soldier tech level of the archers
    [Always(4)] public int iTechQiang; // soldier tech level of the spearmen
    [Always(5)] public int iTechQi; // soldier tech level of the cavalry
    [Always(6)] public int iZhanValue; // the player's highest combat power
    [Always(7)] public int iZhanLvl; // power level
    [Always(8)] public int iArenaLvl; // arena level
    [Field(9)] public List<ShrinkedCard>? kShrinkedCardsInfo; // short card list
    [Field(10)] public List<OneCard>? kTroopInfo;
    [Field(11)] public int challengeDisable; // the player's challenge flag
    [Field(12)] public string? guildName;
    [Field(13)] public SelfAvatar? avatarinfo; // head icon and frame
    [Field(14)] public List<OneCard>? kMercenaryTroopInfo; // the cards of the player's mercenary troop
    [Field(15)] public string? strPlanName; // name of the troop plan shown
    [Field(16)] public int iPlayerDetailFrame;
}
