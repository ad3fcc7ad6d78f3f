using Battle;

namespace Client;

// The siege battles of the country war; they share nothing with the card battles.
public static partial class LogicDllInterface
{
    private const int NoEvent = -1;

    public static void CC_Reset() => Library.Siege = new SiegeBattle();

    public static void CC_SetWallInfo(float wallPosX, float wallPosY, int innerWidth, int wallWidth) =>
        Library.Siege.SetWall(wallPosX, wallPosY, innerWidth, wallWidth);

    public static void CC_SetBound(float leftPoxX, float leftPoxY, float rightPosX, float rightPosY) =>
        Library.Siege.SetBound(leftPoxX, leftPoxY, rightPosX, rightPosY);

    public static void CC_AddEnergyStep(int attackCreEng, int attackQixieEng, int ChengzhanDefEng) =>
        Library.Siege.SetEnergySteps(attackCreEng, attackQixieEng, ChengzhanDefEng);

    public static void CC_SetEnergyRate(int qiang, int gong, int qi) => Library.Siege.SetEnergyRates(qiang, gong, qi);

    public static void CC_SetQixieDmgRate(int yunti, int toushi, int chongche) =>
        Library.Siege.SetEngineRates(yunti, toushi, chongche);

    public static void CC_SetDmg2ZhangongRate(int rate) => Library.Siege.SetMeritRate(rate);

    public static void CC_SetQixieEnhance(int yunti, int toushi, int chongche) =>
        Library.Siege.SetEnhancements(yunti, toushi, chongche);

    public static bool CC_IsInitPosOnWall(float posX, float posY) => Library.Siege.IsOnWall(posX, posY);

    public static bool CC_AddTroop(int side, int playerId, int miliType, int maxBingli, int bingli, int posX, int posY) =>
        Library.Siege.AddTroop(side, playerId, miliType, maxBingli, bingli, posX, posY);

    public static void CC_GetMasterPosByPet(int petPosX, int petPosY, int petMiliType, out int masterPosX, out int masterPosY) =>
        (masterPosX, masterPosY) = SiegeBattle.EngineOf(petPosX, petPosY, petMiliType);

    public static int CC_PollRound(int maxRound) => Library.Siege.Poll(maxRound);

    public static bool CC_PopBattleEvent(
        out int stateType, out int side, out int index, out int param1, out int param2, out int param3, out int param4,
        out int param5, out int param6, out int param7, out int param8)
    {
        param8 = 0;
        if (Library.Siege.TryNext(out var news))
        {
            (stateType, side, index, param1, param2, param3, param4, param5, param6, param7) = news;
            return true;
        }

        stateType = side = index = param1 = param2 = param3 = param4 = param5 = param6 = param7 = param8 = NoEvent;
        return false;
    }

    public static int CC_GetChengfangLeft() => Library.Siege.WallLeft;

    public static int CC_GetSideBingliLeft(int side) => Library.Siege.StrengthLeft(side);

    public static int CC_GetLiveCreatureCount(int side) => Library.Siege.LivingCount(side);

    public static void CC_GetEnergyStep(
        out int attackCreEngMax, out int attackQixieEngMax, out int ChengzhanDefEngMax, out int attackCreEng,
        out int attackQixieEng, out int defendeEng)
    {
        (var full, attackCreEng, attackQixieEng, defendeEng) = Library.Siege.Energy;
        attackCreEngMax = attackQixieEngMax = ChengzhanDefEngMax = full;
    }

    public static void CC_GetTroopBattleResult(
        int playerId, out int creDmg, out int chengfangDmg, out int zhangong, int nDmgThreshold, float fDmgReduceRate,
        float fZhangongReduceRate) =>
        (creDmg, chengfangDmg, zhangong) = Library.Siege.ResultOf(playerId, nDmgThreshold, fDmgReduceRate, fZhangongReduceRate);

    public static void CC_GetBattleResult(out int fromDmg, out int tarDmg, out int cfDmg) =>
        (fromDmg, tarDmg, cfDmg) = Library.Siege.Totals();
}
