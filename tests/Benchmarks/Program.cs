using System.Diagnostics;
using Benchmarks;

// Each benchmark prints its own figures; an argument picks one.
var benchmarks = new Dictionary<string, Action>
{
    ["messages"] = Messages.Run,
    ["server"] = ServerLoad.Run,
    ["boss"] = WorldBosses.Run,
    ["teams"] = TeamBattles.Run,
    ["content"] = Content.Unchanged,
    ["tables"] = Tables.Run,
    ["battles"] = Battles.Run,
    ["resources"] = Resources.Run,
    ["ticks"] = ComponentTicks.Run,
    ["rest"] = SceneAtRest.Run,
    ["crowd"] = CrowdPlacing.Run,
    ["soldiers"] = Battlefield.Run,
    ["quality"] = Battlefield.Levels,
    ["field"] = WholeBattles.Frames,
    ["war"] = WholeBattles.Row,
    ["city"] = CityStreets.Run,
    ["formation"] = FormingUp.Run,
    ["sounds"] = Sounds.Run,
    ["quads"] = Quads.Run,
    ["opening"] = Opening.Run,
    ["road"] = Road.Run,
    ["features"] = EveryFeature.Run,
    ["loops"] = Loops.Run,
    ["network"] = Network.Run,
    ["scripts"] = Scripts.Run,
    ["power"] = CardPower.Run,
    ["windows"] = Benchmarks.Windows.Run,
    ["ui"] = OpeningWindows.Run,
    ["chat"] = ChatLines.Run,
    ["browser"] = CardBrowser.Run,
    ["runes"] = RuneScreen.Run,
    ["weapons"] = WeaponList.Run,
    ["campaign"] = CampaignMap.Run,
    ["country"] = CountryMap.Run,
    ["guildwar"] = GuildWars.Run,
    ["guilds"] = GuildWarMap.Run,
    ["siege"] = FullSiege.Run,
    ["dots"] = RedDots.Run,
    ["activities"] = ActivityPages.Run,
};

// They take many minutes, so they run only when asked for.
if (args.Contains("cold"))
{
    benchmarks["cold"] = Content.Cold;
}

if (args.Contains("evening"))
{
    benchmarks["evening"] = Evening.Run;
}

if (args is [var only] && benchmarks.TryGetValue(only, out var run))
{
    Console.WriteLine($"{only} on {Machine.Describe()}");
    run();
    return;
}

// Each in a process of its own: the game's systems are static, and one would find what another has left.
List<string> failed = [];
foreach (string name in benchmarks.Keys.Where(name => args.Length == 0 || args.Contains(name)))
{
    using var one = Process.Start("dotnet", [typeof(Measure).Assembly.Location, name]);
    one.WaitForExit();
    if (one.ExitCode != 0)
    {
        failed.Add(name);
    }
}

Console.WriteLine(failed.Count == 0 ? "Nothing is over its limit." : $"Over a limit or failed: {string.Join(", ", failed)}");
Environment.ExitCode = failed.Count == 0 ? 0 : 1;
