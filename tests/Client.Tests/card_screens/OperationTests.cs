using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.UICardOperation.EBtnType;

namespace Client.Tests.card_screens;

public sealed class OperationTests : CardScreenTest
{
    [Theory]
    [InlineData(HuoLie, "Detail Upgrade Advance Stone")]
    [InlineData(Rebel, "Detail Upgrade Stone JueXing RebelFate")]
    [InlineData(Emperor, "Detail Upgrade Stone JueXing Destiny")]
    public void ACardHasTheTabsThatItCanEverUse(int id, string tabs)
    {
        Play("demo");
        var window = OpenCard(Cards.GetCardByCSVID(id), EBT_Destiny);
        var offered = window.Owner.GetAllBelow<UIAnchorLeftItem>().Select(static tab => tab.Owner.Name["EBT_".Length..]);
        Assert.Equal(tabs, string.Join(' ', offered.Where(static name => name != "Warrior")));
        Assert.Equal(id == Emperor ? EBT_Destiny : EBT_Detail, window.Tab);
    }

    [Fact]
    public void AClosedTabSaysWhyAndAWindowWithoutCardsCloses()
    {
        Play("demo");
        var window = OpenCard(Spare(static card => card.GetLevel() == 1)[0], EBT_Upgrade);
        Assert.DoesNotContain(window.Owner.GetAllBelow<UIAnchorLeftItem>(), static tab => Plain(tab.m_kName.text).Length == 0);
        TapAndSettle(nameof(EBT_Stone));
        Assert.Contains(ConstString.Lan("UI_CARD_STONELIMIT"), Texts());
        Assert.Equal(EBT_Upgrade, window.Tab);
        TapAndSettle(nameof(window.m_kBtnSkin));
        Assert.Contains("This general has no skins yet.", Texts());

        Cards.Decompose([window.Guid], ECardType.CT_Normal);
        Settle();
        Assert.Equal(FULLSCREENUI.UI_MAIN, Manager.GetStackTopUIType());
    }

    [Fact]
    public void TheSourcesOfAValueAddUpToIt()
    {
        Play("demo");
        var guid = Cards.GetCardByCSVID(Emperor);
        OpenCard(guid, EBT_Detail);
        var page = Shown<UICardDetail>();
        var rows = page.m_kColumn.GetAllBelow<UILabel>().Where(static label =>
            label.Transform.Parent!.Owner.Name.StartsWith("m_kSourceRow", StringComparison.Ordinal))
            .Select(static label => label.text).Chunk(4).ToList();
        Assert.Equal("Base attributes", rows[0][0]);
        Assert.Contains(rows, static row => row[0] == "Stones");
        Assert.Equal(CardValues.Of(guid).Force, rows.Sum(static row => Number(row[1])));
        Assert.Equal(Power(guid), Number(page.m_kLabValues[3].text));
        Assert.Equal(["War Drums", "The Kiln Opens"],
            page.Owner.GetAllBelow<UICardEntry>().Take(2).Select(static entry => entry.m_kEntryTitle.text));
    }

    [Fact]
    public void LevelsCostWhatTheButtonSaysAndStopAtTheLimit()
    {
        Play("demo");
        var guid = Cards.GetCardByCSVID(Emperor);
        var window = OpenCard(guid, EBT_Upgrade);
        var page = Shown<UICardUpgrade>();

        // He commands a troop: runes, battle array and academy take their shares of what the level adds.
        var promised = page.m_kValues.m_kNext.Select(static label => Plain(label.text)).ToList();
        TapAndSettle("Levels1");
        Assert.Contains($"{Power(guid):N0}", promised[^1], StringComparison.Ordinal);

        var (level, souls, power, price) =
            (Held(guid).GetLevel(), Owned(ERewardType.RT_CardSoul), Power(guid), Number(page.m_kSouls[1].m_kCostAmount.text));

        TapAndSettle("Levels5");
        Assert.Equal(($"Level {level + 5}", souls - price), (page.m_kLabLevel.text, Owned(ERewardType.RT_CardSoul)));
        Assert.Equal(($"Power +{Power(guid) - power}", Power(guid)),
            (window.m_kLabGain.text, Number(page.m_kValues.m_kNow[3].text)));

        Command($"give {(int)ERewardType.RT_CardSoul} 0 50000000");
        Settle();
        TapAndSettle("UIRewardBox.m_kBtnClose");

        // Levels are power, and power can raise the limit itself.
        static int Limit() => PlayerData.Instance().GetIndexLimitValue((int)ELimitIntIndex.LII_CardUpgrade);
        for (var i = 0; i < 3 && Held(guid).GetLevel() != Limit() - 2; i++)
        {
            Cards.UpgradeCard(guid, Limit() - 2 - Held(guid).GetLevel());
            Settle();
        }

        Assert.Equal("+2", page.m_kLabLevels[1].text);
        TapAndSettle("Levels5");
        Assert.Equal((Limit(), false, UTF8String.GetUpgradeLimitDesc(Limit())),
            (Held(guid).GetLevel(), page.m_kOffers.Active, page.m_kLabAtLimit.text));
    }

    [Fact]
    public void WhoCannotPayIsShownWhereMoreComesFrom()
    {
        Play("early");
        OpenCard(Cards.GetAllCardGuid().First(), EBT_Upgrade);
        TapAndSettle("Levels5");
        Assert.Contains(ConstString.LanFormat("UI_ResourceNotEnough", "General Souls"), Texts());
        Assert.Contains("Estates", Texts());
    }

    [Fact]
    public void TheTitleShowsThePowerThatACommandersLevelAdds()
    {
        Play("early");
        var commander = Cards.GetAllCardGuid().First(static guid =>
            Cards.CardUsingState(guid, false) == ECardUsingState.CUS_Commander);
        OpenCard(commander, EBT_Upgrade);
        var (total, own) = (Number(Shown<UITitle>().m_lblTotalForce.text), Power(commander));
        TapAndSettle("Levels1");
        Assert.Equal(total + Power(commander) - own, Number(Shown<UITitle>().m_lblTotalForce.text));
        Assert.True(Power(commander) > own);
    }

    [Fact]
    public void ThreeEqualsAdvanceAGeneralAndTheNextRankWantsLevels()
    {
        Play("demo");
        var equals = Spare(static card => card.Quality() == 1 && card.GetAdvancedLevel() == 0);
        var guid = equals.MaxBy(Power);
        OpenCard(guid, EBT_Advance);
        var page = Shown<UICardAdvance>();
        var (promised, souls) = (page.m_kNextWuli.text, Owned(ERewardType.RT_CardSoul) - Number(page.m_kNeedCardSoul.text));

        var others = equals.FindAll(other => other != guid);
        DoubleClick(nameof(page.m_kConfirm));
        DoubleClick($"Offering{others[0]}");
        TapAndSettle(nameof(page.m_kSelectConfirmBtn), nameof(page.m_kConfirm));
        Assert.Contains("More generals that fit are needed.", Texts());
        TapAndSettle("m_kAddCardBtn[0]", nameof(page.m_kAutoSelectBtn));
        var offered = page.m_kSelectPanel.GetSelectCards();
        Assert.Equal([others[0], .. others.Skip(1).Select(Power).Order().Take(2)],
            offered.Take(1).Concat(offered.Skip(1).Select(Power)));
        TapAndSettle($"Offering{others.Except(offered).First()}");
        Assert.Contains("The offered generals are already enough.", Texts());

        TapAndSettle(nameof(page.m_kSelectConfirmBtn), nameof(page.m_kConfirm));
        Agree();
        Assert.Equal(0, Held(guid).GetAdvancedLevel());
        Settle();
        Assert.Equal((1, souls), (Held(guid).GetAdvancedLevel(), Owned(ERewardType.RT_CardSoul)));
        Assert.Equal($"Force:    {promised["[fedc6f]".Length..]}", page.m_kCurWuli.text);
        Assert.All(offered, static gone => Assert.Null(Cards.FindOneCard(gone)));
        Assert.Equal(("?", "Add"), (page.m_kNeedCardSoul.text, page.m_kLabConfirm.text));

        TapAndSettle(nameof(page.m_kConfirm), nameof(page.m_kAutoSelectBtn), nameof(page.m_kSelectConfirmBtn));
        Assert.StartsWith("Offered", page.m_kLabRule.text, StringComparison.Ordinal);
        Assert.Contains(CardLook.Wanted("Needs level 30", false), page.m_kLabRule.text, StringComparison.Ordinal);
    }

    [Fact]
    public void TheOnlyOneWhoCanStarUpIsOfferedLast()
    {
        Play("demo");
        var plain = Spare(static card => card.Quality() == CardLook.Gold && card.GetAdvancedLevel() == 0);
        var awaited = plain.FindAll(static guid => Cards.GetAdvanceCardByParentId(Held(guid).GetCsvId()).Count > 0);
        Assert.NotEmpty(awaited);
        foreach (var guid in Cards.GetAllCardGuid().Except(awaited))
        {
            if (awaited.Exists(one => Held(one).GetCsvId() == Held(guid).GetCsvId()))
            {
                Cards.AdvStar(guid, 0, Cards.GetAdvanceCardByParentId(Held(guid).GetCsvId())[0]);
            }
        }

        Settle();
        OpenCard(plain.MaxBy(Power), EBT_Advance);
        var page = Shown<UICardAdvance>();
        TapAndSettle(nameof(page.m_kConfirm), nameof(page.m_kAutoSelectBtn));
        Assert.Equal(3, page.m_kSelectPanel.GetSelectCards().Count);
        Assert.Empty(awaited.Intersect(page.m_kSelectPanel.GetSelectCards()));
    }

    [Fact]
    public void WhoIsTooLowForTheNextAdvanceIsToldTheLevel()
    {
        Play("demo");
        Command($"give {(int)ERewardType.RT_CardSoul} 0 50000000");
        Settle();
        TapAndSettle("UIRewardBox.m_kBtnClose");
        var guid = Spare(static card => card.Quality() == CardLook.Gold && card.GetAdvancedLevel() == 0).MinBy(Power);
        Command($"give {(int)ERewardType.RT_Card} {Held(guid).GetCsvId()} 15");
        Settle();
        TapAndSettle("UIRewardBox.m_kBtnClose");
        var page = Offer();
        Agree();
        Assert.True(Within(3, () => Held(guid).GetAdvancedLevel() == 1));

        page = Offer();
        Assert.Equal(1, page.m_kWeightBar.value);
        Assert.Contains("The general must reach level 30 before the second advance.", Texts());

        UICardAdvance Offer()
        {
            OpenCard(guid, EBT_Advance);
            var page = Shown<UICardAdvance>();
            TapAndSettle(nameof(page.m_kConfirm), nameof(page.m_kAutoSelectBtn), nameof(page.m_kSelectConfirmBtn),
                nameof(page.m_kConfirm));
            return page;
        }
    }

    [Fact]
    public void AConfirmedAdvanceComesAlsoWhenTheWindowIsClosedMeanwhile()
    {
        Play("demo");
        var guid = Spare(static card => card.Quality() == 1 && card.GetAdvancedLevel() == 0).MaxBy(Power);
        OpenCard(guid, EBT_Advance);
        var page = Shown<UICardAdvance>();
        TapAndSettle(nameof(page.m_kConfirm), nameof(page.m_kAutoSelectBtn), nameof(page.m_kSelectConfirmBtn), nameof(page.m_kConfirm));
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Tick(10, 0.02f);
        Assert.Equal(0, Held(guid).GetAdvancedLevel());
        Window<UICardOperation>(FULLSCREENUI.UI_Card_Operation).OnTitleReturn();
        Settle();
        Assert.Equal(1, Held(guid).GetAdvancedLevel());
    }

    [Fact]
    public void ATabWearsTheRedDotOnlyForWhatCanBeDoneThereWithThisGeneral()
    {
        Play("demo");
        var trainer = SysTrainingWarrior.Instance();
        foreach (var book in CSVTrainingBookInfo.Instance().m_kItems.Values.Where(book => trainer.GetBookCount(book.id) > 0))
        {
            trainer.OnReqDescomposeBook(book, trainer.GetBookCount(book.id));
            Settle();
        }

        var window = Manager.ShowUI(FULLSCREENUI.UI_Card_Operation, 0, 0)!.Get<UICardOperation>()!;
        window.SetData([.. SYSBuduiSystem.Instance().Troops.Select(static troop => troop.commandercardguid)], true);
        Settle();
        Assert.Equal([false, true], new[] { EBT_Warrior, EBT_Stone }.Select(tab =>
            window.Owner.GetAllBelow<UIAnchorLeftItem>().Single(item => item.Owner.Name == $"{tab}").m_kRedPoint!.Active));
    }

    [Fact]
    public void TheButtonWaitsForAnAdvanceAlsoRightAfterAnother()
    {
        string[] steps = [nameof(UICardAdvance.m_kConfirm), nameof(UICardAdvance.m_kAutoSelectBtn),
            nameof(UICardAdvance.m_kSelectConfirmBtn), nameof(UICardAdvance.m_kConfirm)];
        Play("demo");
        var first = Strongest();
        OpenCard(first, EBT_Advance);
        var page = Shown<UICardAdvance>();
        TapAndSettle(steps);
        Agree();
        Assert.True(Within(1, () => Held(first).GetAdvancedLevel() == 1));

        var second = Strongest();
        page.SetCardData(second);
        Array.ForEach(steps, Tap);
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Tick(50, 0.02f);
        page.OnConfirm(null);
        Assert.DoesNotContain(Scenes.All<UIMessageBoxConfirm>(), static question => question.Owner.ActiveInScene);
        Assert.True(Within(1, () => Held(second).GetAdvancedLevel() == 1));

        static int Strongest() => Spare(static card => card.Quality() == 1 && card.GetAdvancedLevel() == 0).MaxBy(Power);
    }

    [Fact]
    public void AStoneAsksOnceAndGoesOnWhileItIsHeld()
    {
        Play("demo");
        var guid = Cards.GetCardByCSVID(HuoLie);
        OpenCard(guid, EBT_Stone);
        var page = Shown<UICardStone>();
        TapAndSettle("Raise_tiger");
        Agree();
        TapAndSettle("Raise_tiger");
        Assert.Equal([true, true, false], page.m_kStones[1].m_kStar.Select(static star => star.Active));
        Assert.Equal($"{Cards.CurrentLight(Held(guid))}/120", page.m_kLabLight.text);

        Hold("Raise_tiger", 900);
        Assert.Equal((9, 3), (Held(guid).GetStoneLevel(1), Held(guid).GetStoneStar(1)));
        Assert.True(page.m_kStones[1].m_kTexMax.Active && !page.m_kStones[1].m_kUpgradeBtn.Active);

        // A second of holding, of which most goes by before it counts as holding.
        Hold("Raise_dragon");
        var raised = CardStones.Spent(Held(guid).Record, 0);
        Settle();
        Assert.InRange(raised, 1, 4);
        Assert.Equal(raised, CardStones.Spent(Held(guid).Record, 0));
    }

    [Fact]
    public void AGeneralAwakensIsFedAndChoosesATalent()
    {
        Play("demo");
        var sleeper = Cards.GetCardByCSVID(Rebel);
        OpenCard(sleeper, EBT_JueXing);
        TapAndSettle("Awaken");
        Assert.Equal("AWAKENED", Shown<UICardReveal>().m_kLabWord.text);
        TapAndSettle("Continue", "FeedAuto");
        Assert.Contains(Texts(), static text => text.StartsWith("The next level takes", StringComparison.Ordinal));

        var guid = Cards.GetCardByCSVID(Emperor);
        OpenCard(guid, EBT_JueXing);
        Assert.Contains(Texts(), static text =>
            text.StartsWith("Gains a shield of 16.2% of its soldiers.\nWorks for the soul", StringComparison.Ordinal));
        var (exp, feed) = (Held(guid).GetJueXingExp(), SYSJueXing.Instance().GetAutoSelectCard(guid));
        var ahead = SYSJueXing.Instance().GetExpOfCard(feed);
        TapAndSettle("FeedAuto");
        Assert.Contains($"+{ahead}", Shown<UICardJueXingUpgrade>().m_kLabExp.text, StringComparison.Ordinal);
        TapAndSettle("Feed");
        Assert.InRange(Held(guid).GetJueXingExp() - exp, ahead, 2 * ahead);
        Assert.Contains(Texts(),
            text => text.StartsWith($"Awakening exp +{Held(guid).GetJueXingExp() - exp}", StringComparison.Ordinal));

        TapAndSettle("TalentTab", "Talent12");
        Agree();
        var talents = Shown<UICardJueXingTalent>();
        Assert.Equal([0, 3], Enumerable.Range(0, 8).Where(i => talents.m_kChosen[i].Active));
        TapAndSettle("ClearTalents");
        Agree();
        Assert.Equal("Points to spend: 2", talents.m_kLabFree.text);
    }

    [Fact]
    public void FateIsDefiedTalentByTalent()
    {
        Play("demo");
        var guid = Cards.GetCardByCSVID(Rebel);
        OpenCard(guid, EBT_RebelFate);
        Assert.Equal(["5/5", "1/5", "0/3", "0/3"],
            Enumerable.Range(1, 4).Select(static talent => Part(talent, "level").Get<UILabel>()!.text));
        Assert.Equal(("Needs Unlisted Host at level 5", false),
            (Part(4, "condition").Get<UILabel>()!.text, Part(4, "offer").Active));

        var power = Power(guid);
        Assert.Null(UIFinger.Tap(Part(2, "raise")));
        Settle();
        Assert.Equal("2/5", Part(2, "level").Get<UILabel>()!.text);
        Assert.True(Power(guid) > power);

        PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)!.cardsoul = 0;
        Assert.Null(UIFinger.Tap(Part(2, "raise")));
        Settle();
        Assert.Contains("Where to find it", Texts());

        static SceneObject Part(int talent, string name) => MotorTools.FindRecursive(Scenes.Find($"Fate{talent}"), name)!;
    }

    [Fact]
    public void FiveFullStepsOpenADestinyAndASkinIsWorn()
    {
        Play("demo");
        var guid = Cards.GetCardByCSVID(Emperor);
        var window = OpenCard(guid, EBT_Destiny);
        Assert.Contains("250/750", Texts());
        TapAndSettle("add");
        Assert.Contains("300/750", Texts());

        // The button that opens the next destiny takes the place of the one that fills this one.
        TapAndSettle("add", "add");
        DoubleClick("add");
        Assert.Contains("Destiny 2", Texts());
        DoubleClick("open");
        Assert.Contains("Destiny 3", Texts());
        Assert.Equal(0, Cards.FindOneCard(guid)!.MingWeiExp);

        var power = Power(guid);
        TapAndSettle(nameof(window.m_kBtnSkin));
        DoubleClick("wear");
        Assert.Superset(new HashSet<string> { "Winter Audience", "Worn", "Take off", "Owned: 1" }, Texts().ToHashSet());
        TapAndSettle("close_button");
        Assert.Equal($"Power +{Power(guid) - power}", window.m_kLabGain.text);
    }

    private static int Number(string text) =>
        int.Parse("0" + string.Concat(Plain(text).Where(char.IsAsciiDigit)), CultureInfo.InvariantCulture);
}
