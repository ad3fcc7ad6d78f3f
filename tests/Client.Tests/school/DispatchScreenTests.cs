using Client.Tests.card_screens;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.school;

/// <summary>Ten of the demo's generals are out on the four maps, and four have met something.</summary>
public sealed class DispatchScreenTests : CardScreenTest
{
    private static SysDispatch Roads => SysDispatch.Instance();

    private UIDispatch OpenMaps(string account = "demo")
    {
        Play(account);
        Manager.ShowUI(FULLSCREENUI.UI_Dispatch, 0, 0);
        Settle();
        Tick(20, 0.2f);
        return Window<UIDispatch>(FULLSCREENUI.UI_Dispatch);
    }

    [Fact]
    public void TheMapsShowWhoIsThereAndLetTheFittingOnesBeSent()
    {
        var window = OpenMaps();
        Assert.Equal("Along the Ferry Road", window.m_kLabMapName.text);
        Assert.Equal(Out(1), Walkers());
        TapAndSettle("UIDispatch.m_kBtnRight");
        Assert.Equal(("Beyond the Reed Sea", 2), (window.m_kLabMapName.text, window.GetCurMapId()));
        Assert.Equal(Out(2), Walkers());

        TapAndSettle("m_kBtnSelect");
        Assert.Equal("Chosen 0/10", window.m_kSelectCardPanel.m_kLabCardNum.text);
        TapAndSettle("m_kConfirm");
        Assert.Contains("No general chosen.", Texts());
        var chosen = Shown<UIDispatchSelectCard>().Owner.GetAllBelow<UIPlayerCard>()[0].GetGuid();
        Assert.Null(UIFinger.Tap(Shown<UIDispatchSelectCard>().Owner.GetAllBelow<UIPlayerCard>()[0].Owner));
        Settle();
        Assert.Equal("Chosen 1/10", window.m_kSelectCardPanel.m_kLabCardNum.text);
        TapAndSettle("m_kConfirm");
        Agree();
        Assert.Equal(11, Roads.GetAccreditCardNum());
        Assert.Contains(Roads.GetAccreditCardInfo()!.AccreditCards!, card => card.card_guid == chosen && card.map_id == 2);
    }

    [Fact]
    public void NamesOfTwoWhoStandTogetherDontLieOnEachOther()
    {
        OpenMaps();
        var together = Scenes.All<DispatchNPCAI>().Where(static walker => walker.Owner.ActiveInScene)
            .GroupBy(static walker => walker.Transform.Parent).First(static map => map.Count() > 1).Take(2).ToList();
        together[1].Transform.LocalPosition = together[0].Transform.LocalPosition;
        Tick(1);
        Assert.True(MathF.Abs(together[0].m_kLabName.Transform.Position.Y - together[1].m_kLabName.Transform.Position.Y) > 0);
    }

    [Fact]
    public void WhoStandsNearerIsDrawnOverTheOthersAndBelowTheButtons()
    {
        var window = OpenMaps();
        var walkers = Scenes.All<DispatchNPCAI>().Where(static walker => walker.Owner.ActiveInScene)
            .GroupBy(static walker => walker.Transform.Parent).First(static map => map.Count() > 1).ToList();
        var buttons = Widgets.UIDrawPanel.Find(window.m_kBtnRecord.Transform, false);
        for (var round = 0; round < 2; round++)
        {
            // The other way round the second time.
            walkers.Reverse();
            for (var i = 0; i < walkers.Count; i++)
            {
                walkers[i].Transform.LocalPosition = walkers[i].Transform.LocalPosition with { Y = -20 * i };
            }

            Tick(1);
            var drawn = walkers.Select(static walker => walker.Owner.Get<Widgets.UIDrawPanel>()).Append(buttons).ToList();
            Assert.Equal(drawn, Widgets.UIDrawPanel.All.Where(drawn.Contains));
        }
    }

    [Fact]
    public void WhoWasOutOfSightStillChangesHisMind()
    {
        OpenMaps();
        TapAndSettle("UIDispatch.m_kBtnRight", "UIDispatch.m_kBtnLeft");
        var walker = Scenes.All<DispatchNPCAI>().First(static walker =>
            walker.Owner.ActiveInScene && !walker.kItemEventPos.Owner.Active);
        var figure = walker.m_kNpc!.Transform;
        HashSet<float> turns = [];
        for (var second = 0; second < 180; second++)
        {
            Tick(5, 0.2f);
            turns.Add(figure.LocalRotation.W);
        }

        Assert.Equal(2, turns.Count);
    }

    [Fact]
    public void WhoHasMetNothingGoesOnFromWhereHeIsWhenTheListComesAgain()
    {
        OpenMaps();
        var walker = Scenes.All<DispatchNPCAI>().First(static walker =>
            walker.Owner.ActiveInScene && !walker.kItemEventPos.Owner.Active);
        var place = walker.Transform.LocalPosition = walker.Transform.LocalPosition with { X = -300, Y = 100 };
        Roads.OnReqAccreditCard();
        Settle();
        Assert.InRange((walker.Transform.LocalPosition - place).Length(), 0, 100);
    }

    [Fact]
    public void WhenTheLastComesHomeTheMapsAreEmpty()
    {
        var window = OpenMaps();
        TapAndSettle("m_kEvent");
        Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO, new SCAccreditCardInfo());
        Settle();
        Assert.Empty(Walkers());
        Assert.False(window.m_kEvent.Active);
        Assert.True(window.m_kEventPanel.m_kObjNone.ActiveInScene);
        Assert.Empty(window.m_kEventPanel.Owner.GetAllBelow<UIDispatchEventListItem>(false));
    }

    [Fact]
    public void ChestsCanBeOpenedAfterTheLastAnswerAndAFullDaySaysSo()
    {
        var window = OpenMaps();
        var first = CSVPhaseReward.Instance().m_kItems.Values
            .Where(static row => row.nType == (int)ERewardBoxType.ERB_DISPATCH).Min(static row => row.nLimit);
        foreach (var (answered, opened, leadsThere) in new[] { (first - 1, 0, false), (first, 0, true), (first, first, false) })
        {
            Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO,
                new SCAccreditCardInfo { event_count = (uint)answered, reward_counts = [(uint)opened] });
            Settle();
            Assert.Equal((leadsThere, leadsThere), (window.m_kEvent.Active, Roads.HasNews));
            Assert.Equal((false, true), (window.m_kDayOver.Active, Roads.CanSend));
        }

        Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO, new SCAccreditCardInfo { event_count = SysDispatch.Max_Event_Count });
        Settle();
        Assert.Equal((true, false), (window.m_kDayOver.Active, Roads.CanSend));
    }

    [Fact]
    public void AClosedMapTellsItsOwnLimitAndItsTuneEndsWithTheWindow()
    {
        var window = OpenMaps("early");
        foreach (var limit in Roads.GetZhanliLimitList().Skip(1))
        {
            TapAndSettle("UIDispatch.m_kBtnRight");
            Assert.Contains($"{limit:N0}", window.m_kLabMapZhanliLimit.text, StringComparison.Ordinal);
        }

        Assert.True(window.m_kNotOpen.Active);

        Manager.CloseUI(FULLSCREENUI.UI_Dispatch);
        Tick(1);
        Assert.False(AudioPlayer.IsPlaying(AUDIO_TYPE.AT_UI_BGM));
    }

    [Fact]
    public void NobodyElseCanBeSentWhenAllPlacesAreTaken()
    {
        var window = OpenMaps();
        SCAccreditCardInfo With(int count) =>
            new()
            {
                AccreditCards = [.. Enumerable.Range(1, count)
                    .Select(static guid => new AccreditCardNode { map_id = 1, card_guid = (uint)guid, card_id = 101 })],
            };

        // With nineteen out the buttons were about to come back; the twentieth prevents it.
        Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO, With(19));
        Tick(2, 0.2f);
        Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO, With(20));
        Tick(20, 0.2f);
        Assert.False(window.m_kBtnObj.Active);

        Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO, With(19));
        Tick(20, 0.2f);
        Assert.True(window.m_kBtnObj.Active);
    }

    [Fact]
    public void AnEventIsReadAnsweredAndRecorded()
    {
        OpenMaps();
        TapAndSettle("m_kEvent");
        var met = Roads.GetAccreditCardInfo()!.AccreditCards!.First(static card => card.event_id != 0);
        var rows = Shown<UIDispatchEventList>().Owner.GetAllBelow<UIDispatchEventListItem>()
            .Where(static row => row.Owner.ActiveInScene).ToList();
        Assert.Equal(CSVEvent.Instance().GetItem((int)met.event_id)!.name, rows[0].m_kEventName.text);
        Assert.Null(UIFinger.Tap(rows[0].m_kBtnEvent));
        Settle();

        var window = Window<UIEvent>(FULLSCREENUI.UI_Event);
        Assert.Equal((int)met.card_guid, window.GetDispatchGuid());
        for (var tap = 0; tap < 30 && Front() is { } thing; tap++)
        {
            UIFinger.Tap(thing);
            Tick(40, 0.05f);
        }

        Assert.Null(Front());
        Assert.DoesNotContain(Roads.GetAccreditCardInfo()!.AccreditCards!, card => card.card_guid == met.card_guid);
        Assert.Equal(1, Roads.GetFinishEventNum());
        TapAndSettle("m_kBtnRecord");
        Assert.Contains(CSVEvent.Instance().GetItem((int)Roads.GetDispatchEventRecord()!.events![0])!.name, Texts());
    }

    [Fact]
    public void WhoHasNoEventAnyMoreOpensNone()
    {
        OpenMaps();
        var met = Roads.GetAccreditCardInfo()!.AccreditCards!.First(static card => card is { event_id: not 0, map_id: 1 });
        SCAccreditCardInfo With(uint happened) => new()
        {
            AccreditCards = [new AccreditCardNode { map_id = 1, card_guid = met.card_guid, card_id = met.card_id, event_id = happened }],
        };

        Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO, With(met.event_id));
        Settle();
        var walker = Scenes.All<DispatchNPCAI>().Single(static walker => walker.Owner.ActiveInScene);

        // He looks up from his event and down again.
        Assert.True(Within(30, () => Opens(walker)));
        Manager.CloseUI(FULLSCREENUI.UI_Event);
        Receive(ProtocolType.SC_ACCREDIT_CARDS_INFO, With(0));
        Tick(2, 0.02f);
        Assert.False(Opens(walker));

        static bool Opens(DispatchNPCAI walker)
        {
            UITouchCamera.Deliver(walker.kItemEventPos.Owner, "OnClick");
            return Manager.IsUIOpen(FULLSCREENUI.UI_Event, true);
        }
    }

    [Fact]
    public void QuickEventsAreToldTogether()
    {
        OpenMaps();
        Command("meet");
        TapAndSettle("m_kEvent", "m_kBtnAutoEvent");
        Agree();
        Tick(100, 0.02f);
        Assert.Contains(Texts(), static text => text.StartsWith("Events answered: ", StringComparison.Ordinal));
    }

    /// <summary>What an event waits for: a reward to be taken, a choice, or a page to be turned.</summary>
    private static SceneObject? Front() =>
        Scenes.All<UIRewardBox>().FirstOrDefault(static box => box.Owner.ActiveInScene)?.m_kBtnClose
        ?? Scenes.All<UIAdventureEventChooseItem>().FirstOrDefault(static item => item.Owner.ActiveInScene)?.Owner
        ?? Scenes.All<EventPage>().FirstOrDefault(static page => page.Owner.ActiveInScene)?.Owner;

    private static IEnumerable<string> Out(int map) => Roads.GetAccreditCardInfo()!.AccreditCards!
        .Where(card => card.map_id == map).Select(static card => CSVCard.Instance().GetItem((int)card.card_id)!.strName).Order();

    private static IEnumerable<string> Walkers() =>
        Scenes.All<DispatchNPCAI>().Where(static walker => walker.Owner.ActiveInScene)
            .Select(static walker => walker.m_kLabName.text).Order();
}
