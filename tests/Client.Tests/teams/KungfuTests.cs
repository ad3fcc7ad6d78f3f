using Client.Tests.city;
using Engine;
using Lua;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.teams;

/// <summary>The lobby of the kungfu mode, and a run in its fight panel.</summary>
public sealed class KungfuTests : MainScreenTest
{
    private static SYSKungfuSystem Kungfu => SYSKungfuSystem.Instance();

    private static UIKungfuScene Lobby => Window<UIKungfuScene>(FULLSCREENUI.UI_Kungfu_Lobby);

    private static KungfuPlayer Own => Kungfu.m_kKungfuInfo!.kMySelf!;

    [Fact]
    public void ARunIsDraftedAndFindsItsOpponent()
    {
        EnterLobby();
        Assert.Equal(
            ("Open Mats", SYSRankingSystem.Instance().GetTopListInfo((int)ERankType.ERT_KungfuDaily)!.rankItems![0].playername),
            (Lobby.m_kLabThemeTitle.text, Lobby.m_kListPlayerName[0].text));
        Tap("m_kBtnFight");
        Assert.Equal(("A new run", "Runs today: 0 of 3"), (Text("heading"), Text("tickets")));
        Tap("EnterRun");
        Settle();
        for (var pick = 1; pick <= Kungfu.GetMAXWarriorNum(); pick++)
        {
            Assert.Equal($"Pick a general: {pick} of 10", Text("heading"));
            var wanted = Own.kWarriorCardToChoose![pick % 3];
            DoubleClick($"PickCard{(pick % 3) + 1}");
            Assert.Equal(wanted, Own.kPickedCards![^1]);
        }

        for (var pick = 1; pick <= Kungfu.GetMAXWeaponNum(); pick++)
        {
            Assert.Equal($"Pick a weapon: {pick} of 3", Text("heading"));
            Assert.Contains(CSVKungfuWeaponCard.Instance().GetItem(Own.kWeaponCardToChoose![0])!.strName,
                Sight.Labels().Select(static label => label.text));
            DoubleClick("PickWeapon1");
        }

        Assert.Equal(($"{Own.iZhanli:N0}", "Off the Mat", true), (Text("power"), Text("wins"), Kungfu.GetSucessSaveBuzhenFlag()));
        BothEndsWeighAlike();
        Tap("Search");
        Settle();
        Tap("StopSearch");
        Settle();
        Assert.Equal((int)KungfuStage.Ready, Own.iState);
        Tap("Search");
        Tick(56, 0.1f);
        Assert.Equal((true, "An opponent has come"), (Kungfu.GetEnemyFinishBuZhen(), Text("heading")));
    }

    [Fact]
    public void AFinishedRunGivesItsChest()
    {
        EnterLobby();
        Kungfu.SendRunRequest((int)KUNGFU_EVENT_TTYPE.EK_ENTER, 0);
        Command("kungfu 5 3");
        Tap("m_kBtnFight");
        Settle();
        Assert.Equal(("Wooden Sword", "5 won, 3 lost"), (Text("level"), Text("result")));
        var marks = (UIKungfuBattleCount)Fight.GetScript()!["marks"]!;
        Assert.Equal([true, true, true], marks.m_kSprState.Select(static mark => mark.Owner.Active));
        Tap("CloseRun");
        Settle();

        // The troops wait until the chest is open.
        Kungfu.ShowBuduiUI((int)FULLSCREENUI.UI_Kungfu_Fight);
        Assert.True(Within(2, static () =>
            Sight.Labels().Any(static label => label.text.StartsWith("Claim your reward", StringComparison.Ordinal))));
        Tap("m_kBtnFight");
        Settle();
        Tap("OpenChest");
        Settle();
        Assert.Equal(("Runs today: 1 of 3", false), (Text("tickets"), Kungfu.GetCanRewardFlag()));
        Assert.NotNull(Scenes.All<UIRewardBox>().FirstOrDefault());
    }

    [Fact]
    public void TheMarksTellHowARunStands()
    {
        EnterLobby();
        Tap("m_kBtnFight");
        Settle();
        var marks = (UIKungfuBattleCount)Fight.GetScript()!["marks"]!;
        marks.SetData(5, 1, false);
        Assert.Equal([(true, "0"), (true, "1"), (false, "-1")],
            marks.m_kSprState.Select(static mark => (mark.Owner.Active, mark.Sprite)));
        marks.SetData(0, 3, true);
        Assert.Equal([1, 1, 0], marks.m_kSprStateAni.Select(static mark => (int)mark.Owner.Get<UIWidgetAlphaCtrl>()!.m_fAlpha));
    }

    [Fact]
    public void OnlyThoseWhoHaveRisenLightUp()
    {
        EnterLobby();
        var ranking = SYSRankingSystem.Instance().GetTopListInfo((int)ERankType.ERT_KungfuDaily)!;
        Lobby.m_kRankFx = [new SceneObject("first"), new SceneObject("second")];
        Lobby.HideRankFx();
        Lobby.RefreshRank(0);
        Assert.Empty(Lobby.m_kFxShowIndex);
        (ranking.rankItems![1].rank, ranking.rankItems[2].rank) = (3, 2);
        Lobby.RefreshRank(0);
        Assert.Equal([2], Lobby.m_kFxShowIndex);
        Tick(24, 0.05f);
        Assert.Equal(1, Lobby.m_kRankFx.Count(static light => light.Active));
        Tick(12, 0.05f);
        Assert.DoesNotContain(Lobby.m_kRankFx, static light => light.Active);
    }

    [Fact]
    public void AClosedModeSaysSoOnce()
    {
        EnterLobby();
        Tap("m_kBtnFight");
        Receive(ProtocolType.SC_KUNGFU_INFO, new SCKungfuInfo { kMySelf = new() { iPlayerId = 1 } });
        Settle();
        Assert.True(Lobby.m_kFightUI == null && Lobby.m_bShowCloseTip);
        Assert.Single(Sight.Labels(),
            static label => label.text.StartsWith("The Kungfu Rooms are not open", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(2, true, true)]
    [InlineData(3, false, true)]
    [InlineData(3, true, false)]
    [InlineData(4, false, false)]
    public void ARunTakesATicket(int used, bool isRewarded, bool mayGoOn)
    {
        EnterLobby();
        Receive(ProtocolType.SC_KUNGFU_INFO, new SCKungfuInfo
        {
            iTheme = 3,
            kMySelf = new() { iPlayerId = 1, iSeasonId = 1, iChallCount = used, bRewarded = isRewarded },
        });
        Assert.Equal((mayGoOn, true, 3), (Kungfu.GetCanChallFlag(), Kungfu.GetTroopNumRestrict(out var troops), troops));
    }

    [Fact]
    public void NewsAreWordedAndRunThroughTheLobbyAlone()
    {
        EnterLobby();
        Assert.True(Kungfu.Kungfu_ShengLi(7201, ["Bai Ru"], [5, 1], out var text));
        Assert.Equal("Bai Ru of Ferry Bell has won 5 kungfu fights in this run.", text);
        Assert.False(Kungfu.Kungfu_ShengLi(7201, ["Bai Ru"], [5], out _));
        Assert.True(Kungfu.Kungfu_JinJie(7204, ["Bai Ru"], [8], out _));
        Receive(ProtocolType.CHAT_MSG, new ChatMsg
        {
            iChatType = (int)EChatMsgType.CMT_Kungfu_System,
            iSrcID = 7204,
            strSrcName = "Bai Ru",
            strContent = "8",
            iParams = [8],
        });
        Assert.StartsWith("The kungfu hall has a new floor master",
            SYSChat.Instance().GetKungfuChatMsg()[^1].m_extraInfo.strContent, StringComparison.Ordinal);
        SYSBroadcastSystem.Instance().insertOneKungfuBroadcastText(text);
        Assert.True(Within(3, () => Lobby.m_kBroadcast.Active && Scenes.All<UIKungfuBroadcast>().Single().m_kText.text == text));
        Assert.DoesNotContain(text, SYSBroadcastSystem.Instance().kKungfuInfoList);
    }

    // What the server sends into the field is what the player reads on the cards.
    private static void BothEndsWeighAlike()
    {
        SYSBuduiSystem.Instance().OnReqLoadBattleTroop(EBattleType.EBT_Kungfu, [Kungfu.GetTroopThemeIndex()]);
        Settle();
        SYSYanwuBudui.Instance().GetBuduiInfo();
        var army = SYSBuduiSystem.Instance().GetTroopWarriorList(EBattleType.EBT_Kungfu, Kungfu.GeCurTheme());
        Assert.Equal(Kungfu.GetCommanders(), army.Select(static warrior => warrior.csvid));
        Assert.All(army, static warrior => Assert.Equal(
            (warrior.nForce, warrior.nIntelligence, warrior.nTroops, warrior.ability),
            (Read(warrior, ECardAbility.CA_Wuli), Read(warrior, ECardAbility.CA_Zhili), Read(warrior, ECardAbility.CA_Bingli),
                Read(warrior, ECardAbility.CA_Zhanli))));

        static int Read(WarriorDesc warrior, ECardAbility ability) =>
            SYSCardSystem.Instance().GetKungfuCardAbility(SYSCardSystem.Instance().KungfuCard(warrior.csvid),
                ability, out var value, null)
                ? value
                : 0;
    }

    private static string Text(string part) => ((UILabel)Fight.GetScript()![part]!).text;

    private static UIScript Fight => Lobby.m_kFightUI!.Get<UIScript>()!;

    private void EnterLobby()
    {
        Play("demo", 60);
        Manager.ShowUI(FULLSCREENUI.UI_Kungfu_Lobby, 0, 0);
        Settle();
        Tap("CloseTheme");
        Settle();
    }
}
