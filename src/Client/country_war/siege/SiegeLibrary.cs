/*
 * Forwards the calls of ISiegeLibrary to the static functions of LogicDllInterface, with the
 * arguments unchanged and in the same order. The class has no fields, so it carries nothing from
 * one call to the next, and a new instance does as well as an old one.
 */
using Shared;

namespace Client;

/// <summary>Hands the set-up of a siege on to the battle library.</summary>
internal sealed class SiegeLibrary : ISiegeLibrary
{
    public void SetWall(float x, float z, int depth, int width) => LogicDllInterface.CC_SetWallInfo(x, z, depth, width);

    public void SetBound(float leftX, float leftZ, float rightX, float rightZ) =>
        LogicDllInterface.CC_SetBound(leftX, leftZ, rightX, rightZ);

    public void SetEnergySteps(int attackers, int engines, int defenders) =>
        LogicDllInterface.CC_AddEnergyStep(attackers, engines, defenders);

    public void SetEnergyRates(int spears, int archers, int cavalry) =>
        LogicDllInterface.CC_SetEnergyRate(spears, archers, cavalry);

    public void SetEngineRates(int ladder, int catapult, int ram) => LogicDllInterface.CC_SetQixieDmgRate(ladder, catapult, ram);

    public void SetMeritRate(int rate) => LogicDllInterface.CC_SetDmg2ZhangongRate(rate);

    public void SetEnhancements(int ladder, int catapult, int ram) => LogicDllInterface.CC_SetQixieEnhance(ladder, catapult, ram);

    public bool IsOnWall(float x, float z) => LogicDllInterface.CC_IsInitPosOnWall(x, z);

    /// <summary>
    /// Here most comes before strength, while CCWarriorDesc takes strength first. Both are ints, so
    /// the compiler would not notice a swap.
    /// </summary>
    public void AddTroop(int side, int player, int type, int most, int strength, int x, int z) =>
        LogicDllInterface.CC_AddTroop(side, player, type, most, strength, x, z);

    /// <summary>
    /// Joins the library's two out values into one pair.
    /// </summary>
    public (int X, int Z) EngineOf(int x, int z, int type)
    {
        LogicDllInterface.CC_GetMasterPosByPet(x, z, type, out var engineX, out var engineZ);
        return (engineX, engineZ);
    }
}
