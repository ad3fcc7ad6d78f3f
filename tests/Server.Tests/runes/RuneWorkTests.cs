using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ITEM_ATTR_GROUP;
using static Shared.ITEM_OP_TTYPE;

namespace Server.Tests.runes;

public sealed class RuneWorkTests : DemoTest
{
    private const int Plenty = 100_000;

    public RuneWorkTests()
    {
        _host.As(_demo, turn =>
        {
            foreach (var good in (int[])[RuneGoods.Dust, RuneGoods.Wax, RuneGoods.Ink, RuneGoods.TransferStone])
            {
                Assets.Add(turn.Player, ERewardType.RG_NORMAL, Plenty, good);
            }

            Assets.Add(turn.Player, ERewardType.RT_SmritiReel, Plenty);
        });
    }

    [Fact]
    public void WhatUpgradesCostComesBackWhenTheRuneIsTakenApart()
    {
        var rune = Free(5);
        var (main, dust, souls, won) = (rune.Main.value, Dust, Souls, Won());
        Work(EITEM_UPGRADE, rune.Guid);
        Work(EITEM_UPGRADE, rune.Guid);
        _demo.CatchUp();

        var (growth, dustOfNew) = (0, 0);
        _host.As(_demo, _ => (growth, dustOfNew) = (RuneRules.Growth(rune.Main.key, 5), RunePrices.UpTo(0, 5).Stones));
        Assert.Equal(main + (2 * growth), Look(rune.Guid).Main.value);
        Assert.True(Dust < dust && Souls < souls);

        Work(EITEM_DELETE, rune.Guid, rune.Guid);
        _demo.CatchUp();
        Assert.Equal((dust + dustOfNew, souls, won), (Dust, Souls, Won()));
        Work(EITEM_UPGRADE, rune.Guid);
        Assert.Equal(Refusal.NotOwned, _demo.Refusal());

        // What only came back isn't won.
        long Won()
        {
            _demo.Send(ProtocolType.CS_TOPLIST_QUERY, (int)ERankType.ERT_OpenServerOccupation, 0);
            return _demo.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP).selfScore;
        }
    }

    [Fact]
    public void EnchantingFillsTheFreePlacesAndRefiningStopsAtTheCaps()
    {
        var rune = Free(4);
        for (var count = rune.Others.Count; count < RuneRules.SecondAttributes; count++)
        {
            Work(EITEM_ENCHANT, rune.Guid);
        }

        Work(EITEM_ENCHANT, rune.Guid);
        Assert.Equal(Refusal.AtHighest, _demo.Refusal());
        var full = Look(rune.Guid);
        Assert.Equal(RuneRules.SecondAttributes + 1, full.Others.Append(full.Main).Select(pair => pair.key).Distinct().Count());

        _host.As(_demo, turn =>
            Runes.Values(Runes.Own(turn, rune.Guid), EITEM_SECOND_ATTR).ForEach(pair => pair.value = RuneRules.Cap(pair.key, 4)));
        Work(EITEM_REFINE, rune.Guid);
        Assert.Equal(Refusal.AtHighest, _demo.Refusal());

        _host.As(_demo, turn => Runes.Values(Runes.Own(turn, rune.Guid), EITEM_SECOND_ATTR)[0].value = 0);
        Work(EITEM_REFINE, rune.Guid);
        _demo.CatchUp();
        Assert.NotEqual(0, Look(rune.Guid).Others[0].value);
    }

    [Fact]
    public void ARuneIsEatenForOneOfItsAttributes()
    {
        var (eaten, target) = (Free(5), Free(5, other: true));
        _host.As(_demo, turn =>
        {
            Runes.Values(Runes.Own(turn, eaten.Guid), EITEM_SECOND_ATTR)[0] = new ValuePair { key = 1, value = 70 };
            var kept = Runes.Values(Runes.Own(turn, target.Guid), EITEM_SECOND_ATTR);
            kept.RemoveAll(pair => pair.key == 1);
            kept.Insert(0, new ValuePair { key = 1, value = 50 });
        });

        Work(EITEM_LOCK, eaten.Guid);
        Work(EITEM_SMRITI, eaten.Guid, 1, target.Guid, 1);
        Assert.Equal("UI_Rune_Operation_Tip31", _demo.Refusal());
        Work(EITEM_LOCK, eaten.Guid);

        // Nothing is eaten for a value that is no better.
        Work(EITEM_SMRITI, target.Guid, 1, eaten.Guid, 1);
        Assert.Equal("UI_Rune_NoGain", _demo.Refusal());
        Work(EITEM_SMRITI, eaten.Guid, 1, target.Guid, 1);
        _demo.CatchUp();

        Assert.Equal((1, 70), (Look(target.Guid).Others[0].key, Look(target.Guid).Others[0].value));
        _host.As(_demo, turn => Assert.DoesNotContain(Runes.All(turn.Player), rune => rune.iGuid == eaten.Guid));
    }

    [Fact]
    public void APlanKeepsItsRunesAndATroopPlanTakesThemFromTheOthers()
    {
        var own = new List<int>();
        _host.As(_demo, turn =>
        {
            RunePlans.Of(turn.Player).Clear();
            Assert.True(Troops.Of(turn.Player).plans!.Count > 1);
            own = [.. Troops.Of(turn.Player).InUse.rune!];
        });

        Save(0, -1, "Wall", own);
        _demo.Wait(ProtocolType.SC_RUNE_SUIT_SAVE);
        _host.As(_demo, turn => Troops.Of(turn.Player).inUse = 1 - Troops.Of(turn.Player).inUse);
        Work(EITEM_SUIT_APPLY, 0);
        _demo.Wait(ProtocolType.SC_RUNE_SUIT_APPLY);

        // A copy of the troops doesn't double them either.
        var used = 0;
        _host.As(_demo, turn => used = Troops.Of(turn.Player).inUse);
        _demo.Send(ProtocolType.CS_COPY_TROOPS, new GameEvent { intparam = [used, 1 - used] });
        _demo.CatchUp();
        _host.As(_demo, turn =>
        {
            var troops = Troops.Of(turn.Player);
            Assert.Equal(own, troops.InUse.rune!);
            Assert.All(troops.plans!.Where(plan => plan != troops.InUse),
                plan => Assert.DoesNotContain(plan.rune!, guid => guid != 0 && own.Contains(guid)));
        });

        // What is worn can't be taken apart; what is gone leaves the plan.
        Work(EITEM_DELETE, own[0]);
        Assert.Equal("UI_Rune_Operation_Tip32", _demo.Refusal());
        _host.As(_demo, turn => Troops.Of(turn.Player).InUse.rune![0] = 0);
        Work(EITEM_DELETE, own[0]);
        _demo.CatchUp();
        _host.As(_demo, turn => Assert.Equal([0, .. own[1..]], RunePlans.Of(turn.Player).Single().iGuid!));
    }

    [Fact]
    public void PlansThatCannotBeAreRefused()
    {
        _host.As(_demo, turn => RunePlans.Of(turn.Player).Clear());
        var rune = Free(5);
        Save(0, -1, "", [0, 0, 0, 0, 0, 0]);
        Assert.Equal("InvalidName", _demo.Refusal());
        Save(3, -1, "Gap", [0, 0, 0, 0, 0, 0]);
        Assert.Equal(Refusal.Gone, _demo.Refusal());
        Save(0, -1, "Wrong", [.. Enumerable.Range(1, 6).Select(place => place == rune.Place ? 0 : rune.Guid)]);
        Assert.Equal(Refusal.Malformed, _demo.Refusal());
        Work(EITEM_SUIT_DELETE, 0);
        Assert.Equal(Refusal.Gone, _demo.Refusal());
    }

    private int Dust => Held(ERewardType.RG_NORMAL, RuneGoods.Dust);

    private int Souls => Held(ERewardType.RT_CardSoul);

    private void Work(ITEM_OP_TTYPE operation, params int[] numbers) =>
        _demo.Send(ProtocolType.CS_RUNE_OP_REQ, new GameEvent { eventtype = (int)operation, intparam = [.. numbers] });

    private void Save(int plan, int troops, string name, List<int> runes) => _demo.Send(ProtocolType.CS_RUNE_OP_REQ,
        new GameEvent { eventtype = (int)EITEM_SUIT_SAVE, intparam = [plan, troops, .. runes], strparam = [name] });

    /// <summary>A rune that no troop wears.</summary>
    private Seen Free(int quality, bool other = false)
    {
        var guid = 0;
        _host.As(_demo, turn => guid = Runes.All(turn.Player)
            .Where(rune => Runes.Row(rune).nQuality == quality && !Runes.IsWorn(turn.Player, rune.iGuid))
            .ElementAt(other ? 1 : 0).iGuid);
        return Look(guid);
    }

    private Seen Look(int guid)
    {
        var seen = default(Seen);
        _host.As(_demo, turn =>
        {
            var rune = Runes.Own(turn, guid);
            seen = new Seen(guid, Runes.Row(rune).nPos, Copy(Runes.Values(rune, EITEM_MAIN_ATTR))[0],
                Copy(Runes.Values(rune, EITEM_SECOND_ATTR)));
        });
        return seen!;
    }

    private static List<ValuePair> Copy(List<ValuePair> pairs) =>
        pairs.ConvertAll(pair => new ValuePair { key = pair.key, value = pair.value });

    private sealed record Seen(int Guid, int Place, ValuePair Main, List<ValuePair> Others);
}
