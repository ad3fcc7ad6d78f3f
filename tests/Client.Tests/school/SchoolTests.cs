using Client.Tests.cards;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.school;

public sealed class SchoolTests : ArmyTest
{
    // Tie Hongmei's first technique; its first level asks for books of the second, and gives 6, 4 and 10 %.
    private const int PaviseArchers = 9;

    // The second and the fourth level of one book; the second gives 24 force and 48 troops.
    private const int Second = 12;
    private const int Fourth = 14;

    private static SysTrainingWarrior Trainer => SysTrainingWarrior.Instance();

    private static SYSSchool School => SYSSchool.Instance();

    [Theory]
    [InlineData(new[] { Fourth, Fourth, Fourth, Fourth, 0 }, 0)]
    [InlineData(new[] { Fourth, Fourth, Fourth, Fourth, Second }, 1)]
    [InlineData(new[] { Fourth, Fourth, Fourth, Fourth, Fourth }, 2)]
    public void ATechniqueIsAsHighAsTheWeakestOfFiveBooksAllows(int[] books, int level)
    {
        Train(books);
        Assert.Equal((level, PaviseArchers), (Trainer.GetCardWarriorAdvLevel(1, 1), Trainer.GetCardTrainingAdvTechType(1)));
        Assert.Equal(Trainer.GetTrainingTechCSVItem(PaviseArchers, level)?.id ?? 0, Trainer.GetCurTrainingAdvTechId(1));
    }

    [Fact]
    public void TrainingAddsBooksAndTechniqueWhateverSourcesAreAskedFor()
    {
        Train([Second, Second, Second, Second, Second]);

        Assert.Equal((120 + 12, 5, 240 + 18), Detail(1, ECardBonusType.CBT_Training));
        Assert.Equal((213 + 132, 213),
            (Ability(1, ECardAbility.CA_Wuli, [ECardBonusType.CBT_Level]), Cards.GetCardBase(1, ECardAbility.CA_Wuli)));
    }

    [Fact]
    public void BooksAreMadeFromCopiesOfTheLevelBelow()
    {
        var needed = CSVTrainingBookInfo.Instance().GetItem(Second)!.nNeedCount;
        Receive(ProtocolType.SC_TRANING_BOOK_INFO,
            new TrainingBookInfo { kTrainingBookInfo = [new() { iBookID = Second - 1, iCount = (3 * needed) - 1 }] });

        Assert.Equal((2, 0, 2),
            (Trainer.GetCanGetBookCount(Second), Trainer.GetCanGetBookCount(Second - 1), Trainer.GetCanGetBookCountByLevel(2)));
        Assert.Equal([Second - 1], Trainer.GetAllCSVIDBySubType([1, 2]));
    }

    [Fact]
    public void ACommandersTeamSkillReachesHisArmOrHisCountry()
    {
        const int OfAnotherCountry = 322;
        Own(General(1, Archer), General(2, Partner), General(3, OfAnotherCountry));
        Field(new SCDataTroops.OneTroop { commandercardguid = 1 }, new SCDataTroops.OneTroop { commandercardguid = 2 });
        Receive(ProtocolType.SC_SCHOOL_INFO, new SchoolInfo { iLevel = 3, kFields = [new()] });

        // At this level 12 force for her archers, and 1.6 % of everything for his countrymen.
        ReceiveNumbers(ProtocolType.SC_CARD_SCHOOL_INFO, 1, 1);
        ReceiveNumbers(ProtocolType.SC_CARD_SCHOOL_INFO, 2, 10);

        Assert.Equal([(12 + 3, 2, 2), (3, 2, 2), (12, 0, 0)],
            Enumerable.Range(1, 3).Select(static guid => Detail(guid, ECardBonusType.CBT_School)));
        Assert.Equal("Generals of the same country: All attributes +1.6%",
            School.GetSchoolSkillDesc(2, 10, ESchoolSkillType.ESST_Team, null));
        Assert.Equal("Bold I", School.GetSchoolSkillName(1, 1, ESchoolSkillType.ESST_Self, null));
    }

    [Fact]
    public void AWaitIsPaidByTheBegunMinuteAndNoticedWhenItIsOver()
    {
        var now = (uint)UT_TimeSystem.Instance().GetServerTime();
        Receive(ProtocolType.SC_SCHOOL_INFO,
            new SchoolInfo { iLevel = 1, kFields = [new() { iCardId = 5, iTrainEndTime = now + 61 }] });
        School.Update();

        int Price(int left) => SYSInfoSystem.Instance().FillResData(School.GetFinishAtOnceCost(now + left)).nCount;
        Assert.Equal((2, 1), (Price(61), Price(60)));
        Assert.Equal((false, true, ""), (School.GetNoticeFlag(), School.IsCardInSchool(5), School.GetFinishAtOnceCost(now)));

        Tick(62, 1);
        School.Update();
        Assert.True(School.GetNoticeFlag());
    }

    private static void Train(int[] books)
    {
        Own(General(1, Archer));
        Receive(ProtocolType.SC_TRANING_CARD_INFO,
            new TrainingCardInfo { kTrainingCardData = [new() { iGUID = 1, iIndex = PaviseArchers, iBookID = [.. books] }] });
    }
}
