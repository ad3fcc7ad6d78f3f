using Client.Tests.card_screens;
using Engine;
using Shared;
using Xunit;
using static Client.UICardOperation.EBtnType;

namespace Client.Tests.school;

/// <summary>The demo's emperor has books of the second level on three of his shelves.</summary>
public sealed class TrainingScreenTests : CardScreenTest
{
    private const int Halberdiers = 8;

    private static SysTrainingWarrior Trainer => SysTrainingWarrior.Instance();

    [Fact]
    public void FiveBooksUnlockTheTechniquesAndTheChosenOneRestsWhileABookIsAway()
    {
        var (guid, page) = OpenTraining();
        Assert.Equal(["Tower Shields locked", "Halberdiers locked"], Techniques());
        TapAndSettle("Technique2", "m_kBtnUseWarriors");
        Assert.True(page.m_kPanelSelect.m_kFxGoUseBook.Active);

        DoubleClick("ToBooks");
        TapAndSettle("Shelf3");
        Assert.Equal([0, 71, 72, 73, 74, 75, 81, 82, 83, 84, 85], Shown<UIBookSelect>().m_kUIDragPanel.mDataList!.Cast<int>());
        DoubleClick("Book72");
        TapAndSettle("m_kBtnOk", "Shelf4", "Book12", "m_kBtnOk");
        Assert.Contains("The training reached level 1!", Texts());
        Assert.All(page.m_kPanelEquipment.m_kBookItemList, static shelf => Assert.Equal("Lv. 2", shelf.m_kLabLevel.text));
        Assert.Equal((" + 144", 0), (page.m_kPanelEquipment.m_kLabWuli.text, Trainer.GetBookCount(72)));

        var power = Power(guid);
        DoubleClick("ToTechniques");
        Assert.Equal(["Tower Shields unlocking", "Halberdiers unlocking"], Techniques());
        TapAndSettle("Technique2");
        Assert.InRange(page.m_kPanelDetail.Owner.GetBelow<Widgets.UIFill>()!.Alpha, 0.5f, 0.7f);
        Assert.Equal([true, false, false],
            page.Owner.GetAllBelow<UICardWarriorsDetailItem>().Select(static row => row.m_kLabLimit.color == Color.White));
        TapAndSettle("m_kBtnUseWarriors");
        Assert.Equal(["Tower Shields open", "Halberdiers used"], Techniques());
        Assert.Equal(Halberdiers, Trainer.GetCardTrainingAdvTechType(guid));
        Assert.True(Power(guid) > power);

        TapAndSettle("ToBooks", "Shelf3", "Book0", "m_kBtnOk");
        Assert.Equal((Held(guid).CsvCard!.nMiliType, 1), (Trainer.GetCardTrainingAdvTechType(guid), Trainer.GetBookCount(72)));
        TapAndSettle("Shelf3", "Book72", "m_kBtnOk");
        Assert.Equal(Halberdiers, Trainer.GetCardTrainingAdvTechType(guid));
    }

    [Fact]
    public void TheShelvesOpenAtTheLevelsThatTheServerAsksFor()
    {
        Play("demo");
        OpenCard(Spare(static card => card.GetLevel() == 1 && Training.Techniques(card.GetCsvId()).Count > 0)[0], EBT_Warrior);
        TapAndSettle("ToBooks", "Shelf1");

        Assert.Equal(Enumerable.Range(1, Training.Slots).Select(static slot => $"Lv. {10 * slot}"),
            Shown<UICardWarriorsEquipment>().m_kBookItemList.Select(static shelf => shelf.m_kLabName.text));
        Assert.Contains("Opens when the general reaches level 20.", Texts());
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_BookSelect));
    }

    [Fact]
    public void AGeneralWhoHasLostHisLevelGivesHisBooksBack()
    {
        var (guid, _) = OpenTraining();
        Held(guid).SetLevel(1);
        TapAndSettle("ToBooks", "Shelf1", "Book0", "m_kBtnOk");
        Assert.Equal(0, Trainer.GetTrainingCardData(guid)!.iBookID![1]);
    }

    [Fact]
    public void TheBagBindsThreeIntoOneAndDecomposesNoMoreThanIsHeld()
    {
        OpenTraining();
        TapAndSettle("ToBooks", "m_kBtnBook");
        var panel = Shown<UIBookBagOperation>();
        Assert.Equal(("On Standing Still I", true), (panel.m_kLabCurName.text, panel.m_kObjNotice.Active));

        TapAndSettle("Bagged12", "m_kBtnUpgradeConfirm");
        Assert.Contains("3 copies become one. You have 3.", Texts());
        TapAndSettle("bind");
        Assert.Equal(("On Standing Still I: [f64848]0[-]/3", 2), (panel.m_kLabNeedCount.text, Trainer.GetBookCount(12)));
        Assert.True(panel.m_kFxUpgrade.Active);

        var souls = Owned(ERewardType.RT_CardSoul);
        TapAndSettle("m_kBtnFilterList[3]", "m_kBtnDecompose", "Bagged23");
        Assert.Equal(8, Shown<UIBookBagList>().Owner.GetAllBelow<UIBookBagListItem>().Length);
        Hold("m_kBtnAdd", 80);
        Assert.Equal(("3", "8,100"), (panel.m_kLabNum.text, panel.m_kLabDescGetCardSoul.text));
        TapAndSettle("m_kBtnDescomposeConfirm");
        Assert.Equal("Decompose 3 copies of On Standing Closer III?", Question());
        Agree();
        Assert.Equal((souls + 8100, "0"), (Owned(ERewardType.RT_CardSoul), panel.m_kLabNum.text));
    }

    private static IEnumerable<string> Techniques() => Shown<UICardWarriorsSelect>().Owner.GetAllBelow<UICardWarriorsSelectItem>()
        .Select(static entry => entry.m_kLabWarriroName.text
            + (entry.m_kFxLock.Active ? " locked"
                : entry.m_kFxUsing.Active ? " used"
                : entry.m_kFxOpen.Active ? " unlocking"
                : " open"));

    private (int Guid, UICardWarriorsOpreation Page) OpenTraining()
    {
        Play("demo");
        var guid = Trainer.GetTrainingCardInfo()!.kTrainingCardData![0].iGUID;
        OpenCard(guid, EBT_Warrior);
        return (guid, Shown<UICardWarriorsOpreation>());
    }
}
