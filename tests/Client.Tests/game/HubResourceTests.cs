using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.game;

public sealed class HubResourceTests : HubTest
{
    private const int AnyCard = 1001;

    [Fact]
    public void CountsComeFromAssetsAndGroups()
    {
        Errors.Expect("strCost must include");
        Assert.Equal((-1, "Silver: you need more."), (Hub.GetMoney(),
            Hub.CheckResource(1, ERewardType.RT_Money, 0).Replace(Hub.GetResourceName(ERewardType.RT_Money, 0, 0, 0), "Silver")));

        Own(new SCDataMyAssets
        {
            money = 700,
            nJade = 3,
            resources = [Group(ERewardType.RT_WeaponItem, (1, 4), (2, 5)), Group(ERewardType.RG_CARD_PIECE), Group(
                ERewardType.RT_SheetCoin, (0, 6))],
        });

        Assert.Equal((700, 3, 4, 9), (Hub.GetMoney(), Hub.GetResourceNum(ERewardType.RT_Jade, 1),
            Hub.GetResourceNum(ERewardType.RT_WeaponItem, 1), Hub.GetResourceNumByType(ERewardType.RT_WeaponItem)));
        Assert.Equal(("", 6), (Hub.CheckResource("56|0|6"), Hub.GetResourceNum(ERewardType.RT_SheetCoin, 0)));
        Assert.Equal((true, false, false),
            (Hub.IsResourceEnough("5|0|700"), Hub.IsResourceEnough("5|0|701"), Hub.IsResourceEnough("5|1")));
        Assert.Equal("[f64848]700[-]/800", Hub.GetNeedResourceNumStringFromat(800, ERewardType.RT_Money, 0));

        Assert.False(Hub.IsEnoughResourceCount(701, ERewardType.RT_Money, 0, true));
        Assert.Single(Hub._toasts);
        Hub.ChangeBuyWithoutCheckOfClientState();
        Assert.Equal((true, false),
            (Hub.IsEnoughResourceCount(701, ERewardType.RT_Money, 0, true), Hub.IsResourceEnough("5|0|701")));
    }

    [Fact]
    public void EveryResourceHasANameAPictureAndADescription()
    {
        foreach (var row in CSVResources.Instance().m_kItems.Values.Where(row =>
            row.nSubType == 0 && !Hub.IsSpecialResource((ERewardType)row.nType)))
        {
            var data = Hub.FillResData(row.nType, 0, 1);
            Assert.True(data.resIconData!.strName.Length > 0 && data.resIconData.strDesc.Length > 0 && data.strIcon.Length > 0,
                $"resource {row.id}");
        }
    }

    [Fact]
    public void CardsAreNamedWithTheirLevels()
    {
        var card = CSVCard.Instance().m_kItems.Values.First(row => row.nUncommon is not (2 or 3));
        var prefix = CSVCardAdvanced.Instance().GetItem(2)?.strPrefix;

        Assert.Equal(card.strName + "Lv 5", Hub.GetResourceName(ERewardType.RT_Card, card.id, 5, -1));
        Assert.Equal($"{prefix} {card.strName}", Hub.GetResourceName(ERewardType.RT_Card, card.id, 1, 2));
        Assert.Equal(("General", ""),
            (Hub.GetResourceName(ERewardType.RT_Card, -1, 0, 0), Hub.GetResourceName(ERewardType.RT_Card, 99999, 0, 0)));
        Assert.Equal(card.strSprite, Hub.GetResourceTextureName(ERewardType.RT_Card, 0, card.id, 0));
    }

    [Fact]
    public void RunesShowTheirQualityOnTheBorder()
    {
        var rune = CSVRune.Instance().m_kItems.Values.First(row => row.nQuality == 4);

        Assert.Equal("UI/Border/icon_BingFu_Big04_Tex", Hub.GetResourceTextureName(ERewardType.RT_Rune, 10, rune.id, 1));
        Assert.Equal("UI/Border/icon_BingFu_Back04_Tex", Hub.FormatReward(104, $"{rune.id}|1", 2).strBorderIcon);
    }

    [Fact]
    public void DropBagsHoldBackRunes()
    {
        var (bags, items) = (CSVMagicWeaponBag.Instance().m_kItems, CSVResourceItem.Instance().m_kItems);
        bags.Clear();
        items.Clear();
        int[] runes = [.. CSVRune.Instance().m_kItems.Keys.Take(3)];
        foreach (var (id, kind, thing) in new[]
        {
            (1, 104, $"{runes[0]}"), (2, 5, "0"), (3, 104, $"{runes[1]} 1"), (5, 104, $"{runes[1]}"), (6, 104, $"{runes[2]}"),
        })
        {
            items[id] = new()
            {
                id = id,
                nItemClass = kind,
                nItemType = thing,
                nItemCount = 2,
                stringItemDesc = id == 2 ? "Coins!" : "null",
            };
        }

        for (var id = 1; id <= 6; id++)
        {
            bags[id] = new() { id = id, nEntry = 9, nItemID = id };
        }

        Assert.Equal([runes[0], 1, runes[1]], Hub.GetDropBagReward(9, 2).Select(data => data.kParam[0]));
        Assert.Equal(5, Hub.GetDropBagReward(9, 0).Count);
        Assert.Equal("Coins!", Hub.GetResDataByCSVResourceItem(2)!.resIconData!.strDesc);
        Assert.Null(Hub.GetResDataByCSVResourceItem(4));
    }

    [Fact]
    public void SourcesThatAreOpenComeFirst()
    {
        Errors.Expect("CSVCommonResSource: 99");
        var sources = CSVCommonResSource.Instance().m_kItems;
        sources.Clear();
        foreach (var (id, system) in new[] { (30, 1), (12, 0), (7, 1) })
        {
            sources[id] = new() { id = id, nGainSys = system };
        }

        CSVResources.Instance().Find((int)ERewardType.RT_Money, 0)!.sourceIds = [30, 12, 99, 7, 0];

        Assert.Equal([12, 7, 30], Hub.GetResSourceList(ERewardType.RT_Money, 0).Select(tip => tip.nSourceId));
        Assert.Contains("Error Id in CSVCommonResSource: 99", Logs);
    }

    [Fact]
    public void ResourcesExpireOnTheServersClock()
    {
        var rows = CSVResourceExpire.Instance().m_kItems;
        rows.Clear();
        rows[1] = new() { id = 1, arrResourceType = [5, 0], arrExpireatTime = [2100, 1, 1, 10, 0, 0] };
        Own(new SCDataMyAssets { money = 1, nJade = 1 });

        Assert.Equal((4102452000UL, 0UL, false),
            (Hub.GetResLimitEndTime(5, 0), Hub.GetResLimitEndTime(28, 0), Hub.HaseExpiredRes()));
        rows[2] = new() { id = 2, arrResourceType = [28, 0], arrExpireatTime = new int[6] };
        Assert.True(Hub.HaseExpiredRes());
    }

    [Fact]
    public void PiecesAreSortedByHowManyThereAre()
    {
        Own(new SCDataMyAssets
        {
            resources = [Group(ERewardType.RG_TIANMIN_PIECE, (AnyCard + 1, 2), (AnyCard, 2), (7, 0), (8, 9))],
        });

        Assert.Equal([(8, 9), (AnyCard, 2), (AnyCard + 1, 2)], Hub.GetChaoFanPieceData());
    }

    [Fact]
    public void ConditionsShowTheProgressInColour()
    {
        var rows = CSVComConditionDesc.Instance().m_kItems;
        rows.Clear();
        rows[1] = new() { id = 1, nSysType = 0, nParam = 1, strDesc = "old" };
        rows[2] = new() { id = 2, nSysType = 0, nParam = 1, strDesc = "{0} of {1}" };
        rows[3] = new() { id = 3, nSysType = 1, nParam = 38, nFlag = 3, strDesc = "{0}: {1}" };

        Assert.Equal("[f64848]5[-] of 10", Hub.GetComRewardTitle(EComSystemType.ECST_Accumulition, 1, 25, 10, 0, 2));
        Assert.Equal("[73ff72]10[-] of 10", Hub.GetComRewardTitle(EComSystemType.ECST_Accumulition, 1, 10, 10, 0, 0));
        Assert.Equal("Chapter 2: [73ff72]1[-]", Hub.GetComRewardTitle(EComSystemType.ECST_JiFen, 38, 151, 151, 0, 0));
        Assert.Equal("", Hub.GetComRewardTitle(EComSystemType.ECST_JiFen, 1, 1, 1, 0, 0));
    }
}
