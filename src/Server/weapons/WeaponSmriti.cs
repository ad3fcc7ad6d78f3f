using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Two weapons exchange their enhance levels, at the price of the higher one.</summary>
internal static class WeaponSmriti
{
    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_MWEAPON_SMRITI, Exchange);

    private static void Exchange(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Smriti);
        var (giver, receiver) = (Weapons.Own(turn, request.Number(0)), Weapons.Own(turn, request.Number(1)));
        Refusal.Unless(giver.enhanceLev > receiver.enhanceLev, "Card_Refused_NothingChanges");
        Inheritance.Pay(turn, CSVSmriti.Instance().GetItem(giver.enhanceLev)?.nWeaponNeedDiamond);
        (giver.enhanceLev, receiver.enhanceLev) = (receiver.enhanceLev, giver.enhanceLev);

        // The weapon that was locked for its level is now the other one.
        if (giver.locked && !receiver.locked)
        {
            receiver.locked = true;
            turn.Send(ProtocolType.SC_MWEAPON_LOCK, receiver.guid, 1);
        }

        Assets.Send(turn);
        turn.Send(ProtocolType.SC_MWEAPON_SMRITI, giver.guid, receiver.guid, receiver.enhanceLev, giver.enhanceLev);
    }
}
