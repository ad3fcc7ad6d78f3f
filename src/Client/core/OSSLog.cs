namespace Client;

/// <summary>Where features tell what players do. No statistics service is connected, so nothing is kept.</summary>
public static class OSSLog
{
    public static class Card
    {
        public static void GachaResult(ECardLotteryType type, Shared.ECardQuality quality, int count) { }
        public static void Soul(int change, int reason) { }
        public static void CardInTroops(int white, int silver, int gold, int diamond) { }
        public static void CardInFollowers(int white, int silver, int gold, int diamond) { }
        public static void CardAdvancementInTroops(int white, int black, int silver, int gold, int diamond) { }
        public static void CardAdvancementInFollowers(int[] counts) { }
    }

    public static class Fengdi
    {
        public static void Rob() { }
        public static void OpenCount(int count) { }
        public static void Levels(int level1, int level2, int level3, int level4, int level5, int level6) { }
        public static void Havest(int amount) { }
    }

    public static class Friends
    {
        public static void DonateEnergy() { }
        public static void GetFriendshipPoint(int points) { }
    }

    public static class Level
    {
        public enum ELevelType { normal, advanced, challenge }

        public static void Start(ELevelType type, int level) { }
        public static void End(ELevelType type, int level, bool won) { }
        public static void EnergyConssume(ELevelType type, int energy) { }
    }

    public static class Player
    {
        public static void GameStart() { }
        public static void GameEnd() { }
        public static void SetAccountID() { }
        public static void PowerUp(int power) { }
    }

    public static class Tech
    {
        public enum EMiliType { spear, archer, cavalry }

        public static void Points(int change, int reason) { }
        public static void UpgradePercent(int spear, int archer, int cavalry) { }
    }

    public static class EVENTID
    {
        public const string ms_strPower = "power";
        public const string ms_strRob = "field_rob";
        public const string ms_strFieldOpenCount = "field_opened";
        public const string ms_strFieldLevels = "field_levels";
        public const string ms_strFieldHarvest = "field_harvest";
        public const string ms_strEnergyConssume = "miliOrder_conssume";
        public const string ms_strGacha = "gacha";
        public const string ms_strSoul = "soul";
        public const string ms_strCardQualityInTroops = "cardQuality_inTroops";
        public const string ms_strCardQualityInFollowers = "cardQuality_inFollowers";
        public const string ms_strCardAdvancementInTroops = "cardAdvancement_inTroops";
        public const string ms_strCardAdvancementInFollowers = "cardAdvancement_inFollowers";
        public const string ms_strTechPoint = "tech_point";
        public const string ms_strTechLevel = "tech_level";
        public const string ms_strDonateEnergy = "miliOrder_donate";
        public const string ms_strRecieveFriendshipPoint = "friendShipPoint_recieve";
    }
}
