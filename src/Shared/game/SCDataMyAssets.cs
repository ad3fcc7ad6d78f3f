using Shared;

namespace velmorprotocol;

/// <summary>The base assets.</summary>
[Message(47)]
public sealed class SCDataMyAssets
{
    [Always(1)] public int prototype;
    [Always(2)] public int stars;
    [Always(3)] public int cardsoul;
    [Always(4)] public int godvalue; // god lottery value
    [Always(5)] public int money;
    [Always(6)] public int lotcardcount; // free card lotteries left
    [Always(7)] public int nMilitaryOrder;
    [Always(8)] public int nTechPower;
    [Always(9)] public int bDailyDiamond;
    [Field(10)] public List<int>? nStone;
    [Always(11)] public int nSmritiReel;
    [Always(12)] public int nLotStoneCount; // stone lottery count
    [Always(13)] public int nLotStoneTicket; // stone lottery tickets
    [Always(14)] public int nLotLuckPoint; // lottery luck points
    [Always(15)] public int nGoldCoin;
    [Always(16)] public int nSilverCoin;
    [Always(17)] public int nJade;
    [Always(18)] public int nBlood;
    [Always(19)] public int nGoldKey;
    [Always(20)] public int nSilverKey;
    [Field(21)] public int nHammer;
    [Field(22)] public int nGear;
    [Field(23)] public int nCardTotalTransferdBlood; // blood transferred between cards in total
    [Field(24)] public int nTodayHammerBeatCount;
    [Field(25)] public int nZhangong; // merit (zhangong)
    [Field(26)] public int nRMBmoney; // paid currency
    [Field(27)] public int nYupai; // yupai tokens
    [Field(28)] public int nBaodiquan; // baodi tickets
    [Field(29)] public int nGodTicket; // god lottery tickets
    [Field(30)] public List<ValueGroupInfo>? resources; // further resources as value groups keyed by group id
}
