using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's letters.</summary>
internal static class Mails
{
    public static void Register(Routes routes) => routes.On<GameEvent>(ProtocolType.CS_MAIL_DETAIL_INFO, Read);

    public static List<MailData> Of(Player player) => player.Part(() => new MailDataList { mail = [] }).mail!;

    /// <summary>Puts a letter into the box without a word.</summary>
    public static MailData Put(Turn turn, Player player, string from, string title, string text, params OneAttachment[] attachments)
    {
        var id = player.NewGuid();
        var mail = new MailData
        {
            strMailGUID = id.ToString(CultureInfo.InvariantCulture),
            iMailID = (uint)id,
            ulSendTime = (ulong)turn.Now,
            strTitle = title,
            strText = text,
            strFromName = from,
            attachments = [.. attachments],
        };
        Of(player).Add(mail);
        return mail;
    }

    public static void SendAll(Turn turn) => turn.Send(ProtocolType.SC_MAIL_BASE_INFO, new MailDataList { mail = Of(turn.Player) });

    private static void Read(Turn turn, GameEvent request)
    {
        var mail = Of(turn.Player).Find(mail => mail.iMailID == request.Number(0)) ?? throw new Refusal(Refusal.General);
        mail.iReadFlag = 1;
        turn.Send(ProtocolType.SC_MAIL_DETAIL_INFO, mail);
        turn.Send(ProtocolType.SC_MAIL_READ, new GameEvent { strparam = [mail.strMailGUID!] });
    }
}
