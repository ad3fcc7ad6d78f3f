using velmorprotocol;

namespace Shared;

/// <summary>
/// The abilities of a player's commanders and the power of the whole army: both ends must come to the same
/// number. A feature that makes generals stronger adds its source here.
/// </summary>
public sealed record ArmyPower(SCDataCards Cards, SCDataMagicWeapons Weapons, SCDataSoldiresTech? Tech, EquipmentAsset? Equipment)
{
    public int Of(SCDataTroops plan) => (plan.troops ?? []).Sum(Of) + OfEquipment();

    public int Of(SCDataTroops.OneTroop troop) =>
        Card(troop.commandercardguid) is null ? 0 : Commander(troop).Power + (Weapon(troop) is { } weapon ? WeaponAbilities.PassivePower(weapon) : 0);

    /// <summary>A commander with followers and weapon.</summary>
    public Abilities Commander(SCDataTroops.OneTroop troop)
    {
        if (Card(troop.commandercardguid) is not { } commander)
        {
            return default;
        }

        var followers = new Abilities(Follower(troop.xianfengcardguid).Force, Follower(troop.junshicardguid).Intelligence, Follower(troop.fujiangcardguid).Troops);
        return CardAbilities.Alone(commander, Tech) + followers + (Weapon(troop) is { } weapon ? WeaponAbilities.InHand(weapon, commander.cardID) : default);

        Abilities Follower(int guid)
        {
            if (Card(guid) is not { } follower)
            {
                return default;
            }

            var added = CardAbilities.AsFollower(follower, Tech);
            return added + added.Times(CardAbilities.Cooperation(commander, follower));
        }
    }

    /// <summary>All war equipment counts, placed or not, up to the first piece that the table doesn't know.</summary>
    public int OfEquipment() => (Equipment?.AssetData ?? [])
        .Select(piece => (Row: CSVEquipment.Instance().GetItem(piece.EquipmentTypeID), Levels: piece.AttributeLevel ?? []))
        .TakeWhile(piece => piece.Row is not null)
        .Sum(piece => piece.Row!.nLevelZhanli
            + new[] { piece.Row.nAttrType1, piece.Row.nAttrType2, piece.Row.nAttrType3 }.Zip(piece.Levels, (type, level) => type == 0 ? 0 : level * piece.Row.nAttrZhanli).Sum());

    private OneCard? Card(int guid) => Cards.cards?.Find(card => card.guid == guid);

    private OneMagicWeapon? Weapon(SCDataTroops.OneTroop troop) => Weapons.weapons?.Find(weapon => weapon.guid == troop.magicweaponguid);
}
