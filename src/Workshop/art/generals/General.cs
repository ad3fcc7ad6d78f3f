namespace Workshop;

public enum Age
{
    Young,
    Adult,
    Old,
}

public enum Hair
{
    None,
    TopKnot,
    Long,
    Bun,
    Wild,
    Pony,
    Grey,
    Braids,
    SkyLoops,
    Cropped,
    Balding,
    Shaven,
    TwinBuns,
    TwinTails,
    SideBraid,
    Swept,
    Mop,
    Crest,
    Bob,
    Curls,
    ClanLocks,
    Singed,
}

public enum Beard
{
    None,
    Bushy,
    Goatee,
    Whisker,
    Short,
    Sage,
    Walrus,
    Chops,
    Forked,
    Braided,
    Spade,
    Stubble,
    Curtain,
    Droop,
    Tuft,
}

/// <summary>Hats drawn by code come first; from Helmet on they are rows of HatTables.</summary>
public enum Headgear
{
    None,
    Dome,
    Horns,
    Wings,
    Scholar,
    Crown,
    Fur,
    Band,
    Tiger,
    Pins,
    StrawHat,
    Turban,
    WolfHood,
    WingedCap,
    SpireHelm,
    PhoenixCrown,
    Hood,
    Flowers,
    Circlet,
    RingBand,
    Helmet,
    FlameCrest,
    BrokenHorn,
    StarCap,
    ArrowPins,
    KettleHelm,
    Mirror,
    IronCap,
    Needles,
    BigCap,
    Headscarf,
    Headwrap,
    WaveCrown,
    MoonHelm,
    LotusPin,
    PilotCap,
    Bandana,
    PearlCrown,
    FeatherCap,
    VeilHat,
    Cauldron,
    CraneHelm,
    CloudCrown,
    TerraceHelm,
    EgretPlumes,
    LeafHood,
    KnotScarf,
    BigFur,
    StormPins,
    LeafCrown,
    TeaCap,
    RamHorns,
    TallCrown,
    Horsetail,
    FeltHat,
    BearHood,
    Antelope,
    Antlers,
    HeadCloth,
    SkullCap,
    PillCap,
    FurHood,
    Ribbons,
    WallCrown,
    TideCrown,
    HeronCrown,
    BearCrown,
    EmberPins,
    TwinMoons,
    TerraceCrown,
    SkyHat,
}

public enum Armor
{
    Lamellar,
    Plate,
    Robe,
    Fur,
    Leather,
}

/// <summary>Weapons drawn by code come first; from Hammer on they are rows of WeaponTables.</summary>
public enum Weapon
{
    None,
    Spear,
    Halberd,
    Sword,
    Twin,
    Bow,
    Fan,
    FeatherFan,
    Axe,
    Mace,
    Staff,
    Hammer,
    Ladle,
    Shovel,
    Mallet,
    Lantern,
    Anchor,
    Umbrella,
    Oar,
    Trident,
    Rake,
    Brush,
    LongBlade,
    Crook,
    BellStaff,
    Lute,
    Lance,
    Pole,
}

public enum Eyes
{
    Hawk,
    Almond,
    Narrow,
    Round,
    Droop,
    Phoenix,
    Keen,
    Smiling,
    Sleepy,
    Wide,
}

public enum Brows
{
    None,
    Sword,
    Arched,
    Straight,
    Bushy,
    Sage,
    Flame,
    Gentle,
    Dots,
    Worried,
    Thin,
}

public enum Nose
{
    Straight,
    Fine,
    Broad,
    Hooked,
    Button,
    Broken,
    Long,
}

public enum Mouth
{
    Firm,
    Smirk,
    Frown,
    Full,
    Shout,
    Grin,
    Rose,
    Bow,
    Smile,
    Calm,
    Whistle,
    Gap,
    Sad,
}

public enum Mark
{
    None,
    Scar,
    WarPaint,
    ForeheadFlower,
    EyePatch,
    Freckles,
    Mole,
    Bandage,
    Soot,
    Glasses,
    Mask,
    BrowDrop,
    CheekDots,
    Burn,
    HalfMask,
}

/// <summary>Things a general carries besides the weapon: ExtraTables.</summary>
public enum Extra
{
    Quiver,
    Shield,
    Drum,
    Kite,
    Scrolls,
    Door,
    Basket,
    Bedroll,
    Banners,
    Boots,
    Beads,
    Horseshoes,
    Chain,
    Fish,
    Scarf,
    Satchel,
    Eagle,
    Oriole,
    Kid,
    Cup,
    Seal,
    Pear,
    Ledger,
    Pen,
    Straw,
}

/// <summary>What the free arm does in the full figure.</summary>
public enum Pose
{
    Hip,
    Belt,
    Chest,
    Down,
    Open,
    Chin,
    Point,
}

/// <summary>One general. The bust, the card, the avatar and the full figure are all drawn from this record.</summary>
public record General(
    string Name,
    int Quality,
    int Faction,
    int Stars,
    int Face,
    uint Skin,
    uint HairColor,
    Hair Hair,
    Beard Beard,
    Headgear Headgear,
    Armor Armor,
    uint ArmorColor,
    uint Cape,
    Weapon Weapon,
    float Turn = .5f,
    float Anger = 1,
    bool Female = false,
    Mark Mark = Mark.None,
    string Glyph = "spears",
    int Level = 60,
    uint EyeColor = 0x4A2B18,
    Eyes Eyes = Eyes.Hawk,
    Brows Brows = Brows.Sword,
    Nose Nose = Nose.Straight,
    Mouth Mouth = Mouth.Firm,
    Age Age = Age.Adult
)
{
    public int Id { get; init; }
    public string Chinese { get; init; } = "";
    public string Kind { get; init; } = "card";
    public string Epithet { get; init; } = "";
    public Extra[] Extras { get; init; } = [];
    public Pose Pose { get; init; } = Pose.Hip;

    /// <summary>weapon on the back instead of in the hand: for narrow panels</summary>
    public bool Slung { get; init; }

    /// <summary>star-up form: halo, gold trim, larger everything</summary>
    public bool Risen => Kind == "form";
    public bool GreyHaired => HairColor > 0xA0A0A0;
}
