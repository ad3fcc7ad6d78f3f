using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// A player's letters. The box holds what the game can show; further ones wait until a letter in it is done with.
/// One that has nothing left to take expires some time after the player could first see it. No gift ever vanishes.
/// </summary>
internal static class Mails
{
    public const int BoxSize = 60;
    public const int DaysKept = 30;

    private const int MostWaiting = 1000;
    private const int MostAttachments = 7;

    // What one message holds: the length of all its letters in bytes, and of a single text in characters.
    private const int LongestMessage = 48_000;
    private const int LongestText = 4000;
    private const int BytesASign = 3;
    private const int BytesBesideTexts = 400;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_MAIL_DETAIL_INFO, Read);
        routes.On<GameEvent>(ProtocolType.CS_MAIL_GET_AFFIX, Take);
        routes.AtLogin(LoginStep.InCity, turn =>
        {
            turn.World.Silently(() => Tidy(turn));
            Send(turn, Of(turn.Player));
            SendWaiting(turn);
        });
        routes.EachDay(Tidy);
        routes.Command("mail LETTER",
            (turn, words) => Send(turn, (CSVMail.Instance().GetItem(words.Number(0)) ?? throw words.Wrong()).id));
        routes.KeepsTimes<MailDataList>(static (box, times) => box.mail?.ForEach(mail => times.Past(ref mail.ulSendTime)));
        routes.KeepsTimes<PostOffice>(static (post, times) =>
        {
            post.waiting.ForEach(mail => times.Past(ref mail.ulSendTime));
            times.End(post.ends, DaysKept * ServerClock.SecondsADay);
        });
    }

    /// <summary>The letters in the box, oldest first.</summary>
    public static List<MailData> Of(Player player) => player.Part(() => new MailDataList { mail = [] }).mail!;

    /// <summary>With those that wait for room in the box.</summary>
    public static IEnumerable<MailData> All(Player player) => Of(player).Concat(player.Part<PostOffice>().waiting);

    /// <summary>What comes with a row of CSVMail.</summary>
    public static List<Reward> Attachments(int letter) =>
    [
        .. CSVMailAttachment.Instance().m_kItems.Values
            .Where(line => line.nType == CSVMail.Instance().GetItem(letter)?.nAttachmentType)
            .Select(line => new Reward((ERewardType)line.nGoodsType, CellNumbers.All(line.sParam, ' ').At(0), line.nGoodsCount)),
    ];

    /// <summary>
    /// Sends the turn's player a row of CSVMail, which the game reads in its own language.
    /// It never fails; bots get none.
    /// </summary>
    /// <param name="attachments">In place of the row's own; more than a letter holds come in several.</param>
    /// <param name="words">Fill {0}, {1} and so on in its text.</param>
    public static void Send(Turn turn, int letter, IEnumerable<Reward>? attachments = null, params string[] words)
    {
        if (turn.Player.IsBot)
        {
            return;
        }

        foreach (var some in (attachments ?? Attachments(letter)).Where(reward => reward.Count > 0).Chunk(MostAttachments)
            .DefaultIfEmpty([]))
        {
            var waiting = turn.Player.Part<PostOffice>().waiting;
            if (words.Length > 0 || waiting.Find(mail => IsLike(turn.World, mail, letter, some)) is not { } earlier)
            {
                waiting.Add(Write(turn, letter, some, words));
                continue;
            }

            // Nobody has seen the earlier one yet, so both come as one.
            foreach (var (attachment, reward) in earlier.attachments!.Zip(some))
            {
                attachment.iCount = (int)Math.Min(int.MaxValue, (long)attachment.iCount + reward.Count);
            }
        }

        Tidy(turn);
    }

    /// <summary>News for somebody who isn't here to see what others do with him.</summary>
    public static void SendIfAway(Turn turn, int letter, params string[] words)
    {
        if (turn.Player.Session is null)
        {
            Send(turn, letter, [], words);
        }
    }

    /// <summary>Fills {0} of a letter without gifts. Until that is read, further lines come in the same one.</summary>
    /// <param name="most">Older lines give way.</param>
    public static void SendLines(Turn turn, int letter, IEnumerable<string> lines, int most = int.MaxValue)
    {
        var unread = Of(turn.Player).Find(mail => mail.iFormIndex == letter && mail.iReadFlag == 0);
        if (unread is not null)
        {
            Of(turn.Player).Remove(unread);
            turn.Player.Part<PostOffice>().ends.Remove(unread.iMailID);
            turn.Event(EGameEvent.GE_Mail_Remove, [(int)unread.iMailID]);
        }

        Send(turn, letter, [], string.Join('\n', (unread?.strUltraParams?[0].Split('\n') ?? []).Union(lines).TakeLast(most)));
    }

    // A pile of things would have to find room all at once.
    private static bool IsLike(World world, MailData mail, int letter, Reward[] gifts) =>
        mail.iFormIndex == letter && mail is { strUltraParams: null, iGainFlag: 0, attachments: { } held }
        && !gifts.Any(gift => Rewards.IsThing(world, gift.Kind))
        && held.Select(static gift => ((ERewardType)gift.iType, gift.iParam.At(0)))
            .SequenceEqual(gifts.Select(static gift => (gift.Kind, gift.Parameter)));

    private static MailData Write(Turn turn, int letter, Reward[] attachments, string[] words)
    {
        var id = turn.Player.NewGuid();
        return new MailData
        {
            strMailGUID = id.ToString(CultureInfo.InvariantCulture),
            iMailID = (uint)id,
            ulSendTime = (ulong)turn.Now,
            iFormIndex = letter,
            iType = CSVMail.Instance().GetItem(letter)?.nType ?? 0,
            strUltraParams = words.Length > 0 ? [.. words] : null,
            attachments = [.. attachments.Select(reward =>
                new OneAttachment { iType = (int)reward.Kind, iParam = [reward.Parameter], iCount = reward.Count })],
        };
    }

    // Removes what has expired, and lets in what waits: in place of emptied letters, the read ones first.
    private static void Tidy(Turn turn)
    {
        var (box, post, now) = (Of(turn.Player), turn.Player.Part<PostOffice>(), turn.World.Clock.Present);

        // A box of a time before there was a limit.
        post.waiting.InsertRange(0, box.Skip(BoxSize));
        box.RemoveRange(Math.Min(BoxSize, box.Count), Math.Max(0, box.Count - BoxSize));

        var gone = box.FindAll(mail => IsEmptied(turn.Player, mail) && post.ends.GetValueOrDefault(mail.iMailID, long.MaxValue) <= now);
        gone.AddRange(box.Except(gone).Where(mail => IsEmptied(turn.Player, mail)).OrderByDescending(mail => mail.iReadFlag)
            .Take(box.Count - gone.Count + post.waiting.Count - BoxSize).ToList());
        box.RemoveAll(gone.Contains);
        gone.ForEach(mail => post.ends.Remove(mail.iMailID));

        var come = post.waiting.Take(BoxSize - box.Count).ToList();
        box.AddRange(come);
        post.waiting.RemoveRange(0, come.Count);
        post.waiting.Where(mail => IsEmptied(turn.Player, mail)).Take(post.waiting.Count - MostWaiting).ToList().ForEach(mail => post.waiting.Remove(mail));

        // A letter may be written during the login, after the box has been sent.
        if (turn.Player.Session is not null || turn.IsEntering)
        {
            box.ForEach(mail => post.ends.TryAdd(mail.iMailID, now + (DaysKept * ServerClock.SecondsADay)));
            Tell(turn, gone, come);
        }
    }

    private static void Tell(Turn turn, List<MailData> gone, List<MailData> come)
    {
        // Time that was missed is made up for in silence, but its letters are there to be read.
        if (turn.Now != turn.World.Clock.Present)
        {
            var player = turn.Player;
            turn.World.Next(now => Tell(now.For(player), gone, come));
            return;
        }

        if (gone.Count > 0)
        {
            turn.Event(EGameEvent.GE_Mail_Remove, [.. gone.Select(mail => (int)mail.iMailID)]);
        }

        if (come.Count > 0)
        {
            Send(turn, come);
        }

        SendWaiting(turn);
    }

    // In as many messages as it takes: one that is too long would never leave, and with it no letter at all.
    private static void Send(Turn turn, List<MailData> letters)
    {
        var (some, length) = (new List<MailData>(), 0);
        foreach (var letter in letters.Select(Shorten))
        {
            var own = BytesBesideTexts + (BytesASign * (letter.strUltraParams?.Sum(static text => text.Length) ?? 0));
            if (length + own > LongestMessage && some.Count > 0)
            {
                turn.Send(ProtocolType.SC_MAIL_BASE_INFO, new MailDataList { mail = some });
                (some, length) = ([], 0);
            }

            some.Add(letter);
            length += own;
        }

        turn.Send(ProtocolType.SC_MAIL_BASE_INFO, new MailDataList { mail = some });
    }

    private static MailData Shorten(MailData letter) => letter.strUltraParams?.Exists(static text => text.Length > LongestText) != true
        ? letter
        : new MailData
        {
            strMailGUID = letter.strMailGUID,
            iMailID = letter.iMailID,
            ulSendTime = letter.ulSendTime,
            iFormIndex = letter.iFormIndex,
            iType = letter.iType,
            iReadFlag = letter.iReadFlag,
            iGainFlag = letter.iGainFlag,
            strUltraParams = letter.strUltraParams.ConvertAll(static text => text[..Math.Min(text.Length, LongestText)]),
            attachments = letter.attachments,
        };

    private static void SendWaiting(Turn turn) =>
        turn.Event(EGameEvent.GE_Mail_Waiting, turn.Player.Look<PostOffice>().waiting.Count);

    // The gift may also be a word in it, which has to be seen.
    private static bool IsEmptied(Player player, MailData mail) =>
        mail.iGainFlag == (1 << (mail.attachments?.Count ?? 0)) - 1
        && (mail.iReadFlag != 0 || mail.strUltraParams?.Exists(word => Codes.Opens(player, word)) != true);

    private static MailData Find(Turn turn, int id) =>
        Of(turn.Player).Find(mail => mail.iMailID == id) ?? throw new Refusal(Refusal.Gone);

    private static void Take(Turn turn, GameEvent request)
    {
        var (mail, place) = (Find(turn, request.Number(0)), request.Number(1));
        var attachment = mail.attachments?.ElementAtOrDefault(place) ?? throw new Refusal(Refusal.Malformed);
        Refusal.Unless((mail.iGainFlag & (1 << place)) == 0, Refusal.AlreadyDone);

        var reward = new Reward((ERewardType)attachment.iType, attachment.iParam.At(0), attachment.iCount);
        Rewards.RequireRoom(turn, [reward]);
        mail.iGainFlag |= 1 << place;
        Rewards.GrantOneOfMany(turn, reward, ERewardSourceType.RST_Mail);
        turn.Send(ProtocolType.SC_MAIL_GET_AFFIX, new GameEvent { strparam = [mail.strMailGUID!], intparam = [mail.iGainFlag] });
        Tidy(turn);
    }

    private static void Read(Turn turn, GameEvent request)
    {
        var mail = Find(turn, request.Number(0));
        mail.iReadFlag = 1;
        turn.Send(ProtocolType.SC_MAIL_DETAIL_INFO, Shorten(mail));
        turn.Send(ProtocolType.SC_MAIL_READ, new GameEvent { strparam = [mail.strMailGUID!] });
    }

    private sealed class PostOffice
    {
        /// <summary>Oldest first.</summary>
        public List<MailData> waiting = [];

        /// <summary>When the letters that the player could see expire, by their ids.</summary>
        public Dictionary<uint, long> ends = [];
    }
}
