using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What the features keep of a player, as the rules of power ask for it.</summary>
internal sealed class PlayerHoldings(Player player, SCDataTroops plan) : IHoldings
{
    private readonly Dictionary<int, OneCard> _cards =
        (player.Look<SCDataCards>().cards ?? []).ToDictionary(static card => card.guid);
    private readonly SCDataSoldiresTech _tech = Runes.Tech(player);

    public SCDataTroops Plan => plan;

    public EquipmentAsset Equipment => player.Look<EquipmentAsset>();

    public int SchoolLevel { get; } = (int)School.Of(player).iLevel;

    public (int Experience, int Rank) BattleArray =>
        (Assets.Held(player, ERewardType.RG_NORMAL, ArmyShares.BattleArrayExperience),
            player.Look<SCBattleArrayInfo>().battleArrayRank);

    public OneCard? Card(int guid) => _cards.GetValueOrDefault(guid);

    public (OneMagicWeapon Record, SpiritBonus Spirits)? Weapon(int guid) =>
        player.Look<SCDataMagicWeapons>().weapons?.Find(weapon => weapon.guid == guid) is { } held
            ? (held, SpiritBonus.Of(WeaponAbilities.Own(held, WeaponAbilities.Type(held)), SpiritsOf(held)))
            : null;

    /// <summary>One for each place of the weapon; none for an empty one.</summary>
    public List<SpiritItem?> SpiritsOf(OneMagicWeapon weapon) =>
        (weapon.nSpiritID ?? []).ConvertAll(id => player.Look<SCDataSpirit>().items?.Find(spirit => spirit.guid == id));

    public WornRune? Rune(int guid) =>
        player.Look<SCItemAssets>().kBags?[0].kItems?.Find(rune => rune.iGuid == guid) is { } rune ? WornRune.Of(rune) : null;

    public TrainingCardData? Training(int guid) => Shelves.Of(player, guid);

    public SCDataSoldiresTech.OneSoldireTech? Tech(int arm) => _tech.soldires?.ElementAtOrDefault(arm);

    public (int Level, int Bound) Formation(int id) =>
        player.Look<FormationLevels>().learned?.Find(formation => formation.id == id) is { } found
            ? (found.level, found.bound)
            : default;
}
