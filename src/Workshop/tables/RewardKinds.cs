using System.Globalization;
using Shared;

namespace Workshop;

/// <summary>Judges rewards and prices: a kind, what exactly, and how many.</summary>
public sealed class RewardKinds(TableSet tables)
{
    // The kinds whose parameter names a row of another table.
    private static readonly Dictionary<ERewardType, string> Rows = new()
    {
        [ERewardType.RT_Card] = nameof(CSVCard),
        [ERewardType.RT_Weapon] = nameof(CSVMagicWeapon),
        [ERewardType.RT_WeaponItem] = nameof(CSVMagicWeaponMaterial),
        [ERewardType.RT_TrainingBook] = nameof(CSVTrainingBookInfo),
        [ERewardType.RT_Mail] = nameof(CSVMail),
        [ERewardType.RT_Rune] = nameof(CSVRune),
        [ERewardType.RT_Avatar] = nameof(CSVAvatar),
        [ERewardType.RG_Spirit] = nameof(CSVMagicWeaponSpirit),
        [ERewardType.RG_CARD_PIECE] = nameof(CSVCard),
        [ERewardType.RG_REBEL_FATE_PIECE] = nameof(CSVCard),
        [ERewardType.RG_CARD_SKIN] = nameof(CSVCardSkin),
        [ERewardType.RG_BATTLE_FORMATION_BOOK] = nameof(CSVBattleFormation),
        [ERewardType.RG_COMMON_BOX] = nameof(CSVTreasureBoxConf),
        [ERewardType.RG_TIANMIN_PIECE] = nameof(CSVCard),
    };

    private readonly HashSet<int> _known = tables.ValuesOf(nameof(CSVResources), nameof(CSVResources.Item.nType));

    /// <summary>Says what is wrong with a kind; null when it is one that players can own.</summary>
    public string? Fault(int kind) => _known.Contains(kind) ? null : $"{nameof(CSVResources)} has no reward of type {kind}";

    public string? Fault(int kind, int parameter) => Fault(kind)
        ?? (Rows.GetValueOrDefault((ERewardType)kind) is { } table && !tables.ValuesOf(table, "id").Contains(parameter)
            ? $"{table} has no row {parameter}"
            : null);

    /// <summary>Judges a reward text: "type|parameters|count", the parameters separated by blanks.</summary>
    public string? Fault(string reward)
    {
        if (reward.Split('|') is not [var kind, var parameters, var count]
            || !int.TryParse(kind, CultureInfo.InvariantCulture, out var type)
            || !int.TryParse(parameters.Split(' ')[0], CultureInfo.InvariantCulture, out var parameter)
            || !int.TryParse(count, CultureInfo.InvariantCulture, out var amount))
        {
            return $"\"{reward}\" is not a reward such as 2|0|500";
        }

        return amount <= 0 ? $"\"{reward}\" gives nothing" : Fault(type, parameter);
    }
}
