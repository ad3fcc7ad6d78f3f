using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What players say to each other.</summary>
internal static class Chat
{
    private const int LongestText = 200;
    private const int LinesKept = 20;

    // The most unread lines that are kept for a player: of one speaker, as many as the game shows, and of all.
    private const int UnreadOfOne = 30, UnreadOfAll = 300;

    // A little shorter than the client's own, whose clock runs apart from ours.
    private const int SecondsBetween = 18;

    /// <summary>No talk needs more in any channel.</summary>
    private const int MostLines = 20, SecondsOfLines = 10;

    // The game sends the line that goes with a gift at once.
    private const int SecondsToAGift = 3;

    // The badges of the newcomers' channel.
    private const int Newcomer = 1, OldHand = 2;

    public static void Register(Routes routes)
    {
        routes.On<ChatMsg>(ProtocolType.CHAT_MSG, Say);
        routes.On<GameEvent>(ProtocolType.CS_CHAT_EVENT,
            (turn, request) => turn.Player.Part<Missed>().lines?.RemoveAll(line => line.iSrcID == request.Number(0)));
        routes.AtLogin(LoginStep.InCity, SendAll);
        routes.KeepsTimes(static (world, times) => world.Shared.Part<Log>().lines?.ForEach(line => times.Past(ref line.iChatTime)));
        routes.KeepsTimes<Missed>(static (missed, times) => missed.lines?.ForEach(line => times.Past(ref line.iChatTime)));
    }

    /// <summary>
    /// Sends what was said before the player came.
    /// Private lines are kept until the game says that they were read.
    /// </summary>
    public static void SendAll(Turn turn)
    {
        foreach (var line in (turn.World.Shared.Part<Log>().lines ?? []).Concat(turn.Player.Look<Missed>().lines ?? []))
        {
            // The line may be older than this check.
            line.strContent = ChatMarks.Harmless(line.strContent ?? "", line.items);
            turn.Send(ProtocolType.CHAT_MSG, line);
        }
    }

    public static bool WasUsed(World world) => world.Shared.Look<Log>().lines is not null;

    /// <summary>Bots that change their language take back what they said. Where nobody else has spoken they start over.</summary>
    public static void ForgetBots(World world)
    {
        var log = world.Shared.Part<Log>();
        log.lines = log.lines?.FindAll(line => IsOfPlayer(world, line)) is { Count: > 0 } left ? left : null;
    }

    public static bool IsOfPlayer(World world, ChatMsg line) => world.Players.Find(line.iSrcID) is { IsBot: false };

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
        iHeadCardID = Cards.Shown(speaker)?.cardID ?? 0,
        iZhanliLevel = Power.Of(speaker),
        iRankType = (int)ERankType.ERT_Zhanli,
        iRankNum = Power.Place(turn.World, speaker),
        iServerID = ShowsHome(channel) ? Bots.HomeServer(turn.World, speaker) : turn.World.Options.ServerId,
        iChatTime = turn.Now,
        iPlayerType = channel != EChatMsgType.CMT_NewPlayer ? 0
            : Power.Of(speaker) < ChatRules.NewcomerPower ? Newcomer
            : OldHand,
        avatarInfo = speaker.Face.avatarInfo,
    };

    /// <summary>Where people of all servers meet, the game names the speaker's own.</summary>
    private static bool ShowsHome(EChatMsgType channel) =>
        channel is EChatMsgType.CMT_Global_World or EChatMsgType.CMT_Kungfu or EChatMsgType.CMT_Country
            or EChatMsgType.CMT_AllCountry;

    private static void Say(Turn turn, ChatMsg request)
    {
        var channel = (EChatMsgType)request.iChatType;
        if (channel == EChatMsgType.CMT_THUMBS_UP)
        {
            Likes.Give(turn, request.iTargetID);
            return;
        }

        if (IsFlood(turn, turn.Player.Part<LastSaid>()))
        {
            Refuse(turn, ChatRules.ErrorState.ChatCD);
        }
        else if (channel == EChatMsgType.CMT_SingleArena)
        {
            GlobalArenaHall.Say(turn, Clean(request.strParams?.FirstOrDefault() ?? ""));
        }
        else
        {
            var things = ChatThings.Checked(turn.Player, request.items);
            var text = Clean(request.strContent ?? "", things);
            Refusal.Unless(text.Trim().Length > 0, "Chat_EmptyInput");
            Refusal.Unless(text.Length <= LongestText && turn.Player.HasCharacter, Refusal.Malformed);
            if (channel == EChatMsgType.CMT_Friend)
            {
                SayToFriend(turn, request.iTargetID, text, things, GoesWithAGift(turn, request.iTargetID));
            }
            else
            {
                SayInChannel(turn, channel, text, things, request.iRecordID);
            }
        }
    }

    /// <summary>The player's game sends a line of its own to the friend to whom he has given something.</summary>
    public static void ExpectWordsWithAGift(Turn turn, int friend)
    {
        var said = turn.Player.Part<LastSaid>();
        (said.gifted, said.giftTime) = (friend, turn.Now);
    }

    private static bool GoesWithAGift(Turn turn, int friend)
    {
        var said = turn.Player.Part<LastSaid>();
        var isExpected = said.gifted == friend && turn.Now - said.giftTime is >= 0 and <= SecondsToAGift;
        said.gifted = isExpected ? 0 : said.gifted;
        return isExpected;
    }

    private static void Refuse(Turn turn, ChatRules.ErrorState why) => turn.Event(EGameEvent.GE_WorldChatBanned, (int)why);

    private static void SayToFriend(Turn turn, int friend, string text, List<ChatItem>? things, bool isWithAGift)
    {
        var other = turn.World.Players.Find(friend);
        Refusal.Unless(other is { HasCharacter: true } && other != turn.Player, Refusal.NoSuchPlayer);
        Whisper(turn, turn.Player, other, text, things, isWithAGift);
        if (other.IsBot && !isWithAGift)
        {
            Gossip.Answer(turn, other);
        }
    }

    private static void SayInChannel(Turn turn, EChatMsgType channel, string text, List<ChatItem>? things, long record)
    {
        if (Power.Of(turn.Player) < ChatRules.LeastPower(channel, turn.World.Settings.Number))
        {
            Refuse(turn, ChatRules.ErrorState.LevelLimit);
            return;
        }

        var (hearers, said) = (Hearers(turn, channel), turn.Player.Part<LastSaid>());
        if (ChatRules.HasPause(channel) && turn.Now - said.time is >= 0 and < SecondsBetween)
        {
            Refuse(turn, ChatRules.ErrorState.ChatCD);
            return;
        }

        Assets.Pay(turn, ERewardType.RG_NORMAL, ChatRules.Flyers(channel, turn.World.Settings.Number), ChatRules.Flyer);
        said.time = ChatRules.HasPause(channel) ? turn.Now : said.time;
        var line = Line(turn, turn.Player, channel, text);
        (line.items, line.iRecordID) = (things, record);
        Sign(turn, channel, line);
        if (channel == EChatMsgType.CMT_GlobalBoss)
        {
            WorldBoss.Say(turn, WorldBoss.Mode.Advance(turn).state, line);
        }
        else if (hearers is null)
        {
            SayToAll(turn, line);
        }
        else
        {
            hearers.ForEach(hearer => turn.For(hearer).Send(ProtocolType.CHAT_MSG, line));
        }

        LetBotsHear(turn, channel);
    }

    /// <summary>Adds what a channel shows of its speakers.</summary>
    private static void Sign(Turn turn, EChatMsgType channel, ChatMsg line)
    {
        switch (channel)
        {
            case EChatMsgType.CMT_Country or EChatMsgType.CMT_AllCountry:
                WarTalk.Sign(turn, line);
                break;
            case EChatMsgType.CMT_Date:
                DuelRooms.Sign(turn, line);
                break;
            case EChatMsgType.CMT_TeamFight:
                TeamTalk.Sign(line);
                break;
        }
    }

    /// <summary>They may answer.</summary>
    private static void LetBotsHear(Turn turn, EChatMsgType channel)
    {
        switch (channel)
        {
            case EChatMsgType.CMT_GlobalBoss:
                BossTalk.Overhear(turn);
                break;
            case EChatMsgType.CMT_World or EChatMsgType.CMT_Global_World or EChatMsgType.CMT_NewPlayer:
                Gossip.Overhear(turn, channel);
                break;
            case EChatMsgType.CMT_Group:
                Gossip.OverhearGuild(turn);
                break;
            case EChatMsgType.CMT_Country:
                Gossip.OverhearCountry(turn);
                break;
            case EChatMsgType.CMT_Kungfu:
                KungfuNews.Overhear(turn);
                break;
            case EChatMsgType.CMT_Date:
                DuelBots.Overhear(turn);
                break;
            case EChatMsgType.CMT_TeamFight:
                TeamTalk.Overhear(turn);
                break;
        }
    }

    /// <summary>A member's line, for those of his guild who are here.</summary>
    public static void SayToGuild(Turn turn, Player speaker, string text)
    {
        var line = Line(turn, speaker, EChatMsgType.CMT_Group, text);
        Members(turn, speaker)?.ForEach(hearer => turn.For(hearer).Send(ProtocolType.CHAT_MSG, line));
    }

    /// <summary>A line of somebody in a duel room, for the others there.</summary>
    public static void SayInDuel(Turn turn, string text)
    {
        var line = Line(turn, turn.Player, EChatMsgType.CMT_Date, text);
        DuelRooms.Sign(turn, line);
        DuelRooms.HearersOf(turn)?.ForEach(hearer => turn.For(hearer).Send(ProtocolType.CHAT_MSG, line));
    }

    /// <summary>
    /// Who hears a channel: null for everybody, also those who come later.
    /// Refuses those who have no right to speak there.
    /// </summary>
    private static List<Player>? Hearers(Turn turn, EChatMsgType channel)
    {
        switch (channel)
        {
            case EChatMsgType.CMT_World or EChatMsgType.CMT_Global_World:
                return null;
            case EChatMsgType.CMT_NewPlayer:
                Refusal.Unless(Power.Of(turn.Player) >= ChatRules.Setting("NewPlayerMin", ChatRules.NewcomerPower),
                    "UI_New_Player_Channel_Condition_Notice");
                return null;
            case EChatMsgType.CMT_GlobalBoss:
                WorldBoss.Require(turn);
                Refusal.Unless(WorldBoss.Mode.IsOpen(turn), "Boss_NotThere");
                return null;
            case EChatMsgType.CMT_Group:
                return Members(turn, turn.Player) ?? throw new Refusal("UI_Guild_NotJoin");
            case EChatMsgType.CMT_Kungfu:
                return KungfuNews.HearersOf(turn);
            case EChatMsgType.CMT_Team:
                return WarRooms.HearersOf(turn) ?? throw new Refusal("UI_ChatNotice08");
            case EChatMsgType.CMT_TeamFight:
                return TeamTalk.HearersOf(turn) ?? throw new Refusal("UI_ChatNotice08");
            case EChatMsgType.CMT_Date:
                return DuelRooms.HearersOf(turn) ?? throw new Refusal("Duel_NotInRoom");
            case EChatMsgType.CMT_Country or EChatMsgType.CMT_AllCountry:
                return WarTalk.HearersOf(turn, channel);
            default:
                throw new Refusal("UI_ChatNotice01");
        }
    }

    private static List<Player>? Members(Turn turn, Player speaker) => Guilds.Of(turn.World, speaker) is { } guild
        ? [.. turn.World.Players.Online.Where(player => guild.members!.Exists(member => member.uid == player.Id))]
        : null;

    /// <summary>Without what no keyboard writes, with bad words masked and colour marks to be read.</summary>
    public static string Clean(string text, List<ChatItem>? things = null) => ChatMarks.Harmless(
        CSVSensitiveWord.Instance().Filter.Mask(new string([.. text.Where(static letter => !PlayerName.IsUnseen(letter))])), things);

    /// <summary>A line for one other player, kept until he has read it; what only goes with a gift needs no reading.</summary>
    public static void Whisper(
        Turn turn, Player speaker, Player other, string text, List<ChatItem>? things = null, bool isWithAGift = false)
    {
        var line = Line(turn, speaker, EChatMsgType.CMT_Friend, text);
        (line.items, line.iParams) = (things, isWithAGift ? ChatRules.WithAGift : null);
        (line.iTargetID, line.strTargetName, line.iTargetServer) = (other.Id, other.Face.playername, turn.World.Options.ServerId);
        turn.For(speaker).Send(ProtocolType.CHAT_MSG, line);
        turn.For(other).Send(ProtocolType.CHAT_MSG, line);
        if (!other.IsBot && !isWithAGift)
        {
            var lines = other.Part<Missed>().lines ??= [];
            lines.Add(line);
            if (lines.FindAll(one => one.iSrcID == speaker.Id) is { Count: > UnreadOfOne } ofOne)
            {
                lines.Remove(ofOne[0]);
            }

            if (lines.Count > UnreadOfAll)
            {
                // What friends have said waits longest.
                lines.Remove(lines.Find(one => turn.World.Players.Find(one.iSrcID) is not { } writer
                    || !Friends.AreFriends(other, writer)) ?? lines[0]);
            }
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

    private static bool IsFlood(Turn turn, LastSaid said)
    {
        if (turn.Now - said.from is < 0 or >= SecondsOfLines)
        {
            (said.from, said.lines) = (turn.Now, 0);
        }

        return ++said.lines > MostLines;
    }

    private sealed class LastSaid
    {
        public long time;

        /// <summary>When the present stretch began, and its lines.</summary>
        public long from;
        public int lines;

        /// <summary>Who has just been given something, and hasn't heard the line that goes with it.</summary>
        public int gifted;
        public long giftTime;
    }
}
