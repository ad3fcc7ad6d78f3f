using Client.Tests.card_screens;
using Shared;
using Xunit;
using static Shared.ESchoolSkillType;

namespace Client.Tests.school;

/// <summary>The demo's first field has a lesson that is over; the second is closed.</summary>
public sealed class SchoolScreenTests : CardScreenTest
{
    private static SYSSchool School => SYSSchool.Instance();

    private static UISchool OpenAcademy()
    {
        Manager.ShowUI(FULLSCREENUI.UI_School, 0, 0);
        Settle();
        return Window<UISchool>(FULLSCREENUI.UI_School);
    }

    [Fact]
    public void ALessonThatIsOverIsComparedAndTaken()
    {
        Play("demo");
        var panel = OpenAcademy().m_kPanelFinish;
        Assert.True(School.GetNoticeFlag());
        Assert.Equal("Training finished", Window<UISchool>(FULLSCREENUI.UI_School).m_kListItem[0].m_kLabState.text);
        var field = School.GetSchoolFiledDic()[0];
        var (guid, taught) = (field.iCardId, (int)field.iSkillId);

        TapAndSettle("UISchoolItem[0].m_kBtnFinishConfirm");
        Assert.Equal((School.GetSchoolSkillName(guid, Held(guid).GetSchoolSkill(), ESST_Team, null),
            School.GetSchoolSkillName(guid, taught, ESST_Team, null)),
            (panel.m_kCurResult.m_kLabSkillName[1].text, panel.m_kRightResult.m_kLabSkillName[1].text));

        // The old skill would be lost, so a key doesn't choose.
        Assert.False(UIGoKey.TapFront());
        TapAndSettle("UISchoolFinish.m_kBtnFinish");
        Agree();
        Assert.Equal((taught, false, false), (Held(guid).GetSchoolSkill(), School.IsCardInSchool(guid), School.GetNoticeFlag()));
    }

    [Fact]
    public void AnotherLessonBeginsAtOnceUnlessPartOfTheSkillIsToBeKept()
    {
        Play("demo");
        OpenAcademy();
        TapAndSettle("UISchoolItem[0].m_kBtnFinishConfirm");
        Assert.Contains("Training again drops this skill.", Texts());
        var taught = School.GetSchoolFiledDic()[0].iTrainEndTime;
        TapAndSettle("UISchoolFinish.m_kSpriteSelects[0]", "UISchoolFinish.m_kBtnAgain");
        Assert.Contains("will be kept", Question());
        TapAndSettle("m_cancelBtn");
        Assert.Equal(taught, School.GetSchoolFiledDic()[0].iTrainEndTime);
        TapAndSettle("UISchoolFinish.m_kSpriteSelects[0]", "UISchoolFinish.m_kBtnAgain");
        Assert.True(School.GetSchoolFiledDic()[0].iTrainEndTime > taught);
    }

    [Fact]
    public void WhoIsOnTheRoadOrOnAnErrandCanLearnToo()
    {
        Play("demo");
        OpenAcademy();
        TapAndSettle("UISchoolItem[1].m_kBtnUnlock");
        Agree();
        TapAndSettle("UISchoolItem[1].m_kBtnAddCard");
        var pupils = Shown<UICardSelect>().GetCardList();
        Assert.NotEmpty(pupils.Intersect([.. SysDispatch.Instance().GetDispatched(), .. SysResProduce.Instance().GetCurTaskCard()]));
        Assert.DoesNotContain(School.GetSchoolFiledDic()[0].iCardId, pupils);
    }

    [Fact]
    public void WhatTrainedTroopsSpiritsAndASeatGiveIsKnownToo()
    {
        Play("demo");
        var cards = SYSCardSystem.Instance();
        var lent = cards.m_kCardMap.Keys.ToList().SelectMany(guid => cards.LentTalents(guid).Append(cards.GetCardBatFormationSkill(guid))
            .Where(static talent => talent > 0).Select(talent => (guid, talent))).ToList();
        Assert.NotEmpty(lent);
        Assert.All(lent, own => Assert.True(cards.KnowsAlready(own.guid, own.talent)));
    }

    [Fact]
    public void ASkillThatAGeneralHasAlreadySaysSo()
    {
        Play("demo");
        var panel = OpenAcademy().m_kPanelFinish;
        var pupil = School.GetSchoolFiledDic()[0].iCardId;
        var skills = CSVSchoolSkillItem.Instance().m_kItems.Values
            .ToLookup(row => SYSCardSystem.Instance().KnowsAlready(pupil, School.GetPersonalSchoolSkill(row), taught: false), static row => row.id);
        Assert.All([true, false], known =>
        {
            panel.RefreshUI(pupil, skills[known].First(), 0, null, true);
            Assert.Equal(known, panel.m_kRightResult.m_kLabSkillDesc[0].text.Contains("adds nothing", StringComparison.Ordinal));
        });
    }

    [Fact]
    public void ALessonAndAnAwakeningKnowOfEachOther()
    {
        const int Thorns = 9;
        Play("demo");
        var guid = SYSCardSystem.Instance().GetCardByCSVID(Emperor);
        Held(guid).SetJueXingMask([1, 0]);
        var panel = OpenAcademy().m_kPanelFinish;
        panel.RefreshUI(guid, Thorns, 0, null, true);
        Assert.Contains("adds nothing", panel.m_kRightResult.m_kLabSkillDesc[0].text, StringComparison.Ordinal);

        Assert.False(IsFaded());
        School.GetSchoolInfo().iLevel = (uint)School.GetMaxSchoolLevel();
        Held(guid).SetSchoolInfo(Thorns);
        Assert.True(IsFaded());

        bool IsFaded()
        {
            OpenCard(guid, UICardOperation.EBtnType.EBT_JueXing);
            TapAndSettle("TalentTab");
            return Shown<UICardJueXingTalent>().m_kMedals[0].m_kTexIcon.Greyed;
        }
    }

    [Fact]
    public void ANewFieldIsUnlockedAndAGeneralKeepsHalfOfHisSkillWhileHeTrains()
    {
        Play("demo");
        var window = OpenAcademy();
        TapAndSettle("UISchoolItem[1].m_kBtnUnlock");
        Agree();
        Assert.Equal("Choose a general to train", window.m_kListItem[1].m_kLabFreeNotice.text);

        TapAndSettle("UISchoolItem[1].m_kBtnAddCard");
        var pupil = Shown<UICardSelect>().GetCardList().First(static guid => Held(guid).GetSchoolSkill() != 0);
        Assert.DoesNotContain(School.GetSchoolFiledDic()[0].iCardId, Shown<UICardSelect>().GetCardList());
        Pick(pupil);
        var panel = window.m_kPanelFinish;
        Assert.Equal("x1", panel.m_kLabCost.text);
        TapAndSettle("m_kSpriteSelects[0]");
        Assert.Equal(("x3", "ButtonChoose_Tex"), (panel.m_kLabCost.text, panel.m_kSpriteSelects[0].Sprite));
        Assert.Same(panel.m_kCurResult.m_kLabSkillName[1].Transform.Parent, panel.m_kSpriteSelects[0].Transform.Parent!.Parent);
        TapAndSettle("UISchoolFinish.m_kBtnFinish");
        Assert.Contains(panel.m_kCurResult.m_kLabSkillName[1].text, Question());
        Agree();
        Assert.Equal(((int)ESST_Team, "Training"), (School.GetCardLockSkillIndex(pupil), window.m_kListItem[1].m_kLabState.text));

        TapAndSettle("UISchoolItem[1].m_kBtnFinishNow");
        Agree();
        Assert.Equal("Training finished", window.m_kListItem[1].m_kLabState.text);
    }

    [Fact]
    public void TheSchoolIsRaisedWithinItsTimeOrAtOnce()
    {
        Play("demo");
        var window = OpenAcademy();
        Assert.Equal("Academy level 3", window.m_kLabTeacherName.text);
        TapAndSettle("UISchool.m_kBtnUpgrade");
        Agree();
        Assert.StartsWith("Time left: 03:59", window.m_kLabLevelTime.text, StringComparison.Ordinal);

        TapAndSettle("UISchool.m_kBtnUpgrade");
        Agree();
        Assert.Equal(("Academy level 4", "Academy level 4"), (window.m_kLabTeacherName.text, window.m_kLabUpgradeTitle.text));
    }
}
