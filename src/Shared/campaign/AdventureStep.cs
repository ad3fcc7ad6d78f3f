namespace Shared;

public enum AdventureTrigger
{
    Time = 1,
    Power = 2,
    Card = 3,
    Story = 4,
}

/// <summary>What came of one step of an adventure.</summary>
public enum AdventureResult
{
    AR_NOT_NOM = 1,
    AR_NOM_NOT_REWARD = 2,
    AR_REWARD = 3,
}

/// <summary>The first kinds of ERewardType, as the first adventures had them.</summary>
public enum EAdventureRewardType
{
    ART_Card = 1,
    ART_CardSoul = 2,
    ART_Junling = 3,
    ART_Star = 4,
}

/// <param name="Value">The amount, or the card's id where the kind is a card.</param>
public readonly record struct AdventureStep(int Kind, int Value, string Name = "", string Message = "", string Description = "")
{
    /// <summary>One step for a small or a medium adventure, five for a big one, none where a row is missing.</summary>
    public static AdventureStep[] Of(CSVAdventure.Item? row) => (EAdventureSize?)row?.nSize switch
    {
        EAdventureSize.AS_Small when CSVAdventureSmall.Instance().GetItem(row!.nSizeID) is { } small =>
            [new(small.nRewardType, small.nRewardValue)],
        EAdventureSize.AS_Medium when CSVAdventureMedium.Instance().GetItem(row!.nSizeID) is { } medium =>
            [new(medium.nRewardType, medium.nRewardValue)],
        EAdventureSize.AS_Big when CSVAdventureBig.Instance().GetItem(row!.nSizeID) is { } big =>
        [
            new(big.nRewardType1, big.nCalcValue1, big.strRewardName1, big.strMsgText1, big.strRewardDesc1),
            new(big.nRewardType2, big.nCalcValue2, big.strRewardName2, big.strMsgText2, big.strRewardDesc2),
            new(big.nRewardType3, big.nCalcValue3, big.strRewardName3, big.strMsgText3, big.strRewardDesc3),
            new(big.nRewardType4, big.nCalcValue4, big.strRewardName4, big.strMsgText4, big.strRewardDesc4),
            new(big.nRewardType5, big.nCalcValue5, big.strRewardName5, big.strMsgText5, big.strRewardDesc5),
        ],
        _ => [],
    };
}
