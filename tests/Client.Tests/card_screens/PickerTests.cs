using Engine;
using Shared;
using Xunit;

namespace Client.Tests.card_screens;

public sealed class PickerTests : CardScreenTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void OneMarkTooManyIsRefusedAndMarksOutliveTheFilter()
    {
        var picker = OpenPicker();
        var all = Cards.GetAllCardGuid();
        picker.SetParams(new CardListGenerator(), ESelectMode.SM_Multi, ESelectSortType.SST_None, 2, "Two at most.",
            [all[1]], false, false);
        Settle();
        Assert.Equal(all, picker.GetCardList());

        // The second click of two quick ones doesn't take the mark away again.
        DoubleClick($"Choice{all[3]}");
        TapAndSettle($"Choice{all[0]}");
        Assert.Contains("Two at most.", Texts());
        Assert.Equal(("Chosen 2/2", Held(all[3]).Name()), (picker.m_kLabCount.text, Shown<UICard>().m_kLabName.text));

        TapAndSettle(nameof(picker.m_kBtnFilter), "Gender2", "FilterConfirm");
        Assert.Equal(all.FindAll(static guid => Held(guid).Gender() == 2), picker.GetCardList());
        TapAndSettle("PickerConfirm");
        Assert.Equal([$"OK {all[1]} {all[3]}"], _heard);
        Assert.False(Manager.IsCardSelectUIOpen());
    }

    [Theory]
    [InlineData("Choice0 PickerConfirm", "OK 0")]
    [InlineData("Choice2 Choice1 PickerConfirm", "OK 1")]
    [InlineData("Choice2 Choice2 PickerConfirm", "OK ")]
    [InlineData("Choice2 PickerCancel", "cancel 2")]
    public void ASingleChoiceIsReportedOnce(string taps, string heard)
    {
        OpenPicker().SetParams(new CardListGenerator(), ESelectMode.SM_Single, ESelectSortType.SST_None, true,
            "Who follows?", false);
        Settle();
        Assert.Contains("Who follows?", Texts());
        TapAndSettle(taps.Split(' '));
        Assert.Equal([heard], _heard);
        Assert.Equal(heard == "OK ", Texts().Contains("Please choose a general first."));
    }

    [Fact]
    public void TheGuidePicksTheFirstGeneralBeforeARowIsDrawn()
    {
        var picker = OpenPicker();
        picker.SetParams(new CardListGenerator(), ESelectMode.SM_Single, ESelectSortType.SST_None, true, null, false);
        picker.GuideBuduiSelect(2);
        picker.GuideBuduiSelect(3);
        picker.GuideBuduiSelect(3);
        Assert.Equal([$"OK {Cards.GetAllCardGuid()[0]}"], _heard);
    }

    [Fact]
    public void AFollowersRowTellsWhatHeWouldAdd()
    {
        var picker = OpenPicker();
        var (commander, partner) = (Cards.GetCardByCSVID(Emperor), Cards.GetCardByCSVID(216));
        picker.SetCommonderId(new UICardSelect.UICardData { commonderid = commander, eType = ECardAbility.CA_Wuli });
        picker.SetParams(CardChoices.Where((guid, _) => guid == partner), ESelectMode.SM_Single, ESelectSortType.SST_None,
            false, null, false);
        Settle();
        Cards.GetCardAbility(partner, null, ECardAbility.CA_Wuli, out var added, null, commander);
        Assert.Equal($"[7fe08a]Force +{added}[-]  The Ember Court", Shown<UICardSelectItem>().m_kLabNote.text);
    }

    [Fact]
    public void TheDrillsPickerStaysOpenUntilSomebodyIsChosen()
    {
        var picker = Manager.ShowSimpleSelectCardUI(null)!.Get<UISimpleCardSelect>()!;
        picker.m_eventOnCardSelect += ids => _heard.Add(string.Join(' ', ids));
        picker.SetParams([HuoLie, Emperor], ESelectMode.SM_Single, ESimpleCardSelectTargetType.Zhujiang, true,
            "Who leads?", false);
        Settle();
        Assert.Equal([0, HuoLie, Emperor], Offered());

        // A general who is chosen stays chosen when the order changes.
        TapAndSettle($"Choice{HuoLie}", "m_kSelectSortType", "m_kSortType[0]");
        Assert.Equal([0, Emperor, HuoLie], Offered());
        Assert.Equal([2], picker.m_kUIScrollView.GetSelected());
        TapAndSettle($"Choice{HuoLie}");
        Assert.Equal("Quality", picker.m_kSelectSortTypeLbl.text);
        Assert.Null(Manager.ShowSimpleSelectCardUI(null));

        var row = Scenes.Find($"Choice{HuoLie}")!.Get<UISimpleCardSelectItem>()!;
        row.Show(new YanwuCardInfo(HuoLie, 100, 80, 120, 60, 0),
            ESimpleCardSelectTargetType.Zhujiang);
        Assert.Equal("Power +[ffd700]600[-]", row.m_kZhanli.text);

        TapAndSettle(nameof(picker.m_kBtnOk), $"Choice{Emperor}", $"Choice{HuoLie}");
        Assert.EndsWith("Huo Lie", Shown<UICard>().m_kLabName.text, StringComparison.Ordinal);
        picker.OnBtnOK(null);
        picker.OnBtnOK(null);
        Assert.True(Manager.IsCardSelectUIOpen());
        Settle();
        Assert.Equal([$"{HuoLie}"], _heard);
        Assert.False(Manager.IsCardSelectUIOpen());
    }

    private static int[] Offered() =>
    [
        .. Scenes.All<UISimpleCardSelectItem>().Where(static row => row.Owner.ActiveInScene)
            .OrderByDescending(static row => row.Transform.Position.Y)
            .Select(static row => ((SimpleCardSelectItemInfo)row.Data!).GUID),
    ];

    private UICardSelect OpenPicker()
    {
        Play("demo");
        var picker = Manager.ShowSelectCardUI()!.Get<UICardSelect>()!;
        picker.m_eventOnCardSelect += guids => _heard.Add("OK " + string.Join(' ', guids));
        picker.m_eventOnCardSelectCancel += guids => _heard.Add("cancel " + string.Join(' ', guids));
        return picker;
    }
}
