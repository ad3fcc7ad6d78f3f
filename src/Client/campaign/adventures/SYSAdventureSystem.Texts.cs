using Shared;

namespace Client;

/// <summary>The words of an adventure's steps, which count from 1.</summary>
public partial class SYSAdventureSystem
{
    public static string GetShowRewardDesc(int nAdventureID, int nIndex)
    {
        if (Step(nAdventureID, nIndex) is not { } step || step is { Kind: 0, Value: 0 })
        {
            return "";
        }

        var kind = SYSInfoSystem.Instance().GetResourceName((ERewardType)step.Kind, -1, 0, 0);
        var (card, what) = (step.Kind == (int)EAdventureRewardType.ART_Card, CSVCard.Instance().GetItem(step.Value)?.strName);
        return card && what is null ? ""
            : ConstString.LanFormat("RetFormat", ConstString.Lan("Reward"), COLOR.ms_colorRed, kind, "",
                card ? what : step.Value);
    }

    public static string GetMsgText(int nAdventureID, int nIndex) => Step(nAdventureID, nIndex)?.Message ?? "";

    public static string GetRewardDesc(int nAdventureID, int nIndex) => Step(nAdventureID, nIndex)?.Description ?? "";

    public static string GetRewardName(int nAdventureID, int nIndex) => Step(nAdventureID, nIndex)?.Name ?? "";

    public static bool BigAdventureValid(int nAdventureID, int nIndex) =>
        AdventureStep.Of(Row(nAdventureID)).Length > 1
        && Step(nAdventureID, nIndex)?.Name != (CSVAdventureBigConfig.Instance().GetItem(0)?.strInvalidString ?? "");

    public static int GetAdventureType(int nAdventureID) => Row(nAdventureID)?.nTriggerType ?? 0;

    private static AdventureStep? Step(int adventure, int number) => AdventureStep.Of(Row(adventure)) switch
    {
        [var only] => only,
        var steps => number >= 1 && number <= steps.Length ? steps[number - 1] : null,
    };
}
