using System.Numerics;

namespace Workshop;

/// <summary>
/// What a town can place besides the things of all scenes. Where both know a word, the town's holds.
/// "wide" and "deep" are half sizes.
/// </summary>
public static class TownThings
{
    /// <summary>The wind moves their upper parts.</summary>
    public static readonly HashSet<string> Swaying =
        ["cherry", "linden", "maple", "willow", "bamboo", "palm", "reeds", "banner", "lanterns"];

    /// <summary>Walked over or under.</summary>
    public static readonly HashSet<string> Open = [
        "paving", "rosette", "carpet", "bridge", "dock", "lanterns", "archway", "gatehouse",
        "railing", "fence", "lotus", "flowers", "birds", "hill", "dune", "grove",
    ];

    static readonly Dictionary<string, Func<Words, Solid>> Own = new()
    {
        ["house"] = Houses.House,
        ["adobe"] = Houses.Adobe,
        ["gatehouse"] = Houses.Gatehouse,
        ["pagoda"] = words => Houses.Pagoda((int)words.Number("floors", 4), Things.Tiles[words.Option("roof", "green")]),
        ["archway"] = words => Houses.Archway(words.Number("wide", 2), Things.Tiles[words.Option("roof", "green")]),
        ["yurt"] = words => Houses.Yurt(Tint(words, 0xB93A2A)),
        ["rampart"] = words => Houses.Rampart(words.Number("length", 21), words.Number("height", 3.8f), Tint(words, 0xA89880)),
        ["lantern"] = _ => Lights.Post(),
        ["lanterns"] = words => Lights.Garland(words.Number("length", 10), words.Option("flags") != "", words.Hex("tint", 0)),
        ["stonelamp"] = _ => Lights.StoneLamp(),
        ["brazier"] = _ => Lights.Brazier(),
        ["stall"] = words => Market.Stall(Tint(words, 0xC8341F), words.Option("goods")),
        ["jars"] = words => Market.Jars(Seed(words)),
        ["cart"] = _ => Market.Cart(),
        ["teatable"] = words => Market.TeaTable(Tint(words, 0xD8502E)),
        ["rack"] = words => Market.Rack(Tint(words, 0xB92B20)),
        ["carpet"] = words => Market.Carpet(Wide(words), Deep(words), Tint(words, 0xA8302A)),
        ["camel"] = words => Market.Camel(Tint(words, 0xB93A2A)),
        ["planter"] = words => Yard.Planter(Tint(words, 0x2E7F8C), Seed(words)),
        ["birds"] = words => Yard.Birds(Tint(words, 0x8A94AC), Seed(words)),
        ["dummy"] = _ => Yard.Dummy(),
        ["cherry"] = words => Garden.Cherry(Seed(words)),
        ["linden"] = words => Garden.Tree(Seed(words), Solid.C(0x66A048)),
        ["maple"] = words => Garden.Tree(Seed(words), Solid.C(0xE8842A)),
        ["willow"] = words => Garden.Willow(Seed(words)),
        ["bamboo"] = words => Garden.Bamboo(Seed(words)),
        ["grove"] = words => Garden.Grove(Wide(words), Deep(words), Seed(words)),
        ["flowers"] = words => Garden.Flowers(Wide(words), Deep(words), Seed(words)),
        ["lotus"] = words => Garden.Lotus(Wide(words), Deep(words), Seed(words)),
        ["field"] = words => Garden.Field(Wide(words), Deep(words)),
        ["fence"] = words => Garden.Fence(words.Number("length", 6)),
        ["paving"] = words => Garden.Paving(Wide(words), Deep(words), words.Number("stone", .8f), Tint(words, 0xBFB096),
            words.Option("ragged") != ""),
        ["rosette"] = words => Garden.Rosette(Tint(words, 0xA8543A)),
    };

    public static Func<Words, Solid>? Find(string word) => Own.GetValueOrDefault(word) ?? Things.All.GetValueOrDefault(word);

    /// <summary>A line without a seed gets one from its place.</summary>
    static int Seed(Words words) => (int)words.Number("seed", MathF.Abs(words.Value(0) * 7 + words.Value(1) * 3));

    static float Wide(Words words) => words.Number("wide", 1);

    static float Deep(Words words) => words.Number("deep", 1);

    static Vector3 Tint(Words words, uint usual) => Solid.C(words.Hex("tint", usual));
}
