using System.Numerics;

namespace Workshop;

/// <summary>Whatever a scene can place, by the word that its text uses. Fronts look along z.</summary>
public static class Things
{
    public static readonly Dictionary<string, Vector3> Tiles = new()
    {
        ["grey"] = Buildings.Tile,
        ["gold"] = Buildings.TileGold,
        ["green"] = Buildings.TileGreen,
        ["red"] = Solid.C(0xA8452F),
        ["thatch"] = Solid.C(0x9C8760),
        ["blue"] = Solid.C(0x4A6E92),
        ["clay"] = Solid.C(0xB8714A),
        ["violet"] = Solid.C(0x6A5078),
    };

    public static readonly Dictionary<string, Func<Words, Solid>> All = new()
    {
        ["hall"] = words => Hall(words, false),
        ["shop"] = words => Hall(words, true),
        ["pagoda"] = words => Buildings.Pagoda((int)words.Number("floors", 5)),
        ["wall"] = words => Buildings.Wall(words.Number("length", 20), words.Number("height", 4.2f)),
        ["pine"] = words => Tree(0, words),
        ["cherry"] = words => Tree(1, words),
        ["linden"] = words => Tree(2, words),
        ["maple"] = words => Tree(3, words),
        ["palm"] = words => Nature.Palm((int)words.Number("seed", 1)),
        ["rock"] = words => Nature.Rock((int)words.Number("seed", 1), words.Hex("tint", 0x9A8F80)),
        ["reeds"] = words => Nature.Reeds((int)words.Number("seed", 1)),
        ["bush"] = words => Nature.Bush((int)words.Number("seed", 1), words.Hex("tint", 0x6E9C48)),
        ["dune"] = words => Nature.Dune(words.Number("wide", 10), words.Number("high", 2), words.Hex("tint", 0xD9B27A)),
        ["hill"] = words => Nature.Dune(words.Number("wide", 14), words.Number("high", 4), words.Hex("tint", 0x7E9A52)),
        ["banner"] = words => Buildings.Banner(Solid.C(words.Hex("tint", 0xB92B20)), words.Number("height", 4.2f)),
        ["tent"] = words => Buildings.Tent(Solid.C(words.Hex("tint", 0xC23A28))),
        ["kiln"] = _ => Miniature.Kiln(),
        ["well"] = _ => Street.Well(),
        ["boat"] = words => Street.Boat(Solid.C(words.Hex("tint", 0x8A5630))),
        ["dock"] = words => Street.Dock(words.Number("length", 8)),
        ["bridge"] = words => Street.Bridge(words.Number("length", 6), words.Number("wide", 4.6f)),
        ["railing"] = words => Street.Railing(words.Number("length", 10)),
        ["crates"] = words => Street.Crates((int)words.Number("seed", 1)),
        ["catapult"] = words => Army.Catapult(0, Solid.C(words.Hex("tint", 0xC8341F))),
        ["tower"] = words => Army.Tower(Solid.C(words.Hex("tint", 0xC8341F))),
        ["statue"] = _ => Props.StoneStatue(),
        ["statuegold"] = _ => Props.GoldStatue(),
        ["sandtable"] = _ => Props.SandTable(),
        ["noticeboard"] = _ => Props.NoticeBoard(),
        ["drum"] = _ => Props.Drum(),
        ["ballista"] = _ => Props.Ballista(),
        ["barricade"] = _ => Props.Barricade(),
    };

    /// <summary><c>far=yes</c> is for woods that are never seen from close by: a third of the faces.</summary>
    static Solid Tree(int kind, Words words)
    {
        Solid.Lod = words.Option("far") == "yes" ? 1 : 0;
        var tree = Buildings.Tree(kind, (int)words.Number("seed", 1));
        Solid.Lod = 0;
        return tree;
    }

    static Solid Hall(Words words, bool shop) =>
        Buildings.Hall(
            words.Number("wide", 2.5f),
            words.Number("deep", 1.9f),
            (int)words.Number("floors", 1),
            Tiles[words.Option("roof", "grey")],
            Buildings.Cream,
            words.Number("base", shop ? .3f : 1),
            shop,
            words.Number("high", 2)
        );
}
