using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ESchoolOp;

namespace Server.Tests.school;

/// <summary>The demo's first field has a general whose lesson is over; the second is closed.</summary>
public sealed class LessonTests : DemoTest
{
    private const int Hours = 3600;

    public LessonTests()
        : base(bots: 0)
    {
        _demo.CatchUp();
    }

    [Fact]
    public void AFieldIsBoughtAGeneralLearnsThereForHoursAndCannotBeSpentMeanwhile()
    {
        Ask(ESO_Train_End, 0, 0);
        var guid = Read(static turn => Cards.Put(turn.Player, Pupil(5)).guid);
        Assert.Equal(Refusal.NotOpen, Refused(ESO_Train, 1, guid, 0));
        Assert.Equal(2, Ask(ESO_Unlock, 1).kFields!.Count);

        var field = Ask(ESO_Train, 1, guid, 0).kFields![1];
        Assert.Equal((guid, 0), (field.iCardId, field.iKeepState));
        Assert.Equal(Read(static turn => turn.Now) + (4 * Hours * 94 / 100), field.iTrainEndTime);
        Assert.Equal("School_Refused_AlreadyThere", Refused(ESO_Train, 0, guid, 0));
        Assert.Equal("School_Refused_StillTraining", Refused(ESO_Train_End, 1, 1));
        _demo.Send(ProtocolType.CS_CARD_DECOMPOSE, new CSCardDecompose { cardguid = [guid] });
        Assert.Equal("School_Refused_AtSchool", _demo.Refusal());

        Do("time 4");
        Assert.Equal(0, Ask(ESO_Train_End, 1, 1).kFields![1].iCardId);
        Assert.Equal((int)field.iSkillId, Read(turn => Cards.Find(turn.Player, guid)!.schoolSkillId));
    }

    [Theory]
    [InlineData(ESchoolSkillType.ESST_Team)]
    [InlineData(ESchoolSkillType.ESST_Self)]
    public void TheHalfThatIsKeptIsTaughtAgainWithAnotherOne(ESchoolSkillType kept)
    {
        const int Known = 203;
        Ask(ESO_Train_End, 0, 0);
        var guid = Read(static turn =>
        {
            var card = Cards.Put(turn.Player, Pupil(6));
            card.schoolSkillId = Known;
            return card.guid;
        });
        for (var lesson = 0; lesson < 5; lesson++)
        {
            var taught = (int)Ask(ESO_Train, 0, guid, (int)kept).kFields![0].iSkillId;
            Assert.Equal((kept == ESchoolSkillType.ESST_Team, kept == ESchoolSkillType.ESST_Self), Read(_ =>
            {
                var (one, other) =
                    (CSVSchoolSkillItem.Instance().GetItem(taught)!, CSVSchoolSkillItem.Instance().GetItem(Known)!);
                return (SchoolSkills.HasSameTeamSkill(one, other), SchoolSkills.HasSamePersonalSkill(one, other));
            }));
            Ask(ESO_CancelTrain, 0);
        }
    }

    [Fact]
    public void TheSchoolRisesWhenItsTimeIsOverOrPaidFor()
    {
        var before = Ask(ESO_Upgrade);
        Assert.Equal(Refusal.AlreadyDone, Refused(ESO_Upgrade));
        Assert.Equal(before.iLevel, Ask(ESO_Upgrade_End).iLevel);

        Do("time 12");
        Assert.Equal((before.iLevel + 1, 0u), (Ask(ESO_Upgrade_End).iLevel, Ask(ESO_Upgrade_End).iUpgradeEndTime));

        var tea = Tea();
        var end = Ask(ESO_Upgrade).iUpgradeEndTime;
        var minutes = SchoolPrices.MinutesToPay(end - Read(static turn => turn.Now));
        Assert.Equal(before.iLevel + 2, Ask(ESO_UpgradeEndAtOnce).iLevel);
        Assert.Equal(tea - minutes, Tea());

        int Tea() =>
            Read(static turn => Assets.Held(turn.Player, ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_SCHOOL_SPEED));
    }

    private static int Pupil(int quality) =>
        CSVCard.Instance().m_kItems.Values.First(row =>
            row.nQuality == quality && row.nUncommon == 0 && row.nType == (int)ECardType.CT_Normal).id;

    private SchoolInfo Ask(ESchoolOp operation, params int[] numbers)
    {
        _demo.Send(ProtocolType.CS_SCHOOL, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });
        return _demo.Wait<SchoolInfo>(ProtocolType.SC_SCHOOL_INFO);
    }

    private string Refused(ESchoolOp operation, params int[] numbers)
    {
        _demo.Send(ProtocolType.CS_SCHOOL, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });
        var why = _demo.Refusal();
        _demo.Wait(ProtocolType.SC_SCHOOL_INFO);
        return why;
    }
}
