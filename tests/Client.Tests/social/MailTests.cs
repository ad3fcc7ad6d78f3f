using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.social;

public sealed class MailTests : MainScreenTest
{
    private const string Claim = nameof(UIMail.m_kBtnClearReward);
    private const int UnknownId = 9001;

    private static SYSMailSystem Mailbox => SYSMailSystem.Instance();

    private static UIMail Mail => Window<UIMail>(FULLSCREENUI.UI_MAIL);

    private static List<UIMailItem> Rows => Mail.m_kListItem.FindAll(static row => row.Owner.Active);

    private static List<UIResIcon> Icons => Mail.m_ListMailAffix.FindAll(static icon => icon.Owner.ActiveInScene);

    [Fact]
    public void ANewMailIsReadAndEmptied()
    {
        OpenMail();
        var (before, diamonds) = (Rows.Count, Held(ERewardType.RT_Money));
        Assert.Contains("No mail is open.", Texts());

        // It comes while the window is open, and goes to the top.
        Command("mail 132");
        Settle();
        Assert.Equal($"Letters: {before + 1}/60", Mail.m_kLabCount.text);
        Assert.Equal(("Top arena: further than ever", "Just now", false, true), Shown(Rows[0]));
        Assert.Equal(["7h ago", "14h ago"], Rows[2..4].Select(static row => row.m_kLabTime.text));

        Choose(0);
        Assert.Equal("Subject: Top arena: further than ever", Mail.m_kLabDetailTitle.text);
        Assert.Equal("This one stays yours.", Mail.m_kLabDetailText.text);
        Assert.Equal(["x100", "x2"], Icons.Select(static icon => icon.m_kLabResCount!.text));
        Assert.Equal([Rows[0]], Rows.Where(static row => row.m_kSpriteBg.Sprite == "bg_ComBig02_Tex"));
        Assert.True(Rows[0].m_kObjRead.Active);

        Tap(Claim);
        Settle();
        Assert.Equal(diamonds + 100, Held(ERewardType.RT_Money));
        Assert.Equal([false, false], Lit());
        Assert.False(Rows[0].m_kObjAtt.Active || Mail.m_kBtnClearReward.Owner.Active);

        // Two requests, but one box, when the game has waited for stragglers.
        Settle();
        Assert.Equal(2, Scenes.All<UIRewardBox>().Single().Owner.GetAllBelow<UIResIcon>().Length);
    }

    [Theory]
    [InlineData(ERewardType.RT_Rune, "UI_Rune_Level16")]
    [InlineData(ERewardType.RT_Weapon, "WeaponFull")]
    [InlineData(ERewardType.RT_Card, "CardCopiesFull")]
    public void TakingStopsAtWhatFindsNoRoom(ERewardType kind, string why)
    {
        OpenMail();
        var mail = Mailbox.GetMails().Values.MaxBy(static mail => mail.ulSendTime)!;
        var (room, id) = kind switch
        {
            ERewardType.RT_Rune =>
                (SYSRuneSystem.Instance().MAX_RUNE_COUNT - SYSRuneSystem.Instance().GetRuneList().Count,
                    CSVRune.Instance().m_kItems.Keys.First()),
            ERewardType.RT_Weapon =>
                (SYSMagicWeapon.Instance().MAX_WEAPON_COUNT - SYSMagicWeapon.Instance().GetMagicWeaponList().Count,
                    CSVMagicWeapon.Instance().m_kItems.Keys.First()),
            _ => (SYSCardSystem.MAX_CARD_COUNT - SYSCardSystem.Instance().GetAllCardGuid().Count,
                CSVCard.Instance().m_kItems.Keys.First()),
        };
        mail.attachments![1] = Thing(kind, room + 1, id);
        mail.iReadFlag = 1;
        Choose(0);

        Tap(Claim);
        Settle();

        Assert.Contains(ConstString.Lan(why), Texts());
        Assert.Equal([false, true, true], Lit());
        Assert.True(Mail.m_kBtnClearReward.Owner.Active);
    }

    [Fact]
    public void TheServersRefusalIsToldAndChangesNothing()
    {
        OpenMail();
        Arrive(new MailData { strTitle = "Forged", attachments = [Thing(ERewardType.RT_Money, 500)] });
        var diamonds = Held(ERewardType.RT_Money);
        Choose(0);

        Tap(Claim);
        Settle();

        Assert.Contains("That is no longer there.", Texts());
        Assert.Equal(diamonds, Held(ERewardType.RT_Money));
        Assert.Equal([true], Lit());
    }

    [Theory]
    [InlineData(5, 0.83f, 83)]
    [InlineData(6, 0.6f, 60)]
    [InlineData(9, 0.6f, 60)]
    public void AMailOfItsOwnWordsShowsItsArgumentsAndUpToSevenThings(int things, float scale, int step)
    {
        OpenMail();
        Arrive(new MailData
        {
            strTitle = "Spoils",
            strText = @"Place {0}.\nWell done, {1}.",
            strUltraParams = ["3", "Demo"],
            iGainFlag = 0b101,
            attachments = [.. Enumerable.Range(1, things).Select(static count => Thing(ERewardType.RT_Money, count))],
        });

        Choose(0);

        Assert.Equal("Place 3.\nWell done, Demo.", Mail.m_kLabDetailText.text);
        Assert.Equal(Enumerable.Range(0, Math.Min(things, 7)).Select(static place => place is not (0 or 2)), Lit());
        var (first, second) = (Icons[0].Transform, Icons[1].Transform);
        Assert.Equal((scale, step), (first.LocalScale.X, second.LocalPosition.X - first.LocalPosition.X));
    }

    [Fact]
    public void RemovedMailsLeaveAnEmptyWindow()
    {
        OpenMail();
        Choose(0);
        var chosen = Mailbox.GetMail(Mail.GetSelectMailId())!;

        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent
        {
            eventtype = (int)EGameEvent.GE_Mail_Remove,
            intparam = [.. Mailbox.GetMails().Keys.Except([chosen.Id])],
            strparam = [chosen.strMailGUID!],
        });
        Settle();

        Assert.Equal(["Letters: 0/60", "Mail", "No mail is open.", "The postrider has brought nothing yet."],
            Texts().Order(StringComparer.Ordinal));
        Tap(nameof(UICommoneWindow2.m_kBtnClose));
        Assert.Equal(FULLSCREENUI.UI_MAIN, Manager.GetStackTopUIType());
    }

    private static IEnumerable<bool> Lit() => Icons.Select(static icon => icon.m_kResIcon.color == Color.White);

    private static (string Title, string Age, bool IsRead, bool HasGift) Shown(UIMailItem row) =>
        (row.m_kLabTitle.text, row.m_kLabTime.text, row.m_kObjRead.Active, row.m_kObjAtt.Active);

    private static OneAttachment Thing(ERewardType kind, int count, int id = 0) =>
        new() { iType = (int)kind, iCount = count, iParam = [id] };

    private static void Choose(int row) => Tap($"{nameof(UIMailItem)}[{row}].{nameof(UIMailItem.m_kSpriteBg)}");

    /// <summary>A mail that the server doesn't know; it is read already, so that choosing it asks for nothing.</summary>
    private static void Arrive(MailData mail)
    {
        (mail.iMailID, mail.iReadFlag, mail.ulSendTime) = (UnknownId, 1, UT_TimeSystem.Instance().GetServerTime() + 1);
        Receive(ProtocolType.SC_MAIL_BASE_INFO, new MailDataList { mail = [mail] });
        Settle();
    }

    private void OpenMail()
    {
        Play("demo");
        Tap(nameof(UIMain.m_kBtnMail));
        Settle();
    }
}
