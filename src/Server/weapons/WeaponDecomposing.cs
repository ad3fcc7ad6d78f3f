using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Taking weapons apart, and the lock that keeps one from it.</summary>
internal static class WeaponDecomposing
{
    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_DECOMPOSE, Decompose);
        routes.On<GameEvent>(ProtocolType.CS_MWEAPON_LOCK, Lock);
    }

    private static void Decompose(Turn turn, GameEvent request)
    {
        var guids = request.intparam ?? [];
        Refusal.Unless(guids.Count > 0 && guids.Distinct().Count() == guids.Count, Refusal.Malformed);
        var weapons = guids.ConvertAll(guid => Weapons.Own(turn, guid));
        Refusal.Unless(weapons.TrueForAll(static weapon => !weapon.locked), Refusal.Locked);
        var worn = Troops.Of(turn.Player).plans!.SelectMany(static plan => plan.troops!)
            .Select(static troop => troop.magicweaponguid).ToHashSet();
        Refusal.Unless(!guids.Exists(worn.Contains), Refusal.AtWork);

        var returned = WeaponReturns.Of(weapons);
        Spirits.Free(turn, spirit => guids.Contains(spirit.bindWeaponID));
        Weapons.Of(turn.Player).weapons!.RemoveAll(weapons.Contains);
        turn.Send(ProtocolType.SC_MWEAPON_DECOMPOSE, [.. guids]);
        Rewards.Grant(turn, returned, ERewardSourceType.RST_MagicWeapon);
    }

    private static void Lock(Turn turn, GameEvent request)
    {
        var weapon = Weapons.Own(turn, request.Number(0));
        weapon.locked = !weapon.locked;
        turn.Send(ProtocolType.SC_MWEAPON_LOCK, weapon.guid, weapon.locked ? 1 : 0);
    }
}
