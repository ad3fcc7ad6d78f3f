using Workshop;

var commands = typeof(ICommand).Assembly.GetTypes()
    .Where(type => type.IsClass && !type.IsAbstract && typeof(ICommand).IsAssignableFrom(type))
    .Select(type => (ICommand)Activator.CreateInstance(type)!)
    .OrderBy(command => command.Name, StringComparer.Ordinal)
    .ToArray();

if (args.Length > 0 && commands.FirstOrDefault(command => command.Name == args[0]) is { } chosen)
{
    try
    {
        return chosen.Run(args[1..]);
    }
    catch (Exception failure) when (Flaw.Behind(failure) is { } flaw)
    {
        Console.Error.WriteLine(flaw.Message);
        return 1;
    }
}

Console.WriteLine("workshop COMMAND ...");
foreach (var command in commands)
{
    Console.WriteLine($"  {command.Name,-10} {command.Help}");
}

return args.Length == 0 ? 0 : 1;
