namespace Workshop;

/// <summary>What fits under one hat: the silhouette decides armour, weapon, hair and beard.</summary>
public record Outfit(Headgear Headgear, Hair[] Hair, Armor[] Armor, Weapon[] Weapons, Beard[] Beards, string Glyph,
    bool Female = false, Age Age = Age.Adult, int MinQuality = 1);

/// <summary>
/// Makes a general from a seed. Outfits and features are dealt in turn, not drawn at random,
/// so neighbours never look alike.
/// </summary>
public static class GeneralMaker
{
    static readonly Beard[] Shaven = { Beard.None };

    static readonly Outfit[] Outfits =
    {
        new(Headgear.Dome, [Hair.TopKnot], [Armor.Lamellar, Armor.Plate], [Weapon.Sword, Weapon.Axe],
            [Beard.Whisker, Beard.Short], "shield"),
        new(Headgear.Flowers, [Hair.Bun], [Armor.Robe], [Weapon.Fan, Weapon.Sword], Shaven, "scroll-unfurled", true),
        new(Headgear.StrawHat, [Hair.Long, Hair.TopKnot], [Armor.Leather, Armor.Robe], [Weapon.Sword, Weapon.Bow],
            [Beard.Short, Beard.None], "broadsword"),
        new(Headgear.None, [Hair.Balding], [Armor.Robe, Armor.Lamellar], [Weapon.Staff, Weapon.Axe], [Beard.Sage, Beard.Curtain],
            "scroll-unfurled", Age: Age.Old),
        new(Headgear.SpireHelm, [Hair.None], [Armor.Lamellar, Armor.Plate], [Weapon.Spear, Weapon.Bow],
            [Beard.Short, Beard.Whisker], "horse-head"),
        new(Headgear.Band, [Hair.Cropped], [Armor.Leather], [Weapon.Spear, Weapon.Twin], Shaven, "spears", Age: Age.Young),
        new(Headgear.None, [Hair.SkyLoops], [Armor.Robe, Armor.Plate], [Weapon.Twin, Weapon.Staff], Shaven, "bow-arrow", true),
        new(Headgear.WingedCap, [Hair.TopKnot], [Armor.Robe], [Weapon.Staff, Weapon.Fan], [Beard.Goatee, Beard.Whisker],
            "scroll-unfurled"),
        new(Headgear.Turban, [Hair.None], [Armor.Leather, Armor.Lamellar], [Weapon.Twin, Weapon.Bow], [Beard.Spade, Beard.Short],
            "horse-head"),
        new(Headgear.Horns, [Hair.None], [Armor.Plate], [Weapon.Mace, Weapon.Axe], [Beard.Bushy, Beard.Short], "shield"),
        new(Headgear.Circlet, [Hair.Pony], [Armor.Plate, Armor.Lamellar], [Weapon.Spear, Weapon.Bow], Shaven, "horse-head", true),
        new(Headgear.Scholar, [Hair.Long, Hair.TopKnot], [Armor.Robe], [Weapon.Brush, Weapon.Staff], [Beard.Goatee, Beard.None],
            "scroll-unfurled"),
        new(Headgear.Band, [Hair.Wild], [Armor.Leather], [Weapon.Axe, Weapon.Mace], [Beard.Stubble, Beard.Chops], "spears"),
        new(Headgear.None, [Hair.Bun], [Armor.Robe], [Weapon.Staff], Shaven, "scroll-unfurled", true, Age.Old),
        new(Headgear.WolfHood, [Hair.None], [Armor.Fur], [Weapon.Bow, Weapon.Spear], [Beard.Short, Beard.None], "bow-arrow"),
        new(Headgear.FeatherCap, [Hair.Long, Hair.TopKnot], [Armor.Plate, Armor.Lamellar], [Weapon.Sword],
            [Beard.None, Beard.Goatee], "horse-head", MinQuality: 4),
        new(Headgear.Fur, [Hair.Braids], [Armor.Fur], [Weapon.Bow], Shaven, "bow-arrow", true),
        new(Headgear.None, [Hair.Cropped], [Armor.Plate, Armor.Leather], [Weapon.Sword, Weapon.Twin], Shaven, "broadsword",
            Age: Age.Young),
        new(Headgear.Hood, [Hair.None], [Armor.Robe, Armor.Leather], [Weapon.Twin, Weapon.Bow], [Beard.None, Beard.Goatee],
            "broadsword"),
        new(Headgear.Wings, [Hair.None], [Armor.Lamellar, Armor.Plate], [Weapon.LongBlade, Weapon.Spear],
            [Beard.Short, Beard.Whisker], "horse-head"),
        new(Headgear.PhoenixCrown, [Hair.Bun], [Armor.Robe], [Weapon.Fan, Weapon.Sword], Shaven, "crown", true, MinQuality: 4),
        new(Headgear.RingBand, [Hair.Long], [Armor.Leather, Armor.Robe], [Weapon.Staff, Weapon.Mace],
            [Beard.None, Beard.Short], "spears"),
        new(Headgear.None, [Hair.Grey], [Armor.Lamellar, Armor.Robe], [Weapon.LongBlade, Weapon.Staff], [Beard.Sage, Beard.Droop],
            "shield", Age: Age.Old),
        new(Headgear.Tiger, [Hair.None], [Armor.Fur, Armor.Leather], [Weapon.Axe, Weapon.Mace], [Beard.Bushy], "tiger-head"),
        new(Headgear.None, [Hair.Braids], [Armor.Leather], [Weapon.Twin, Weapon.Spear], Shaven, "spears", true, Age.Young),
        new(Headgear.Fur, [Hair.None], [Armor.Fur], [Weapon.Bow, Weapon.Axe], [Beard.Whisker, Beard.Short], "bow-arrow"),
        new(Headgear.None, [Hair.TopKnot], [Armor.Robe, Armor.Plate], [Weapon.Sword], [Beard.Whisker, Beard.Goatee],
            "broadsword"),
        new(Headgear.Pins, [Hair.Long], [Armor.Plate, Armor.Robe], [Weapon.Twin, Weapon.Sword], Shaven, "bow-arrow", true),
        new(Headgear.Turban, [Hair.Braids], [Armor.Leather], [Weapon.Sword, Weapon.Bow], Shaven, "broadsword", true),
        new(Headgear.Crown, [Hair.TopKnot], [Armor.Robe], [Weapon.Sword], [Beard.Goatee, Beard.Forked], "crown", MinQuality: 5),
        new(Headgear.KettleHelm, [Hair.None], [Armor.Lamellar, Armor.Plate], [Weapon.Spear, Weapon.Halberd],
            [Beard.Curtain, Beard.Stubble], "spears"),
        new(Headgear.Headscarf, [Hair.SideBraid], [Armor.Leather, Armor.Robe], [Weapon.Crook, Weapon.Staff], Shaven,
            "scroll-unfurled", true),
        new(Headgear.Bandana, [Hair.Cropped], [Armor.Leather], [Weapon.Twin, Weapon.Trident], [Beard.Stubble, Beard.Tuft],
            "broadsword"),
        new(Headgear.IronCap, [Hair.None], [Armor.Leather, Armor.Lamellar], [Weapon.Spear, Weapon.Hammer],
            [Beard.Walrus, Beard.Stubble], "shield"),
        new(Headgear.PilotCap, [Hair.Bob], [Armor.Leather, Armor.Lamellar], [Weapon.Bow, Weapon.Pole], Shaven, "bow-arrow", true),
        new(Headgear.HeadCloth, [Hair.None], [Armor.Leather, Armor.Robe], [Weapon.Lance, Weapon.Sword],
            [Beard.Stubble, Beard.Short], "horse-head"),
        new(Headgear.None, [Hair.Curls], [Armor.Leather, Armor.Lamellar], [Weapon.Bow, Weapon.Axe],
            [Beard.Tuft, Beard.Chops], "bow-arrow"),
        new(Headgear.None, [Hair.TwinBuns], [Armor.Leather, Armor.Robe], [Weapon.Bow, Weapon.Lantern], Shaven, "bow-arrow",
            true, Age.Young),
        new(Headgear.Headwrap, [Hair.TopKnot], [Armor.Leather], [Weapon.Shovel, Weapon.Rake],
            [Beard.Stubble, Beard.Droop], "spears"),
        new(Headgear.FeltHat, [Hair.SideBraid, Hair.Braids], [Armor.Lamellar, Armor.Fur], [Weapon.Bow, Weapon.Lance], Shaven,
            "horse-head", true),
        new(Headgear.Horsetail, [Hair.None], [Armor.Lamellar, Armor.Fur], [Weapon.Lance, Weapon.Axe],
            [Beard.Braided, Beard.Droop], "horse-head"),
        new(Headgear.None, [Hair.Shaven], [Armor.Leather, Armor.Plate], [Weapon.Hammer, Weapon.Anchor],
            [Beard.Walrus, Beard.Spade], "shield"),
        new(Headgear.Hood, [Hair.Long], [Armor.Robe], [Weapon.Staff], Shaven, "scroll-unfurled", true),
    };

    static readonly Eyes[] MenEyes = { Eyes.Hawk, Eyes.Narrow, Eyes.Keen, Eyes.Phoenix, Eyes.Round, Eyes.Droop };
    static readonly Eyes[] WomenEyes = { Eyes.Almond, Eyes.Phoenix, Eyes.Round, Eyes.Narrow, Eyes.Almond, Eyes.Smiling };
    static readonly Brows[] MenBrows = { Brows.Sword, Brows.Straight, Brows.Flame, Brows.Bushy, Brows.Gentle };
    static readonly Brows[] WomenBrows = { Brows.Arched, Brows.Gentle, Brows.Sword, Brows.Straight };
    static readonly Nose[] MenNoses = { Nose.Straight, Nose.Broad, Nose.Hooked, Nose.Fine };
    static readonly Nose[] WomenNoses = { Nose.Fine, Nose.Button, Nose.Straight };
    static readonly Mouth[] MenMouths = { Mouth.Firm, Mouth.Smirk, Mouth.Frown, Mouth.Full, Mouth.Grin, Mouth.Firm, Mouth.Shout };
    static readonly Mouth[] WomenMouths = { Mouth.Rose, Mouth.Smile, Mouth.Bow };
    static readonly int[] MenFaces = { 0, 2, 1, 6, 5 };
    static readonly int[] WomenFaces = { 3, 4, 1 };

    static readonly uint[] FairSkin = { 0xF3CBAA, 0xE9B58E, 0xDDA27E, 0xF6D6BC };
    static readonly uint[] AnySkin = { 0xDDA27E, 0xC88A64, 0xE5B28C, 0xB97C56, 0xA9684A, 0xEDC4A0 };
    static readonly uint[] DarkHair = { 0x1B1416, 0x231A24, 0x2A1C18, 0x3A2118, 0x4A2A1A, 0x17121A, 0x5E2E18 };
    static readonly uint[] GreyHair = { 0xDAD6CE, 0xB9B4AC };
    static readonly uint[] EyeColors = { 0x4A2B18, 0x2A1C18, 0x6A4A1A, 0x3A5A48 };

    /// <summary>cloth and armour by faction</summary>
    static readonly uint[][] Cloth =
    {
        [0xA33526, 0x8E1E1A, 0x6E2A24, 0xB0562E], [0x3E5D82, 0x2E6A9A, 0x4A5570, 0xB9C7DA],
        [0x2F7A58, 0x4F7A6A, 0x5E6E3A, 0x2C6A6A], [0x6B4A5E, 0x57506A, 0x8A7A54, 0x3E3A46],
    };

    static readonly string[] Families =
    {
        "Ru", "Hao", "Feng", "Dan", "Ji", "Yue", "Ling", "Kui", "Su", "Ding", "Lu", "Qiu", "Wei", "Nie", "Tang", "Rong",
    };
    static readonly string[] GivenNames =
    {
        "Lan", "Heng", "Feng", "Chuan", "Shan", "Hai", "Ping", "An", "Ning", "Yi", "Rui", "Zhou", "Kai", "Lin", "Song", "He",
    };

    public static General Make(int seed)
    {
        var random = new Random(seed * 7919 + 13);
        T Any<T>(T[] options) => options[random.Next(options.Length)];
        T Deal<T>(T[] options, int stride) => options[(seed * stride + seed / options.Length) % options.Length];

        int quality = 1 + seed % 6,
            faction = random.Next(4),
            start = seed * 12 % Outfits.Length;
        var outfit = Outfits[start];
        for (int i = 1; outfit.MinQuality > quality; i++)
        {
            outfit = Outfits[(start + i) % Outfits.Length];
        }

        bool female = outfit.Female,
            young = outfit.Age == Age.Young,
            old = outfit.Age == Age.Old;
        var armor = Any(outfit.Armor);

        return new General(
            Families[(seed * 7 + 3) % 16] + " " + GivenNames[(seed * 5 + seed / 16) % 16],
            quality,
            faction,
            quality,
            young ? 4
                : old ? 5
                : Deal(female ? WomenFaces : MenFaces, 1),
            Any(female || young ? FairSkin : AnySkin),
            Any(old ? GreyHair : DarkHair),
            Any(outfit.Hair),
            Any(outfit.Beards),
            outfit.Headgear,
            armor,
            Any(Cloth[faction]),
            armor is not Armor.Robe && random.Next(6) == 0 ? 0
                : random.Next(5) == 0 ? 0xD9A33A
                : Any(Cloth[faction]),
            Any(outfit.Weapons),
            (random.Next(2) * 2 - 1) * (.3f + random.NextSingle() * .3f),
            female || young || old ? random.NextSingle() * .8f - .3f : random.NextSingle() * 1.5f - .2f,
            female,
            Marks(random, female, young, outfit.Headgear),
            outfit.Glyph,
            10 + random.Next(70),
            Any(EyeColors),
            old ? (seed % 2 == 0 ? Eyes.Droop : Eyes.Narrow)
                : young && !female ? Eyes.Round
                : Deal(female ? WomenEyes : MenEyes, 1),
            old && !female ? Brows.Sage
                : young && !female ? Brows.Dots
                : Deal(female ? WomenBrows : MenBrows, 2),
            young ? Nose.Button : Deal(female ? WomenNoses : MenNoses, 3),
            young && !female ? Mouth.Grin : Deal(female ? WomenMouths : MenMouths, 2),
            outfit.Age
        );
    }

    static Mark Marks(Random random, bool female, bool young, Headgear headgear) =>
        random.Next(9) switch
        {
            0 => female ? Mark.ForeheadFlower
            : young ? Mark.Freckles
            : Mark.Scar,
            1 when !female && !young && headgear is not (Headgear.Crown or Headgear.Scholar or Headgear.WingedCap) =>
                Mark.EyePatch,
            2 or 4 when headgear is Headgear.Fur or Headgear.WolfHood or Headgear.Tiger or Headgear.Band => Mark.WarPaint,
            3 => Mark.Mole,
            _ => Mark.None,
        };
}
