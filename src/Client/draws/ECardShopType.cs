namespace Client;

/// <summary>The tabs of the card shop.</summary>
public enum ECardShopType
{
    EST_NormalCard = 0,
    EST_ValuableCard = 1,
    EST_Weapon = 2,
    EST_GodValue = 3,
    EST_GodTicket = 4,
    EST_Mixer = 5,
    EST_Sheet = 6,
    EST_Treasure = 7,
    EST_LotteryStone = 8,
    EST_Border = 9,
    EST_Rune = 10,
    EST_LuckyBag = 11,
    EST_Divination = 12,
    EST_CommonBox = 13,
    EST_Recruit = 14,
    EST_WorldHero = 15,
    EST_Count = 16,
}
