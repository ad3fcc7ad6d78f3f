using Client.Tests.city;
using Shared;
using Widgets;
using Workshop;
using Xunit;

namespace Client.Tests.shop;

/// <summary>What the tables give or sell is in the player's hands afterwards: the number that the game shows has risen.</summary>
public sealed class GivenTests : MainScreenTest
{
    // Where each thing of a kind has a row of its own, this many stand for all.
    private const int OfAKind = 3;

    [Fact]
    public void WhatIsGivenArrives()
    {
        Play("early");
        var lost = new List<string>();

        var given = new EconomyCheck().Given().Where(static one => one.Kind != ERewardType.RT_Avatar || Shown(one) == 0)
            .GroupBy(static one => one.Kind)
            .SelectMany(static kind => kind.Take(kind.Key == ERewardType.RG_NORMAL ? int.MaxValue : OfAKind));
        foreach (var one in given.ToList())
        {
            var before = Shown(one);
            Command($"give {(int)one.Kind} {one.Parameter} 1");
            if (Shown(one) <= before)
            {
                lost.Add($"{one.Kind} {one.Parameter}: {before} before, {Shown(one)} after");
            }
        }

        Assert.Empty(lost);
    }

    private static int Shown(Reward one) => SYSInfoSystem.Instance().GetResourceNum(one.Kind, one.Parameter);
}
