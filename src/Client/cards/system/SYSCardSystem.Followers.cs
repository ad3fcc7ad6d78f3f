using Shared;

namespace Client;

/// <summary>What followers add to a commander: the player's own by guid, those of the kungfu mode by table id.</summary>
public partial class SYSCardSystem
{
    public int GetRetinueBonusByGuid(int nRetinueGuid, ECardAbility eCardAbility) =>
        Army.AsFollower(nRetinueGuid).OrPower(eCardAbility);

    public double CoopBonusPercent(int nCommanderGuid, int nRetinueGuid) =>
        Followers.Cooperation(FindOneCard(nCommanderGuid)?.Record, FindOneCard(nRetinueGuid)?.Record);

    public string CoopName(int nCommanderGuid, int nRetinueGuid) =>
        Followers.CooperationName(FindOneCard(nCommanderGuid)?.Record, FindOneCard(nRetinueGuid)?.Record);

    public int GetCoopBonusByGuid(int nCommanderGuid, int nRetinueGuid, ECardAbility eCardAbility) =>
        (int)(CoopBonusPercent(nCommanderGuid, nRetinueGuid) * GetRetinueBonusByGuid(nRetinueGuid, eCardAbility));

    /// <summary>The partner that this cooperation of the commander asks for serves in his troop, even as the maid.</summary>
    public bool IsCoopFinish(int nCommanderGuid, int nIndex) =>
        TroopOf(nCommanderGuid) is { } troop && FindOneCard(nCommanderGuid) is { CsvCard: not null } commander
        && commander.GetCoopInfo()!.ElementAtOrDefault(nIndex) is { } cooperation
        && Roles(troop).Skip(1).Any(guid => FindOneCard(guid)?.TroopID() == cooperation.nCoopID);

    public int GetRetinueBonusByCsvID(int nCsvID, ECardAbility eCardAbility) => KungfuCard(nCsvID) is { } card
        ? Followers.Given(card.Record, _kungfuArmy.Of(INVALID_GUID, card.Record, ArmyPower.Alone)).OrPower(eCardAbility)
        : 0;

    public double CoopBonusPercentByCsvID(int nCommanderCsvID, int nRetinueCsvID) =>
        Followers.Cooperation(Bare(nCommanderCsvID), Bare(nRetinueCsvID));

    public string CoopNameByCsvID(int nCommanderCsvID, int nRetinueCsvID) =>
        Followers.CooperationName(Bare(nCommanderCsvID), Bare(nRetinueCsvID));

    public int GetCoopBonusByCsvID(int nCommanderCsvID, int nRetinueCsvID, ECardAbility eCardAbility) =>
        (int)(CoopBonusPercentByCsvID(nCommanderCsvID, nRetinueCsvID) * GetRetinueBonusByCsvID(nRetinueCsvID, eCardAbility));

    public double GetCoopBattleMoraleByCsvID(int nCommanderCsvID, int nRetinueCsvID) =>
        (KungfuCard(nRetinueCsvID)?.BattleMoraleBonus() ?? 0) * CoopBonusPercentByCsvID(nCommanderCsvID, nRetinueCsvID);

    private velmorprotocol.OneCard? Bare(int id) => ValidCsvId(id) ? new() { cardID = id } : null;
}
