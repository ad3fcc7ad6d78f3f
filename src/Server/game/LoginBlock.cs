using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The order in which the game needs to hear of a player.</summary>
internal enum LoginStep
{
    /// <summary>The first server time starts the scripts.</summary>
    Clock,
    Assets,

    /// <summary>Cards, weapons, runes, soldiers, books: what troops are made of.</summary>
    Things,
    Troops,

    /// <summary>Campaign, story, estates, activities, shops.</summary>
    Progress,

    /// <summary>Friends, arena, guild.</summary>
    Company,

    /// <summary>After the user record, which loads the city and clears some of what came before; only with a character.</summary>
    InCity,

    /// <summary>What opens a window by itself.</summary>
    Prompts,
}

/// <summary>Everything that the game must know of a player before it starts.</summary>
internal static class LoginBlock
{
    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Clock, ServerClock.Send);
        routes.AtLogin(LoginStep.Clock, turn => turn.Event(EGameEvent.GE_Version_Info, [], ["1", "1"]));

        // The game asks for it, and no feature here changes it yet.
        routes.AtLogin(LoginStep.InCity, static turn => turn.Event(EGameEvent.GE_EXTRA_USER_INFO, 0));
    }

    public static void Send(Turn turn)
    {
        turn.World.Routes.Login.RunApart(turn, static step => step < LoginStep.InCity);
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
            turn.World.Routes.Login.RunApart(turn, static step => step >= LoginStep.InCity);
        }
    }
}
