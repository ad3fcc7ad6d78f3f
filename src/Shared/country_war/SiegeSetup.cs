using velmorprotocol;

namespace Shared;

/// <summary>The battle library, as far as a siege is set up in it.</summary>
public interface ISiegeLibrary
{
    void SetWall(float x, float z, int depth, int width);
    void SetBound(float leftX, float leftZ, float rightX, float rightZ);
    void SetEnergySteps(int attackers, int engines, int defenders);
    void SetEnergyRates(int spears, int archers, int cavalry);
    void SetEngineRates(int ladder, int catapult, int ram);
    void SetMeritRate(int rate);
    void SetEnhancements(int ladder, int catapult, int ram);
    bool IsOnWall(float x, float z);
    void AddTroop(int side, int player, int type, int most, int strength, int x, int z);
    (int X, int Z) EngineOf(int x, int z, int type);
}

/// <summary>A troop, an engine or the wall at the start of a siege.</summary>
public readonly record struct SiegePost(int Player, int Type, int Strength, int Most, int Power, int X, int Z, bool IsOnWall);

/// <summary>
/// Sets a siege up. The library draws its chances from these calls,
/// so both ends make them here and see the same battle.
/// </summary>
public static class SiegeSetup
{
    public const int Attackers = 0;
    public const int Defenders = 1;
    public const int MostRounds = 5000;

    /// <summary>The player of engines and walls.</summary>
    public const int Nobody = -1;

    public const int LastArm = 12;

    private const int Reserves = 2;
    private const int FirstEngine = 3;
    private const int Wall = 6;

    public static void SetRules(ISiegeLibrary library, CCBattleData siege, CSVCupCountryConf.Item rules)
    {
        if (siege.tarCityId > 0)
        {
            library.SetWall(rules.arrWallInfo[1], rules.arrWallInfo[2], rules.arrWallInfo[3], rules.arrWallInfo[4]);
        }

        library.SetBound(rules.arrBound[1], rules.arrBound[2], rules.arrBound[3], rules.arrBound[4]);
        library.SetEnergySteps(rules.arrEngCost[0], rules.arrEngCost[1], rules.arrEngCost[2]);
        library.SetEnergyRates(rules.arrDmgRate[0], rules.arrDmgRate[1], rules.arrDmgRate[2]);
        library.SetEngineRates(rules.arrQixieDmg[0], rules.arrQixieDmg[1], rules.arrQixieDmg[2]);
        library.SetMeritRate(rules.nDmg2Zg);
    }

    /// <summary>Adds a side, the attackers first, and answers what of it stands on the field, in the library's order.</summary>
    public static List<SiegePost> AddSide(ISiegeLibrary library, CCBattleData siege, CSVCupCountryConf.Item rules, int side)
    {
        var (isCity, isDefending) = (siege.tarCityId != 0, side == Defenders);
        var men = (isDefending ? siege.tarCreatures : siege.fromCreatures) ?? [];
        var present = Math.Clamp(men.Count - (isDefending ? siege.tarYuanjunCnt : 0), 0, rules.nTeamCap);
        if (!isDefending && siege is { tarCityId: > 0, qixieEnhance: [var ladder, var catapult, var ram, ..] })
        {
            library.SetEnhancements(ladder, catapult, ram);
        }

        List<SiegePost> posts = [];
        foreach (var man in men.Take(present).Where(static man => man.miliType <= LastArm))
        {
            posts.Add(new SiegePost(
                man.playerId, man.miliType, man.bingli, man.maxBingli, man.zhanli, man.posX, man.posY,
                library.IsOnWall(man.posX, man.posY)));
            library.AddTroop(side, man.playerId, man.miliType, man.maxBingli, man.bingli, man.posX, man.posY);
            if (isCity && !isDefending)
            {
                var (x, z) = library.EngineOf(man.posX, man.posY, man.miliType);
                posts.Add(new SiegePost(Nobody, man.miliType + FirstEngine, man.bingli, man.maxBingli, man.zhanli, x, z, false));
                library.AddTroop(side, 0, man.miliType + FirstEngine, 0, 0, x, z);
            }
        }

        if (isCity && isDefending)
        {
            if (CSVCupCountryCitys.Instance().GetItem(siege.tarCityId) is { } city)
            {
                var (x, z) = (rules.arrWallInfo[1], rules.arrWallInfo[2]);
                posts.Add(new SiegePost(Nobody, Wall, siege.chengfang, city.nCfMax, 0, x, z, false));
                library.AddTroop(side, 0, Wall, city.nCfMax, siege.chengfang, x, z);
            }

            foreach (var man in men.Skip(present))
            {
                library.AddTroop(Reserves, man.playerId, man.miliType, man.maxBingli, man.bingli, 0, 0);
            }
        }

        return posts;
    }
}
