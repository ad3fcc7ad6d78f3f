using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What a troop's followers and weapon add to its commander.</summary>
public partial class SYSBuduiSystem
{
    private const float LevelsPerMorale = 3;

    // By a maid's quality, from white on.
    private static readonly int[] _moraleOfMaids = [10, 20, 30, 50];

    public bool GetCardRetinueBonus(
        int guid, Card? kTempCard, ECardAbility eCardAbility, int nCurrentAbility, out int nRealBonus) =>
            SYSCardSystem.Instance().BonusOf(ECardBonusType.CBT_Retinue, guid, kTempCard, eCardAbility, out nRealBonus);

    public bool GetCardRetinueCoopBonus(int guid, Card? kTempCard, ECardAbility eCardAbility,
        int nCurrentAbility, out int nRealBonus) =>
        SYSCardSystem.Instance().BonusOf(ECardBonusType.CBT_Coop, guid, kTempCard, eCardAbility, out nRealBonus);

    public bool GetCardRetinueWeaponBonus(int guid, Card? kTempCard, ECardAbility eCardAbility,
        int nCurrentAbility, out int nRealBonus) =>
        SYSCardSystem.Instance().BonusOf(ECardBonusType.CBT_MagicWeapon, guid, kTempCard, eCardAbility, out nRealBonus)
        && eCardAbility.IsAbilityOrPower();

    public int RetinueBonus(int guid, ECardAbility eAbility) => FromTroop(ECardBonusType.CBT_Retinue, guid, eAbility);

    public int CoopBonus(int guid, ECardAbility eAbility) => FromTroop(ECardBonusType.CBT_Coop, guid, eAbility);

    /// <summary>Followers count twice here: the value only ranks commanders for a recommendation.</summary>
    public int GetWarriorAbility(int guid, ECardAbility eAbility) =>
        SYSCardSystem.Instance().Ability(guid, null, eAbility) + RetinueBonus(guid, eAbility) + CoopBonus(guid, eAbility);

    public float GetAdditionWithAdvLevel(int nQuality, int nAdvLevel) => Followers.Share(nQuality, nAdvLevel);

    public float GetAdditionPercent(int guid) =>
        SYSCardSystem.Instance().FindOneCard(guid) is { } card
            ? GetAdditionWithAdvLevel(card.Quality(), card.GetAdvancedLevel())
            : 0;

    public float GetShinvMoralAddition(int guid) =>
        _moraleOfMaids.At((SYSCardSystem.Instance().FindOneCard(guid)?.Quality() ?? 0) - 1);

    public float GetShinvAddition(int guid) =>
        ((SYSCardSystem.Instance().FindOneCard(guid)?.GetLevel() ?? 0) / LevelsPerMorale) + GetShinvMoralAddition(guid);

    public float GetXianfengAddition(int guid) =>
        GetAdditionPercent(guid) * SYSCardSystem.Instance().Ability(guid, null, ECardAbility.CA_Wuli);

    public float GetJunshiAddition(int guid) =>
        GetAdditionPercent(guid) * SYSCardSystem.Instance().Ability(guid, null, ECardAbility.CA_Zhili);

    public float GetFujiangAddition(int guid) =>
        GetAdditionPercent(guid) * SYSCardSystem.Instance().Ability(guid, null, ECardAbility.CA_Bingli);

    public bool GetWarriorTotalInBudui(int nCommander, int nXianfeng, int nFujiang, int nJunshi, int nShinv,
        out float fForceToral, out float fIntelligenceTotal, out float fTroopsTotal)
    {
        var cards = SYSCardSystem.Instance();
        fForceToral = GetXianfengAddition(nXianfeng) + cards.Ability(nCommander, null, ECardAbility.CA_Wuli);
        fIntelligenceTotal = GetJunshiAddition(nJunshi) + cards.Ability(nCommander, null, ECardAbility.CA_Zhili);
        fTroopsTotal = GetFujiangAddition(nFujiang) + cards.Ability(nCommander, null, ECardAbility.CA_Bingli);
        return true;
    }

    /// <summary>The passive skills of a stored general, with those of his troop's weapon.</summary>
    /// <param name="iCardID">His guid.</param>
    public bool GetCardAttrs(int iCardID, List<int> arrPassiveSkills)
    {
        arrPassiveSkills.Clear();
        if (SYSCardSystem.Instance().FindOneCard(iCardID) is not { CsvCard: not null } card)
        {
            return false;
        }

        var troops = PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops;
        var borne = troops?.Find(troop => troop.commandercardguid == iCardID)?.magicweaponguid ?? 0;
        var weapon = SYSMagicWeapon.Instance().GetMagicWeapon(borne);
        arrPassiveSkills.AddRange(SYSCardSystem.Instance().GetFakeCardPassiveSkill(card, weapon));
        return borne == 0 || weapon is not null;
    }

    private static int FromTroop(ECardBonusType source, int guid, ECardAbility ability) =>
        SYSCardSystem.Instance().FindOneCard(guid) is { } card
            ? SYSCardSystem.Army.Bonus(source, guid, card.Record)?.OrPower(ability) ?? 0
            : 0;
}
