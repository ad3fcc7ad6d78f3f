using velmorprotocol;

namespace Shared;

/// <summary>What the kungfu mode lends, and how strong that is: the same for everybody, whatever the player owns.</summary>
public static class KungfuRules
{
    public const int Troops = 5;

    /// <summary>The sides of a room that have finished their formation.</summary>
    public const int RedIsReady = 1;
    public const int BlueIsReady = 2;

    /// <summary>A run is over with the third loss.</summary>
    public const int LossesAllowed = 2;

    /// <summary>The region of a side for whose formation nobody waits.</summary>
    public const int NeedsNoWaiting = 99;

    // The kind of passive skill by which a theme limits the troops in the field.
    private const int FewerTroops = 1027;

    public static CSVKungfuConf.Item? Settings => CSVKungfuConf.Instance().GetItem(1);

    /// <summary>
    /// Whether the losses or the number of fights end a run. The list has an entry for each fight: 1 for a loss.
    /// </summary>
    public static bool IsOver(IReadOnlyCollection<int> results) =>
        results.Sum() > LossesAllowed || results.Count == Settings?.iMaxWin + 1;

    /// <summary>The troops that these passive skills let into the field; the last that says so counts. Null for all.</summary>
    public static int? TroopLimit(IEnumerable<int> skills) => skills.Select(CSVPassiveSkill.Instance().GetItem)
        .LastOrDefault(static skill => skill?.nType == FewerTroops) is { } limit ? CellNumbers.First(limit.strParams) : null;

    public static CSVKungfuWarriorStrength.Item? Strength(CSVCard.Item row) =>
        CSVKungfuWarriorStrength.Instance().m_kItems.Values.FirstOrDefault(strength => strength.iQuality == row.nQuality);

    /// <summary>A general as the mode lends him; null for one that the table doesn't know.</summary>
    public static OneCard? Lend(int id)
    {
        if (CSVCard.Instance().GetItem(id) is not { } row)
        {
            return null;
        }

        var strength = Strength(row);
        return new()
        {
            cardID = id,
            caredLevel = strength?.iLevel ?? 1,
            cardAdvLevel = strength?.iAdvance ?? 0,
            arrStoneLevel = [.. Enumerable.Repeat(strength?.iStone ?? 0, CardStones.Types)],
            arrStoneStar = [.. Enumerable.Repeat(CardStones.LastStar, CardStones.Types)],
        };
    }

    /// <summary>A commander with what his followers and his weapon give him.</summary>
    public static Abilities Commander(SimpleTroop troop)
    {
        var (forward, counsellor, assistant) =
            (Follower(troop.iForward), Follower(troop.iCounsellor), Follower(troop.iAssistant));
        var weapon = CSVKungfuWeaponCard.Instance().GetItem(troop.iWeapon);
        return Of(troop.iChief, null) + new Abilities(forward.Force, counsellor.Intelligence, assistant.Troops)
            + new Abilities(weapon?.iWu ?? 0, weapon?.iZhi ?? 0, weapon?.iBing ?? 0);

        Abilities Follower(int id)
        {
            if (Lend(id) is not { } card)
            {
                return default;
            }

            var given = Followers.Given(card, Of(id, ArmyPower.Alone));
            return given + Followers.Together(Lend(troop.iChief), card, given);
        }
    }

    private static Abilities Of(int id, IReadOnlyList<ECardBonusType>? sources) =>
        Lend(id) is { } card ? new ArmyPower(new Lender(Strength(card.Row()!)?.iTech ?? 0)).Of(0, card, sources) : default;

    /// <summary>Nothing of the player's own counts, only the rank of the soldiers that come with a general.</summary>
    private sealed class Lender(int rank) : IHoldings
    {
        public SCDataTroops? Plan => null;
        public EquipmentAsset? Equipment => null;
        public int SchoolLevel => 0;
        public (int Experience, int Rank) BattleArray => default;

        public OneCard? Card(int guid) => null;

        public (OneMagicWeapon Record, SpiritBonus Spirits)? Weapon(int guid) => null;

        public WornRune? Rune(int guid) => null;

        public TrainingCardData? Training(int guid) => null;

        public SCDataSoldiresTech.OneSoldireTech? Tech(int arm) => SoldierTechs.Complete(rank);

        public (int Level, int Bound) Formation(int id) => default;
    }
}
