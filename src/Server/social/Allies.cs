using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Friends and strangers lend a general, who casts one skill in a level's battle from off the field.</summary>
internal sealed class Allies
{
    private const int FriendsOffered = 3;
    private const int Offered = 8;
    private const int ThanksForLending = 5;
    private const string Borrowed = "allies";
    private const string ToldOfTheLast = "allies, told of the last";

    public List<int>? offered;

    /// <summary>The lender for the next battle; 0 for none.</summary>
    public int chosen;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_STRANGER_SKILL, static turn =>
        {
            Offer(turn);
            TellOfTheLast(turn);
        });
        routes.On<GameEvent>(ProtocolType.CS_FRIEND_REQ_SKILL, Choose);
    }

    /// <summary>Nobody lends before the player has friends, or after the day's loans.</summary>
    public static void Offer(Turn turn)
    {
        var lends = Bits.Has(Limits.Of(turn.Player).bitFlag, (int)ELimitIndex.LI_Friend)
            && Daily.Count(turn, Borrowed) < FriendRules.LoansADay;
        var lenders = lends
            ? turn.World.Players.All.Where(other => other != turn.Player && Cards.Commanders(other).Any()).ToLookup(other =>
                Friends.AreFriends(turn.Player, other) ? Lender.Friend : other.IsBot ? Lender.Stranger : Lender.Nobody) : null;
        List<int> offered = [.. Some(Lender.Friend, FriendsOffered)];
        var own = turn.Player.Part<Allies>();
        (own.offered, own.chosen) = ([.. offered, .. Some(Lender.Stranger, Offered - offered.Count)], 0);
        turn.Send(ProtocolType.SC_STRANGER_SKILL,
            new FriendReqList { kFriendReqList = [.. Friends.Describe(turn, own.offered)] });

        IEnumerable<int> Some(Lender kind, int count)
        {
            int[] ids = [.. lenders?[kind].Select(lender => lender.Id) ?? []];
            turn.Random.Shuffle(ids);
            return ids.Take(count);
        }
    }

    /// <summary>The neutral side of a battle for which a lender was chosen; else null.</summary>
    public static BattleTroop? Take(Turn turn, EBattleType type)
    {
        if (type is not (EBattleType.EBT_PVE or EBattleType.EBT_Challenge or EBattleType.EBT_Activity)
            || turn.World.Players.Find(turn.Player.Look<Allies>().chosen) is not { } lender)
        {
            return null;
        }

        turn.Player.Part<Allies>().chosen = 0;
        if (Cards.Shown(lender) is not { } shown || shown.Row()?.FriendSkillAt(shown.cardAdvLevel) is not (> 0 and var skill))
        {
            return null;
        }

        // He comes alone, with what he has in his lender's troops if he belongs to them.
        var plan = Troops.NewPlan(0);
        var troop = Troops.Of(lender).InUse.troops!.Find(own => own.commandercardguid == shown.guid);
        plan.troops![0] = troop ?? new SCDataTroops.OneTroop { commandercardguid = shown.guid };
        var army = Armies.Of(turn.World, lender, type, plan);
        var general = army.warriors![0];

        // Level 0 tells the battle that he only lends a skill.
        Daily.Add(turn, Borrowed);
        Friends.Thank(turn.For(lender), turn.Player, ThanksForLending);
        (general.nLevel, general.nSkillID, general.nSkillPriority) = (0, skill, 0);
        (general.passiveskills, general.jianghun_passiveskills) = (null, null);
        return new BattleTroop { pid = army.pid, pname = army.pname, tech = army.tech, warriors = [general] };
    }

    private enum Lender
    {
        Nobody,
        Friend,
        Stranger,
    }

    /// <summary>After the day's loans battles begin without the choice. The first time that it is missing, the player reads why.</summary>
    private static void TellOfTheLast(Turn turn)
    {
        if (Daily.Count(turn, Borrowed) >= FriendRules.LoansADay && Daily.Count(turn, ToldOfTheLast) == 0)
        {
            Daily.Add(turn, ToldOfTheLast);
            turn.Event(EGameEvent.GE_PopMessageBox, [], ["Ally_NoneToday"]);
        }
    }

    private static void Choose(Turn turn, GameEvent request)
    {
        var own = turn.Player.Part<Allies>();
        Refusal.Unless(own.offered?.Contains(request.Number(0)) == true, Refusal.Gone);
        Refusal.Unless(Daily.Count(turn, Borrowed) < FriendRules.LoansADay, Refusal.NoneLeftToday);
        own.chosen = request.Number(0);
    }
}
