using Shared;

namespace Server;

/// <summary>Which of the game's operations are answered: the work list for the next feature.</summary>
internal static class Coverage
{
    private const string NeverSent = "none";

    /// <param name="Number">Of the operation, where its id serves several.</param>
    private sealed record Operation(int Id, int? Number, string Name, string Feature);

    public static void Print(TextWriter output)
    {
        var routes = new Routes();
        Features.Register(routes);
        var operations = Read().ToList();
        foreach (var feature in operations.GroupBy(operation => operation.Feature))
        {
            output.WriteLine($"{feature.Count(IsAnswered)} of {feature.Count()}  {feature.Key}");
            foreach (var open in feature.Where(operation => !IsAnswered(operation))
                .GroupBy(operation => (operation.Id, operation.Name)))
            {
                var numbers = string.Join(' ', open.Select(operation => operation.Number));
                output.WriteLine($"    {open.Key.Id,5} {open.Key.Name}{(numbers.Length > 0 ? $" [{numbers}]" : "")}");
            }
        }

        output.WriteLine($"{operations.Count(IsAnswered)} of {operations.Count} operations are answered.");

        // One handler takes all battle reports; a battle type counts as answered when it has a settler.
        bool IsAnswered(Operation operation) => operation is { Id: (int)ProtocolType.CS_REAL_BATTLE_INFO, Number: { } type }
            ? routes.Settlers.ContainsKey((EBattleType)type)
            : routes.Find(operation.Id) is { } route
                && (operation.Number is { } number ? route.Find(number) is not null : route.HasAnswers);
    }

    private static IEnumerable<Operation> Read()
    {
        using var reader = new StreamReader(typeof(Coverage).Assembly.GetManifestResourceStream("requests.tsv")!);
        reader.ReadLine();
        while (reader.ReadLine()?.Split('\t') is [var id, var name, var what, var sender, var feature, var numbers])
        {
            foreach (var number in CellNumbers.All(numbers, ' ').Cast<int?>().DefaultIfEmpty().Where(_ => sender != NeverSent))
            {
                yield return new Operation(CellNumbers.Read(id), number, $"{name} {what}".TrimEnd(), feature);
            }
        }
    }
}
