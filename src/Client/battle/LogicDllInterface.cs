namespace Client;

/// <summary>The battle library as the game calls it.</summary>
public static class LogicDllInterface
{
    public static void GetSkillTime(int nSkillID, int nSkillIndex, float fCasterIntelligence, out int nBaseRound, out int nAddRound) => (nBaseRound, nAddRound) = (0, 0);

    public static void GetSkillDamage(int nSkillID, int nSkillIndex, float fCasterIntelligence, out float fDamage) => fDamage = 0;

    public static void GetSkillCure(int nSkillID, int nSkillIndex, float fCasterIntelligence, out float fCure) => fCure = 0;
}
