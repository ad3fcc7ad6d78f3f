namespace Client;

/// <summary>The card draws.</summary>
public enum ECardLotteryType
{
    CLT_Normal = 1,
    CLT_RMB = 2,
    CLT_GOD = 3,
    CLT_Wei = 4,
    CLT_Shu = 5,
    CLT_Wu = 6,
    CLT_Qun = 7,
    CLT_Lucky_Begin = 300,
    CLT_Lucky_End = 350,
    CLT_Weapon = 1000,
    CLT_Rune = 1011,
}
