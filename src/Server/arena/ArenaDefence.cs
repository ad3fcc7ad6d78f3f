using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server;

/// <summary>The plan that a player has chosen to defend in the arena. Bots try it while he is away.</summary>
internal static class ArenaDefence
{
    private const int Candidates = 6;

    // Rows of CSVNotice.
    private const int Held = 107, Broken = 108;

    public static void Register(Routes routes)
    {
        routes.AtLogin(LoginStep.Prompts, BeAttacked);
        routes.AtLeaving(static turn => turn.Player.Part<Absence>().since = turn.Now);
        routes.KeepsTimes<Absence>(static (absence, times) => times.Past(ref absence.since));
    }

    private static void BeAttacked(Turn turn)
    {
        var (absence, fights) = (turn.Player.Part<Absence>(), new List<(Player Attacker, bool HasHeld)>());
        if (absence.since != 0 && Limits.Has(turn.Player, ELimitIndex.LI_Arena))
        {
            AwayAttacks.Make(turn, absence.since, own => Attack(own, fights));
        }

        absence.since = 0;
        foreach (var (attacker, hasHeld) in fights)
        {
            Arena.Defended(turn, attacker, hasHeld);
        }

        if (fights.Count > 0)
        {
            Arena.Send(turn);
            turn.Send(ProtocolType.CHAT_MSG, new ChatMsg
            {
                iChatType = (int)EChatMsgType.CMT_System,
                iSrcID = fights.TrueForAll(static fight => fight.HasHeld) ? Held : Broken,
                strContent = "",
                iChatTime = turn.Now,
            });
        }
    }

    private static void Attack(Turn turn, List<(Player Attacker, bool HasHeld)> fights)
    {
        if (Armies.Of(turn.World, turn.Player, EBT_Arena_PVP) is { warriors.Count: > 0 } army
            && Bots.Near(turn.World, Power.Of(turn.Player), Candidates, turn.Random) is { Count: > 0 } near)
        {
            var attacker = turn.Random.One([.. near]);
            var fight = Fights.Run(turn,
                Fights.Set(turn, EBT_Arena_PVP, Armies.Of(turn.World, attacker, EBT_Arena_PVP), army));
            ArenaFights.Keep(turn, fight);
            fights.Add((attacker, !fight.Won));
        }
    }

    private sealed class Absence
    {
        /// <summary>0 while he is here.</summary>
        public long since;
    }
}
