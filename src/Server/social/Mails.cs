using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>A player's letters.</summary>
internal static class Mails
{
    private const int RewardSource = 7;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_MAIL_DETAIL_INFO, Read);
        routes.On<GameEvent>(ProtocolType.CS_MAIL_GET_AFFIX, Take);
        routes.AtLogin(LoginStep.InCity, SendAll);
        routes.Command("mail LETTER", (turn, words) => turn.Send(ProtocolType.SC_MAIL_BASE_INFO, new MailDataList
        {
            mail = [Put(turn, (CSVMail.Instance().GetItem(words.Number(0)) ?? throw words.Wrong()).id)],
        }));
    }

    public static List<MailData> Of(Player player) => player.Part(() => new MailDataList { mail = [] }).mail!;

    /// <summary>Puts a letter into the box without a word. It is a row of CSVMail, which the game reads in its own language.</summary>
    public static MailData Put(Turn turn, int letter)
    {
        var row = CSVMail.Instance().GetItem(letter) ?? throw new InvalidDataException($"There is no letter {letter}.");
        var id = turn.Player.NewGuid();
        var mail = new MailData
        {
            strMailGUID = id.ToString(CultureInfo.InvariantCulture),
            iMailID = (uint)id,
            ulSendTime = (ulong)turn.Now,
            iFormIndex = letter,
            iType = row.nType,
            attachments = [.. CSVMailAttachment.Instance().m_kItems.Values.Where(line => line.nType == row.nAttachmentType).Select(line => new OneAttachment
            {
                iType = line.nGoodsType,
                iParam = [.. line.sParam.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => int.Parse(number, CultureInfo.InvariantCulture))],
                iCount = line.nGoodsCount,
            })],
        };
        Of(turn.Player).Add(mail);
        return mail;
    }

    public static void SendAll(Turn turn) => turn.Send(ProtocolType.SC_MAIL_BASE_INFO, new MailDataList { mail = Of(turn.Player) });

    private static MailData Find(Turn turn, int id) => Of(turn.Player).Find(mail => mail.iMailID == id) ?? throw new Refusal(Refusal.Gone);

    private static void Take(Turn turn, GameEvent request)
    {
        var mail = Find(turn, request.Number(0));
        var place = request.Number(1);
        if (place < 0 || place >= mail.attachments?.Count || (mail.iGainFlag & (1 << place)) != 0)
        {
            throw new Refusal(Refusal.AlreadyDone);
        }

        var attachment = mail.attachments![place];
        mail.iGainFlag |= 1 << place;
        var reward = new Reward((ERewardType)attachment.iType, attachment.iParam?.FirstOrDefault() ?? 0, attachment.iCount);
        Rewards.GrantOneOfMany(turn, reward, RewardSource);
        turn.Send(ProtocolType.SC_MAIL_GET_AFFIX, new GameEvent { strparam = [mail.strMailGUID!], intparam = [mail.iGainFlag] });
    }

    private static void Read(Turn turn, GameEvent request)
    {
        var mail = Find(turn, request.Number(0));
        mail.iReadFlag = 1;
        turn.Send(ProtocolType.SC_MAIL_DETAIL_INFO, mail);
        turn.Send(ProtocolType.SC_MAIL_READ, new GameEvent { strparam = [mail.strMailGUID!] });
    }
}
