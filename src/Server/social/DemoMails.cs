using Shared;

namespace Server;

/// <summary>The demo account has letters that bring something: the older ones read, one of them half emptied.</summary>
internal static class DemoMails
{
    private const int Letters = 12;
    private const int HalfEmptied = 8;

    public static void Register(Routes routes) => routes.ForDemo(DemoStep.Company, Fill);

    private static void Fill(Turn turn)
    {
        foreach (var (age, row) in CSVMail.Instance().m_kItems.Values
            .Where(row => row.nAttachmentType != 0 && !(row.strTitle + row.strText).Contains('{')).Take(Letters).Index())
        {
            Mails.Send(turn, row.id);
            var mail = Mails.Of(turn.Player)[^1];
            mail.ulSendTime -= (ulong)(age * 7 * 3600);
            (mail.iReadFlag, mail.iGainFlag) = (age < Letters / 2 ? 0 : 1, age == HalfEmptied ? 1 : 0);
        }
    }
}
