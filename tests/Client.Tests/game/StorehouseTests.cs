using Client.Tests.city;
using Shared;
using Xunit;

namespace Client.Tests.game;

public sealed class StorehouseTests : MainScreenTest
{
    private const int Tabs = 13;

    /// <summary>Kinds that are held by thing have no row of the table that could stand for all of them.</summary>
    [Fact]
    public void WhatIsHeldStandsOnATab()
    {
        (ERewardType Kind, int Id)[] held =
        [
            (ERewardType.RG_COMMON_BOX, 1), (ERewardType.RG_PSKILL_EXP, 10), (ERewardType.RT_Card, 701),
            (ERewardType.RT_WeaponItem, 5), (ERewardType.RG_REBEL_FATE_PIECE, 605),
            (ERewardType.RG_TIANMIN_PIECE, 611), (ERewardType.RG_RESONANCE_CHIP, 401), (ERewardType.RG_BATTLE_FORMATION_BOOK, 2),
        ];
        Play("early");
        foreach (var (kind, id) in held)
        {
            Command($"give {(int)kind} {id} 1");
        }

        var storehouse = Manager.ShowUI(FULLSCREENUI.UI_PLAYER_RESOURCE, 0, 0)!.Get<UIPlayerResource>()!;
        Settle();
        var shown = new List<(ERewardType, int)>();
        for (var tab = 0; tab < Tabs; tab++)
        {
            storehouse.TabSwitch(tab);
            shown.AddRange(storehouse.GetResourceData());
        }

        Assert.Empty(held.Except(shown));
        Assert.DoesNotContain(shown, static one => SYSInfoSystem.Instance().GetResourceName(one.Item1, one.Item2, 0, 0).Length == 0);
    }
}
