using System.Globalization;

namespace Shared;

/// <summary>Prices of war equipment as its table writes them: "kind count 0|kind count 0", or "0" for nothing.</summary>
public static class EquipmentPrices
{
    public static List<Reward> Read(string? price) =>
    [
        .. from entry in (price ?? "").Split('|')
           let numbers = Array.ConvertAll(entry.Split(' ', StringSplitOptions.RemoveEmptyEntries), Number)
           where numbers.Length > 1
           select new Reward((ERewardType)numbers[0], 0, numbers[1]),
    ];

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
