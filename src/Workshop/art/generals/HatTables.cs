using static Workshop.Cutout;
using static Workshop.Dye;

namespace Workshop;

public enum Cover
{
    /// <summary>hair and top knot stay visible</summary>
    Open,

    /// <summary>only the hair round the face</summary>
    Top,
    All,
}

/// <summary>Pieces from back to front. Under is another hat drawn first; Behind lies behind the head.</summary>
public record Hat(Cover Cover, Cutout[] Pieces, Headgear Under = Headgear.None, Cutout[]? Behind = null);

/// <summary>Hats as data. Forehead is free below y -30; a brim may reach y -20 at the sides.</summary>
public static class HatTables
{
    static Cutout Band(Dye dye) => Mid(dye, 0, -47, 25, -43, 46, -31, 47, -18, 25, -29, 0, -33).Deep(.75f);

    static Cutout Jewel(float y, Dye dye = Gem) => Whole(dye, 0, y - 7, 6, y, 0, y + 7, -6, y).Deep(.85f);

    static Cutout[] CheekGuards(Dye dye) => [Pair(dye, 40, -30, 51, -26, 58, 14, 60, 44, 48, 50, 42, 26, 41, -4).Deep(0)];

    /// <summary>wave scales: rings of metal and water; x, y, radius each</summary>
    static Cutout[] Scales(Dye metal, Dye water, params float[] circles) =>
        circles
            .Chunk(3)
            .SelectMany(circle =>
                new[]
                {
                    Whole(metal, circle[0], circle[1]).Beads(circle[2]),
                    Whole(water, circle[0], circle[1]).Beads(circle[2] * .74f),
                    Whole(White, circle[0], circle[1]).Beads(circle[2] * .5f),
                    Whole(water, circle[0], circle[1]).Beads(circle[2] * .28f),
                }
            )
            .ToArray();

    static readonly Cutout Knot = Mid(Dye.Hair, 0, -94, 14, -88, 17, -74, 12, -62, 0, -60);
    static readonly Cutout WideBun = Mid(Dye.Hair, 0, -100, 20, -96, 29, -80, 22, -62, 0, -60);

    public static readonly Dictionary<Headgear, Hat> All = new()
    {
        [Headgear.FlameCrest] = new(
            Cover.Top,
            [
                Pair(Flame, 24, -44, 38, -64, 36, -86, 54, -106, 52, -84, 64, -70, 56, -44, 46, -30).Deep(.3f),
                Whole(Red, -24, -50, -34, -78, -24, -104, -26, -126, -6, -142, -4, -122, 10, -112, 22, -126, 24, -102, 34, -78, 24, -50),
                Whole(Amber, -13, -50, -17, -76, -5, -94, 0, -112, 10, -92, 17, -74, 13, -50),
                Mid(White, 0, -82, 6, -66, 5, -52, 0, -48),
                Band(Trim),
                Jewel(-41),
            ]
        ),
        [Headgear.BrokenHorn] = new(
            Cover.All,
            [
                Far(Bone, 40, -50, 62, -58, 80, -86, 76, -124, 94, -88, 86, -50, 62, -32, 44, -34).Deep(0),
                Near(Bone, 40, -50, 60, -58, 70, -68, 72, -56, 78, -52, 62, -34, 44, -34).Deep(0).Sharp(),
                Mid(Iron, 0, -72, 12, -64, 16, -46, 9, -34, 0, -22).Deep(.85f),
                Whole(Dye.Ink, -4, -62, 2, -52, -3, -46, 3, -34).Cord(1.6f),
            ],
            Headgear.Helmet
        ),
        [Headgear.StarCap] = new(
            Cover.Top,
            [
                Mid(Black, 0, -118, 24, -116, 30, -84, 42, -54, 0, -58),
                Band(Trim),
                Mid(Gold, 0, -104, 44, -98, 66, -82, 44, -68, 0, -64).Cord(3.4f).Deep(.4f),
                Pair(Gold, 66, -82).Beads(5.5f).Deep(0),
                Whole(Amber, 0, -96, 4, -88, 12, -86, 5, -80, 7, -72, 0, -77, -7, -72, -5, -80, -12, -86, -4, -88).Sharp(),
                Jewel(-40),
            ]
        ),
        [Headgear.ArrowPins] = new(
            Cover.Top,
            [
                Whole(Wood, -52, -62, 46, -112).Cord(3),
                Whole(Wood, 52, -62, -46, -112).Cord(3),
                Whole(Wood, 0, -64, 0, -126).Cord(3),
                Whole(Red, 36, -100, 42, -112, 58, -122, 54, -106).Sharp(),
                Whole(Red, -36, -100, -42, -112, -58, -122, -54, -106).Sharp(),
                Mid(Red, 0, -136, 7, -130, 7, -114, 0, -108).Sharp(),
                WideBun,
                Band(Copper),
                Pair(Iron, 54, -64, 64, -50, 50, -58).Sharp().Deep(0),
            ]
        ),
        [Headgear.KettleHelm] = new(
            Cover.All,
            [
                .. CheekGuards(Dye.Armor),
                Mid(Iron, 0, -100, 24, -94, 42, -70, 47, -46, 0, -52),
                Mid(Iron, 0, -62, 44, -56, 88, -34, 84, -25, 44, -32, 0, -36).Deep(.5f),
                Whole(Trim, -84, -28, -44, -36, 0, -40, 44, -36, 84, -28).Cord(2.4f).Deep(.5f),
                Whole(Trim, -60, -45, -32, -54, 0, -57, 32, -54, 60, -45).Beads(2.6f),
                Mid(Trim, 0, -112, 6, -106, 6, -96, 0, -94),
            ]
        ),
        [Headgear.Mirror] = new(Cover.Open, [Band(DarkWood), Whole(Trim, 0, -46).Beads(19).Deep(.85f),
            Whole(Silver, 0, -46).Beads(13.5f).Deep(.85f), Whole(White, -7, -50, -2, -55, 4, -56).Cord(2.4f).Deep(.85f)]),
        [Headgear.IronCap] = new(
            Cover.All,
            [
                .. CheekGuards(Iron),
                Mid(Iron, 0, -86, 24, -80, 43, -56, 47, -28, 0, -34),
                Whole(Dye.Ink, 0, -84, 1, -58, 0, -38).Cord(2),
                Band(DarkWood),
                Whole(Trim, -38, -31, -20, -37, 0, -40, 20, -37, 38, -31).Beads(2.6f),
                Mid(Iron, 0, -96, 7, -90, 5, -84, 0, -82),
            ]
        ),
        [Headgear.Needles] = new(
            Cover.Top,
            [
                Whole(Silver, 0, -80, 0, -134).Cord(2.4f),
                Pair(Silver, 4, -80, 26, -128).Cord(2.4f),
                Pair(Silver, 8, -78, 48, -112).Cord(2.4f),
                Pair(Silver, 12, -74, 62, -90).Cord(2.4f),
                Whole(Red, 0, -134, 26, -128, -26, -128, 48, -112, -48, -112, 62, -90, -62, -90).Beads(3.4f),
                WideBun,
                Mid(Trim, 0, -70, 22, -68, 24, -60, 0, -58),
            ]
        ),
        [Headgear.BigCap] = new(
            Cover.Top,
            [
                Whole(CapeLight, 0, -100, 40, -98, 76, -74, 74, -46, 48, -22, 24, -24, 0, -25, -24, -24, -48, -22, -64, -42, -60, -74, -34, -96),
                Whole(CapeDark, -40, -84, -10, -72, 34, -80).Cord(2),
                Whole(CapeDark, -54, -56, -20, -50, 40, -54, 66, -62).Cord(2),
                Mid(CapeDark, 0, -34, 25, -33, 49, -27, 49, -15, 25, -21, 0, -22),
            ]
        ),
        [Headgear.Headscarf] = new(
            Cover.All,
            [
                Mid(CapeLight, 0, -76, 27, -72, 48, -50, 55, -16, 51, 10, 43, 5, 43, -20, 27, -36, 0, -42),
                Whole(White, -30, -54, -10, -60, 12, -60, 32, -54, -44, -32, 44, -32, 48, -6, -48, -6, 0, -49, 22, -46, -22, -46).Beads(2.4f),
                Whole(CapeDark, -43, -18, -27, -35, 0, -41, 27, -35, 43, -18).Cord(2),
            ],
            Behind: [Far(CapeLight, 40, 0, 62, 10, 78, 40, 64, 36, 58, 56, 48, 24).Deep(0)]
        ),
        [Headgear.Headwrap] = new(
            Cover.Top,
            [
                Mid(CapeLight, 0, -96, 17, -91, 21, -74, 12, -62, 0, -60),
                Mid(CapeLight, 0, -72, 28, -67, 47, -46, 47, -22, 25, -33, 0, -37),
                Whole(CapeDark, -46, -34, -10, -56, 24, -66).Cord(2),
                Whole(CapeDark, 46, -34, 14, -50, -8, -58).Cord(2),
                Mid(CapeDark, 0, -66, 16, -66, 16, -60, 0, -58),
                Far(CapeLight, 44, -34, 66, -30, 80, -10, 64, -14, 46, -22).Deep(0),
            ]
        ),
        [Headgear.WaveCrown] = new(
            Cover.Top,
            [
                .. Scales(Silver, Azure, 0, -88, 24, 30, -74, 21, -30, -74, 21, 48, -52, 17, -48, -52, 17),
                .. Scales(Silver, Sea, 16, -58, 19, -16, -58, 19),
                Whole(White, 0, -116).Beads(7),
                Band(Silver),
                Whole(White, -32, -32, -16, -37, 16, -37, 32, -32).Beads(4),
                Jewel(-41, Azure),
            ]
        ),
        [Headgear.MoonHelm] = new(Cover.All, [Mid(Silver, 0, -72, 30, -80, 52, -102, 58, -136, 76, -96, 58, -60, 28, -44, 0, -40)
            .Deep(.5f), Whole(Azure, 0, -56).Beads(8).Deep(.6f)], Headgear.Helmet),
        [Headgear.LotusPin] = new(
            Cover.Open,
            [Knot, Pair(Silver, 4, -60, 10, -78, 24, -84, 22, -66, 12, -58), Mid(White, 0, -88, 8, -76, 8, -62, 0, -58),
                Whole(Jade, -38, -70, 38, -76).Cord(3), Pair(Jade, 39, -74).Beads(4)]
        ),
        [Headgear.PilotCap] = new(
            Cover.Top,
            [
                Pair(CapeDark, 40, -34, 53, -30, 60, 16, 52, 40, 44, 12).Deep(0),
                Mid(CapeLight, 0, -88, 34, -84, 60, -66, 54, -48, 0, -50),
                Mid(Black, 0, -54, 26, -50, 48, -40, 48, -24, 25, -33, 0, -37),
                Whole(Trim, 0, -46).Beads(8).Deep(.85f),
                Pair(Sand, 46, -20, 44, 20, 16, 60).Cord(2.4f).Deep(0),
            ]
        ),
        [Headgear.Bandana] = new(
            Cover.Top,
            [
                Far(Red, 42, -34, 66, -44, 92, -34, 70, -26, 88, -8, 62, -14, 44, -20).Deep(0),
                Mid(Red, 0, -74, 28, -70, 48, -46, 48, -22, 26, -33, 0, -37),
                Whole(White, -30, -50, -10, -60, 12, -60, 32, -50, 0, -46, 20, -43, -20, -43, 40, -34, -40, -34).Beads(2.6f),
            ]
        ),
        [Headgear.PearlCrown] = new(
            Cover.Open,
            [
                Band(Trim),
                Pair(Trim, 8, -42, 16, -66, 26, -44),
                Mid(Trim, 0, -76, 7, -58, 12, -42, 0, -40),
                Whole(White, 0, -78, 17, -68, -17, -68).Beads(4.4f),
                Pair(White, 49, -18, 50, -9, 51, 0, 51, 9, 51, 18).Beads(3.2f).Deep(0),
                Pair(Azure, 51, 28).Beads(4.6f).Deep(0),
                Jewel(-50),
            ]
        ),
        [Headgear.FeatherCap] = new(
            Cover.Top,
            [
                Far(Azure, 20, -58, 52, -104, 104, -126, 138, -104, 108, -104, 76, -80, 40, -44).Deep(0),
                Far(White, 34, -62, 66, -98, 112, -114).Cord(1.8f).Deep(0),
                Mid(CapeDark, 0, -86, 32, -80, 51, -56, 49, -30, 25, -40, 0, -44),
                Band(Trim),
                Far(Trim, 30, -48).Beads(8),
            ]
        ),
        [Headgear.VeilHat] = new(
            Cover.Top,
            [
                Pair(White, 52, -44, 96, -44, 102, 40, 96, 104, 72, 92, 56, 30).Sheer(.55f).Deep(0),
                Mid(CapeLight, 0, -94, 18, -88, 30, -66, 98, -48, 100, -40, 44, -36, 0, -38).Deep(.5f),
                Whole(Trim, -98, -42, -44, -40, 0, -43, 44, -40, 98, -42).Cord(2.4f).Deep(.5f),
                Whole(Trim, 0, -94).Beads(6),
            ],
            Behind: [Mid(White, 0, -50, 96, -44, 104, 60, 92, 118, 0, 120).Sheer(.35f).Deep(0)]
        ),
        [Headgear.Cauldron] = new(
            Cover.All,
            [
                .. CheekGuards(Bronze),
                Pair(Bronze, 22, -84, 28, -124, 40, -122, 40, -80).Sharp(),
                Mid(Bronze, 0, -128, 7, -126, 8, -90, 0, -88).Sharp(),
                Pair(Bronze, 47, -42, 64, -44, 66, -22, 49, -20).Cord(5).Deep(0),
                Mid(Bronze, 0, -94, 32, -90, 50, -68, 50, -34, 0, -38),
                Mid(Sea, 0, -72, 28, -69, 49, -58, 49, -50, 28, -58, 0, -61),
                Mid(Bronze, 0, -46, 27, -42, 54, -32, 54, -20, 26, -30, 0, -34),
                Whole(Dye.Ink, -18, -82, 0, -84, 18, -82).Beads(3.4f),
            ]
        ),
        [Headgear.CraneHelm] = new(
            Cover.All,
            [
                Pair(White, 42, -28, 72, -42, 108, -82, 112, -48, 88, -22, 58, -12).Deep(0),
                Pair(White, 42, -38, 66, -66, 94, -122, 104, -84, 88, -46, 60, -24).Deep(0),
                Pair(White, 38, -46, 52, -84, 70, -146, 86, -102, 78, -62, 56, -34).Deep(0),
                Pair(Dye.Ink, 66, -128, 70, -146, 79, -122, 74, -116).Deep(0),
                Pair(Dye.Ink, 91, -106, 94, -122, 101, -98, 96, -94).Deep(0),
                Mid(White, 0, -106, 8, -92, 10, -66, 6, -44, 0, -26).Deep(.8f),
                Mid(Red, 0, -108, 8, -96, 7, -84, 0, -80).Deep(.8f),
            ],
            Headgear.Helmet
        ),
        [Headgear.CloudCrown] = new(
            Cover.Top,
            [
                Pair(Jade, 20, -44, 24, -84, 38, -94, 54, -88, 58, -76, 72, -70, 74, -54, 60, -44, 46, -32).Deep(.4f),
                Mid(Jade, 0, -124, 16, -121, 24, -108, 22, -98, 36, -92, 40, -76, 32, -62, 34, -46, 0, -50),
                Whole(White, -6, -92, 6, -100, 14, -90, 6, -80, -10, -80, -18, -94, -8, -108).Cord(2.6f),
                Pair(White, 58, -54, 64, -62, 56, -70, 44, -64, 44, -50).Cord(2.4f).Deep(.3f),
                Band(Silver),
                Jewel(-42, White),
                Pair(Silver, 50, -16, 51, -6, 51, 4, 51, 14, 51, 24).Beads(3).Deep(0),
                Pair(Jade, 51, 36).Beads(5.5f).Deep(0),
            ]
        ),
        [Headgear.TerraceHelm] = new(
            Cover.All,
            [
                .. CheekGuards(Dye.Armor),
                Mid(Dye.Armor, 0, -72, 40, -66, 60, -42, 60, -30, 26, -32, 0, -36),
                Mid(ArmorLight, 0, -90, 30, -85, 46, -66, 46, -55, 0, -58),
                Mid(Dye.Armor, 0, -106, 19, -101, 31, -84, 30, -74, 0, -76),
                Mid(Trim, 0, -122, 7, -114, 8, -100, 0, -98),
                Whole(Trim, -59, -31, -26, -34, 0, -38, 26, -34, 59, -31).Cord(2.4f),
                Whole(Trim, -45, -56, 0, -60, 45, -56).Cord(2.2f),
                Whole(Trim, -29, -75, 0, -78, 29, -75).Cord(2.2f),
                Jewel(-46),
            ]
        ),
        [Headgear.EgretPlumes] = new(
            Cover.Top,
            [
                Far(White, 4, -66, 40, -118, 96, -144, 128, -126, 96, -124, 54, -94, 20, -58).Deep(0),
                Far(White, 10, -64, 56, -100, 112, -110, 136, -84, 106, -94, 60, -80, 22, -54).Deep(0),
                Far(White, 16, -58, 60, -78, 108, -76, 122, -48, 96, -62, 60, -62, 24, -48).Deep(0),
                Knot,
                Mid(Silver, 0, -76, 14, -72, 26, -58, 24, -48, 0, -54),
                Jewel(-62, Jade),
            ]
        ),
        [Headgear.LeafHood] = new(
            Cover.All,
            [
                Pair(Leaf, 12, -86, 30, -102, 44, -92, 30, -78).Deep(.4f),
                Pair(Pine, 40, -70, 62, -78, 70, -60, 52, -54).Deep(0),
                Pair(Leaf, 54, -36, 76, -34, 76, -16, 58, -20).Deep(0),
                Pair(Pine, 58, 4, 78, 12, 72, 28, 58, 22).Deep(0),
                Whole(Wood, -26, -94, -8, -86, 14, -86, 32, -96, 24, -80, 0, -76, -18, -80),
                Whole(Amber, -8, -98, 2, -110, 16, -106, 18, -92, 4, -88),
                Whole(Flame, 16, -104, 25, -100, 17, -97).Sharp(),
                Whole(Dye.Ink, 10, -103).Beads(1.8f),
            ],
            Headgear.Hood
        ),
        [Headgear.KnotScarf] = new(
            Cover.Top,
            [
                Pair(Team, 2, -62, 12, -86, 34, -92, 44, -78, 28, -66, 12, -58),
                Mid(Team, 0, -74, 28, -70, 48, -46, 48, -22, 26, -33, 0, -37),
                Whole(White, -46, -30, -24, -42, 0, -46, 24, -42, 46, -30).Cord(3.4f),
                Mid(Team, 0, -78, 11, -70, 9, -58, 0, -56),
            ]
        ),
        [Headgear.BigFur] = new(
            Cover.All,
            [
                Pair(Fur, 42, -30, 60, -26, 66, 4, 62, 20, 66, 34, 52, 46, 46, 24, 41, 4).Sharp().Deep(0),
                Mid(Fur, 0, -120, 13, -114, 22, -120, 34, -106, 48, -108, 54, -92, 68, -86, 66, -70, 78, -58, 68, -46, 72, -32,
                    54, -24, 38, -30, 20, -28, 0, -32).Sharp(),
                Mid(Felt, 0, -100, 12, -94, 16, -84, 8, -76, 0, -74),
                Whole(Red, 0, -88).Beads(5),
            ]
        ),
        [Headgear.StormPins] = new(Cover.Top, [Pair(Amber, 8, -70, 36, -92, 32, -98, 66, -122, 50, -98, 56, -94, 20, -64).Sharp(),
            WideBun, Mid(Silver, 0, -72, 20, -70, 26, -58, 0, -56)]),
        [Headgear.LeafCrown] = new(
            Cover.Open,
            [
                Pair(Leaf, 34, -42, 50, -62, 66, -58, 54, -38),
                Pair(Pine, 20, -48, 30, -72, 46, -72, 38, -48),
                Pair(Leaf, 4, -52, 10, -78, 26, -78, 22, -52),
                Mid(Pine, 0, -84, 7, -70, 6, -52, 0, -48),
                Whole(White, -40, -34, -26, -42, -10, -47, 10, -47, 26, -42, 40, -34).Beads(4),
                Whole(Amber, -18, -45, 0, -48, 18, -45).Beads(3),
            ]
        ),
        [Headgear.TeaCap] = new(
            Cover.Top,
            [
                Mid(CapeDark, 0, -84, 26, -80, 42, -60, 44, -42, 0, -48),
                Whole(CapeLight, 0, -82, 14, -64, 18, -46).Cord(2),
                Whole(CapeLight, 0, -82, -14, -64, -18, -46).Cord(2),
                Band(CapeLight),
                Whole(Red, 0, -88).Beads(6),
            ]
        ),
        [Headgear.RamHorns] = new(
            Cover.All,
            [
                Pair(Black, 38, -58, 58, -84, 88, -84, 104, -56, 98, -24, 76, -8, 58, -18, 60, -36, 72, -28, 84, -38, 86, -54, 76, -66, 60, -64, 46, -40).Deep(0),
                Pair(Silver, 60, -80, 66, -66).Cord(2).Deep(0),
                Pair(Silver, 84, -80, 82, -62).Cord(2).Deep(0),
                Pair(Silver, 102, -54, 87, -50).Cord(2).Deep(0),
                Mid(Black, 0, -76, 10, -64, 14, -46, 7, -34, 0, -22).Deep(.85f),
                Jewel(-52),
            ],
            Headgear.Helmet
        ),
        [Headgear.TallCrown] = new(
            Cover.Top,
            [
                Whole(White, 0, -150, -6, -172, 4, -190, 12, -170, 6, -150),
                Mid(Wine, 0, -164, 27, -162, 30, -152, 17, -136, 16, -96, 30, -66, 46, -46, 0, -50),
                Whole(Gold, -28, -156, 0, -153, 28, -156).Cord(3),
                Whole(Gold, -16, -118, 0, -115, 16, -118).Cord(3),
                Whole(Gold, -20, -86, 0, -82, 20, -86).Cord(3),
                Whole(White, 0, -138, 0, -102, 0, -68).Beads(5),
                Band(Gold),
                Pair(White, 49, -18, 50, -9, 51, 0, 51, 9, 51, 18, 51, 27, 51, 36).Beads(3.4f).Deep(0),
                Pair(Red, 51, 47).Beads(5).Deep(0),
                Jewel(-40),
            ]
        ),
        [Headgear.Horsetail] = new(
            Cover.All,
            [
                Far(Wood, 0, -112, 26, -140, 66, -132, 92, -92, 96, -40, 86, 10, 80, -30, 68, -76, 44, -104, 14, -100).Comb().Deep(0),
                Mid(Trim, 0, -124, 7, -108, 12, -88, 0, -84),
                Mid(Fur, 0, -52, 26, -49, 52, -38, 54, -20, 26, -28, 0, -32).Sharp(),
            ],
            Headgear.Helmet
        ),
        [Headgear.FeltHat] = new(
            Cover.Top,
            [
                Mid(Felt, 0, -126, 8, -112, 22, -84, 42, -58, 0, -56),
                Far(Red, 2, -124, 24, -112, 40, -84, 30, -92, 20, -100).Deep(0),
                Mid(Team, 0, -64, 34, -62, 70, -78, 72, -52, 52, -26, 26, -31, 0, -35),
                Whole(Trim, -70, -76, -34, -61, 0, -63, 34, -61, 70, -76).Cord(2.4f),
                Whole(Trim, 0, -48).Beads(5),
            ]
        ),
        [Headgear.BearHood] = new(
            Cover.All,
            [
                Pair(Bear, 40, -36, 56, -30, 66, 10, 66, 56, 50, 66, 43, 30, 41, 0).Deep(0),
                Pair(Bear, 22, -84, 30, -114, 54, -112, 56, -80).Deep(.4f),
                Pair(Fur, 34, -90, 38, -103, 48, -101, 47, -86).Deep(.4f),
                Mid(Bear, 0, -100, 30, -94, 52, -66, 55, -32, 47, -20, 24, -30, 0, -34).Comb(),
                Mid(Fur, 0, -70, 16, -64, 22, -46, 14, -34, 0, -30).Deep(.95f),
                Mid(Dye.Ink, 0, -64, 9, -60, 5, -51, 0, -49).Deep(.95f),
                Pair(Amber, 25, -68).Beads(4.4f),
                Pair(Dye.Ink, 25, -67).Beads(2),
                Pair(White, 20, -32, 28, -30, 24, -16).Sharp(),
                Pair(White, 34, -27, 42, -24, 39, -13).Sharp(),
            ]
        ),
        [Headgear.Antelope] = new(
            Cover.Open,
            [Pair(DarkWood, 14, -48, 22, -88, 44, -144, 38, -92, 30, -46), Pair(Bone, 22, -68, 33, -72).Cord(2),
                Pair(Bone, 25, -86, 37, -90).Cord(2), Pair(Bone, 31, -104, 40, -108).Cord(2), Band(Trim), Jewel(-41)]
        ),
        [Headgear.Antlers] = new(
            Cover.Top,
            [
                Pair(Bone, 16, -52, 26, -80, 18, -112, 32, -92, 40, -92, 42, -132, 54, -98, 62, -96, 82, -120, 74, -86, 54, -74, 42, -66, 32, -46),
                Mid(Bear, 0, -60, 14, -64, 28, -54, 50, -46, 50, -22, 34, -30, 16, -28, 0, -34).Sharp(),
                Pair(Red, 46, -26, 58, -20, 62, 40, 54, 60, 50, 10).Deep(0),
                Pair(Azure, 44, -22, 50, -18, 52, 20, 46, 44, 44, 10).Deep(0),
                Whole(Bone, -20, -42, 0, -46, 20, -42).Beads(5),
            ]
        ),
        [Headgear.HeadCloth] = new(
            Cover.All,
            [
                Mid(Sand, 0, -78, 30, -74, 53, -46, 62, 6, 74, 70, 50, 76, 45, 16, 42, -22, 26, -37, 0, -42),
                Pair(Cape, 49, -30, 55, 6, 64, 72).Cord(3).Deep(0),
                Pair(Cape, 54, -36, 62, 6, 72, 68).Cord(3).Deep(0),
                Mid(Bronze, 0, -64, 28, -60, 50, -44, 50, -36, 28, -51, 0, -55),
                Mid(CapeDark, 0, -54, 27, -50, 50, -35, 50, -27, 27, -41, 0, -45),
            ]
        ),
        [Headgear.SkullCap] = new(
            Cover.Top,
            [
                Mid(CapeDark, 0, -76, 27, -72, 45, -50, 46, -36, 25, -44, 0, -48),
                Mid(CapeLight, 0, -54, 25, -50, 47, -37, 47, -28, 25, -41, 0, -45),
                Whole(Trim, -28, -59, -10, -66, 10, -66, 28, -59).Beads(3),
                Whole(Trim, 0, -77).Beads(4),
            ]
        ),
        [Headgear.PillCap] = new(
            Cover.Top,
            [
                Far(White, 30, -78, 48, -112, 62, -136, 66, -106, 44, -72).Deep(0),
                Mid(CapeLight, 0, -94, 32, -91, 42, -84, 46, -48, 0, -54),
                Mid(CapeDark, 0, -94, 32, -91, 42, -84, 20, -79, 0, -78),
                Whole(Trim, -34, -66, -17, -70, 0, -72, 17, -70, 34, -66).Beads(4),
                Mid(Fur, 0, -52, 24, -50, 50, -40, 51, -22, 34, -29, 16, -29, 0, -34).Sharp(),
            ]
        ),
        [Headgear.FurHood] = new(Cover.All, [Whole(White, -46, 64, -50, 40, -49, 10, -45, -20, -28, -44, 0, -54, 28, -44, 45, -20,
            49, 10, 50, 40, 46, 64).Cord(17).Deep(.3f)], Headgear.Hood),
        [Headgear.Ribbons] = new(
            Cover.Open,
            [
                Far(Pink, 36, -50, 70, -78, 100, -66, 120, -86, 116, -52, 86, -44, 62, -48, 42, -36).Deep(0),
                Far(Sea, 40, -42, 74, -48, 96, -26, 124, -34, 108, -8, 78, -14, 60, -30, 42, -28).Deep(0),
                Far(Amber, 42, -32, 66, -20, 76, 8, 102, 14, 80, 30, 60, 12, 52, -10, 42, -20).Deep(0),
                Band(Pink),
                Far(Amber, 40, -38).Beads(9),
            ]
        ),
        [Headgear.WallCrown] = new(
            Cover.All,
            [
                Far(Flame, -2, -100, 10, -128, 44, -140, 84, -124, 102, -86, 88, -96, 68, -104, 74, -80, 48, -98, 26, -102).Deep(0),
                Mid(Gold, 0, -104, 9, -104, 9, -92, 18, -92, 18, -102, 28, -100, 28, -86, 36, -84, 38, -92, 47, -86, 49, -50, 0, -56).Sharp(),
                Whole(Bronze, -46, -66, -24, -74, 0, -77, 24, -74, 46, -66).Cord(2),
                Mid(Red, 0, -72, 8, -66, 8, -52, 0, -50).Deep(.8f),
            ],
            Headgear.Helmet
        ),
        [Headgear.TideCrown] = new(
            Cover.Open,
            [
                .. Scales(Gold, Azure, 0, -98, 25, 34, -84, 22, -34, -84, 22, 56, -60, 18, -56, -60, 18),
                .. Scales(Gold, Sea, 18, -64, 20, -18, -64, 20),
                Whole(White, 0, -128).Beads(8),
                Whole(White, 34, -110, -34, -110).Beads(5),
            ],
            Headgear.PearlCrown
        ),
        [Headgear.HeronCrown] = new(
            Cover.Top,
            [
                Near(White, 6, -66, 30, -116, 66, -150, 92, -146, 66, -122, 42, -92, 20, -58).Deep(0),
                Near(White, 12, -62, 48, -96, 92, -112, 116, -98, 88, -92, 54, -78, 22, -54).Deep(0),
                Pair(Gold, 16, -48, 26, -78, 40, -72, 36, -44),
                Mid(Gold, 0, -100, 10, -78, 16, -52, 0, -44),
                Jewel(-64, Jade),
                Band(Gold),
            ],
            Headgear.EgretPlumes
        ),
        [Headgear.BearCrown] = new(
            Cover.All,
            [Pair(Gold, 44, -84, 66, -104, 72, -140, 90, -108, 82, -76, 56, -60).Deep(0),
                Mid(Gold, 0, -128, 8, -108, 20, -116, 24, -98, 38, -100, 40, -82, 0, -88).Sharp(), Whole(Red, 0, -98).Beads(6)],
            Headgear.BearHood
        ),
        [Headgear.EmberPins] = new(
            Cover.Top,
            [
                Whole(Flame, -50, -112, -62, -130, -54, -146, -46, -128).Glow(),
                Whole(Flame, 50, -112, 62, -130, 54, -146, 46, -128).Glow(),
                Mid(Flame, 0, -160, 9, -142, 6, -128, 0, -124).Glow(),
                Mid(Gold, 0, -84, 10, -70, 24, -76, 28, -56, 0, -48),
                Pair(Gold, 30, -44, 52, -62, 66, -60, 54, -36, 46, -22).Deep(.4f),
                Jewel(-60),
            ],
            Headgear.ArrowPins
        ),
        [Headgear.TwinMoons] = new(
            Cover.Top,
            [Whole(Azure, 0, -42, 8, -38, 11, -28, 4, -34, -4, -34, -11, -28, -8, -38), Pair(White, 70, -58, 72, -48, 73, -38, 73, -28, 73, -18).Beads(3.4f).Deep(0)],
            Headgear.Pins,
            [Mid(White, 0, -44, 44, -50, 72, -82, 76, -128, 98, -92, 90, -40, 50, -8, 0, 0).Glow().Deep(0)]
        ),
        [Headgear.TerraceCrown] = new(
            Cover.All,
            [Pair(Leaf, 8, -108, 22, -134, 50, -140, 62, -118, 44, -116, 30, -102).Deep(.3f),
                Mid(Gold, 0, -142, 10, -128, 10, -108, 0, -102), Pair(Gold, 50, -44, 70, -62, 88, -60, 74, -38, 56, -28).Deep(0)],
            Headgear.TerraceHelm
        ),
        [Headgear.SkyHat] = new(
            Cover.Top,
            [
                Pair(White, 54, -64, 84, -104, 116, -122, 110, -92, 84, -62, 62, -48).Deep(0),
                Pair(Sea, 58, -56, 96, -78, 126, -82, 112, -58, 84, -44, 60, -42).Deep(0),
                Whole(Gold, 0, -146, 5, -133, 18, -132, 8, -123, 12, -110, 0, -117, -12, -110, -8, -123, -18, -132, -5, -133).Sharp().Glow(),
                Whole(Gold, -44, -52, -22, -56, 22, -56, 44, -52).Beads(4.4f),
            ],
            Headgear.FeltHat
        ),
    };

    /// <summary>how far a hat reaches above the eyes</summary>
    public static float Height(Headgear headgear) =>
        All.TryGetValue(headgear, out var hat) ? Math.Max(Height(hat.Under),
            -hat.Pieces.Concat(hat.Behind ?? []).Min(piece => piece.Points.Where((_, i) => i % 2 == 1).Min())) : 100;

    static readonly Headgear[] CodedCovers =
    [
        Headgear.Helmet, Headgear.Dome, Headgear.Horns, Headgear.Wings, Headgear.Fur,
        Headgear.Tiger, Headgear.Turban, Headgear.WolfHood, Headgear.SpireHelm, Headgear.Hood,
    ];
    static readonly Headgear[] CodedOpen = [Headgear.None, Headgear.Band, Headgear.RingBand, Headgear.Circlet];

    public static Cover CoverOf(Headgear headgear) =>
        All.TryGetValue(headgear, out var hat) ? hat.Cover
        : CodedCovers.Contains(headgear) ? Cover.All
        : CodedOpen.Contains(headgear) ? Cover.Open
        : Cover.Top;
}
