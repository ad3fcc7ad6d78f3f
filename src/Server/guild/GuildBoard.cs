using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What a guild's leaders write about it, and its flag.</summary>
internal static class GuildBoard
{
    private const int RenamePrice = 50;
    private const int Signs = 10;
    private const int Colors = 8;

    // As many as the fields have room for: in a list the description is one line.
    private const int BreaksOfNotice = 2;
    private const int BreaksOfMessage = 7;

    public static void Register(Routes routes)
    {
        routes.On<CSReqModifyGuildNotice>(ProtocolType.CS_REQ_MODIFY_GUILD_NOTICE, static (turn, request) =>
        {
            var guild = Guilds.Led(turn);
            guild.notice = Checked(request.new_notice, GuildWords.LongestNotice, BreaksOfNotice);
            turn.Send(ProtocolType.SC_MODIFY_GUILD_NOTICE, new SCModifyGuildNotice { new_notice = guild.notice });
            Guilds.Tell(turn, guild);
        });
        routes.On<CSReqModifyGuildDesc>(ProtocolType.CS_REQ_MODIFY_GUILD_DESC, static (turn, request) =>
        {
            var guild = Guilds.Led(turn);
            guild.description = Checked(request.new_desc, GuildWords.LongestKoreanDescription, 0);
            turn.Send(ProtocolType.SC_MODIFY_GUILD_DESC, new SCModifyGuildDesc { new_desc = guild.description });
            Guilds.Tell(turn, guild);
        });
        routes.On<CSReqModifyGuildName>(ProtocolType.CS_REQ_MODIFY_GUILD_NAME, Rename);
        routes.On<CSReqModifyGuildLabels>(ProtocolType.CS_REQ_MODIFY_GUILD_LABELS, SetFlag);
        routes.On(ProtocolType.CS_REQ_GET_GUILD_MSG, SendMessage);
        routes.On<CSReqModifyGuildMsg>(ProtocolType.CS_REQ_MODIFY_GUILD_MSG, Write);
    }

    /// <summary>Refuses what no guild may be called, and tells the player of a name that is taken.</summary>
    public static bool IsFree(Turn turn, string name)
    {
        Refusal.Unless(name.Length is >= GuildWords.ShortestName and <= GuildWords.LongestNameOfLetters, Refusal.Malformed);
        Refusal.Unless(name.Trim().Length > 0 && PlayerName.IsDecent(name) && !PlayerName.HasDisguise(name),
            "UI_Guild_Msg_InvalidName");
        var own = Guilds.Of(turn.World, turn.Player);
        if (!Guilds.All(turn.World)
            .Any(guild => guild != own && string.Equals(guild.name, name, StringComparison.OrdinalIgnoreCase)))
        {
            return true;
        }

        turn.Event(EGameEvent.GE_APPLY_JOIN_GUILD, (int)GuildError.CREATE_GUILD_EXIST_NAME);
        return false;
    }

    /// <summary>The board's text hasn't been read by the player.</summary>
    public static bool HasNews(Player player, Guild guild) =>
        guild.message is { Length: > 0 } text && text != player.Look<BoardRead>().message;

    /// <summary>Guilds of earlier builds may hold what nobody can write any more.</summary>
    public static void Mend(Guild guild) => (guild.description, guild.notice, guild.message) =
        (Plain(guild.description, 0), Plain(guild.notice, BreaksOfNotice), Plain(guild.message, BreaksOfMessage));

    private static string Checked(string? text, int longest, int breaks)
    {
        text = Plain(text, breaks);
        Refusal.Unless(text.Length > 0 && text.Length <= longest, Refusal.Malformed);
        Refusal.Unless(!GuildWords.HasForbiddenSign(text), "UI_Guild_Content_Err01");
        Refusal.Unless(!CSVSensitiveWord.Instance().Filter.Finds(text), "UI_Guild_Content_Err03");
        return text;
    }

    /// <summary>
    /// Without signs that nobody sees but everybody's screen obeys, as in the chat, and with a few line breaks at most.
    /// </summary>
    private static string Plain(string? text, int breaks)
    {
        var lines = string.Concat((text ?? "").Where(static letter => letter == '\n' || !PlayerName.IsUnseen(letter))).Trim()
            .Split('\n', breaks + 1);
        lines[^1] = string.Join(' ', lines[^1].Split('\n', StringSplitOptions.RemoveEmptyEntries));
        return string.Join('\n', lines).Trim();
    }

    private static void Rename(Turn turn, CSReqModifyGuildName request)
    {
        var (guild, name) = (Guilds.Mastered(turn), request.new_name ?? "");
        if (!IsFree(turn, name))
        {
            return;
        }

        if (name != guild.name)
        {
            Assets.Pay(turn, ERewardType.RT_Money, RenamePrice);
            Assets.Send(turn);
        }

        guild.name = name;
        turn.Send(ProtocolType.SC_MODIFY_GUILD_NAME, new SCModifyGuildName { guild_name = name });
        Guilds.Tell(turn, guild);
    }

    private static void SetFlag(Turn turn, CSReqModifyGuildLabels request)
    {
        var guild = Guilds.Led(turn);
        Refusal.Unless(request.new_labels is [>= 1 and <= Signs, >= 1 and <= Colors], Refusal.Malformed);
        guild.flag = request.new_labels;
        Guilds.ForEachPresent(turn, guild,
            own => own.Send(ProtocolType.SC_MODIFY_GUILD_LABELS, new SCModifyGuildLabels { new_labels = guild.flag }));
    }

    private static void SendMessage(Turn turn)
    {
        var guild = Guilds.Own(turn);
        turn.Player.Part<BoardRead>().message = guild.message;
        turn.Send(ProtocolType.SC_GET_GUILD_MSG, new SCGetGuildMsg { guild_msg = guild.message });
        Visits.SendFlags(turn);
    }

    private static void Write(Turn turn, CSReqModifyGuildMsg request)
    {
        var guild = Guilds.Led(turn);
        guild.message = Checked(request.new_msg, GuildWords.LongestMessage, BreaksOfMessage);
        turn.Send(ProtocolType.SC_MODIFY_GUILD_MSG, new SCModifyGuildMsg { new_msg = guild.message });

        // The game ignores that answer; this one shows the text.
        SendMessage(turn);
        Guilds.ForEachPresent(turn, guild, Visits.SendFlags);
    }

    private sealed class BoardRead
    {
        public string? message;
    }
}
