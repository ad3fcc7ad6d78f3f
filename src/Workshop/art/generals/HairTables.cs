using static Workshop.Cutout;
using static Workshop.Dye;

namespace Workshop;

/// <summary>What frames the forehead before the pieces of a style are laid on.</summary>
public enum Fringe
{
    None,
    Parted,
    Combed,
    Cropped,
    Scalp,
}

/// <summary>Back lies behind the head. BraidSides: 1 near, -1 far.</summary>
public record HairStyle(Fringe Fringe, Cutout[] Front, Cutout[]? Back = null, int[]? BraidSides = null);

public record BeardShape(Cutout[] Pieces, float MoustacheWidth = 0, float Droop = 0, float Thick = 1);

/// <summary>Hairstyles and beards as data; the older ones are drawn in Portrait.Hair.cs and Portrait.Beards.cs.</summary>
public static class HairTables
{
    public static readonly Dictionary<Hair, HairStyle> Styles = new()
    {
        [Workshop.Hair.Shaven] = new(Fringe.Scalp, []),
        [Workshop.Hair.TwinBuns] = new(Fringe.Parted, [Pair(Dye.Hair, 12, -60, 16, -88, 36, -100, 56, -86, 54, -64, 36, -52),
            Pair(Team, 16, -62, 30, -56, 46, -56, 48, -64, 30, -66)]),
        [Workshop.Hair.TwinTails] = new(Fringe.Parted, [Pair(Team, 40, -52, 54, -54, 56, -40, 44, -36)],
            [Pair(Dye.Hair, 38, -50, 70, -66, 98, -40, 104, 10, 92, 62, 84, 24, 74, -10, 50, -24).Comb().Deep(0)]),
        [Workshop.Hair.SideBraid] = new(Fringe.Parted, [], BraidSides: [1]),
        [Workshop.Hair.Swept] = new(
            Fringe.None,
            [
                Far(Dye.Hair, -43, 8, -48, -16, -46, -44, -30, -64, -4, -74, 30, -88, 62, -96, 50, -80, 86, -78, 64, -62, 92, -46,
                    62, -38, 66, -14, 50, -12, 43, 8, 40, -10, 34, -28, 14, -40, -8, -38, -28, -26, -38, -12)
                    .Comb(),
            ]
        ),
        [Workshop.Hair.Mop] = new(Fringe.None, [Mid(Dye.Hair, 0, -72, 18, -78, 30, -68, 46, -60, 52, -42, 60, -30, 52, -10, 56, 8,
            46, 10, 41, -8, 32, -18, 24, -12, 14, -22, 6, -14, 0, -22).Comb()]),
        [Workshop.Hair.Crest] = new(
            Fringe.Scalp,
            [Far(Dye.Hair, -24, -40, -34, -74, -22, -106, 10, -126, 46, -120, 60, -98, 56, -84, 44, -98, 28, -98, 22, -84, 28,
                -64, 22, -44, 0, -36).Comb(), Pair(Trim, 47, 12).Beads(4).Deep(0)]
        ),
        [Workshop.Hair.Bob] = new(Fringe.Parted,
            [Pair(Dye.Hair, 38, -40, 52, -16, 57, 26, 52, 52, 41, 48, 40, 14, 37, -12).Comb().Deep(.3f)],
            [Mid(Dye.Hair, 0, -62, 40, -52, 56, -16, 60, 34, 50, 54, 0, 50)]),
        [Workshop.Hair.Curls] = new(
            Fringe.None,
            [Pair(Dye.Hair, 46, 6, 49, -12, 46, -30).Beads(11),
                Whole(Dye.Hair, -36, -46, -20, -57, 0, -60, 20, -57, 36, -46).Beads(13),
                Whole(Dye.Hair, -26, -68, -9, -74, 9, -74, 26, -68).Beads(11)],
            [Pair(Dye.Hair, 52, 26, 58, 4, 58, -20, 52, -44, 36, -64).Beads(14).Deep(.3f)]
        ),
        [Workshop.Hair.ClanLocks] = new(
            Fringe.Scalp,
            [
                Mid(Dye.Hair, 0, -70, 14, -66, 16, -48, 9, -36, 0, -30).Comb(),
                Pair(Dye.Hair, 45, -24, 58, -12, 64, 14, 58, 36, 48, 38, 44, 16).Cord(9).Deep(.2f),
                Pair(Dye.Hair, 40, -34, 50, -28, 52, -8, 44, 2, 40, -12),
                Pair(Red, 50, 34).Beads(5).Deep(.2f),
            ]
        ),
        [Workshop.Hair.Singed] = new(
            Fringe.Cropped,
            [Whole(Flame, -30, -70, -8, -74, 16, -74, 40, -62).Beads(3.2f),
                Whole(Silver, 14, -78, 6, -94, 18, -108, 10, -126).Cord(3),
                Whole(Silver, -28, -74, -36, -88, -26, -100).Cord(2.4f)]
        ),
    };

    public static readonly Dictionary<Beard, BeardShape> Beards = new()
    {
        [Beard.Walrus] = new([Pair(Dye.Hair, .5f, 22, 12, 21, 27, 29, 33, 46, 26, 56, 16, 44, .5f, 37).Comb().Deep(1.2f)]),
        [Beard.Chops] = new([Pair(Dye.Hair, 41, -14, 46, 8, 43, 34, 30, 50, 18, 48, 23, 36, 32, 22, 36, 4).Comb().Deep(.6f)]),
        [Beard.Forked] = new([Pair(Dye.Hair, 1, 43, 18, 41, 33, 18, 40, -8, 42, 10, 39, 34, 31, 58, 26, 100, 14, 76, 2, 60).Comb().Deep(.9f)], 20, 6),
        [Beard.Braided] = new(
            [
                Mid(Dye.Hair, 0, 41, 13, 39, 22, 31, 34, 12, 40, -10, 42, 8, 39, 34, 27, 56, 0, 64).Comb().Deep(.9f),
                Whole(Dye.Hair, 0, 68, 0, 80, 0, 92, 0, 104).Beads(8.5f).Deep(.8f),
                Whole(Trim, 0, 113).Beads(5.5f).Deep(.8f),
                Mid(Dye.Hair, 0, 116, 6, 118, 8, 132, 0, 138).Deep(.8f),
            ],
            20,
            5
        ),
        [Beard.Spade] = new([Mid(Dye.Hair, 0, 41, 13, 39, 22, 31, 34, 12, 40, -10, 42, 8, 41, 36, 35, 64, 20, 86, 0, 91).Comb().Deep(.9f)], 20, 7),
        [Beard.Stubble] = new([Mid(Dye.Hair, 0, 27, 12, 26, 22, 30, 32, 14, 39, -6, 41, 8, 38, 28, 26, 48, 10, 56, 0, 57).Tint(.3f).Deep(.9f)]),
        [Beard.Curtain] = new([Mid(Dye.Hair, 0, 46, 14, 44, 26, 34, 36, 14, 41, -12, 44, 8, 42, 36, 28, 64, 0, 72).Comb().Deep(.8f)]),
        [Beard.Droop] = new([Pair(Dye.Hair, .5f, 24.5f, 10, 23.5f, 23, 30, 29, 48, 30, 84, 24, 92, 22, 62, 17, 42, 8, 32, .5f, 30).Comb().Deep(1.15f)]),
        [Beard.Tuft] = new([Mid(Dye.Hair, 0, 43, 6, 43.5f, 7, 54, 0, 66).Deep(1.1f)]),
    };
}
