namespace Workshop;

/// <summary>Checks the design tables.</summary>
internal sealed class TablesCommand : ICommand
{
    public string Name => "tables";

    public string Help => "check [NAME]: lists what is wrong in all tables, or in one";

    public int Run(string[] arguments)
    {
        if (arguments is not ["check", .. { Length: <= 1 } names])
        {
            Console.Error.WriteLine("workshop tables " + Help);
            return 1;
        }

        if (names is [var asked] && !File.Exists(Checkout.File($"content/tables/{asked}.csv")))
        {
            Console.Error.WriteLine($"There is no table {asked} in content/tables.");
            return 1;
        }

        var problems = new TableCheck().Problems().Concat(new GameRuleCheck().Problems())
            .Where(problem => names is not [var name] || problem.Contains($"/{name}.csv:", StringComparison.Ordinal))
            .ToList();
        problems.ForEach(Console.WriteLine);
        return problems.Count == 0 ? 0 : 1;
    }
}
