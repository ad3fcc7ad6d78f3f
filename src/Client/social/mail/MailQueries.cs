using Shared;
using velmorprotocol;

namespace Client;

/// <summary>What the numbers of a mail mean.</summary>
public static class MailQueries
{
    extension(MailData mail)
    {
        public int Id => unchecked((int)mail.iMailID);

        public bool IsUnread => mail.iReadFlag == 0;

        /// <summary>The places of the attachments that are still to be taken.</summary>
        public IEnumerable<int> Waiting =>
            Enumerable.Range(0, mail.attachments?.Count ?? 0)
                .Where(place => mail.AttachmentAt(place) is not null && !mail.IsTaken(place));

        /// <summary>Null also for an empty slot.</summary>
        public OneAttachment? AttachmentAt(int place) =>
            mail.attachments?.ElementAtOrDefault(place) is { iType: not 0 } held ? held : null;

        public bool IsTaken(int place) => (mail.iGainFlag & (1 << place)) != 0;
    }

    extension(OneAttachment attachment)
    {
        public ERewardType Kind => (ERewardType)attachment.iType;

        public int ItemId => attachment.iParam?.FirstOrDefault() ?? 0;
    }
}
