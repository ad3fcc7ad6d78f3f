using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What players say to each other.</summary>
internal static class Chat
{
    private const int LongestText = 200;
    private const int LinesKept = 20;

    // A little shorter than the client's own, whose clock runs apart from ours.
    private const int SecondsBetween = 18;

    public static void Register(Routes routes)
    {
        routes.On<ChatMsg>(ProtocolType.CHAT_MSG, Say);
        routes.AtLogin(LoginStep.InCity, SendAll);
    }

    /// <summary>Sends what was said before the player came.</summary>
    public static void SendAll(Turn turn)
    {
        var missed = turn.Player.Part<Missed>();
        foreach (var line in (turn.World.Shared.Part<Log>().lines ?? []).Concat(missed.lines ?? []))
        {
            turn.Send(ProtocolType.CHAT_MSG, line);
        }

        missed.lines = null;
    }

    public static bool WasUsed(World world) => world.Shared.Look<Log>().lines is not null;

    /// <summary>Lets a player say something that all can hear.</summary>
    public static void SayToAll(Turn turn, ChatMsg line)
    {
        var log = turn.World.Shared.Part<Log>();
        log.lines = [.. (log.lines ?? []).TakeLast(LinesKept - 1), line];
        foreach (var player in turn.World.Players.Online)
        {
            turn.For(player).Send(ProtocolType.CHAT_MSG, line);
        }
    }

    /// <summary>A line in a player's name. Nothing about the speaker comes from the speaker.</summary>
    public static ChatMsg Line(Turn turn, Player speaker, EChatMsgType channel, string text) => new()
    {
        iChatType = (int)channel,
        iSrcID = speaker.Id,
        strSrcName = speaker.Face.playername,
        strContent = text,
        iHeadCardID = Cards.Commanders(speaker).FirstOrDefault()?.cardID ?? 0,
        iZhanliLevel = Power.Of(speaker),
        iServerID = turn.World.Options.ServerId,
        iChatTime = turn.Now,
        avatarInfo = speaker.Face.avatarInfo,
    };

    private static void Say(Turn turn, ChatMsg request)
    {
        var text = CSVSensitiveWord.Instance().m_kItems.Values.Where(word => word.strTitle.Length > 0).Aggregate(
            new string([.. (request.strContent ?? "").Where(letter => !char.IsControl(letter))]),
            (clean, word) => clean.Replace(word.strTitle, new string('*', word.strTitle.Length), StringComparison.OrdinalIgnoreCase));
        if (text.Length is 0 or > LongestText || !turn.Player.HasCharacter)
        {
            throw new Refusal(Refusal.Malformed);
        }

        switch ((EChatMsgType)request.iChatType)
        {
            case EChatMsgType.CMT_World or EChatMsgType.CMT_Global_World or EChatMsgType.CMT_NewPlayer:
                var said = turn.Player.Part<LastSaid>();
                if (turn.Now - said.time is >= 0 and < SecondsBetween)
                {
                    throw new Refusal("Chat_CD");
                }

                said.time = turn.Now;
                SayToAll(turn, Line(turn, turn.Player, (EChatMsgType)request.iChatType, text));
                Gossip.Overhear(turn);
                break;
            case EChatMsgType.CMT_Friend when turn.World.Players.Find(request.iTargetID) is { HasCharacter: true } other && other != turn.Player:
                Whisper(turn, turn.Player, other, text);
                if (other.IsBot)
                {
                    Gossip.Answer(turn, other);
                }

                break;
            default:
                throw new Refusal(Refusal.NoSuchPlayer);
        }
    }

    /// <summary>A line for one other player, kept until that one comes.</summary>
    public static void Whisper(Turn turn, Player speaker, Player other, string text)
    {
        var line = Line(turn, speaker, EChatMsgType.CMT_Friend, text);
        (line.iTargetID, line.strTargetName, line.iTargetServer) = (other.Id, other.Face.playername, turn.World.Options.ServerId);
        turn.For(speaker).Send(ProtocolType.CHAT_MSG, line);
        if (other.Session is not null)
        {
            turn.For(other).Send(ProtocolType.CHAT_MSG, line);
        }
        else if (!other.IsBot)
        {
            var missed = other.Part<Missed>();
            missed.lines = [.. (missed.lines ?? []).TakeLast(LinesKept - 1), line];
        }
    }

    private sealed class Log
    {
        public List<ChatMsg>? lines;
    }

    private sealed class Missed
    {
        public List<ChatMsg>? lines;
    }

    private sealed class LastSaid
    {
        public long time;
    }
}
