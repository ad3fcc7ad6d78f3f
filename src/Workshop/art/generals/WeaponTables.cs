using static Workshop.Cutout;
using static Workshop.Dye;

namespace Workshop;

/// <summary>A hafted weapon: how far the shaft reaches above the grip, its wood, and what sits on top.</summary>
public record Haft(float Length, Dye Wood, Cutout[] Head);

public static class WeaponTables
{
    public static readonly Dictionary<Weapon, Haft> All = new()
    {
        [Weapon.Hammer] = new(
            104,
            Wood,
            [Whole(Iron, -34, -136, 34, -136, 38, -116, 34, -96, -34, -96, -38, -116),
                Whole(Trim, -20, -137, -12, -137, -12, -95, -20, -95).Sharp(),
                Whole(Trim, 12, -137, 20, -137, 20, -95, 12, -95).Sharp()]
        ),
        [Weapon.Ladle] = new(100, Wood, [Mid(Copper, 0, -146, 20, -140, 27, -120, 18, -100, 0, -95), Mid(DarkWood, 0, -139, 14, -134, 19, -120, 12, -108, 0, -105)]),
        [Weapon.Shovel] = new(98, Wood, [Mid(Iron, 0, -156, 16, -146, 22, -120, 20, -98, 0, -95), Whole(Silver, -14, -142, 0, -152, 14, -142).Cord(2)]),
        [Weapon.Mallet] = new(96, Wood, [Mid(Red, 0, -136, 20, -128, 25, -112, 17, -97, 0, -92),
            Whole(White, -23, -120, 0, -124, 23, -120).Cord(4), Whole(White, -22, -106, 0, -110, 22, -106).Cord(4)]),
        [Weapon.Lantern] = new(
            92,
            DarkWood,
            [
                Whole(DarkWood, 0, -90, 8, -106, 20, -100).Cord(3.4f),
                Whole(Wood, 20, -100, 20, -88).Cord(2),
                Whole(Amber, 20, -90, 36, -84, 41, -64, 35, -46, 20, -42, 5, -46, -1, -64, 4, -84).Glow(),
                Whole(Red, 8, -92, 32, -92, 32, -85, 8, -85).Sharp(),
                Whole(Red, 10, -46, 30, -46, 30, -40, 10, -40).Sharp(),
                Whole(Red, 20, -38, 20, -20).Cord(3),
            ]
        ),
        [Weapon.Anchor] = new(
            96,
            DarkWood,
            [
                Mid(Iron, 0, -104, 14, -108, 26, -122, 31, -138, 42, -116, 30, -96, 15, -84, 0, -82),
                Pair(Iron, 24, -132, 32, -156, 48, -128).Sharp(),
                Mid(Iron, 0, -62, 20, -61, 20, -53, 0, -52),
                Mid(Trim, 0, -112, 7, -110, 7, -78, 0, -76),
            ]
        ),
        [Weapon.Umbrella] = new(
            118,
            Wood,
            [
                Mid(Cape, 0, -150, 42, -138, 84, -104, 98, -74, 74, -80, 50, -72, 26, -80, 0, -72),
                Pair(CapeLight, 0, -150, 40, -116, 50, -74).Cord(2.4f),
                Pair(CapeLight, 0, -150, 70, -112, 97, -76).Cord(2.4f),
                Whole(CapeLight, 0, -150, 0, -74).Cord(2.4f),
                Whole(Pink, -30, -106, 22, -112, 52, -96, -62, -94).Beads(5),
                Whole(Trim, 0, -152).Beads(5),
            ]
        ),
        [Weapon.Oar] = new(96, Wood, [Mid(Sand, 0, -176, 11, -168, 17, -138, 13, -104, 0, -92), Whole(Azure, -15, -134, 15, -134, 14, -122, -15, -122).Sharp()]),
        [Weapon.Trident] = new(108, DarkWood, [Mid(Silver, 0, -174, 7, -146, 4, -108, 0, -106), Pair(Silver, 3, -116, 16, -120, 19, -164, 30, -138, 26, -110, 4, -104)]),
        [Weapon.Rake] = new(
            104,
            Wood,
            [
                Whole(DarkWood, -38, -112, 38, -112, 38, -102, -38, -102).Sharp(),
                Pair(Bone, 4, -112, 7, -136, 11, -112).Sharp(),
                Pair(Bone, 17, -112, 20, -136, 24, -112).Sharp(),
                Pair(Bone, 30, -112, 33, -136, 37, -112).Sharp(),
            ]
        ),
        [Weapon.Brush] = new(98, Wood, [Mid(Black, 0, -172, 5, -150, 16, -126, 12, -106, 0, -104),
            Mid(White, 0, -120, 14, -118, 11, -104, 0, -102), Mid(Trim, 0, -106, 10, -106, 7, -92, 0, -91)]),
        [Weapon.LongBlade] = new(
            92,
            DarkWood,
            [Whole(Silver, -9, -92, -11, -150, -6, -186, 9, -166, 11, -92).Sharp(), Whole(Iron, 0, -100, 0, -162).Cord(1.6f),
                Mid(Trim, 0, -98, 16, -97, 12, -88, 0, -86), Whole(White, 8, -84, 18, -66, 12, -44, 4, -62)]
        ),
        [Weapon.Crook] = new(100, Wood, [Whole(Wood, 0, -92, 0, -132, 10, -154, 30, -152, 36, -132, 26, -118).Cord(6)]),
        [Weapon.BellStaff] = new(
            96,
            Wood,
            [Mid(Gold, 0, -138, 12, -134, 17, -112, 26, -98, 0, -94), Whole(Bronze, -20, -106, 0, -109, 20, -106).Cord(2.4f),
                Whole(DarkWood, 0, -92).Beads(5), Mid(Gold, 0, -150, 7, -146, 6, -138, 0, -136).Cord(3)]
        ),
        [Weapon.Lute] = new(
            0,
            DarkWood,
            [
                Whole(DarkWood, -6, -150, 6, -150, 6, -70, -6, -70).Sharp(),
                Mid(Sand, 0, -84, 16, -74, 34, -28, 30, 6, 0, 18),
                Whole(DarkWood, -12, -10, 12, -10).Cord(3.4f),
                Pair(White, 2, -146, 4, -10).Cord(1),
                Pair(Bone, 6, -142, 16, -146).Cord(3),
                Pair(Bone, 6, -130, 16, -134).Cord(3),
            ]
        ),
        [Weapon.Lance] = new(112, DarkWood, [Mid(Silver, 0, -178, 9, -148, 4, -114, 0, -112),
            Mid(Dye.Ink, 0, -116, 15, -104, 21, -70, 12, -40, 6, -58, 0, -44), Mid(Trim, 0, -118, 8, -116, 7, -106, 0, -105)]),
        [Weapon.Pole] = new(150, White, [.. new[] { -140f, -112, -84, -56, -28, 0, 28 }.Select(y => Whole(Red, -3, y, 3, y, 3, y + 14, -3, y + 14).Sharp())]),
    };
}
