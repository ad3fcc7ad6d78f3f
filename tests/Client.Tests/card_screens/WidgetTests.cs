using Shared;
using Xunit;

namespace Client.Tests.card_screens;

public sealed class WidgetTests : CardScreenTest
{
    [Theory]
    [InlineData(HuoLie, 7, "normal", "007", "icon_countryIcon1_Tex")]
    [InlineData(Rebel, 46, "third line", "046", "icon_countryIcon5_Tex")]
    [InlineData(Emperor, 120, "shining star", "120", "icon_countryIcon1_Tex")]
    public void QualityAndLineChooseTheFrame(int id, int level, string frame, string digits, string country)
    {
        var card = Draw(new Card(id, level, 0, 0, 0, 0));
        Assert.Equal((frame == "normal", frame == "third line", frame == "shining star"),
            (card.m_kNormalCard.Active, card.m_kDisanxiCard.Active, card.m_kStarTelecomCard.Active));
        Assert.Equal((digits, country), (Digits(card), card.m_kFacetionIcon.Sprite));
    }

    [Fact]
    public void ACardShowsAsMuchAsItIsAskedTo()
    {
        var general = new Card(HuoLie, 30, 1, 0, 0, 0);
        var card = Draw(general);
        Assert.Equal($"Power: {2 * (general.GetWuli() + general.GetZhili() + general.GetBingli()):N0}", card.m_kLabZhanli.text);
        Assert.Equal(3, card.m_kPassiveSkill.Count(static row => row.Active));

        card.Owner.Get<UIRemoteCard>()!.SetInfoHideFlag(true);
        Assert.DoesNotContain(card.Owner.GetAllBelow<Widgets.UILabel>(), static label => label.text.Length > 0);

        Errors.Expect("没有扩展到四位数的等级");
        card.SetData(0, new Card(HuoLie, 1000, 1, 0, 0, 0), null, null, EBigCardDisplayType.DT_Simple);
        Assert.Equal(("030", false), (Digits(card), card.m_kObjAtt.Active));

        card.SetData(0, null, null, null, EBigCardDisplayType.DT_Big);
        Assert.False(card.m_kCardFace.Active);
    }

    [Fact]
    public void AHeldCardCountsItsTroopUnlessToldNotTo()
    {
        Play("demo");
        var (guid, card) = (Cards.GetCardByCSVID(Emperor), UICardFactory.GetUIPlayerCard()!);
        card.SetCardGuid(guid, null, EBigCardDisplayType.DT_Small);
        Assert.Equal(($"{CardValues.Of(guid).Force:N0}", "In battle"), (card.View.m_kLabWuli.text, card.View.m_kLabDesc.text));
        Assert.Equal(2 + SYSJueXing.Instance().OnGetJueXingGrade(Held(guid)),
            card.View.m_kListJueXingStar.Count(static star => star.Active));

        card.SetCardGuid(guid, [ECardBonusType.CBT_Retinue], EBigCardDisplayType.DT_Simple);
        Assert.Equal(($"{Cards.GetSingleCardAbility(guid, ECardAbility.CA_Wuli):N0}", ""),
            (card.View.m_kLabWuli.text, card.View.m_kLabDesc.text));

        var portrait = UICardFactory.GetUIPortraitByGuid()!;
        portrait.SetGuid(guid);
        Assert.Equal($"icon_CardLight{Cards.LightLevel(Held(guid))}_Tex", portrait.m_kLight.Sprite);
        portrait.SetGuid(0);
        Assert.Equal((true, false, false),
            (portrait.Owner.Active, portrait.m_kTexHead.Owner.Active, portrait.m_kLight.Owner.Active));
    }

    private static UICard Draw(Card general)
    {
        var card = UICardFactory.GetUIRemoteCard()!;
        card.SetReomoteCard(general, null, null, EBigCardDisplayType.DT_Big);
        return card.View;
    }

    private static string Digits(UICard card) => string.Concat(
        new[] { card.normalEffectLevel1, card.normalEffectLevel2, card.normalEffectLevel3, card.disanxiEffectLevel1,
            card.disanxiEffectLevel2, card.disanxiEffectLevel3 }
            .Where(static digit => digit.Owner.ActiveInScene).Select(static digit => digit.Sprite["icon_Level".Length]));
}
