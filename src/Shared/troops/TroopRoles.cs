using velmorprotocol;

namespace Shared;

/// <summary>Who stands in which place of a troop, and when a commander may fill it.</summary>
public static class TroopRoles
{
    /// <summary>A commander of this quality takes all followers at any level.</summary>
    public const int QualityOfAllRoles = 5;

    /// <summary>The commander's level at which each follower can come.</summary>
    public const int FirstLevel = 15, SecondLevel = 25, ThirdLevel = 35, FourthLevel = 45;

    /// <summary>In the order in which they open and are shown.</summary>
    public static IReadOnlyList<ETroopRoles> Followers { get; } =
        [ETroopRoles.TR_Forward, ETroopRoles.TR_Counsellor, ETroopRoles.TR_Assistant, ETroopRoles.TR_Maid];

    public static IReadOnlyList<ETroopRoles> All { get; } = [ETroopRoles.TR_Chief, .. Followers];

    /// <summary>The commander's level from which a follower's place is open; never for another role.</summary>
    public static int OpeningLevel(ETroopRoles role) => role switch
    {
        ETroopRoles.TR_Forward => FirstLevel,
        ETroopRoles.TR_Counsellor => SecondLevel,
        ETroopRoles.TR_Assistant => ThirdLevel,
        ETroopRoles.TR_Maid => FourthLevel,
        _ => int.MaxValue,
    };

    public static bool IsOpen(ETroopRoles role, int commanderQuality, int commanderLevel) =>
        commanderQuality >= QualityOfAllRoles || commanderLevel >= OpeningLevel(role);

    /// <summary>The guid of the card in a role; 0 for none.</summary>
    public static int CardIn(this SCDataTroops.OneTroop troop, ETroopRoles role) => role switch
    {
        ETroopRoles.TR_Chief => troop.commandercardguid,
        ETroopRoles.TR_Forward => troop.xianfengcardguid,
        ETroopRoles.TR_Counsellor => troop.junshicardguid,
        ETroopRoles.TR_Assistant => troop.fujiangcardguid,
        ETroopRoles.TR_Maid => troop.shinvcardguid,
        _ => 0,
    };

    public static void Appoint(this SCDataTroops.OneTroop troop, ETroopRoles role, int guid) => _ = role switch
    {
        ETroopRoles.TR_Chief => troop.commandercardguid = guid,
        ETroopRoles.TR_Forward => troop.xianfengcardguid = guid,
        ETroopRoles.TR_Counsellor => troop.junshicardguid = guid,
        ETroopRoles.TR_Assistant => troop.fujiangcardguid = guid,
        ETroopRoles.TR_Maid => troop.shinvcardguid = guid,
        _ => 0,
    };
}
