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
        ["thatch"] = Solid.C(0xB8964E),
        ["blue"] = Solid.C(0x4A6E92),
        ["clay"] = Solid.C(0xB8714A),
        ["violet"] = Solid.C(0x6A5078),
    };

    /// <summary>Large ones are drawn as objects of their own, of which several share one mesh; the rest of a scene is one mesh.</summary>
    public static readonly HashSet<string> Large = ["hall", "shop", "pagoda", "wall", "gate"];

    /// <summary>Nobody walks into these; people walk between the others.</summary>
    public static readonly HashSet<string> Blocking = ["hall", "shop", "pagoda", "wall", "gate", "stall", "tent", "well", "fountain", "statue", "statuegold", "kiln", "sandtable", "noticeboard", "boat", "rock", "pine", "cherry", "linden", "maple", "palm", "drum", "catapult", "ram", "tower", "ballista", "crates"];

    public static readonly Dictionary<string, Func<Words, Solid>> All = new()
    {
        ["hall"] = words => Hall(words, false),
        ["shop"] = words => Hall(words, true),
        ["pagoda"] = words => Buildings.Pagoda((int)words.Number("floors", 5)),
        ["wall"] = words => Buildings.Wall(words.Number("length", 20), words.Number("height", 4.2f)),
        ["gate"] = Gate,
        ["pine"] = words => Buildings.Tree(0, (int)words.Number("seed", 1)),
        ["cherry"] = words => Buildings.Tree(1, (int)words.Number("seed", 1)),
        ["linden"] = words => Buildings.Tree(2, (int)words.Number("seed", 1)),
        ["maple"] = words => Buildings.Tree(3, (int)words.Number("seed", 1)),
        ["palm"] = words => Nature.Palm((int)words.Number("seed", 1)),
        ["rock"] = words => Nature.Rock((int)words.Number("seed", 1), words.Hex("tint", 0x9A8F80)),
        ["reeds"] = words => Nature.Reeds((int)words.Number("seed", 1)),
        ["bush"] = words => Nature.Bush((int)words.Number("seed", 1), words.Hex("tint", 0x6E9C48)),
        ["dune"] = words => Nature.Dune(words.Number("wide", 10), words.Number("high", 2), words.Hex("tint", 0xD9B27A)),
        ["hill"] = words => Nature.Dune(words.Number("wide", 14), words.Number("high", 4), words.Hex("tint", 0x7E9A52)),
        ["lantern"] = _ => Buildings.Lantern(),
        ["lanterns"] = words => Street.LanternString(words.Number("length", 8)),
        ["stall"] = words => Buildings.Stall(Solid.C(words.Hex("tint", 0xC23A28)), (int)words.Number("seed", 1)),
        ["banner"] = words => Buildings.Banner(Solid.C(words.Hex("tint", 0xB92B20)), words.Number("height", 4.2f)),
        ["tent"] = words => Buildings.Tent(Solid.C(words.Hex("tint", 0xC23A28))),
        ["kiln"] = _ => Miniature.Kiln(),
        ["well"] = _ => Street.Well(),
        ["fountain"] = _ => Street.Fountain(),
        ["boat"] = words => Street.Boat(Solid.C(words.Hex("tint", 0x8A5630))),
        ["dock"] = words => Street.Dock(words.Number("length", 8)),
        ["bridge"] = words => Street.Bridge(words.Number("length", 6), words.Number("wide", 4.6f)),
        ["railing"] = words => Street.Railing(words.Number("length", 10)),
        ["steps"] = words => Street.Steps(words.Number("wide", 6), (int)words.Number("count", 4)),
        ["crates"] = words => Street.Crates((int)words.Number("seed", 1)),
        ["catapult"] = words => Army.Catapult(0, Solid.C(words.Hex("tint", 0xC8341F))),
        ["ram"] = words => Army.Ram(0, Solid.C(words.Hex("tint", 0xC8341F))),
        ["tower"] = words => Army.Tower(Solid.C(words.Hex("tint", 0xC8341F))),
        ["statue"] = _ => Props.All["statue"](),
        ["statuegold"] = _ => Props.All["statuegold"](),
        ["sandtable"] = _ => Props.All["sandtable"](),
        ["noticeboard"] = _ => Props.All["noticeboard"](),
        ["drum"] = _ => Props.All["drum"](),
        ["ballista"] = _ => Props.All["ballista"](),
        ["barricade"] = _ => Props.All["barricade"](),
    };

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

    /// <summary>City gate: a stretch of wall with an arch and a hall on top.</summary>
    static Solid Gate(Words words)
    {
        float height = words.Number("height", 4.2f),
            wide = 2.2f;
        var m = new Solid();
        foreach (int side in new[] { -1, 1 })
        {
            m.Append(Buildings.Wall(5, height), Matrix4x4.CreateTranslation(side * (wide + 2.5f), 0, 0));
        }

        m.Box(0, height * .76f, 0, wide * 2 + .2f, height * .24f + .14f, 1.7f, Buildings.Stone);
        foreach (int side in new[] { -1, 1 })
        {
            m.Box(side * wide, 0, .2f, .22f, height * .76f, 1.6f, Buildings.Wood);
            m.Box(side * (wide - .55f), 0, .5f, 1f, height * .72f, .14f, Buildings.Red * .6f);
        }

        m.Append(Buildings.Hall(4.2f, 1.5f, 1, Tiles[words.Option("roof", "grey")], Buildings.Cream, .2f, false, 1.9f), Matrix4x4.CreateTranslation(0, height + .1f, 0));
        return m;
    }
}
