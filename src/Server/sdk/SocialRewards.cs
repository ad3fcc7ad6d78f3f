using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Thanks for inviting friends and for sharing the game, each once, by letter; and who has rated it.</summary>
internal static class SocialRewards
{
    private const int ShareLetter = 452, InviteLetter = 453;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_SHARE_GAME, turn => Reward(turn, ESocialFavour.Shared), Send);
        routes.On(ProtocolType.CS_INVITE_FRIEND, turn => Reward(turn, ESocialFavour.Invited), Send);
        routes.On<GameEvent>(ProtocolType.CS_EVALUATE, Rate, Reserved.Send);
        routes.AtLogin(LoginStep.InCity, Send);
    }

    private static void Send(Turn turn)
    {
        var done = turn.Player.Look<Favours>().done ?? [];
        foreach (var favour in Enum.GetValues<ESocialFavour>())
        {
            turn.Event(EGameEvent.GE_InviteFriend, (int)favour, done.Contains((int)favour) ? 1 : 0, LetterFor(favour));
        }
    }

    private static void Rate(Turn turn, GameEvent request)
    {
        if (request.Number(0) == (int)ERating.Accepted)
        {
            Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Evalute_Flag] = (int)ERating.Accepted;
        }
    }

    private static int LetterFor(ESocialFavour favour) => favour == ESocialFavour.Shared ? ShareLetter : InviteLetter;

    private static void Reward(Turn turn, ESocialFavour favour)
    {
        var favours = turn.Player.Part<Favours>();
        favours.done ??= [];
        Refusal.Unless(!favours.done.Contains((int)favour), Refusal.AlreadyDone);
        favours.done.Add((int)favour);
        Mails.Send(turn, LetterFor(favour));
    }

    private sealed class Favours
    {
        public List<int>? done;
    }
}
