using velmorprotocol;
using static Shared.ECardBonusType;

namespace Shared;

/// <summary>
/// The abilities of a player's generals and the power of the whole army: both ends must come to the same number.
/// A general is named by his guid, which places him in the army (0: nowhere), and by a record, which may be another than
/// the one that is held: what takes a share of his base takes it of the held one.
/// </summary>
public sealed class ArmyPower(IHoldings own)
{
    /// <summary>What a general brings without his troop.</summary>
    public static readonly IReadOnlyList<ECardBonusType> Alone =
        [CBT_Level, CBT_Advanced, CBT_Stone, CBT_Tech, CBT_Juexing, CBT_RebelFate, CBT_CardSkin];

    // Tech takes its share of what stands before it.
    private static readonly ECardBonusType[] _inOrder =
    [
        CBT_Advanced, CBT_Level, CBT_Tech, CBT_Stone, CBT_Retinue, CBT_Coop, CBT_MagicWeapon, CBT_Training, CBT_Juexing, CBT_Rune,
        CBT_BattleArray, CBT_School, CBT_RebelFate, CBT_CardSkin, CBT_BattleFormation,
    ];

    /// <summary>All war equipment counts, placed or not, up to the first piece that the table doesn't know.</summary>
    public static int OfEquipment(EquipmentAsset? equipment) => (equipment?.AssetData ?? [])
        .Select(piece => (Row: CSVEquipment.Instance().GetItem(piece.EquipmentTypeID), Levels: piece.AttributeLevel ?? []))
        .TakeWhile(piece => piece.Row is not null)
        .Sum(piece => piece.Row!.nLevelZhanli + new[] { piece.Row.nAttrType1, piece.Row.nAttrType2, piece.Row.nAttrType3 }
            .Zip(piece.Levels, (type, level) => type == 0 ? 0 : level * piece.Row.nAttrZhanli).Sum());

    /// <summary>The power of all commanders of the plan, and of the war equipment.</summary>
    public int Total() => (own.Plan?.troops ?? []).Sum(Of) + OfEquipment(own.Equipment);

    public int Of(SCDataTroops.OneTroop troop) =>
        own.Card(troop.commandercardguid) is { } card ? Power(troop.commandercardguid, card) : 0;

    /// <summary>The commander of one of the plan's troops with everything that strengthens him.</summary>
    public Abilities Commander(SCDataTroops.OneTroop troop) =>
        own.Card(troop.commandercardguid) is { } card ? Of(troop.commandercardguid, card) : default;

    /// <summary>
    /// The abilities by the chosen sources, else by all. Training always counts.
    /// Each source that applies is noted.
    /// </summary>
    public Abilities Of(int guid, OneCard card, IReadOnlyList<ECardBonusType>? sources = null, Action<ECardBonusType,
        Abilities>? note = null)
    {
        var (sum, troop) = (CardAbilities.FromTable(card), TroopOf(guid));
        foreach (var source in _inOrder)
        {
            if ((source == CBT_Training || sources?.Contains(source) != false)
                && Bonus(source, guid, card, troop, sum) is { } bonus)
            {
                sum += bonus;
                note?.Invoke(source, bonus);
            }
        }

        return sum;
    }

    /// <summary>Twice the abilities, and what skills are worth; those count whatever the sources.</summary>
    public int Power(int guid, OneCard card, IReadOnlyList<ECardBonusType>? sources = null) =>
        Of(guid, card, sources).Power
        + (RebelFate.Of(card)?.Power ?? 0)
        + (WeaponOf(TroopOf(guid)) is var (weapon, spirits) ? WeaponAbilities.ExtraPower(weapon, spirits) : 0)
        + (SeatSkill(guid) is > 0 and var skill ? CardAbilities.PowerOfSkill(skill) : 0)
        + Destiny.Of(card).Power;

    /// <summary>What one source adds; none where it doesn't apply.</summary>
    public Abilities? Bonus(ECardBonusType source, int guid, OneCard card) =>
        Bonus(source, guid, card, TroopOf(guid), CardAbilities.Base(card));

    /// <summary>What a general adds to a commander as a follower, before their cooperation.</summary>
    public Abilities AsFollower(int guid) =>
        own.Card(guid) is { } card ? Followers.Given(card, Of(guid, card, Alone)) + Awakening.FollowerBonus(card) : default;

    /// <summary>What he adds on top under this commander.</summary>
    public Abilities Cooperation(int commander, int follower) =>
        Followers.Together(own.Card(commander), own.Card(follower), AsFollower(follower));

    /// <summary>The passive skill of the seat that a commander's troop has in the battle formation; 0 for none.</summary>
    public int SeatSkill(int guid) =>
        TroopOf(guid) is { } troop && own.Plan is { battle_formation: not 0, battle_formation_pos: { } seats } plan
            ? ArmyShares.SeatSkill(plan.battle_formation, own.Formation(plan.battle_formation).Level,
                seats.IndexOf(plan.troops!.IndexOf(troop) + 1) + 1)
            : 0;

    /// <summary>The runes of the plan, each once.</summary>
    /// <remarks>Asked for all the time, and <c>Select(own.Rune)</c> would be slow: an interface's method is looked up again for
    /// each delegate.</remarks>
    public List<WornRune> Runes() => [.. (own.Plan?.rune ?? []).Distinct().Select(rune => own.Rune(rune)).OfType<WornRune>()];

    private Abilities? Bonus(
        ECardBonusType source, int guid, OneCard card, SCDataTroops.OneTroop? troop, Abilities soFar) => source switch
        {
            CBT_Advanced => CardAbilities.Advance(card),
            CBT_Level => CardAbilities.Level(card),
            CBT_Tech when card.Row() is { } row => SoldierTechs.Bonus(row.nMiliType, own.Tech(row.nMiliType), soFar),
            CBT_Stone => CardStones.Bonus(card),
            CBT_Training when own.Training(guid) is { } training =>
                own.Card(guid) is { } trained ? Training.Bonus(trained, training) : default,
            CBT_Juexing => Awakening.Bonus(card),
            CBT_School => own.Card(guid) is { } pupil ? SchoolSkills.Bonus(pupil, TeamSkills()) : default,
            CBT_RebelFate => WeaponAbilities.RebelFate(WeaponOf(troop)?.Record, RebelFate.Of(card)?.Bonus ?? default),
            CBT_CardSkin => CardAbilities.Skin(card),
            _ => troop is null ? null : OfCommander(source, card, troop),
        };

    private Abilities? OfCommander(ECardBonusType source, OneCard card, SCDataTroops.OneTroop troop) => source switch
    {
        CBT_Retinue => FromFollowers(troop, AsFollower),
        CBT_Coop => FromFollowers(troop, follower => Followers.Together(card, own.Card(follower), AsFollower(follower))),
        CBT_MagicWeapon when WeaponOf(troop) is var (weapon, spirits) => WeaponAbilities.InHand(weapon, spirits, card.cardID),
        CBT_Rune => RuneAbilities.Bonus(card, BaseOf(troop), Runes()),
        CBT_BattleArray => FromBattleArray(BaseOf(troop)),
        CBT_BattleFormation when own.Plan is { battle_formation: not 0 and var id } && own.Formation(id) is var (level, bound) =>
            ArmyShares.Formation(id, level, bound, own.Formation(bound).Level),
        _ => null,
    };

    private static Abilities FromFollowers(SCDataTroops.OneTroop troop, Func<int, Abilities> given) =>
        new(given(troop.xianfengcardguid).Force, given(troop.junshicardguid).Intelligence, given(troop.fujiangcardguid).Troops);

    private Abilities FromBattleArray(Abilities basis)
    {
        var (experience, rank) = own.BattleArray;
        var share = ArmyShares.BattleArray(CSVBattleArrayLevel.Instance().LevelOf(experience), rank)?.Share ?? 0;
        return Abilities.By(index => ArmyShares.Of(basis[index], share));
    }

    private IEnumerable<TeamSkill> TeamSkills()
    {
        var level = own.SchoolLevel;
        foreach (var troop in own.Plan?.troops ?? [])
        {
            if (own.Card(troop.commandercardguid) is { schoolSkillId: not 0 } commander
                && TroopOf(troop.commandercardguid) == troop && SchoolSkills.Of(commander, level) is { } skill)
            {
                yield return skill;
            }
        }
    }

    // Shares are taken of the general as he is held.
    private Abilities BaseOf(SCDataTroops.OneTroop troop) =>
        own.Card(troop.commandercardguid) is { } held ? CardAbilities.Base(held) : default;

    private SCDataTroops.OneTroop? TroopOf(int guid) =>
        guid == 0 ? null : own.Plan?.troops?.Find(troop => troop.commandercardguid == guid);

    private (OneMagicWeapon Record, SpiritBonus Spirits)? WeaponOf(SCDataTroops.OneTroop? troop) =>
        troop is { magicweaponguid: not 0 and var guid } ? own.Weapon(guid) : null;
}
