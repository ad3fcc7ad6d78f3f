using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Rewards for those who came because a player told them to. They name him by his code when they begin. Bots do so, too: one on
/// each day on which he is here while the activity runs.
/// </summary>
internal static class Invitations
{
    private const int Taken = 10000;

    // People take no bot's place, or strangers who never play could push out those who count.
    private const int MostBots = 20;
    private const int MostPeople = 200;

    private const int SomebodyCame = 72;
    private const int DemoGuests = 4;

    /// <summary>A code is the face and the number of the one who invites.</summary>
    private const int CodesPerFace = 100_000_000;

    /// <summary>Seconds after his first step in which a newcomer can name who brought him.</summary>
    private const int NewcomersTime = 60;

    // Compared with him they are beginners.
    private const double PartOfHisPower = 0.8;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_INVITE_GET_REWARD, Claim, Send);
        routes.On<GameEvent>(ProtocolType.CS_REQ_SET_INVITE_INFO, NameInviter);
        routes.AtLogin(LoginStep.Company, Send);
        routes.EachDay(turn => Bring(turn, 1, SomebodyCame));
        routes.ForDemo(DemoStep.Company, turn => Bring(turn, DemoGuests, 0));
    }

    public static IReadOnlyList<int> GuestsOf(Player player) => player.Look<Guests>().players;

    private static void Send(Turn turn)
    {
        var own = turn.Player.Look<Guests>();
        turn.Send(ProtocolType.SC_INVITE_ASSET_INFO, new InviteAesst
        {
            iInvitePlayerID = own.inviter,
            iInviteState = [.. CSVInviteConfig.Instance().m_kItems.Values.Select(step =>
                own.taken.Contains(step.id) ? Taken : Count(turn, own, step))],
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
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_ACTIVITYTEST);
    }

    private static void NameInviter(Turn turn, GameEvent request)
    {
        // Without a character the name was refused; the code comes again with the next one.
        if (!turn.Player.HasCharacter)
        {
            return;
        }

        var code = request.Number(0);
        var inviter = code > 0 ? turn.World.Players.Find(code % CodesPerFace) : null;
        Refusal.Unless(
            inviter is { HasCharacter: true } && inviter != turn.Player && inviter.Face.avatarmodel == code / CodesPerFace,
            "UI_Invite_ID_ERROOR");
        var own = turn.Player.Part<Guests>();
        Refusal.Unless(own.inviter == 0 && turn.Now - Characters.Began(turn.Player) <= NewcomersTime, Refusal.AlreadyDone);
        own.inviter = inviter.Id;
        var guests = inviter.Part<Guests>().players;
        var people = guests.Except(BotsAmong(turn, guests).Select(static bot => bot.Id)).ToList();
        if (people.Count >= MostPeople)
        {
            // Many of them may be made up, and the next one may be real.
            guests.Remove(people.MinBy(id => turn.World.Players.Find(id) is { } guest ? Power.Of(guest) : 0));
        }

        guests.Add(turn.Player.Id);

        Send(turn);
        Send(turn.For(inviter));
    }

    private static void Bring(Turn turn, int count, int letter)
    {
        if (!turn.Player.HasCharacter || !Activities.Open(turn, EActivityType.EAT_FriendInvite).Any())
        {
            return;
        }

        var (own, steps) = (turn.Player.Part<Guests>(), CSVInviteConfig.Instance().m_kItems);
        if (steps.Keys.All(own.taken.Contains))
        {
            return;
        }

        // The weakest makes room for a stronger one: otherwise a player with twenty guests from his first weeks could never reach
        // the last step.
        var bots = BotsAmong(turn, own.players);
        var weakest = bots.Count < MostBots ? null : bots.MinBy(Power.Of);
        var coming = Bots.Near(
            turn.World, (int)(Power.Of(turn.Player) * PartOfHisPower), count,
            fits: bot => !own.players.Contains(bot.Id) && (weakest is null || Power.Of(bot) > Power.Of(weakest)));
        if (weakest is not null && coming.Count > 0)
        {
            own.players.Remove(weakest.Id);
        }

        own.players.AddRange(coming.Select(static bot => bot.Id));

        // Guests beyond the number that the last step needs bring nothing. Otherwise a player would lose by claiming its reward,
        // after which nobody comes any more.
        if (letter != 0 && coming.Count > 0
            && BotsAmong(turn, own.players).Count <= steps.Values.Max(static step => step.nNeedCount))
        {
            Mails.Send(turn, letter, null, coming[0].Face.playername ?? "");
        }

        Send(turn);
    }

    private static List<Player> BotsAmong(Turn turn, List<int> guests) =>
        [.. guests.Select(turn.World.Players.Find).OfType<Player>().Where(static guest => guest.IsBot)];

    private sealed class Guests
    {
        public List<int> players = [];

        /// <summary>Who brought this player; 0 for nobody.</summary>
        public int inviter;

        /// <summary>Steps whose reward was taken.</summary>
        public List<int> taken = [];
    }
}
