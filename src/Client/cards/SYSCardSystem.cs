using Shared;

namespace Client;

/// <summary>The player's general cards.</summary>
public partial class SYSCardSystem : Singleton<SYSCardSystem>
{
    public static int INVALID_GUID;
    public static int MAX_CARD_COUNT = 500;
    public static int STONE_LEVEL_LIMIT = 10;
    public static string strDmgParam = "[dmg_param]";
    public static string strCureParam = "[cure_param]";
    public static string strDuration = "[duration]";
    public static string strDmgParam1 = "[dmg_param1]";
    public static string strCureParam1 = "[cure_param1]";
    public static string strDuration1 = "[duration1]";
    public static List<ECardBonusType> FullAbilityBonusType = [ECardBonusType.CBT_Level, ECardBonusType.CBT_Advanced, ECardBonusType.CBT_Stone, ECardBonusType.CBT_Tech, ECardBonusType.CBT_Retinue, ECardBonusType.CBT_Coop, ECardBonusType.CBT_MagicWeapon, ECardBonusType.CBT_Training, ECardBonusType.CBT_Juexing, ECardBonusType.CBT_Rune, ECardBonusType.CBT_BattleArray, ECardBonusType.CBT_School, ECardBonusType.CBT_RebelFate, ECardBonusType.CBT_CardSkin, ECardBonusType.CBT_BattleFormation, ECardBonusType.CBT_TianMing];
    public static List<ECardBonusType> ExceptTroopAbilityBonusType = [ECardBonusType.CBT_Level, ECardBonusType.CBT_Advanced, ECardBonusType.CBT_Stone, ECardBonusType.CBT_Tech, ECardBonusType.CBT_Juexing, ECardBonusType.CBT_RebelFate, ECardBonusType.CBT_CardSkin];

    public static EBrowseCardType MBrowseCardType { get; set; }

    public void Update()
    {
    }

    public Card? FindeOneResCard(int csvid) => null;
    public MagicWeapon? FindOneWeapon(int guid) => null;
    public static Card? ReSourceCard(int nCsvId) => null;
    public Card? KungfuCard(int nCsvId) => null;
    public List<int> GetAllCardGuid() => [];
    public List<int> GetAllRichCardGuid() => [];
    public int GetCardCountByCsvID(int csvId, bool bFree) => 0;
    public int GetEquipedSkinNumber(int skinID) => 0;
    public static bool IsResCard(int csvId) => false;
    public static bool IsNormalCard(int nType) => nType == 1;
    public int GetStoneCount(int nType) => 0;
    public int GetStoneRewardType(int nType) => nType is >= 0 and <= 3 ? 16 + nType : 0;
    public Shared.CSVStone.Item? GetStoneCSV(int iType, int iLevel) => null;
    public List<int> GetDiamondCard() => [];
    public int CollectCount() => 0;
    public ECardUsingState CardUsingState(int guid, bool changeRole) => ECardUsingState.CUS_Free;
    public int GetFinalCardByMaterial(int nId) => INVALID_GUID;
    public string GetCardRealIconBySkinID(string oriPath, bool isSmallIcon, int skinID) => oriPath;
    public string GetCardRealEffectBySkinID(string oriPath, int skinID) => oriPath;
    public string GetCardSpecialEffect0Path(Card? kCard) => "";
    public string GetCardUnCommonName(int nType) => "";
    public string GetCountryIcon(int nCSVId) => "";
    public string GetCardSkillDesc(Card? kCard, bool bBaseAttFlag) => "";
    public string GetFakeCardSkillDesc(Card? kCard) => "";
    public List<int> GetFakeCardPassiveSkill(Card? kCard, MagicWeapon? kWeapon) => [];
    public string GetPassiveSkillName(int nSkillID) => "";

    public bool GetCardAbility(int guid, Card? kCard, ECardAbility eCardAbility, out int nAbility, List<ECardBonusType>? kBonusTypeList, int nCommanderId)
    {
        nAbility = 0;
        return false;
    }

    public bool GetKungfuCardAbility(Card? kKungfuCard, ECardAbility eCardAbility, out int nAbility, List<ECardBonusType>? kBonusTypeList)
    {
        nAbility = 0;
        return false;
    }

    public int LightLevel(Card? kCard) => 0;
    public int AdvancedNeedSoul(int guid) => 0;
    public int DecomposeCardSoul(Card? kCard) => 0;
    public int DecomposeBlood(Card? kCard) => 0;
    public void AdvancedCard(int guid, List<int> kSacrifice) => Unfinished.Request();
    public void Decompose(List<int> kList, ECardType eType) => Unfinished.Request();
    public void Compound(int nCardIndex) => Unfinished.Request();
    public void SendStoneUpgrade(int guid, int nStoneType) => Unfinished.Request();
    public void OnReqLockCard(int guid) => Unfinished.Request();
    public void OnReqSetShowCard(int guid) => Unfinished.Request();
    public void ShowCardTip(int nCSVID, bool bGet, bool bEditor, bool bNewUI1, int skin) => Unfinished.Request();

    public void SetSingleCard(int guid, out velmorprotocol.SingleCard? sigCard, int nKungFuCsvID, List<ECardBonusType>? kKungFuBonusTypeList)
    {
        sigCard = null;
    }

    public List<int> GetAllNormalCardGuid() => [];
    public int GetCardByCSVID(int nCSVId) => 0;
    public string GetCardNameByCSVId(int nId) => "";
    public int GetCardBase(int guid, ECardAbility eAbility) => 0;
    public void SetCardSchoolInfo(int guid, int nSkillId) => Unfinished.Request();
    public int UpgradeNeedSoul(int guid, int nLevels) => 0;
    public int UpgradeNeedBlood(int guid, int nLevels) => 0;
    public string GetCardQuailtyName(int nQuality) => "";
    public string GetCardMiliName(int nType) => "";
    public string GetCardCountryName(int nCountry) => "";
    public int GetPassiveSkillType(int nId) => 0;
    public bool IsRareCard(int csvId) => false;

    public bool GetCardFormationBonus(int nGuid, Card? kCard, ECardAbility eAbility, out float fBonus)
    {
        fBonus = 0;
        return false;
    }

    public int GetCardBatFormationSkill(int nGuid) => 0;
    public bool IsRebelFateCard(int nCardID) => false;
    public int GetCardnIndexByCSVId(int nCardID) => -1;
    public List<int> GetAdvanceCardByParentId(int nCardID) => [];

    public void GetSmritiReelDiamond(int nTotal, out int nReel, out int nDiamond, bool bDiscount)
    {
        nReel = 0;
        nDiamond = 0;
    }

    public bool GetCardRebelFateBonus(int nGuid, Card? kCard, ECardAbility eAbility, out float fBonus)
    {
        fBonus = 0;
        return false;
    }

    public int GetPassiveSkillIdByType(int nType) => 0;
    public int GetPassiveSkillBigType(int nId) => 0;
    public bool IsSameTroop(CSVCard.Item? kCard1, CSVCard.Item? kCard2) => false;
    public float GetRetinueBonusByCsvID(int retinueCsvId, ECardAbility ability) => 0;
    public float GetCoopBonusByCsvID(int commanderCsvId, int retinueCsvId, ECardAbility ability) => 0;
    public float GetCoopBattleMoraleByCsvID(int commanderCsvId, int retinueCsvId) => 0;
    public string CoopNameByCsvID(int commanderCsvId, int retinueCsvId) => "";
}
