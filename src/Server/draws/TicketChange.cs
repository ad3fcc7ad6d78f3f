using Shared;

namespace Server;

/// <summary>
/// A draw for heavenly tickets once took 40 of them and now takes 100, as all that they buy takes more.
/// So what was held by then, or lay in letters, has grown with it.
/// </summary>
internal static class TicketChange
{
    private const int Before = 40, Now = 100;

    // Before the demo accounts are filled, who hold tickets of today.
    public static void Register(Routes routes) => routes.AtStart(Change, StartStep.Clock);

    private static void Change(Turn turn)
    {
        var value = turn.World.Shared.Part<TicketValue>();
        if (value.draw == Now)
        {
            return;
        }

        value.draw = Now;
        foreach (var player in turn.World.Players.All.Where(static player => player is { IsBot: false, HasCharacter: true }))
        {
            var held = Assets.Held(player, ERewardType.RT_GodTicket);
            Assets.Add(player, ERewardType.RT_GodTicket, Grown(held) - held);
            foreach (var gift in Mails.All(player).SelectMany(static mail => mail.attachments ?? [])
                .Where(static gift => gift.iType == (int)ERewardType.RT_GodTicket))
            {
                gift.iCount = (int)Math.Min(int.MaxValue, Grown(gift.iCount));
            }
        }
    }

    private static long Grown(long tickets) => (tickets * Now + Before - 1) / Before;

    private sealed class TicketValue
    {
        /// <summary>What a draw takes by today's tickets.</summary>
        public int draw;
    }
}
