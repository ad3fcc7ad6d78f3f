using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Thanks for inviting friends and for sharing the game, each once, by letter; and who has rated it.</summary>
internal static class SocialRewards
{
    private const int Accepted = 2;

    // By their numbers for the game, with the letter that each earns.
    private const int Shared = 0, Invited = 1;
    private const int ShareLetter = 452, InviteLetter = 453;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_SHARE_GAME, turn => Reward(turn, Shared), Send);
        routes.On(ProtocolType.CS_INVITE_FRIEND, turn => Reward(turn, Invited), Send);
        routes.On<GameEvent>(ProtocolType.CS_EVALUATE, Rate, Reserved.Send);
        routes.AtLogin(LoginStep.InCity, Send);
    }

    private static void Send(Turn turn)
    {
        var done = turn.Player.Look<Favours>().done ?? [];
        turn.Event(EGameEvent.GE_InviteFriend, Shared, done.Contains(Shared) ? 1 : 0, ShareLetter);
        turn.Event(EGameEvent.GE_InviteFriend, Invited, done.Contains(Invited) ? 1 : 0, InviteLetter);
    }

    private static void Rate(Turn turn, GameEvent request)
    {
        if (request.Number(0) == Accepted)
        {
            Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Evalute_Flag] = Accepted;
        }
    }

    private static void Reward(Turn turn, int kind)
    {
        var favours = turn.Player.Part<Favours>();
        favours.done ??= [];
        Refusal.Unless(!favours.done.Contains(kind), Refusal.AlreadyDone);
        favours.done.Add(kind);
        Mails.Send(turn, kind == Shared ? ShareLetter : InviteLetter);
    }

    private sealed class Favours
    {
        public List<int>? done;
    }
}
