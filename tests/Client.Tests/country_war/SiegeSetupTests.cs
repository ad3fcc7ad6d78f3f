/*
 * Checks which posts SiegeSetup hands to the battle library for each side. The rules are set
 * first, then the attackers and the defenders are added, and the strength left is read back from
 * the library.
 */
using Client.Tests.ui;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.country_war;

public sealed class SiegeSetupTests : WindowTest
{
    /// <summary>Troops have the places that the battle library's events name.</summary>
    [Fact]
    public void EnginesFollowTheirTroopsAndTheWallItsDefenders()
    {
        var rules = SYSCupCountrySystem.Instance().GetCupCountryConf()!;
        var siege = new CCBattleData
        {
            tarCityId = 1,
            chengfang = 1000,
            fromCreatures = Army(3, 90),
            tarCreatures = Army(8, -6),
            tarYuanjunCnt = 3,
        };
        // The library is called statically, so troops of an earlier battle have to be cleared
        // first.
        LogicDllInterface.CC_Reset();
        SiegeSetup.SetRules(new SiegeLibrary(), siege, rules);

        var attackers = SiegeSetup.AddSide(new SiegeLibrary(), siege, rules, SiegeSetup.Attackers);
        // An engine follows its troop with a type 3 higher and belongs to no player.
        Assert.Equal([0, 3, 1, 4, 2, 5], attackers.Select(static post => post.Type));
        Assert.Equal([1, -1, 2, -1, 3, -1], attackers.Select(static post => post.Player));

        var defenders = SiegeSetup.AddSide(new SiegeLibrary(), siege, rules, SiegeSetup.Defenders);
        // Of eight defenders three are reserves, so five get posts; the sixth post has no player.
        Assert.Equal([1, 2, 3, 4, 5, -1], defenders.Select(static post => post.Player));
        Assert.Equal([true, true, true, true, true, false], defenders.Select(static post => post.IsOnWall));
        // The reserves count in the strength: 8 * 100.
        Assert.Equal((300, 800), (LogicDllInterface.CC_GetSideBingliLeft(0), LogicDllInterface.CC_GetSideBingliLeft(1)));
    }

    private static List<CCBattleCreature> Army(int count, int x) =>
        [.. Enumerable.Range(0, count).Select(place => new CCBattleCreature
        {
            playerId = place + 1,
            miliType = place % 3,
            bingli = 100,
            maxBingli = 100,
            posX = x,
            posY = 40 + place,
        })];
}
