using System.Numerics;
using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.ui;

public sealed class TipTests : WindowTest
{
    private readonly UITip _tip;

    public TipTests()
    {
        _tip = Manager.ShowTip(false, false)!.Get<UITip>()!;
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(-530, -280)]
    [InlineData(530, 280)]
    [InlineData(0, 90)]
    public void A_tip_stays_on_the_screen_and_off_the_icon_that_it_explains(int x, int y)
    {
        var icon = UITree.Add(_tip.Owner, "icon").Transform;
        icon.LocalPosition = new Vector3(x, y, 0);
        _tip.SetCommonTip(SYSInfoSystem.Instance().FillResData("2|0|5"));
        _tip.SetCommonTipPos(_tip.PlaceBeside(icon));
        Tick(5);

        var corners = Array.ConvertAll(_tip.m_kPanelCommon.m_kBg.CornersInWorld, _tip.Transform.PointToLocal);
        Assert.All(corners, static corner => Assert.True(MathF.Abs(corner.X) <= 568 && MathF.Abs(corner.Y) <= 321, $"{corner}"));
        Assert.True(corners[0].Y > y + 40 || corners[2].Y < y - 40);
    }

    [Fact]
    public void A_long_text_scrolls_and_a_second_one_opens_below()
    {
        _tip.SetCommonText(
            new TipTextData { eType = ETipType.ETT_Skill, strContent = string.Join('\n', Enumerable.Range(0, 60)) }, true);
        var first = _tip.m_kPanelCommonText;
        Assert.Equal((505, 470, true),
            (first.m_kSprBg.width, first.m_kSprBg.height, first.m_kPanel.Owner.Get<UIScrollArea>()!.Enabled));

        _tip.SetCommonText(new TipTextData { eType = ETipType.ETT_Text, strContent = "Short" }, true);
        var second = _tip.Owner.GetAllBelow<UITipCommonText>()[1];
        Assert.Equal((130, -130), (first.Transform.LocalPosition.Y, second.Transform.LocalPosition.Y));
        Assert.Equal((350, false), (second.m_kSprBg.width, second.m_kPanel.Owner.Get<UIScrollArea>()!.Enabled));
    }

    [Fact]
    public void A_talent_names_its_level_and_what_each_other_brings()
    {
        const int lightFootTwo = 21102;
        var text = SYSInfoSystem.Instance().GetPassiveSkillDesc(lightFootTwo, null);
        Assert.Equal("Light Foot II  Lv.2", text.strTitle);
        Assert.Equal(Enumerable.Range(1, 14).Select(static level => $"Lv.{level}  "),
            text.strContent.Split('\n').Where(static line => line.Contains("Light Foot"))
                .Select(static line => line[line.IndexOf("Lv.", StringComparison.Ordinal)..(line.IndexOf("  ", StringComparison.Ordinal) + 2)]));
    }

    [Fact]
    public void What_is_short_is_told_beside_the_words_about_it()
    {
        var most = CSVResources.Instance().m_kItems.Values.MaxBy(static row => row.sourceIds.Count(static source => source > 0))!;
        _tip.SetItem(most.nType, most.nSubType);
        Manager.ShowMessageUI("Not enough", MessageBoxType.Normal);
        Tick(20, 0.05f);
        var notice = Shape(Scenes.All<UIMessageBoxItem>().Single(static line => line.Owner.ActiveInScene));
        Assert.DoesNotContain(_tip.m_kPanleItem.Owner.GetAllBelow<UILabel>(),
            words => Shape(words) is var shape && shape.Min.Y < notice.Max.Y && notice.Min.Y < shape.Max.Y);

        Bounds Shape(Component part) => ContentBounds.Of(_tip.Transform, part.Transform);
    }

    [Theory]
    [InlineData(701, "Challenges")]
    [InlineData(1, "Campaign", "Recruit")]
    public void An_oath_is_sought_where_its_tokens_are_and_a_general_where_generals_are(int card, params string[] places) =>
        Assert.Equal(places, SYSInfoSystem.Instance().GetResSourceList(ERewardType.RT_Card, card)
            .Select(static source => source.strName).Order());

    [Fact]
    public void What_nobody_can_own_is_told_without_a_count()
    {
        _tip.SetCommonTip(new ResData { eType = ERewardType.RT_None, resIconData = new ResIconData { strName = "Lucky reward" } });
        Assert.Equal(("Lucky reward", ""), (_tip.m_kPanelCommon.m_kName.text, _tip.m_kPanelCommon.m_kLabNum.text));
    }

    [Fact]
    public void A_source_leads_to_its_window()
    {
        _tip.SetItem((int)ERewardType.RT_CardSoul, 0);
        Tick(5);
        Tap("UITipItemChild[0].m_kTextBg");
        Assert.Equal((true, FULLSCREENUI.UI_TUITU), (_tip.IsDestroyed, Manager.GetStackTopUIType()));
    }

    [Theory]
    [InlineData("Buy", 1)]
    [InlineData("Cancel", 0)]
    public void Only_the_buy_button_buys(string button, int times)
    {
        var bought = 0;
        _tip.SetBuyGoodsTip(SYSInfoSystem.Instance().FillResData("3|0|30"), () => bought++, 0);
        Tick(5);
        Assert.Null(UIFinger.Tap(
            _tip.Owner.GetAllBelow<UICommonButton>().Single(other => other.GetButtonLabelDesc() == button).Owner));
        Tick(3);
        Assert.Equal((times, true), (bought, _tip.IsDestroyed));
    }
}
