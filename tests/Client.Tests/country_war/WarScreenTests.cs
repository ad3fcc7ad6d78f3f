using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.country_war;

public sealed class WarScreenTests : WarMapTest
{
    private const int StillFighting = 3;

    [Fact]
    public void APlateWearsItsCountrysColourAndLeavesItsPlaceToAPanel()
    {
        var map = OpenMap();
        Tick(20);
        Assert.All(map.m_CityCloneDic.Values, static plate => Assert.Equal(
            WarUI.ColourOf(War.GetFaction(plate.getCityFaction())!.nColor), plate.m_kSummaryColour.color));
        var shown = map.m_CityCloneDic.Values.First(static plate => plate.Owner.ActiveInScene);

        var panel = new SceneObject("Panel", shown.Transform.Parent) { Layer = shown.Owner.Layer }.Add<UISprite>();
        panel.SetSize(500, 300);
        panel.Transform.Position = shown.m_kSummaryPanel.Transform.Position;
        panel.Owner.Add<UICover>();
        Tick(20);
        Assert.False(shown.Owner.ActiveInScene);
        Scenes.Destroy(panel.Owner);
        Tick(20);
        Assert.True(shown.Owner.ActiveInScene);
    }

    [Fact]
    public void WhatIsToldInPassingLeavesAnOpenCardAlone()
    {
        var map = OpenMap();
        var card = map.m_CityCloneDic[Foreign];
        Tap($"Label{Foreign}");
        Tap(nameof(card.m_kBtnFight));
        map.OnWarningInfo([Home, 0, War.getMyselfFaction()]);
        Assert.True(Within(5, () => map.m_kWarningPanel.ActiveInScene));
        Tick();

        // A refusal, for want of an engine, and the news of a city that is lost.
        var refusal = Scenes.All<UIMessageBoxItem>().First(static line => line.Owner.ActiveInScene);
        var foot = Shape(card.m_kParticularPanel).Min.Y;
        Assert.All([refusal.Owner, map.m_kWarningPanel], told => Assert.True(Shape(told).Max.Y < foot));

        Assert.True(UIBackKey.TapFront());
        Tick(2);
        Assert.All([refusal.Owner, map.m_kWarningPanel], told => Assert.True(Shape(told).Min.Y > foot));

        Bounds Shape(SceneObject part) => ContentBounds.Of(map.m_kRoot!.Transform, part.Transform);
    }

    [Fact]
    public void ANoticePassesBelowTheSupplies()
    {
        var supplies = OpenMap().m_kMyInfoPanel.Get<UICupCountryMyInfo>()!.m_kResoure;
        Game.m_eCurScene = ELevel.LVL_CupCountry;
        Manager.ShowNoticeUI("The ferry rests at noon.", 0);
        Tick();
        var bar = Scenes.All<UINotice>().Single().m_kPanel;
        Assert.True(bar.CornersInWorld.Max(static corner => corner.Y)
            < supplies.SelectMany(static label => label.CornersInWorld).Min(static corner => corner.Y));
    }

    [Fact]
    public void ACityThatIsLostWhileAnOfficerMarksOthersIsNotTakenForHisChoice()
    {
        var card = OpenMap().m_CityCloneDic[Home];
        Tap($"Label{Home}");
        MessageHelper.Broadcast(MessageName.MN_CC_OfficerTagType, ECCOfficerTagType.ECCTT_ATTACK);
        var city = War.findCityByCityID(Home)!;
        city.faction = War.findCityByCityID(Foreign)!.faction;
        card.RefreshUI(city);
        Tick(2);
        Assert.Equal((false, true), (card.m_kMyFunctionBtnsPanel.Active, card.m_kEnemyBtnsPanel.Active));
        Assert.DoesNotContain(Scenes.All<UIMessageBoxItem>(), static line => line.Owner.ActiveInScene);
    }

    [Fact]
    public void ACityThatIsTakenWhileAnOfficerMarksOthersIsNoLongerPointedAt()
    {
        var map = OpenMap();
        War.SendCountryInfoQuery();
        Settle();
        MessageHelper.Broadcast(MessageName.MN_CC_OfficerTagType, ECCOfficerTagType.ECCTT_ATTACK);
        var before = PointedAt();
        Assert.NotEmpty(before);
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(ProtocolType.CC_SYNC_CITY),
            new CCCity { csvID = before[0], faction = War.getMyselfFaction() });
        Assert.DoesNotContain(before[0], PointedAt());

        // Now those beside it can be attacked.
        Assert.NotEmpty(PointedAt().Except(before));

        Command("fall");
        Settle();
        Assert.Equal((0, ECCOfficerTagType.ECCTT_NONE), (PointedAt().Count, map.m_eCCTagType));

        // He stands in no city any more.
        Assert.DoesNotContain(map.m_CityCloneDic.Values, static mark => mark.m_kImInCity.Active);

        List<int> PointedAt() =>
            [.. map.m_CityCloneDic.Where(static mark => mark.Value.m_kSetTagReminderRoot.Active).Select(static mark => mark.Key)];
    }

    [Fact]
    public void ACityThatCannotBeMarkedKeepsItsLabelAndTheBackKeyEndsTheMarking()
    {
        var map = OpenMap();
        var city = map.m_CityCloneDic[Home];
        MessageHelper.Broadcast(MessageName.MN_CC_OfficerTagType, ECCOfficerTagType.ECCTT_ATTACK);
        Tap($"Label{Home}");
        Assert.Equal((true, false), (city.m_kSummaryPanel.Active, city.m_kParticularPanel.Active));
        Assert.True(UIBackKey.TapFront());
        Tick(2);
        Assert.Equal(ECCOfficerTagType.ECCTT_NONE, map.m_eCCTagType);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATeamOnItsWayObeysTheSwitchOfTheEffects(bool isOn)
    {
        CheckoutContent.Extend(static (_, kind) => kind == typeof(SoundClip) ? new SoundClip(default, 1000) : null);
        var map = OpenMap();
        ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.Effect_SoundValue, isOn);
        map.addDefeatRobberModel(Home);
        var men = map.m_teamModels[0]!.m_kTeamModels;
        Assert.Equal(isOn, men[0].Get<SoundSource>()!.IsPlaying);
    }

    [Fact]
    public void ACardMakesRoomForTheEngines()
    {
        var map = OpenMap();
        Tick(20);
        var card = map.m_CityCloneDic.Values.Where(static plate => plate.Owner.ActiveInScene)
            .MinBy(static plate => plate.Transform.Position.X)!;
        var engines = Scenes.All<UICupCountryMyInfo>().Single();
        Tap($"Label{card.m_cityID}");
        Tap(nameof(engines.m_kBtnShrink));
        Tick(20);
        Assert.True(Shape(card.m_kParticularPanel).Min.X > Shape(engines.m_kMyInfoPanel).Max.X);

        Bounds Shape(SceneObject part) => ContentBounds.Of(map.m_kRoot!.Transform, part.Transform);
    }

    [Fact]
    public void APlayerBuildsAnEngineAndLeadsATeamAgainstTheNextCity()
    {
        var map = OpenMap();
        var me = map.m_kMyInfoPanel.Get<UICupCountryMyInfo>()!;
        var iron = War.getMyselfInfo()!.resource![0];
        Assert.Equal((0, $"{iron:N0}/9,000"), (me.m_selectCreateQiXieNum, me.m_kResoure[0].text.Split('\n')[0]));

        Tap(nameof(me.m_kBtnShrink));
        Settle();
        Tap(nameof(me.m_kBtnCreateQiXie));
        Assert.Contains("Spend 100 iron, 400 wood, 200 grain to build a Ladder?\nIt lets soldiers climb the wall.", Asked());
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Assert.Equal([true, false, false], me.m_kGotLabel.Select(static label => label.Active));
        Assert.Equal((1, $"{iron - 100:N0}/9,000"), (me.m_selectCreateQiXieNum, me.m_kResoure[0].text.Split('\n')[0]));

        Tap($"Label{Foreign}");
        var city = map.m_CityCloneDic[Foreign];
        Assert.Equal(("Cloudferry (Season merit +0.1)", "Garrison:  ? ? "),
            (city.m_kLbParticularCityName.text, city.m_kLbParticularZhuShouJun.text));
        Assert.Equal((true, false), (city.m_kEnemyBtnsPanel.Active, city.m_kMyFunctionBtnsPanel.Active));

        // The back key closes the city first, and only then asks to leave the war.
        Assert.True(UIBackKey.TapFront());
        Settle();
        Assert.False(city.m_kParticularPanel.Active);
        Assert.DoesNotContain(Scenes.All<UIMessageBoxConfirm>(), static box => box.Owner.ActiveInScene);
        Tap($"Label{Foreign}");

        Tap(nameof(city.m_kBtnFight));
        Tap(nameof(UICupCountryTeamList.m_kBtnCreat));

        // Whoever comes has as many men as the leader can have, unless he asks for fewer.
        Assert.Contains($"{War.GetMaxBingli():N0}", Texts());
        Tap(nameof(UICupCountryTeamList.m_kBtnDel));
        Assert.Contains($"{War.GetMaxBingli() - 1000:N0}", Texts());
        Tap(nameof(UICupCountryTeamList.m_kBtnAdd));
        Tap(nameof(UICupCountryTeamList.m_kBtnConfirm));
        Settle();
        var rows = Scenes.All<UICupCountryMemberListItem>().Where(static row => row.Owner.ActiveInScene).ToList();
        Assert.Equal(("Demo", "Ladder", true),
            (rows[0].m_kLabName.text, rows[0].m_kLabBtnQiXie.text, rows[0].m_kIconLeader.Active));
        Assert.Equal((Home, Foreign, War.getMyselfInfo()!.bingli),
            War.findSelfTeam() is { } team ? (team.fromCity, team.tarCity, team.joinBingliMin) : default);

        const string closeMembers = $"{nameof(UICupCountryMemberList)}.{nameof(UICupCountryMemberList.m_kBtnClose)}";

        // Whoever has promised to march stays, and still sees when.
        Tap(closeMembers);
        Settle();
        var waiting = map.m_kPreparation;
        Assert.Equal(("Attack on Cloudferry", "Demo", "Ladder"),
            (waiting.m_kTitle.text, waiting.m_kMyName.text, waiting.m_kMyEquipStr.text));
        Assert.Matches("^00:[0-2][0-9]$", waiting.m_kRemainingTime.text);

        // Whoever joins meanwhile is seen at once, and whoever is sent away no more.
        Tick(5);
        Assert.Equal(War.findSelfTeam()!.players!.Count - 1, Mates().Count);
        Assert.NotEmpty(Mates());
        var gone = War.findSelfTeam()!.players![^1].playerID;
        War.OnReqKickMember(gone);
        Settle();
        Assert.DoesNotContain(gone, Mates());
        Tap(nameof(waiting.m_kBtnModifyQixie));
        Assert.Equal([true, false, false], waiting.m_kOwnPanel.Select(static mark => mark.Active));
        Tap(nameof(waiting.m_kSelectQixie1));
        GameLoop.Input.KeyDown(Key.Escape);
        GameLoop.Input.KeyUp(Key.Escape);
        Settle();
        Assert.False(waiting.Owner.Active);
        Tap($"Label{Home}");
        Tap(nameof(city.m_kBtnZhuCheng));
        Assert.Contains("Your army is with its team until the attack is over.", Texts());

        // While the list of all members is open, nobody moves to another row, so that a tap meets the right member.
        Tap(nameof(map.m_kObjWaitingTime));
        var seats = Seats();
        var second = seats.Keys.ElementAt(1);
        War.OnReqKickMember(War.findSelfTeam()!.players!.Find(member => member.strName == second)!.playerID);
        Settle();
        seats.Remove(second);
        Assert.Equal(seats, Seats().Where(seat => seats.ContainsKey(seat.Key)).ToDictionary());

        // A panel that made room for a city while it was closing stays open the next time.
        Tap(closeMembers);
        Tap($"{nameof(UICupCountryFight)}.{nameof(waiting.m_kBtnClose)}");
        Tap($"Label{Home}");
        Assert.False(waiting.Owner.Active);
        Tap(nameof(map.m_kObjWaitingTime));
        Tap(closeMembers);
        Settle();
        Assert.True(waiting.Owner.Active && waiting.m_kTitle.ShownAlpha > 0);
        Tap(nameof(map.m_kObjWaitingTime));

        // A team that is no more has nothing left to show.
        Tap(closeMembers);
        Assert.True(waiting.m_kTitle.ShownAlpha > 0);
        War.OnReqQuitTeam(War.getMyselfPlayerID());
        Settle();
        Assert.Equal((null, false), (War.findSelfTeam(), waiting.Owner.Active));

        static Dictionary<string, float> Seats() => Scenes.All<UICupCountryMemberListItem>()
            .Where(static row => row.Owner.ActiveInScene)
            .OrderByDescending(static row => row.Transform.LocalPosition.Y)
            .ToDictionary(static row => row.m_kLabName.text, static row => row.Transform.LocalPosition.Y);

        List<int> Mates() => [.. waiting.Owner.GetAllBelow<UICupCountryTeammateItem>()
            .Where(static row => row.Owner.ActiveInScene)
            .Select(static row => ((UITeammateItemData)row.Data!).teammate!.playerID)];
    }

    [Fact]
    public void WhatALeaderIsAskedAboutHisTeamEndsWhenItLeaves()
    {
        var map = OpenMap();
        Tap(nameof(UICupCountryMyInfo.m_kBtnShrink));
        Settle();
        Tap(nameof(UICupCountryMyInfo.m_kBtnCreateQiXie));
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Tap($"Label{Foreign}");
        Tap(nameof(UICupCountryCityItem.m_kBtnFight));
        Tap(nameof(UICupCountryTeamList.m_kBtnCreat));
        Tap(nameof(UICupCountryTeamList.m_kBtnConfirm));
        Settle();
        Tap(nameof(UICupCountryMemberList.m_kBtnSelectBuff));
        Tap($"{nameof(UICupCountryMemberList.m_kListBuffItem)}[1]");
        Assert.True(Manager.IsConfirmAskUIOpen());
        Assert.True(Within(40, static () => !Manager.IsConfirmAskUIOpen()));
        Assert.Equal(0ul, WarUI.Until(War.findSelfTeam()!.goTime));
    }

    [Fact]
    public void AGuildsMasterPlantsAFlagOnACity()
    {
        var map = OpenMap();
        Tap($"Label{Foreign}");
        var (flags, time, city) = (map.m_kPanelCityFlags, map.m_kPanelSetTime, map.m_CityCloneDic[Foreign]);
        Assert.Equal(("Guild flags: 0", false), (city.m_kLabFlags.text, city.m_kFlagTag.Active));
        Tap(nameof(city.m_kBtnFlags));
        Assert.DoesNotContain(flags.m_kItemList, static row => row.Owner.Active);
        Tap($"{nameof(UICupCountryNotice)}.{nameof(flags.m_kBtnConfirm)}");
        Settle();
        Assert.False(flags.Owner.Active);
        Assert.StartsWith("Set a time for the flag of Cloudferry. It is ", time.m_kLabDesc.text);
        Assert.Equal((24, 60), (time.m_kGridL.Owner.GetAllBelow<UICupCountryTimeLabel>().Length,
            time.m_kGridR.Owner.GetAllBelow<UICupCountryTimeLabel>().Length));

        WarUI.SpringOf(time.m_kGridL).Scroll(7 * time.m_kGridL.cellHeight);
        WarUI.SpringOf(time.m_kGridR).Scroll(0);
        Tick();
        Assert.Equal((7, 0), (time.m_nHour, time.m_nMin));
        Assert.Equal(["07"], time.m_kGridL.Owner.GetAllBelow<UICupCountryTimeLabel>()
            .Where(static entry => entry.m_kLabel.color != Color.White).Select(static entry => entry.m_kLabel.text));

        Tap(nameof(time.m_kBtnOk));
        Settle();
        var guild = SYSGuild.Instance().Own!.name!;
        Assert.Equal(("Guild flags: 1", $"{guild} 07:00", true),
            (city.m_kLabFlags.text, city.m_kLabFlagTag.text, city.m_kFlagTag.Active));
        map.OnShowCityFlagDetail(Foreign);
        Assert.Equal([(guild, "07:00", "Demo")], flags.m_kItemList.Where(static row => row.Owner.Active)
            .Select(static row => (row.m_kLabGuildName.text, row.m_kLabTime.text, row.m_kLabName.text)));
    }

    [Fact]
    public void TheMapTellsOfLostCitiesAndLetsRaidersGoAgain()
    {
        const int Gate = 4, Palace = 1, Other = 2;
        var map = OpenMap();
        Assert.Equal([Gate], War.SearchPath(Palace, Gate)!);
        MessageHelper.Broadcast(MessageName.MN_CC_CityBuff,
            new GameEvent { intparam = [Gate, (int)ECupCountryCityBuff.ECCCB_Define, 100] });
        var reinforcement = map.m_CityCloneDic[Gate].m_kTexBuffBg.Owner;
        Assert.True(reinforcement.Active);

        // What others do to each other takes its time, but isn't told.
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(ProtocolType.CC_SYNC_CITY),
            new CCCity { csvID = Foreign, faction = Other });
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(ProtocolType.CC_SYNC_CITY),
            new CCCity { csvID = Gate, faction = Other });
        Assert.Null(War.SearchPath(Palace, Gate));
        Assert.False(reinforcement.Active);
        Tick(16);
        Assert.False(map.m_kWarningPanel.Active);
        Tick(16);
        Assert.Equal((true, "Bellows Gate"), (map.m_kWarningPanel.Active, War.GetCityName(Gate)));
        Assert.Contains("Bellows Gate", map.m_kWarningLabel.text);
        Tick(16);
        Assert.False(map.m_kWarningPanel.Active);

        // A player who fights robbers meanwhile isn't taken for a raider for good.
        var now = (int)War.GetCCServerTime();
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(ProtocolType.CC_RAO_XI_GO),
            new CCRaoxiInfo
            {
                fromCity = Home,
                tarCity = Foreign,
                goTime = now,
                reachTime = (uint)now + 20,
                creatorID = War.getMyselfPlayerID(),
            });
        Tick(2);
        Assert.True(map.GetMyHarassingTeamFlag());
        map.addDefeatRobberModel(Home);
        Assert.False(map.GetMyHarassingTeamFlag());
    }

    [Fact]
    public void ACampCountsOnToTheAttacksEndThoughItHeardOfItAMomentEarly()
    {
        var camp = OpenMap().m_RobberUIDic[Home];
        camp.Owner.SetActive(true);
        var sets = (int)War.GetCCServerTime() + 2;
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(ProtocolType.CC_SYNC_CITY), new CCCity
        {
            csvID = Home,
            faction = War.getMyselfFaction(),
            shanzei = 10,
            gatherEndTime = sets,
            szAttackEndTime = sets + 30,
        });
        Tick(1);
        Assert.StartsWith(ConstString.Lan("UI_CupCountry_Text03"), camp.m_kLabState.text, StringComparison.Ordinal);
        Tick(40);
        Assert.StartsWith(ConstString.Lan("UI_CupCountry_Text21"), camp.m_kLabState.text, StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(ProtocolType.CC_ATTACK_SZ, new[] { 1, 250, 12, 40 })]
    [InlineData(ProtocolType.CC_SHANZEI_ASSIST, new[] { 2, -250, 0, 40 })]
    public void TheAnswersAboutRobbersPlaceTheirValuesDifferently(ProtocolType request, int[] told)
    {
        Enter("war");
        List<int[]?> heard = [];
        Game.Listen<int[]?>(MessageName.MN_CC_RobberRewards, heard.Add);
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(request),
            new GameEvent { intparam = [0, 100, 350, 12, 40, 0, 0] });
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(request),
            new GameEvent { intparam = [0, 100, 350, 12, 40, 0] });
        Assert.Equal([told, null], heard);
    }

    [Fact]
    public void IncomeStopsAtTheLimitAndWhatIsAboveItStays()
    {
        Enter("war");
        War.m_MyInfo!.resource = [90, 120, 10];
        Receive(SYSCupCountrySystem.getServerToClientProtocolType(ProtocolType.CC_PERIOD_ADD_RES),
            new GameEvent { intparam = [War.getMyselfFaction(), 20, 5, 5], uintparam = [100, 100, 100] });
        Assert.Equal([100, 120, 15], War.m_MyInfo.resource);
    }

    [Fact]
    public void WhatSomebodyGetsBackIsSeenBeforeTheWordThatHisRobbersHaveGone()
    {
        var map = OpenMap();
        map.showNationDeadPrefab("Scattered", 0);
        var box = SYSInfoSystem.Instance()
            .ShowRewardBoxInfo([new ResData { eType = ERewardType.RT_Money, nCount = 30 }], "", false, false)!;
        Tick(2);
        var word = Scenes.All<UICupCountryDieOut>().Single();
        Assert.InRange(Manager.GetDepth(word.Owner), Manager.GetDepth(map.Owner) + 1, Manager.GetDepth(box.Owner) - 1);
    }

    [Fact]
    public void WhoHasBookedRobbersPaysForOthersWithTheMoneyThatHeGetsBack()
    {
        var map = OpenMap();
        Command("fall");
        War.SendShanZeiJoinBook(2);
        Command($"robbers {Foreign}");
        Settle();
        Assert.True(UIBackKey.TapFront());
        map.OnRobberSelect(Foreign);
        Settle();
        Tap(nameof(UICupCountryRobberItem.m_kBtnAction));
        Settle();
        Assert.Contains($"Spend {War.GetCupCountryConf()!.nJoinShanzeiCost} diamonds to join the robbers?", Asked());
    }

    [Fact]
    public void TheChronicleCountsTheCitiesOfEachCountryAlsoOfAFallenOne()
    {
        OpenMap();
        Command("fall");
        var replay = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_CupCountry_Report_Prefab", true, false)!
            .GetBelow<UISituationReplay>()!;
        Settle();

        Assert.Equal(Enumerable.Range(1, CountryWarRules.LastCountry).Select(static country => $"{War.findCityByFactionID(country).Count}"),
            replay.m_kLabNationCount.Take(CountryWarRules.LastCountry).Select(static label => label.text));
        Assert.Equal("0", replay.m_kLabNationCount[War.getMyselfFaction() - 1].text);
    }

    [Fact]
    public void APlayerStandsForKingAndVotes()
    {
        Enter("election");
        var screen = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_CupCountry_Ready", true, false)!.Get<UICupCountryReady>()!;
        screen.Init();
        Settle();
        Assert.Equal(("Stand for king", "Vote"), (screen.m_kLabElect.text, screen.m_kLabVote.text));

        Tap(nameof(screen.m_kBtnElect));
        Scenes.All<UICupCountryElectKing>().Single().m_kLabElectDeclare.value = "Grain";
        Tap(nameof(UICupCountryElectKing.m_kBtnAdd));
        Tap(nameof(UICupCountryElectKing.m_kBtnElectConform));
        Tap(nameof(screen.m_kBtnVote));
        Settle();
        var candidates = Scenes.All<UICupCountryVoteCandidateItem>().Where(static row => row.Owner.ActiveInScene).ToList();
        Assert.Contains(("Demo", "Deposit: 200", "Grain"),
            candidates.Select(static row => (row.m_kLabName.text, row.m_kLabDeposit.text, row.m_kLabDeclare.text)));
        Assert.Equal("Standing", screen.m_kLabElect.text);

        var place = candidates.FindIndex(static row => row.m_kLabName.text != "Demo");
        var favourite = candidates[place].m_kLabName.text;
        Tap($"{nameof(UICupCountryVoteCandidateItem)}[{place}].{nameof(UICupCountryVoteCandidateItem.m_kBtn)}");
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal((favourite, "You have voted"),
            (War.GetToplist()!.topItems!.Find(static man => man.playerID == War.getMyselfInfo()!.voteTarget)!.playername,
                screen.m_kLabVote.text));
    }

    [Fact]
    public void WhatACandidateWasWritingWhenTheElectionClosedWaitsForTheNext()
    {
        Enter("election");
        foreach (var written in new[] { "", "Grain first" })
        {
            Command("phase countries election");
            Settle();
            Look();
            var screen = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_CupCountry_Ready", true, false)!.Get<UICupCountryReady>()!;
            screen.Init();
            Settle();
            Tap(nameof(screen.m_kBtnElect));
            var speech = Scenes.All<UICupCountryElectKing>().Single().m_kLabElectDeclare;
            Assert.Equal(written, speech.value);
            speech.value = "Grain first";
            Command("phase countries result");
            Scenes.Destroy(screen.Owner);
            War.ReqCloseUI();
            Settle();
        }
    }

    [Fact]
    public void WhoeverWaitsForTheNextSeasonMarchesInItFreely()
    {
        Enter("end");
        Assert.True(War.getWinFaction() > 0);
        War.m_MoveTeamDict[1] = new CCMoveTeam { teamId = 1, players = [War.getMyselfInfo()!] };
        Command("phase countries election");
        Command("phase countries war");
        Settle();
        Assert.Equal((CCState.CC_T_STA_BATTLE, 0, null), (War.getSeasonState(), War.getWinFaction(), War.findSelfTeam()));
    }

    [Theory]
    [InlineData("attack")]
    [InlineData("defend")]
    public void BothEndsSeeTheSameSiege(string part)
    {
        OpenMap();
        Game.m_eCurScene = ELevel.LVL_CupCountry;
        Game.m_bLoadingScene = true;
        Command("storm " + part);
        Settle();
        var (siege, rules, me) = (War.GetBattleData()!, War.GetCupCountryConf()!, War.getMyselfPlayerID());
        Assert.Equal(part == "defend" ? 1 : 0, War.GetMyselfSide());

        LogicDllInterface.CC_Reset();
        SiegeSetup.SetRules(new SiegeLibrary(), siege, rules);
        SiegeSetup.AddSide(new SiegeLibrary(), siege, rules, SiegeSetup.Attackers);
        SiegeSetup.AddSide(new SiegeLibrary(), siege, rules, SiegeSetup.Defenders);
        int winner;
        do
        {
            winner = LogicDllInterface.CC_PollRound(SiegeSetup.MostRounds);
        }
        while (winner == StillFighting);

        War.OnReqBattleRecord();
        Settle();
        var deed = War.GetBattleRecord()!.battleList!.Single();
        LogicDllInterface.CC_GetTroopBattleResult(me, out var killed, out var broken, out var merit, siege.damageThreshold,
            siege.damageReduceRate, siege.tagedCityAddRate);
        Assert.Equal((killed, broken), (deed.playerDmgs, deed.chengfangDmgs));

        // As its page adds it up: an order that he followed brings a share of the merit as it was before an event doubled it.
        var order = War.GetFollowKingWillItem(War.getMyselfInfo()!.followKingWillCount)?.nZhangongRate ?? 0;
        Assert.Equal((merit * (siege.zhangongdouble ? 2 : 1)) + (merit * order / 100), deed.zhangong);
        Assert.Equal(winner == SiegeSetup.Attackers ? siege.fromFaction : siege.tarFaction,
            War.findCityByCityID(siege.tarCityId)!.faction);
    }

    [Fact]
    public void WhoLooksAtASiegeIsNotCalledToAnother()
    {
        OpenMap();
        (Game.m_eCurScene, Game.m_bLoadingScene) = (ELevel.LVL_CupCountry, true);
        Command("storm attack");
        Settle();
        var siege = War.GetBattleData();
        Command("storm defend");
        Settle();
        Assert.Same(siege, War.GetBattleData());
        Assert.Equal((0, 1), (War.m_nKingWillCount, War.getMyselfInfo()!.followKingWillCount));
    }
}
