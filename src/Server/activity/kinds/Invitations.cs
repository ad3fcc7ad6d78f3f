using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Rewards for those who came because a player told them to. In a world of one, some of its other people say so: one on each
/// day on which he is here while the activity runs.
/// </summary>
internal static class Invitations
{
    private const int Taken = 10000;
    private const int Most = 20;
    private const int SomebodyCame = 71;
    private const int RewardSource = (int)ERewardSourceType.RST_ACTIVITYTEST;
    private const int DemoGuests = 4;

    // They are beginners, next to him.
    private const double PartOfHisPower = 0.8;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_INVITE_GET_REWARD, Claim, Send);
        routes.AtLogin(LoginStep.Company, Send);
        routes.EachDay(turn => Bring(turn, 1, SomebodyCame));
        routes.ForDemo(DemoStep.Company, turn => Bring(turn, DemoGuests, 0));
    }

    private static void Send(Turn turn)
    {
        var own = turn.Player.Look<Guests>();
        turn.Send(ProtocolType.SC_INVITE_ASSET_INFO, new InviteAesst
        {
            iInvitePlayerID = turn.Player.Id,
            iInviteState = [.. CSVInviteConfig.Instance().m_kItems.Values.Select(step => own.taken.Contains(step.id) ? Taken : Count(turn, own, step))],
        });
    }

    private static int Count(Turn turn, Guests own, CSVInviteConfig.Item step)
    {
        var needed = CSVZhanliLevel.Instance().GetItem(step.nZhanliLevel)?.nZhanliLimit ?? 0;
        return own.players.Count(id => turn.World.Players.Find(id) is { } guest && Power.Of(guest) >= needed);
    }

    private static void Claim(Turn turn, GameEvent request)
    {
        var step = CSVInviteConfig.Instance().GetItem(request.Number(0) + 1) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless(Activities.Open(turn, EActivityType.EAT_FriendInvite).Any(), Refusal.NotOpen);
        var own = turn.Player.Part<Guests>();
        Refusal.Unless(!own.taken.Contains(step.id), Refusal.AlreadyDone);
        Refusal.Unless(Count(turn, own, step) >= step.nNeedCount, Refusal.NotEarned);
        own.taken.Add(step.id);
        var rewards = Rewards.Read([.. step.Goods()]);
        Rewards.RequireRoom(turn, rewards);
        Rewards.Grant(turn, rewards, RewardSource);
    }

    private static void Bring(Turn turn, int count, int letter)
    {
        if (!turn.Player.HasCharacter || !Activities.Open(turn, EActivityType.EAT_FriendInvite).Any())
        {
            return;
        }

        var own = turn.Player.Part<Guests>();
        var coming = Bots.Near(turn.World, (int)(Power.Of(turn.Player) * PartOfHisPower), Math.Min(count, Most - own.players.Count), fits: bot => !own.players.Contains(bot.Id));
        own.players.AddRange(coming.Select(static bot => bot.Id));
        if (letter != 0 && coming.Count > 0)
        {
            Mails.Send(turn, letter);
        }

        Send(turn);
    }

    private sealed class Guests
    {
        public List<int> players = [];

        /// <summary>Steps whose reward was taken.</summary>
        public List<int> taken = [];
    }
}
