using Benchmarks;

// Each benchmark prints its own figures; an argument picks one.
var benchmarks = new Dictionary<string, Action>
{
    ["messages"] = Messages.Run,
    ["server"] = ServerLoad.Run,
    ["content"] = Content.Unchanged,
    ["tables"] = Tables.Run,
    ["battles"] = Battles.Run,
    ["resources"] = Resources.Run,
    ["ticks"] = ComponentTicks.Run,
    ["rest"] = SceneAtRest.Run,
    ["crowd"] = CrowdPlacing.Run,
    ["soldiers"] = Battlefield.Run,
    ["quality"] = Battlefield.Levels,
    ["sounds"] = Sounds.Run,
    ["quads"] = Quads.Run,
    ["opening"] = Opening.Run,
    ["road"] = Road.Run,
    ["network"] = Network.Run,
    ["scripts"] = Scripts.Run,
    ["windows"] = Windows.Run,
    ["ui"] = OpeningWindows.Run,
};

// It takes minutes, so it runs only when asked for.
if (args.Contains("cold"))
{
    benchmarks["cold"] = Content.Cold;
}

Console.WriteLine(Machine.Describe());
foreach (var (name, run) in benchmarks)
{
    if (args.Length == 0 || args.Contains(name))
    {
        Console.WriteLine(name);
        run();
    }
}
