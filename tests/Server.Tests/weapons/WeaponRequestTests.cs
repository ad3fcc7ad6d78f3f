using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.weapons;

/// <summary>What can be done with a weapon, and that nothing is taken for what is refused.</summary>
public sealed class WeaponRequestTests() : DemoTest(bots: 0)
{
    private const int Toll = 104;
    private const int OtherLine = 111;

    [Fact]
    public void NoWeaponInUseOrUnderLockOrNamedTwiceIsTakenApart()
    {
        var (worn, locked, plain) = (New(), New(weapon => weapon.locked = true), New());
        _host.As(_demo, turn => Troops.Of(turn.Player).InUse.troops![0].magicweaponguid = worn);

        Refused(Refusal.AtWork, CS_MWEAPON_DECOMPOSE, plain, worn);
        Refused(Refusal.Locked, CS_MWEAPON_DECOMPOSE, locked);
        Refused(Refusal.Malformed, CS_MWEAPON_DECOMPOSE, plain, plain);
        Refused(Refusal.NotOwned, CS_MWEAPON_DECOMPOSE, plain, 999_999);
        Refused(Refusal.Malformed, CS_MWEAPON_DECOMPOSE);

        _demo.Send(CS_MWEAPON_DECOMPOSE, plain);
        Assert.Equal([plain], _demo.Wait<GameEvent>(SC_MWEAPON_DECOMPOSE).intparam);
    }

    [Fact]
    public void TakenApartAsItFallsAWeaponGivesWhatItGivesByHand()
    {
        const int Silver = 103;
        _host.As(_demo, turn =>
        {
            var fallen = Spoils.Give(turn, [new Reward(ERewardType.RT_Weapon, Silver, 1)], decompose: true);
            Assert.Equal((0, ByHand(Silver)), (fallen.Weapon!.Count, fallen.resources!.Sum(static goods => goods.count)));

            int ByHand(int id) => WeaponReturns.Of([Weapons.Roll(id, turn.Random)]).Sum(static reward => reward.Count);
        });
    }

    [Fact]
    public void ADrawThatIsTakenApartNeedsPlacesOnlyForWhatStays()
    {
        const int Silver = 103, Ten = 2, Left = 6;
        _host.As(_demo, turn =>
        {
            while (Bags.RoomForWeapons(turn.Player) > Left)
            {
                Weapons.Put(turn.Player, Silver, turn.Random);
            }
        });

        Refused(Refusal.NoRoom, CS_MWEAPON_LOTTERY, Ten, 0);
        _demo.Send(CS_MWEAPON_LOTTERY, Ten, 1);
        var drawn = _demo.Wait<SCDataMagicWeapons>(SC_MWEAPON_LOTTERY).weapons!;
        Assert.Equal(10, drawn.Count);
        Assert.InRange(drawn.Count(static weapon => weapon.guid != 0), 1, Left);
    }

    [Fact]
    public void EveryStepHasItsPlace()
    {
        var (plain, recast) = (New(), New(weapon => weapon.formulaID = 11));
        var awake = New(weapon => (weapon.formulaID, weapon.csvID, weapon.bJueXing) = (13, 105, true));
        var spirit = 0;
        _host.As(_demo, turn => spirit = Spirits.Put(turn.Player, 11).guid);

        Refused(Refusal.Malformed, CS_MWEAPON_UPGRADE, plain, 3);
        Refused("UI_Weapon_Cannot_Recast", CS_MWEAPON_RECAST, plain, 12);
        Refused("UI_Weapon_Cannot_Recast", CS_MWEAPON_RECAST, recast, OtherLine);
        Refused("Weapon_RecastDone", CS_MWEAPON_RECAST, recast, 11);
        Refused(Refusal.Malformed, CS_MWEAPON_ENHANCE, plain, 1);
        Refused(Refusal.Malformed, CS_MWEAPON_SMELT, plain, 0);
        Refused("UI_Weapon_Cannot_Awake", CS_MWEAPON_JUEXING, recast);
        Refused(Refusal.AlreadyDone, CS_MWEAPON_JUEXING, awake);
        Refused("UI_Weapon_Cannot_Forge", CS_MWEAPON_STRENGTHEN, plain);
        Refused("Weapon_ResonateFirst", CS_MWEAPON_STRENGTHEN, awake);
        Refused("UI_Weapon_Cannot_Resonate", CS_MWEAPON_RESONANCE, recast, 103);
        Refused(Refusal.Malformed, CS_MWEAPON_RESONANCE, awake, 999);
        Refused("UI_Weapon_Cannot_Spirit", 1, spirit, plain, 0);
        Refused(Refusal.Malformed, 1, spirit, awake, 3);

        // Tuned to one general, it takes no other's chips.
        _demo.Send(CS_MWEAPON_RESONANCE, awake, 103);
        Assert.Equal([awake, 1, 103], _demo.Wait<GameEvent>(SC_MWEAPON_RESONANCE).intparam);
        Refused(Refusal.Malformed, CS_MWEAPON_RESONANCE, awake, 408);
    }

    [Fact]
    public void OnlyAPlainAttemptCanCostALevel()
    {
        const int Level = 25;
        var guid = New();

        Assert.Equal([Level - 1, Level + 1], Reached(0));
        Assert.Equal([Level, Level + 1], Reached(1));

        List<int> Reached(int mode)
        {
            var levels = new SortedSet<int>();
            for (var i = 0; i < 60 && levels.Count < 2; i++)
            {
                _host.As(_demo, turn =>
                {
                    Weapons.Own(turn, guid).enhanceLev = Level;
                    Assets.Of(turn.Player).cardsoul = Assets.Of(turn.Player).nBlood =
                        Assets.Of(turn.Player).nBaodiquan = 1_000_000;
                });
                _demo.Send(CS_MWEAPON_ENHANCE, guid, mode);
                levels.Add(_demo.Wait<GameEvent>(SC_MWEAPON_ENHANCE).intparam![2]);
            }

            return [.. levels];
        }
    }

    [Theory]
    [InlineData(false, false, false)]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    public void ALockFollowsTheLevelAndIsToldOnlyWhenItIsNew(bool isGiverLocked, bool isReceiverLocked, bool isTold)
    {
        var (giver, receiver) = (New(weapon => (weapon.enhanceLev, weapon.locked) = (5, isGiverLocked)),
            New(weapon => weapon.locked = isReceiverLocked));
        _demo.Send(CS_MWEAPON_SMRITI, giver, receiver);
        Assert.Equal([giver, receiver, 5, 0], _demo.Wait<GameEvent>(SC_MWEAPON_SMRITI).intparam);
        Assert.Equal(isTold, _demo.Received.Exists(static message => message.Id == SC_MWEAPON_LOCK));
        _host.As(_demo, turn => Assert.Equal(isGiverLocked, Weapons.Own(turn, receiver).locked));
    }

    [Fact]
    public void WhatWasSmeltedAndBoundOutlivesARestartAndASpiritItsWeapon()
    {
        var guid = New(weapon => (weapon.formulaID, weapon.csvID, weapon.bJueXing) = (13, 105, true));
        var spirit = 0;
        _host.As(_demo, turn => spirit = Spirits.Put(turn.Player, 11).guid);
        _demo.Send(CS_MWEAPON_RESET_SMELT, guid, 0);
        var drawn = Lines(_demo.Wait<SCDataMagicWeapons>(SC_MWEAPON_SYNC_WEAPON));
        _demo.Send(CS_MWEAPON_SMELT, guid, 0);
        var rolled = Lines(_demo.Wait<SCDataMagicWeapons>(SC_MWEAPON_SYNC_WEAPON));
        Assert.Equal(drawn[0].key, rolled[0].key);
        Assert.NotEqual(drawn[0].value, rolled[0].value);
        Ask(1, spirit, guid, 2);
        _demo.Wait<SCDataSpirit>(SC_SPIRIT_LIST_SYNC);

        _demo.Dispose();
        _host.Restart();
        _demo = GameClient.Enter(_host, "demo");
        _host.As(_demo, turn =>
        {
            var weapon = Weapons.Own(turn, guid);
            Assert.Equal([0, 0, spirit], weapon.nSpiritID!);
            Assert.Equal(rolled.Select(line => line.value), weapon.smeltAttrs!.values!.Select(line => line.value));
        });

        _demo.Send(CS_MWEAPON_DECOMPOSE, guid);
        _demo.Wait<GameEvent>(SC_MWEAPON_DECOMPOSE);
        _host.As(_demo, turn => Assert.Equal(0, Spirits.Of(turn.Player).Find(held => held.guid == spirit)!.bindWeaponID));

        static List<ValuePair> Lines(SCDataMagicWeapons told) => told.weapons!.Single().smeltAttrs!.values!;
    }

    [Fact]
    public void WhatAWeaponGainsItsBearerTakesIntoTheNextBattle() => _host.As(_demo, turn =>
    {
        const int Troop = 1;
        var plan = Troops.Of(turn.Player).InUse;
        var weapon = Weapons.Own(turn, plan.troops![Troop].magicweaponguid);
        var before = Bearer();

        weapon.enhanceLev += 5;
        var enhanced = Bearer();
        Assert.True(enhanced.nForce > before.nForce && enhanced.nTroops > before.nTroops);
        Assert.Equal(before.passiveskills, enhanced.passiveskills);

        weapon.ultraExps![0] = 100_000;
        var fused = Bearer();
        Assert.NotEqual(before.passiveskills, fused.passiveskills);
        Assert.True(fused.ability > enhanced.ability && enhanced.ability > before.ability);

        WarriorDesc Bearer() => Commanders.Of(turn.Player, plan)[Troop];
    });

    private int New(Action<OneMagicWeapon>? change = null)
    {
        var guid = 0;
        _host.As(_demo, turn =>
        {
            var weapon = Weapons.Put(turn.Player, Toll, new Random(1));
            change?.Invoke(weapon);
            guid = weapon.guid;
        });
        return guid;
    }

    private void Ask(int operation, params int[] numbers) =>
        _demo.Send(CS_SPIRIT_EVENT, new GameEvent { eventtype = operation, intparam = [.. numbers] });

    private void Refused(string reason, ProtocolType request, params int[] numbers)
    {
        _demo.Send(request, numbers);
        Assert.Equal(reason, _demo.Refusal());
    }

    private void Refused(string reason, int spiritOperation, params int[] numbers)
    {
        Ask(spiritOperation, numbers);
        Assert.Equal(reason, _demo.Refusal());
    }
}
