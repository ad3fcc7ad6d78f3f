using Shared;
using static Shared.ECardBonusType;

namespace Client;

/// <summary>
/// Abilities and power, which are never stored. The guid places a general in the player's army; a card that is
/// given beside it is weighed in place of the stored one.
/// </summary>
public partial class SYSCardSystem
{
    public static readonly List<ECardBonusType> FullAbilityBonusType =
        [.. Enumerable.Range(0, (int)CBT_ExAttr_End).Select(static type => (ECardBonusType)type)];
    public static readonly List<ECardBonusType> ExceptTroopAbilityBonusType = [.. ArmyPower.Alone];
    public static readonly List<ECardBonusType> OnlyBaseDataAbilityBonusType = [CBT_Level, CBT_Advanced];

    /// <summary>The rows in which a general's abilities are explained.</summary>
    public static readonly List<ECardBonusType> CardDetailAbilityBonusType =
    [
        CBT_Group_Base, CBT_Tech, CBT_Group_Retinue, CBT_Stone, CBT_MagicWeapon, CBT_Training, CBT_Juexing, CBT_Rune,
        CBT_BattleArray, CBT_School, CBT_RebelFate, CBT_CardSkin, CBT_BattleFormation,
    ];

    private static readonly ArmyPower _kungfuArmy = new(new OwnHoldings(true));

    /// <summary>The player's army as it is at the moment of each question.</summary>
    public static ArmyPower Army { get; } = new(new OwnHoldings(false));

    /// <param name="kBonusTypeList">None for all sources.</param>
    /// <param name="nCommonderId">Not 0: what the general would add to this commander as a follower.</param>
    public bool GetCardAbility(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nAbility,
        List<ECardBonusType>? kBonusTypeList, int nCommonderId)
    {
        Dictionary<ECardBonusType, int>? none = null;
        return GetCardAbility(guid, kTempCard, eCardAbility, out nAbility, kBonusTypeList, ref none, nCommonderId);
    }

    /// <param name="kRealBonusInfo">Is filled with what each source adds, unless power is asked for.</param>
    public bool GetCardAbility(
        int guid, Card? kTempCard, ECardAbility eCardAbility, out int nAbility, List<ECardBonusType>? kBonusTypeList,
        ref Dictionary<ECardBonusType, int>? kRealBonusInfo, int nCommonderId)
    {
        nAbility = 0;
        if ((kTempCard ?? FindOneCard(guid)) is not { } card)
        {
            return false;
        }

        if (eCardAbility == ECardAbility.CA_Zhanli)
        {
            nAbility = ArmyOf(card).Power(guid, card.Record, kBonusTypeList);
            return true;
        }

        var shares = kRealBonusInfo;
        shares?.Clear();
        var own = ArmyOf(card).Of(guid, card.Record, kBonusTypeList,
            shares is null ? null : (source, bonus) => shares[source] = bonus.Of(eCardAbility));
        nAbility = (nCommonderId == 0 ? own : Army.AsFollower(guid) + Army.Cooperation(nCommonderId, guid)).Of(eCardAbility);
        return true;
    }

    /// <summary>Table, advance and level: the value that runes, school, training and battle array take their shares of.</summary>
    public int GetCardBase(int guid, ECardAbility eAbility) =>
        FindOneCard(guid) is { } card ? Ability(INVALID_GUID, card, eAbility, OnlyBaseDataAbilityBonusType) : 0;

    /// <summary>What the general brings without his troop.</summary>
    public int GetSingleCardAbility(int guid, ECardAbility eAbility) =>
        Ability(guid, null, eAbility, ExceptTroopAbilityBonusType);

    /// <summary>The power that a general of the table has at the last level and advance.</summary>
    public int GetCSVCardMaxZhanli(int nCsvId)
    {
        var advance = Row(nCsvId)?.nQuality == (int)ECardQuality.CQ_Diamond ? 0 : CardPrices.LastAdvance;
        var card = ValidCsvId(nCsvId) ? new Card(nCsvId, GetCSVMaxCardLevel(), advance, 0, 0, 0) : null;
        return Ability(INVALID_GUID, card, ECardAbility.CA_Zhanli, OnlyBaseDataAbilityBonusType);
    }

    public int GetStoneAbility(int nStoneType, ECardAbility eAbility, int nStoneLevel, int nStoneStar) =>
        CardStones.Bonus(nStoneType, nStoneLevel, nStoneStar).Of(eAbility);

    public int GetCardBatFormationSkill(int nGuid) => Army.SeatSkill(nGuid);

    /// <param name="nCurrentAbility">The value of the table.</param>
    public bool getCardAdvancedBonus(
        int guid, Card? kTempCard, ECardAbility eCardAbility, int nCurrentAbility, out int nRealBonus)
    {
        var factor = (kTempCard ?? FindOneCard(guid))?.Record is { } card
            ? CardAbilities.AdvanceFactor(card.Quality(), card.cardAdvLevel)
            : null;
        nRealBonus = Abilities.Each(nCurrentAbility).Times(factor ?? 0).Force;
        return factor is not null;
    }

    public bool getCardLevelBonus(
        int guid, Card? kTempCard, ECardAbility eCardAbility, int nCurrentAbility, out int nRealBonus) =>
            BonusOf(CBT_Level, guid, kTempCard, eCardAbility, out nRealBonus);

    public bool getCardStoneBonus(
        int guid, Card? kTempCard, ECardAbility eCardAbility, int nCurrentAbility, out int nRealBonus) =>
            BonusOf(CBT_Stone, guid, kTempCard, eCardAbility, out nRealBonus);

    public bool getCardJuexingChiefBonus(int guid, Card? kTempCard, ECardAbility eCardAbility,
        int nCurrentAbility, out int nRealBonus) =>
        BonusOf(CBT_Juexing, guid, kTempCard, eCardAbility, out nRealBonus);

    public bool getCardJuexingRetinueBonus(int guid, Card? kTempCard, ECardAbility eCardAbility,
        int nCurrentAbility, out int nRealBonus)
    {
        var card = kTempCard ?? FindOneCard(guid);
        nRealBonus = card is null ? 0 : Awakening.FollowerBonus(card.Record).Of(eCardAbility);
        return card is not null;
    }

    public bool GetCardRebelFateBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nRealBonus) =>
        BonusOf(CBT_RebelFate, guid, kTempCard, eCardAbility, out nRealBonus) && eCardAbility.IsAbilityOrPower();

    public bool GetCardSkinBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nRealBonus) =>
        BonusOf(CBT_CardSkin, guid, kTempCard, eCardAbility, out nRealBonus) && eCardAbility.IsAbilityOrPower();

    public bool GetCardFormationBonus(int guid, Card? kTempCard, ECardAbility eCardAbility, out int nRealBonus) =>
        BonusOf(CBT_BattleFormation, guid, kTempCard, eCardAbility, out nRealBonus) && eCardAbility.IsAbilityOrPower();

    public bool GetCardBattleArrayBonus(int guid, ECardAbility eCardAbility, out int nRealBonus)
    {
        SYSBattleArraySystem.Instance().GetCardBattleArrayBonus(guid, eCardAbility, out nRealBonus);
        return true;
    }

    /// <summary>What one source adds; false where it doesn't apply.</summary>
    internal bool BonusOf(ECardBonusType source, int guid, Card? given, ECardAbility ability, out int value)
    {
        var bonus = (given ?? FindOneCard(guid)) is { } card ? ArmyOf(card).Bonus(source, guid, card.Record) : null;
        value = bonus?.Of(ability) ?? 0;
        return bonus is not null;
    }

    /// <summary>0 for a general who isn't found.</summary>
    internal int Ability(int guid, Card? given, ECardAbility ability, List<ECardBonusType>? sources = null) =>
        GetCardAbility(guid, given, ability, out var value, sources, 0) ? value : 0;

    private static ArmyPower ArmyOf(Card card) => card.GetKungfu() ? _kungfuArmy : Army;
}
