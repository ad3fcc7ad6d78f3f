using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.social;

public sealed class PayoutTests : IDisposable
{
    private const int Letter = 2;
    private const int WithAGift = 1;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    public PayoutTests() => _host = TestHost.Start(options => options with { Bots = 0, Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(ERewardType.RT_Card, 500)]
    [InlineData(ERewardType.RT_Weapon, 400)]
    [InlineData(ERewardType.RT_Rune, 400)]
    public void WhatFindsNoRoomIsMailedAndStaysThereWhileTheBagIsFull(ERewardType kind, int bag)
    {
        using var early = GameClient.Enter(_host, "early");
        early.CatchUp();
        var had = kind == ERewardType.RT_Card ? early.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!.Count : 0;

        _host.As(early, turn =>
            Rewards.Grant(turn, [new Reward(kind, FirstOf(kind), bag + 45 - had), new Reward(ERewardType.RT_Jade, 0, 9)],
                ERewardSourceType.RST_Normal));

        var mail = early.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Single();
        Assert.Equal([20, 20, 5], mail.attachments!.Select(attachment => attachment.iCount));
        Assert.Equal(9, early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nJade);
        Assert.Equal("Rewards_Mailed", early.Refusal());
        early.Send(ProtocolType.CS_MAIL_GET_AFFIX, (int)mail.iMailID, 2);
        Assert.Equal(Refusal.NoRoom, early.Refusal());
    }

    [Fact]
    public void AFullBoxKeepsFurtherLettersUntilOneIsEmptied()
    {
        using var early = GameClient.Enter(_host, "early");
        early.CatchUp();
        _host.As(early, turn =>
        {
            for (var number = 0; number <= Mails.BoxSize; number++)
            {
                Mails.Send(turn, Letter, [new Reward(ERewardType.RT_Jade, 0, 1)], $"{number}");
            }
        });
        using var again = GameClient.Enter(_host, "early");
        var box = again.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!;
        Assert.Equal(Mails.BoxSize, box.Count);
        Assert.Equal([1], again.Wait(EGameEvent.GE_Mail_Waiting).intparam!);

        again.Send(ProtocolType.CS_MAIL_GET_AFFIX, (int)box[3].iMailID, 0);

        Assert.Equal([(int)box[3].iMailID], again.Wait(EGameEvent.GE_Mail_Remove).intparam!);
        Assert.Equal([$"{Mails.BoxSize}"],
            again.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Single().strUltraParams!);
    }

    [Fact]
    public void LettersThatWaitComeAsOneUnlessTheyBringThings()
    {
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, turn =>
        {
            for (var number = 0; number < Mails.BoxSize; number++)
            {
                Mails.Send(turn, Letter, [new Reward(ERewardType.RT_Jade, 0, 1)], $"{number}");
            }

            var jade = new Reward(ERewardType.RT_Jade, 0, 3);
            var general = new Reward(ERewardType.RT_Card, FirstOf(ERewardType.RT_Card), 3);
            foreach (var gift in new[] { jade, general, jade, general })
            {
                Mails.Send(turn, Letter, [gift]);
            }

            Assert.Equal([6, 3, 3],
                Mails.All(turn.Player).Skip(Mails.BoxSize).Select(static mail => mail.attachments![0].iCount));
        });
    }

    [Fact]
    public void ALetterWrittenAtTheEndOfTheLoginIsDeliveredAtOnce()
    {
        _host.World.Ask(turn => turn.World.Routes.AtLogin(LoginStep.Prompts, own => Mails.Send(own, Letter)));
        using var early = GameClient.Enter(_host, "early");
        early.CatchUp();

        Assert.Equal(Letter, early.Last<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail?.Single().iFormIndex);
    }

    [Fact]
    public void ALetterExpiresOnlyAfterThePlayerCouldSeeItAndNoneWithAGift()
    {
        using var before = GameClient.Enter(_host, "early");
        _host.Restart();
        _host.As(before, turn =>
        {
            Mails.Send(turn, Letter, []);
            Mails.Send(turn, WithAGift);
        });

        foreach (var (days, letters) in new[] { (365, 1), (Mails.DaysKept - 1, 1), (1, 0) })
        {
            _host.Restart(() => _clock.Now += TimeSpan.FromDays(days));
            using var early = GameClient.Enter(_host, "early");
            var box = early.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!;
            Assert.Equal(letters, box.Count(static mail => mail.iFormIndex == Letter));
            Assert.Contains(box, static mail => mail.iFormIndex == WithAGift);
        }
    }

    [Fact]
    public void ALetterWithACodeStaysUntilItWasRead()
    {
        using (var before = GameClient.Enter(_host, "early"))
        {
            _host.As(before, static turn => Mails.Send(turn, Letter, [], Codes.Make(turn, "5|0|1")));
            before.Vanish(_host);
        }

        foreach (var (isThere, reads) in new[] { (true, false), (true, true), (false, false) })
        {
            _host.Restart(() => _clock.Now += TimeSpan.FromDays(Mails.DaysKept));
            using var early = GameClient.Enter(_host, "early");
            var letter = early.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!
                .Find(static mail => mail.iFormIndex == Letter);
            Assert.Equal(isThere, letter is not null);
            if (reads)
            {
                early.Send(ProtocolType.CS_MAIL_DETAIL_INFO, (int)letter!.iMailID);
            }

            early.CatchUp();
        }
    }

    [Fact]
    public void ChestsThatWereEarnedAndNotOpenedComeByLetterAfterTheirDay()
    {
        using var early = GameClient.Enter(_host, "early");
        var (chest, contents) = (5u, new List<Reward>());
        _host.As(early, turn =>
        {
            turn.Player.Part<SCAccreditCardInfo>().event_count = chest;
            contents = Chests.Contents(CSVPhaseReward.Instance().m_kItems.Values.First(row => row.nType == 6 && row.nLimit == chest));
        });
        early.CatchUp();
        early.Received.Clear();

        _clock.Now += TimeSpan.FromDays(1);

        var letter = early.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Single();
        Assert.Equal(76, letter.iFormIndex);
        Assert.Equal(contents.Select(static reward => reward.Count).Order(),
            letter.attachments!.Select(static gift => gift.iCount).Order());
    }

    [Fact]
    public void ListsThatOutgrewTheirFramesLockNobodyOut()
    {
        using var before = GameClient.Enter(_host, "early");
        _host.As(before, turn =>
        {
            for (var id = 0; id < 1500; id++)
            {
                Runes.Put(turn.Player, FirstOf(ERewardType.RT_Rune), turn.Random);
                Mails.Of(turn.Player)
                    .Add(new MailData { iMailID = (uint)id, strText = new string('x', 60), attachments = [new OneAttachment()] });
            }
        });

        using var early = GameClient.Enter(_host, "early");

        Assert.Equal(Mails.BoxSize, early.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!.Count);
        Assert.Equal(1500, early.Received.Where(message => message.Id is ProtocolType.SC_ITEM_ASSET or ProtocolType.SC_ITEM_ADD)
            .Sum(message => early.Read<SCItemAssets>(message.Body).kBags?[0].kItems?.Count ?? 0));
    }

    // The game takes all cards in one message, so only the size of the bag keeps that list in its frame.
    [Fact]
    public void AFullBagOfFullyGrownGeneralsFitsItsFrame()
    {
        using var before = GameClient.Enter(_host, "new");
        _host.As(before, turn =>
        {
            var general = CSVRebelFate.Instance().m_kItems.Values.CountBy(talent => talent.nCardID)
                .MaxBy(talents => talents.Value).Key;
            Rewards.Give(turn, [new Reward(ERewardType.RT_Card, general, 600)]);
            foreach (var card in Cards.Of(turn.Player).cards!)
            {
                (card.guid, card.caredLevel, card.locked, card.cardSkinId, card.schoolSkillId) =
                    (card.guid + 20_000, 120, true, 801, 1000);
                (card.arrStoneLevel, card.arrStoneStar, card.mingmenLvl, card.mingweiExp) =
                    ([9, 9, 9, 9], [3, 3, 3, 3], 16, 20_000);
                (card.juexingActive, card.juexingExp, card.juexingTalent) = (true, 3_000_000, [2, 2, 2, 2]);
                card.rebelFateTalent = new ValueGroup
                {
                    values = [.. RebelFate.Talents(card)
                        .Select(talent => new ValuePair { key = talent.nTalentID, value = talent.nMaxSkillLv })],
                };
            }
        });

        using var collector = GameClient.Enter(_host, "new");

        Assert.Equal(500, collector.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!.Count);
    }

    private static int FirstOf(ERewardType kind) => kind switch
    {
        ERewardType.RT_Card => CSVFirstCard.Instance().m_kItems.Values.First().nCardID,
        ERewardType.RT_Weapon => CSVMagicWeapon.Instance().m_kItems.Keys.First(),
        _ => CSVRune.Instance().m_kItems.Keys.First(),
    };
}
