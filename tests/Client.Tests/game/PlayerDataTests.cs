using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.game;

public sealed class PlayerDataTests : ClientTest
{
    private readonly PlayerData _data;

    public PlayerDataTests()
    {
        PlayerData.s_kInstance = null;
        _data = PlayerData.Instance();
        _data.Init();
        DebugEx.SetLogLevel((int)DebugEx.LogType.Error);
        Logs.Clear();
    }

    [Fact]
    public void AMessageFillsItsSlotAndCounts()
    {
        Assert.Null(_data.GetDataObject<LimitAsset>(DataTypeIndex.DTI_Limit));

        Receive(ProtocolType.SC_LIMIT_ASSET, new LimitAsset { IntFlag = [5, 60], rewardFlag = [0, 2] });
        Receive(ProtocolType.SC_LIMIT_ASSET, new LimitAsset { IntFlag = [5, 70], rewardFlag = [0, 2] });

        Assert.Equal((2, 70, 0),
            (_data.GetDataDirtyFlag(DataTypeIndex.DTI_Limit), _data.GetIndexLimitValue(1), _data.GetIndexLimitValue(2)));
        Assert.Equal((false, true, false), (_data.IsLimitCanReward(8), _data.IsLimitCanReward(9), _data.IsLimitCanReward(99)));
    }

    [Fact]
    public void ABrokenMessageLeavesTheSlotAsItWas()
    {
        Errors.Expect("Fail to Deserialize msg: 33");
        Receive(ProtocolType.SC_LIMIT_ASSET, new LimitAsset { IntFlag = [5] });

        _data.OnRecieve_SCDataMsg((int)ProtocolType.SC_LIMIT_ASSET, new MemoryStream([0x0A, 0x05, 1]));

        Assert.Equal((1, 5), (_data.GetDataDirtyFlag(DataTypeIndex.DTI_Limit), _data.GetIndexLimitValue(0)));
        Assert.StartsWith("Fail to Deserialize msg: 33\n", Assert.Single(Logs));
    }

    [Theory]
    [InlineData(-1)]
    [InlineData((int)DataTypeIndex.DTI_MAX)]
    public void WhatIsNoSlotAnswersNothing(int index)
    {
        var slot = (DataTypeIndex)index;

        Assert.Equal((0, 0, false),
            (_data.IncreaseDirtyFlag(slot), _data.GetDataDirtyFlag(slot), _data.SetDataObject(slot, "x")));
        Assert.Null(_data.GetDataObject(slot));
    }

    [Fact]
    public void AnEventCanBeReadWhileItsHandlersRun()
    {
        int seen = 0;
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_RepeatBattle,
            () => seen = _data.GetGameEvent()!.intparam![1]);

        Receive(ProtocolType.SC_GAME_EVENT, new GameEvent { eventtype = (int)EGameEvent.GE_RepeatBattle, intparam = [3, 4] });

        Assert.Equal((4, 3, 4), (seen, _data.m_iRepeatBattleCount, _data.m_iRepeatBattleBuyNum));
    }

    [Fact]
    public void ShopCardsAreFiledBySlot()
    {
        Errors.Expect("error server data", "recharge limit id 4");
        Receive(ProtocolType.SC_RECHARGE_REWARD, new SCRechargeReward
        {
            rspType = 1,
            cards =
            [
                new() { goodsid = 2, cardID = 7, cardStatus = 2, consumeCount = 30 },
                new() { goodsid = 5, cardID = 8, cardStatus = 1 },
            ],
        });

        Assert.Equal((30, 2, 0), (_data.GetRechargeNum(2), _data.GetShopCardStatus(2), _data.GetRechargeNum(4)));
        Assert.Equal(2, _data.GetDataDirtyFlag(DataTypeIndex.DTI_Shop));
        Assert.Contains("error server data.", Logs);
    }

    [Theory]
    [InlineData("LVL_Town_Night", "02Village_night", "LVL_Town")]
    [InlineData("LVL_Jinzhou", "03Capital_day", "LVL_Jinzhou")]
    public void ScenesKnowTheirLevelsAndDays(string level, string scene, string day)
    {
        var help = SYSSceneHelp.Instance();
        var value = Enum.Parse<ELevel>(level);

        Assert.Equal((scene, value, value),
            (help.GetSceneName(value), help.GetSceneLevel(scene), help.GetSceneLevel(scene + "_6_year")));
        Assert.Equal(day, help.GetCurDaySceneID(value).ToString());
        Assert.Equal((ELevel)(-1), help.GetSceneLevel("elsewhere"));
    }

    [Fact]
    public void ValueGroupsAddUpToTheirLimit()
    {
        var group = stValueGroup.parse_vg_from_msg(
            new ValueGroup { values = [new() { key = 5, value = 90 }, new() { key = 5, value = 1 }] });

        Assert.Equal((true, 100, false), (group.add_value(5, 30, 100), group.get_value(5), group.add_value(5, 1, 100)));
        Assert.Equal((false, true, 93), (group.del_value(5, 101), group.del_value(5, 7), group.get_value(5)));
        Assert.Equal((true, 2), (group.add_value(6, 0, 100), group.count()));

        var triples = new CInt3ParamList();
        triples.SetData("1 2|4 5 6||7 8 9 10");
        Assert.Equal([new SParamData3(4, 5, 6), new SParamData3(7, 8, 9)], triples.GetList());
    }
}
