using Client.Tests.ui;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.teams;

/// <summary>Drafted generals become troops, without a server.</summary>
public sealed class DrillTroopTests : WindowTest
{
    private const int HuoLie = 102;
    private const int HuoLieOfTheWall = 601;
    private const int QuBaichuan = 103;
    private const int FuJingshi = 104;
    private const int KuangDa = 105;
    private const int TieHongmei = 101;
    private const int CuiYinzhen = 109;
    private const int GengFeng = 110;
    private const int ThreeBanners = 3;

    private static readonly List<int> _picked =
        [HuoLie, HuoLieOfTheWall, QuBaichuan, FuJingshi, KuangDa, TieHongmei, CuiYinzhen, GengFeng];

    private static SYSYanwuBudui Troops => SYSYanwuBudui.Instance();

    private static UIYanwuBudui Window => UIYanwuBudui.Instance()!;

    [Fact]
    public void NobodyServesTwiceAndNoPersonMeetsHisDouble()
    {
        Draft(1, new() { iChief = HuoLie, iForward = KuangDa, iWeapon = 2 }, new() { iChief = FuJingshi });
        var troops = Troops.GetBuduiInfo();
        Assert.Equal([HuoLieOfTheWall, QuBaichuan, TieHongmei, CuiYinzhen, GengFeng],
            Troops.GetAllIdleWujiangCsvIds(troops, false));
        Assert.Equal([1, 3], Troops.GetAllIdleWeaponCsvIds(troops));
        Assert.Equal([TieHongmei, CuiYinzhen], Troops.GetAllIdleWujiangCsvIds(troops, true));

        // His double may neither lead beside him nor follow him, but may follow another.
        var leaders = Troops.GetAllIdleWujiangSortedCsvIds(troops, ESortType.ST_AbiZhanli, true, false, 0);
        Assert.Equal([TieHongmei, QuBaichuan, CuiYinzhen, GengFeng], leaders.Order());
        Assert.Equal(leaders.OrderByDescending(static id => Troops.FindCardInfoByGuid(id)!.ZhanliValue), leaders);
        Assert.DoesNotContain(HuoLieOfTheWall,
            Troops.GetAllIdleWujiangSortedCsvIds(troops, ESortType.ST_AbiZhanli, false, false, 0));
        Assert.Equal(HuoLieOfTheWall, Troops.GetAllIdleWujiangSortedCsvIds(troops, ESortType.ST_AbiZhanli, false, false, 1)[0]);

        troops[0].ZhuJiangCsvId = troops[0].SuicongList[0].CsvId = 0;
        Assert.Equal(2, Troops.FindTroopInfoByCommanderCsvId(HuoLie)?.WeaponCsvId);
        Assert.Null(Troops.FindTroopInfoByCommanderCsvId(KuangDa));
    }

    [Fact]
    public void AFollowerGivesHalfHisForceAndMoreToAFriend()
    {
        Draft(1);
        Troops.GetBuduiInfo();
        var half = (int)(Troops.FindCardInfoByGuid(KuangDa)!.ForceValue * 0.5f);
        var friend = new YanwuSuicongInfo(KuangDa, HuoLie, ETroopRoles.TR_Forward);
        var linked = (int)(half * 0.3);
        Assert.Equal((half + linked, true), (friend.BonusValue, friend.IsLianxie));
        Assert.Equal($"Force +  [ffd700]{half + linked}[-]", friend.BonusDescInCardList);
        Assert.EndsWith($"[ffdb00]{linked}[-]", friend.LianxieDesc, StringComparison.Ordinal);
        Assert.Contains("Kuang Da", friend.ZengqiangDesc, StringComparison.Ordinal);

        var stranger = new YanwuSuicongInfo(CuiYinzhen, HuoLie, ETroopRoles.TR_Maid);
        Assert.Equal((0.4f, false), (stranger.BonusValue, stranger.IsLianxie));
        Assert.EndsWith("[ffdb00]0[-]", stranger.LianxieDesc, StringComparison.Ordinal);
        Assert.Equal((0, ""), (new YanwuSuicongInfo(KuangDa, 0, ETroopRoles.TR_Forward).BonusValue,
            YanwuSuicongInfo.GenerateDefaultSuicong().ZengqiangDesc));
        Assert.Throws<ArgumentException>(() => new YanwuTroopInfo(HuoLie, [friend], 0, 0));
    }

    [Fact]
    public void TheWindowMakesATroop()
    {
        Draft(ThreeBanners, new(), new() { iChief = FuJingshi, iForward = GengFeng, iWeapon = 2 }, new(),
            new() { iChief = QuBaichuan });
        Open();
        Assert.Equal([false, false, false, true, true], Window.m_kLockTroop.Select(static mark => mark.Active));
        Assert.Equal([false, true, false, false, false], Window.m_lHighlightZhujiangGO.Select(static mark => mark.Active));
        Assert.Equal((true, true), (Window.m_lTexSuiCong[1].Active, Window.m_lTexWeapon[1].Active));
        Assert.Contains("Geng Feng", Window.m_lSuicong[0].m_kDescLabel1.text, StringComparison.Ordinal);

        // The general of the locked slot is free again.
        Pick("DrillCommander1", QuBaichuan);
        Assert.Equal((true, true), (Window.m_lHighlightZhujiangGO[0].Active, Window.m_kBlankWeaponGO.Active));
        Pick("DrillFollower1", KuangDa);
        Assert.Equal((true, false),
            (Window.m_lSuicong[0].m_kLianxieSpriteGO.Active, Window.m_lSuicong[1].m_kLianxieSpriteGO.Active));
        Tap("DrillFollower4");
        Settle();
        Assert.Equal([0, TieHongmei, CuiYinzhen], Offered());
        TapAndSettle($"Choice{CuiYinzhen}", "UISimpleCardSelect.m_kBtnOk");
        Assert.Contains("Cui Yinzhen", Window.m_lSuicong[3].m_kDescLabel1.text, StringComparison.Ordinal);

        var power = Shown<UICard>().m_kLabZhanli.text;
        Tap("DrillWeapon");
        Shown<UIWeaponList>().GuideSelect();
        TapAndSettle("ConfirmWeapon");
        Assert.Equal((false, true), (Window.m_kBlankWeaponGO.Active, Window.m_lTexWeapon[0].Active));
        Assert.NotEqual(power, Shown<UICard>().m_kLabZhanli.text);
        TapAndSettle("DrillWeapon", "ConfirmWeapon");
        Assert.Equal((true, power), (Window.m_kBlankWeaponGO.Active, Shown<UICard>().m_kLabZhanli.text));

        // Another commander begins alone.
        Pick("DrillReplace1", HuoLie);
        Assert.False(Window.m_lTexSuiCong[0].Active);
        Assert.Equal(HuoLie, Window.GetYanwuTroopInfoByCommanderCsvId(HuoLie)!.ZhuJiangCsvId);
    }

    private static void Draft(int theme, params SimpleTroop[] troops) => Receive(ProtocolType.SC_KUNGFU_INFO, new SCKungfuInfo
    {
        iTheme = theme,
        kMySelf =
            new() { iPlayerId = 1, iSeasonId = 1, kPickedCards = _picked, kPickedWeapons = [1, 2, 3], kTroopPlan = [.. troops] },
    });

    private static void Open()
    {
        Manager.ShowUI(FULLSCREENUI.UI_Kungfu_Budui, (int)FULLSCREENUI.UI_Kungfu_Lobby, 0);
        Settle();
    }

    /// <summary>Wherever he stands in the list.</summary>
    private static void Pick(string place, int general)
    {
        TapAndSettle(place);
        for (var row = 0; row < _picked.Count && !UIFinger.CanTap($"Choice{general}"); row++)
        {
            Shown<UISimpleCardSelect>().m_kUIScrollView.MoveTo(row, false);
            Settle();
        }

        TapAndSettle($"Choice{general}", "UISimpleCardSelect.m_kBtnOk");
    }

    private static List<int> Offered() =>
        [.. Scenes.All<UISimpleCardSelectItem>().Where(static row => row.Owner.ActiveInScene)
            .Select(static row => ((SimpleCardSelectItemInfo)row.Data!).GUID)];

    private static T Shown<T>() where T : Component => Scenes.All<T>().Single(static part => part.Owner.ActiveInScene);
}
