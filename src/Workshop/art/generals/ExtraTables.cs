using static Workshop.Cutout;
using static Workshop.Dye;

namespace Workshop;

public enum On
{
    Back,
    Chest,
    Hair,

    /// <summary>in the free hand; 0, 0 is the fist</summary>
    Hand,
}

public record Burden(On Where, Cutout[] Pieces);

/// <summary>Things carried, in body units: shoulders at y 84 to 116, near side positive x for Near.</summary>
public static class ExtraTables
{
    public static readonly Dictionary<Extra, Burden> All = new()
    {
        [Extra.Quiver] = new(
            On.Back,
            [
                Near(Wood, 74, 40, 80, -36).Cord(2.4f),
                Near(Wood, 84, 40, 94, -28).Cord(2.4f),
                Near(White, 72, -14, 74, -38, 86, -40, 86, -14).Sharp(),
                Near(Red, 86, -8, 90, -32, 102, -30, 98, -4).Sharp(),
                Near(Team, 62, -4, 62, -26, 72, -28, 72, -2).Sharp(),
                Near(Fur, 56, 20, 98, 26, 92, 124, 54, 120).Sharp(),
                Near(Trim, 57, 30, 97, 36).Cord(4),
            ]
        ),
        [Extra.Shield] = new(
            On.Hand,
            [
                Near(DarkWood, -46, -64, 0, -80, 46, -64, 52, 0, 38, 60, 0, 86, -38, 60, -52, 0),
                Near(Dye.Armor, -38, -54, 0, -68, 38, -54, 43, 0, 31, 50, 0, 73, -31, 50, -43, 0),
                Near(Trim, 0, -4).Beads(17),
                Near(Iron, 0, -4).Beads(9),
                Near(Trim, -24, -42, 24, -42, 30, 28, -30, 28, 0, 56).Beads(4),
            ]
        ),
        [Extra.Drum] = new(
            On.Back,
            [Near(Red, 70, 6).Beads(58), Near(Felt, 70, 6).Beads(45),
                Near(Gold, 70, -45, 106, -30, 121, 6, 106, 42, 70, 57, 34, 42, 34, -30).Beads(4), Near(Red, 74, 4).Beads(22),
                Near(Amber, 74, 4).Beads(13)]
        ),
        [Extra.Kite] = new(
            On.Back,
            [
                Near(Amber, 74, 40, 66, 56, 80, 70, 70, 90).Cord(3),
                Near(Red, 72, -104, 122, -40, 74, 44, 28, -40).Sharp(),
                Near(White, 72, -104, 74, 44).Cord(2.4f),
                Near(White, 28, -40, 122, -40).Cord(2.4f),
                Near(Amber, 84, -62).Beads(9),
                Near(Dye.Ink, 86, -20, 104, -16, 84, 4).Sharp(),
            ]
        ),
        [Extra.Scrolls] = new(
            On.Back,
            [
                Near(Sand, 84, -40, 102, -36, 88, 90, 70, 86).Sharp(),
                Near(Felt, 62, -62, 80, -60, 78, 90, 60, 90).Sharp(),
                Near(Sand, 44, -44, 60, -48, 70, 90, 52, 90).Sharp(),
                Near(Team, 60, 0, 80, 0).Cord(5),
                Near(Red, 79, -2, 97, 2).Cord(5),
                Near(Red, 48, -6, 65, -10).Cord(5),
                Near(DarkWood, 71, -62, 93, -39, 52, -47).Beads(6),
            ]
        ),
        [Extra.Door] = new(
            On.Back,
            [
                Whole(Wood, -106, -112, 106, -112, 106, 210, -106, 210).Sharp(),
                Whole(DarkWood, -52, -110, -52, 200).Cord(3),
                Whole(DarkWood, 0, -110, 0, 200).Cord(3),
                Whole(DarkWood, 52, -110, 52, 200).Cord(3),
                Whole(Iron, -106, -84, 106, -84, 106, -64, -106, -64).Sharp(),
                Whole(Iron, -106, 20, 106, 20, 106, 40, -106, 40).Sharp(),
                Whole(Gold, -90, -74, -66, -74, 66, -74, 90, -74, -90, 30, 90, 30, -66, 30, 66, 30).Beads(5),
                Near(Bronze, 82, -24).Beads(15),
                Near(DarkWood, 82, -24).Beads(7),
            ]
        ),
        [Extra.Basket] = new(
            On.Back,
            [
                Near(Leaf, 60, 30, 56, -20, 74, -40, 82, 20),
                Near(Pine, 74, 30, 84, -30, 104, -36, 98, 20),
                Near(Leaf, 84, 36, 104, -2, 118, 4, 104, 40),
                Near(White, 66, -28, 92, -26, 108, 2).Beads(5),
                Near(Sand, 50, 30, 112, 30, 104, 120, 58, 120).Sharp(),
                Near(Wood, 50, 36, 111, 36).Cord(5),
                Near(Wood, 53, 58, 108, 58).Cord(2),
            ]
        ),
        [Extra.Bedroll] = new(On.Back, [Whole(Sand, -96, 44, 96, 44, 108, 62, 96, 84, -96, 84, -108, 62),
            Pair(DarkWood, 66, 44, 66, 84).Cord(6), Pair(Fur, 100, 64).Beads(14), Pair(Sand, 100, 64).Beads(7)]),
        [Extra.Banners] = new(
            On.Back,
            [
                Pair(DarkWood, 50, 90, 92, -112).Cord(4),
                Pair(DarkWood, 44, 90, 62, -130).Cord(4),
                Pair(Team, 90, -110, 124, -84, 110, -64, 116, -40, 78, -44).Sharp(),
                Pair(Gold, 62, -130, 94, -112, 78, -94, 84, -74, 56, -76).Sharp(),
                Pair(White, 98, -76, 72, -102).Beads(5),
            ]
        ),
        [Extra.Boots] = new(
            On.Chest,
            [Pair(Sand, 12, 66, 24, 88).Cord(2.4f), Pair(Copper, 14, 84, 34, 84, 34, 108, 50, 116, 50, 128, 14, 128),
                Pair(DarkWood, 14, 128, 50, 128).Cord(4), Pair(Sand, 14, 88, 34, 88).Cord(3)]
        ),
        [Extra.Beads] = new(On.Chest, [Pair(Copper, 32, 66, 32, 80, 28, 94, 19, 106, 7, 113).Beads(7), Whole(Jade, 0, 124).Beads(9)]),
        [Extra.Horseshoes] = new(On.Chest,
            [Pair(Fur, 32, 66, 24, 92, 0, 102).Cord(3), Pair(Iron, 26, 92, 22, 114, 34, 122, 44, 110, 40, 90).Cord(6),
                Whole(Iron, -9, 102, -13, 124, 0, 134, 13, 124, 9, 102).Cord(6)]),
        [Extra.Chain] = new(
            On.Chest,
            [Far(Iron, 88, 84, 70, 92, 52, 100, 34, 108, 16, 116, -2, 124, -20, 132, -38, 140).Beads(9),
                Far(Dye.Ink, 88, 84, 70, 92, 52, 100, 34, 108, 16, 116, -2, 124, -20, 132, -38, 140).Beads(3.4f)]
        ),
        [Extra.Fish] = new(
            On.Chest,
            [
                Near(Sand, 66, 74, 70, 90).Cord(2.4f),
                Near(Silver, 70, 88, 86, 100, 88, 122, 72, 146, 58, 122, 56, 100),
                Near(Sea, 72, 142, 90, 160, 72, 154, 56, 162).Sharp(),
                Near(Dye.Ink, 66, 100).Beads(3),
                Near(Azure, 64, 114, 72, 118, 80, 114).Cord(2),
            ]
        ),
        [Extra.Scarf] = new(On.Chest, [Near(CapeLight, 26, 70, 48, 80, 56, 130, 38, 140, 26, 110),
            Mid(CapeLight, 0, 66, 28, 54, 46, 58, 50, 80, 28, 98, 0, 102), Mid(CapeDark, 0, 84, 24, 78, 44, 66).Cord(2)]),
        [Extra.Satchel] = new(On.Chest,
            [Far(Fur, 62, 72, 10, 124, -56, 190).Cord(13), Far(Sand, 62, 72, 10, 124, -56, 190).Cord(2),
                Far(White, 16, 96, 40, 84, 54, 104, 30, 118).Sharp(), Far(Red, 35, 101).Beads(5)]),
        [Extra.Eagle] = new(
            On.Chest,
            [
                Near(Wood, 62, 18, 86, 8, 108, 24, 112, 62, 100, 104, 84, 84, 66, 74),
                Near(DarkWood, 88, 26, 110, 34, 112, 72, 98, 108, 90, 70),
                Near(Fur, 66, 22, 78, 10, 88, 22, 84, 40, 68, 40),
                Near(Felt, 62, -2, 76, -14, 90, -4, 90, 16, 74, 22, 62, 14),
                Near(Amber, 66, 0, 50, 4, 52, 16, 64, 12),
                Near(Dye.Ink, 74, 1).Beads(3),
                Near(Amber, 76, 82, 88, 84).Beads(5),
            ]
        ),
        [Extra.Oriole] = new(
            On.Chest,
            [
                Near(Amber, 68, 48, 82, 40, 96, 50, 108, 72, 122, 84, 96, 82, 76, 78, 66, 64),
                Near(Dye.Ink, 88, 58, 106, 66, 118, 82, 96, 76),
                Near(Amber, 60, 40, 70, 28, 84, 32, 86, 50, 72, 58),
                Near(Red, 62, 38, 46, 42, 62, 48).Sharp(),
                Near(Dye.Ink, 70, 39).Beads(2.6f),
            ]
        ),
        [Extra.Kid] = new(
            On.Chest,
            [
                Mid(Felt, 0, 60, 40, 54, 84, 66, 96, 86, 70, 98, 30, 90, 0, 96),
                Far(Felt, 60, 80, 74, 80, 70, 136, 58, 136),
                Far(Dye.Ink, 64, 134).Beads(6),
                Near(Felt, 66, 34, 84, 26, 102, 36, 100, 62, 88, 82, 76, 80, 66, 58),
                Near(Fur, 64, 42, 44, 46, 50, 58, 66, 54),
                Near(Fur, 102, 42, 122, 50, 114, 60, 100, 54),
                Near(Wood, 76, 30, 72, 10, 84, 28).Sharp(),
                Near(Wood, 90, 28, 98, 10, 98, 32).Sharp(),
                Near(Dye.Ink, 76, 50, 92, 50).Beads(3),
                Near(Pink, 82, 72).Beads(4),
            ]
        ),
        [Extra.Cup] = new(
            On.Hand,
            [
                Near(White, -4, -46, -12, -62, 0, -74, -8, -92).Cord(3.4f),
                Near(White, 10, -46, 4, -60, 14, -70, 8, -84).Cord(3),
                Near(White, -22, -40, 26, -40, 18, -8, -14, -8),
                Near(Azure, -20, -32, 2, -28, 24, -32).Cord(3),
                Near(Copper, -18, -40, 2, -36, 22, -40).Cord(3),
            ]
        ),
        [Extra.Seal] = new(
            On.Hand,
            [
                Near(Amber, -24, -52, 2, -52, -6, -36, 6, -24, -4, -8, -24, -8).Glow().Sharp(),
                Near(Red, -18, -46, -8, -46, -12, -34, -4, -24, -10, -14, -18, -14).Cord(2.4f),
                Near(Gold, -20, -62, -6, -62, -2, -52, -22, -52),
            ]
        ),
        [Extra.Pear] = new(On.Hand, [Near(Wood, 0, -50, 4, -62).Cord(3), Near(Leaf, 4, -58, 16, -68, 24, -58, 12, -52),
            Near(Amber, 0, -52, 9, -42, 12, -26, 22, -14, 14, 4, 0, 8, -14, 4, -20, -14, -10, -26, -8, -42)]),
        [Extra.Ledger] = new(
            On.Hand,
            [
                Near(DarkWood, -30, -62, 32, -54, 28, 4, -34, -4).Sharp(),
                Near(Felt, -26, -58, 28, -50, 24, 0, -30, -8).Sharp(),
                Near(Dye.Ink, -20, -46, 22, -40).Cord(2),
                Near(Dye.Ink, -21, -34, 14, -29).Cord(2),
                Near(Dye.Ink, -22, -22, 20, -16).Cord(2),
            ]
        ),
        [Extra.Pen] = new(On.Hair, [Near(Red, 42, 4, 78, -32).Cord(4), Near(Dye.Ink, 74, -36, 92, -52, 82, -28)]),
        [Extra.Straw] = new(
            On.Hair,
            [
                Far(Straw, 10, -64, 26, -98).Cord(2.6f),
                Far(Straw, 18, -60, 46, -90).Cord(2.6f),
                Far(Straw, -14, -64, -30, -92).Cord(2.6f),
                Near(Straw, 40, -34, 66, -50).Cord(2.6f),
                Near(Straw, -4, -68, -8, -96).Cord(2.6f),
            ]
        ),
    };
}
