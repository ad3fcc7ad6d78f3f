using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Everything that the game must know of a player before it starts, in the order that it needs: the clock
/// first, and the user record last, since that one loads the city.
/// </summary>
internal static class LoginBlock
{
    private static readonly Action<Turn>[] _states =
    [
        ServerClock.Send,
        SendVersions,
        Limits.Send,
        Reserved.Send,
        Assets.Send,
        Bags.Send,
        Cards.SendAll,
        Weapons.SendAll,
        Runes.SendAll,
        School.SendAll,
        Troops.SendAll,
        Campaign.SendAll,
        Story.SendAll,
        Adventures.Send,
        School.SendEstates,
        Activities.SendAll,
        Shop.SendAll,
        Offers.SendAll,
        Friends.SendAll,
        Arena.SendAll,
        Guilds.SendAll,
        turn => turn.Send(ProtocolType.SC_POSITION_ASSET_INFO, Streets.Of(turn.Player)),
    ];

    private static readonly Action<Turn>[] _afterUser =
    [
        Avatars.SendAll,
        Mails.SendAll,
        Chat.SendAll,
        Streets.Enter,
        SendNothingNew,
        Assets.SendRenown,
        Orders.SendTime,
        Wars.SendAll,
        Offers.SendLuckyBags,
        Draws.SendUnseen,
        Gossip.Greet,
    ];

    // What a new day may have changed.
    private static readonly Action<Turn>[] _daily = [ServerClock.Send, Login.CountDay, Limits.Send, Campaign.SendDaily, Activities.SendAll, Shop.SendAll, Offers.SendAll];

    public static void SendDay(Turn turn)
    {
        foreach (var send in _daily)
        {
            send(turn);
        }
    }

    public static void Send(Turn turn)
    {
        foreach (var send in _states)
        {
            send(turn);
        }

        SendUser(turn);
    }

    /// <summary>Sends the user record, which makes the client load its map, and what belongs there.</summary>
    public static void SendUser(Turn turn)
    {
        var user = turn.Player.User;
        (user.prototype, user.realServerID) = ((int)ProtocolType.SC_USER, turn.World.Options.ServerId);
        turn.Send(ProtocolType.SC_USER, user);
        if (turn.Player.HasCharacter)
        {
            foreach (var send in _afterUser)
            {
                send(turn);
            }
        }
    }

    // States that the game asks for at login and that no feature here changes yet.
    private static void SendNothingNew(Turn turn)
    {
        turn.Send(ProtocolType.SC_THUMBS_UP, new ThumbsUp());
        turn.Event(EGameEvent.GE_FirstRecharge, 1);
        turn.Event(EGameEvent.GE_InviteFriend, 0, 0, 0);
        turn.Event(EGameEvent.GE_InviteFriend, 1, 0, 0);
        turn.Event(EGameEvent.GE_Competitor_State, 0, 0, 0);
        turn.Event(EGameEvent.GE_Competitor_Aesset, 0, 0, 0);
        turn.Event(EGameEvent.GE_EXTRA_USER_INFO, 0);
        turn.Send(ProtocolType.SC_ARENA_LAST_TOTAL_RANK, new ArenaTotalRank());
    }

    private static void SendVersions(Turn turn) => turn.Event(EGameEvent.GE_Version_Info, [], ["1", "1"]);
}
