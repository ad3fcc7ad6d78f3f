namespace Shared;

/// <summary>
/// The types of activities, and what the numbered columns of their rows in <see cref="CSVActivity"/> hold: n1 is nParam1, s1
/// strParam1, and a column that isn't named here changes nothing. A list has "|" between its entries. Types whose page has a
/// plate of text (8, 11, 12, 15, 26, 28, 32) find a second text for it in s6, or "NULL". The first four also have a picture
/// for its head in s5: with "NULL" there is no plate.
/// </summary>
public enum EActivityType
{
    EAT_None = 0,

    /// <summary>n2 to n5 the souls for an enemy, by quality, the best first; n11 the power that a sweep asks for.</summary>
    EAT_RichCard = 1,

    /// <summary>
    /// n5 the group of sets in CSVActivityGoldCardNew; n6 how many of the four can be won; s1 the text for who has won them.
    /// n1 to n4 the generals and s2 to s5 what is said of them, until the server names a set.
    /// </summary>
    EAT_GoldCard = 2,

    /// <summary>
    /// By the window in strUIIndex. A general (100): n2 who. The rain of packets (198): n1 times a day, n2 packets, s4 what may
    /// be in them (with "&amp;" between), s5 what the code is worth. -10000 in n1 makes it the player's invitation.
    /// </summary>
    EAT_Advertisement = 4,

    EAT_YellowBattle = 5,

    /// <summary>n1 to n5 as <see cref="StoneDial"/> says.</summary>
    EAT_LotteryStone = 6,

    EAT_FriendInvite = 7,

    /// <summary>
    /// n1 after how many draws, n2 to n8 which draws (CSVLotteryType), n9 and n10 kind and amount of what they bring. In strTip
    /// {0} is n17, and s3 says which pair of columns {1} and {2} are: 3 for n9 and n10.
    /// </summary>
    EAT_ExtraReward = 8,

    /// <summary>
    /// n1 how it pays (<see cref="Accumulation"/>), n2 what it counts (<see cref="CONCERNTYPE"/>), n4 the amount that it asks
    /// for, n5 to n17 those of a ladder's further steps. Where it counts points n11 is their group, so such a ladder ends at n10.
    /// Without a ladder 1 in n12 shows a button for the ranking in n13. s1 the title, in which {0} is the amount; 99 puts it
    /// among the tasks instead, 98 nowhere.
    /// </summary>
    EAT_Accumulation = 9,

    EAT_VIP = 10,

    /// <summary>n1 the percent that comes back.</summary>
    EAT_FirstRechargeBack = 11,

    /// <summary>n1 the percent that comes back, s1 the list of tiers (nOperaterID in CSVShopMoney), eight at most.</summary>
    EAT_NormalRechargeBack = 12,

    /// <summary>n1 the letter that brings the gift.</summary>
    EAT_FirstRecharge = 13,

    /// <summary>n2 the letter of each day, s1 the list of goods in CSVShopMoney that are this card.</summary>
    EAT_LunaCard = 14,

    /// <summary>s2 the list of draws with the pools that take the place of their own, as in "2 702".</summary>
    EAT_LotteryCard = 15,

    /// <summary>n1 whose generals it is for: 1 for all countries, 2 to 5 for one. So far nothing asks for it.</summary>
    EAT_Challenge = 16,

    /// <summary>
    /// n1 battles a day, n2 to n4 the levels of the three difficulties, s3 the name of its page. By difficulty: s1 what comes now
    /// and then (kind, percent, amount), s2 what always comes (kind, amount, 1), s4 the power that a sweep asks for.
    /// </summary>
    EAT_Equipment = 17,

    EAT_TeamBattle = 18,

    /// <summary>s1 two factors, for the price of a search and for what estates produce.</summary>
    EAT_ResProduce = 19,

    EAT_FacebookInviteFriend = 20,

    /// <summary>n1 the row of CSVMixerLottery.</summary>
    EAT_LotteryMixer = 21,

    /// <summary>n1 the pool, n2 the one after a full line, s2 the price of a draw, s3 that of a new sheet.</summary>
    EAT_LotterySheet = 22,

    /// <summary>n1 the second parameter with which its shops are opened.</summary>
    EAT_Holiday = 23,

    EAT_Kungfu = 24,
    EAT_TreasureLottery = 25,

    /// <summary>n1 what the price is divided by.</summary>
    EAT_Smriti = 26,

    /// <summary>n1 the row of CSVActivityJigsawConfig.</summary>
    EAT_Jigsaw = 27,

    EAT_MagicWeaponLottery = 28,

    /// <summary>n1 the row of CSVChoiceQuest, n2 which of the rankings of quizzes, counted from 0.</summary>
    EAT_Answer = 29,

    /// <summary>n1 the row of CSVBanquet.</summary>
    EAT_Jiuyan = 30,

    /// <summary>n1 the row of CSVNPC: who leads to it in the town.</summary>
    EAT_Celebrat = 31,

    EAT_RuneLottery = 32,
    EAT_34 = 34,
    EAT_Transser = 36,
    EAT_Promotion = 37,

    /// <summary>
    /// n4 the ladder (nGroupID in CSVActivityStageReward), n5 the bag that is drawn from, s3 the command for scripts behind the
    /// button that leads on.
    /// </summary>
    EAT_FALottery = 38,

    EAT_FlipLottery = 44,

    /// <summary>s2 the list of rows in CSVMainPlayerActivitySubCustom.</summary>
    EAT_MergeServerAct = 46,

    EAT_AllianceAct = 47,
    EAT_WiseBag = 48,

    /// <summary>
    /// n1 the letter of each day's surprise, n2 that of the last one; by day: s1 the diamonds to buy, s2 the letter that pays.
    /// </summary>
    EAT_RechargeMarathon = 49,

    EAT_CustomCard = 50,
    EAT_URL = 100,
    EAT_Count = 101,

    /// <summary>n4 and n5 as for <see cref="EAT_FALottery"/>.</summary>
    EAT_FALotteryPlus = 381,

    EAT_Monopoly = 382,
    EAT_GiftBag = 1057,
    EAT_Service = 1058,
    EAT_UnlimitedResources = 1059,
}
