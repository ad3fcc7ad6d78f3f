using Battle;

namespace Client;

// What a round did, how the battle ended, and the numbers of skill texts.
public static partial class LogicDllInterface
{
    public static float GetHP(int nIndex) => Library.Battle.Hp(nIndex);

    public static float GetForce(int nIndex) => Library.Battle.Force(nIndex);

    public static float GetIntelligence(int nIndex) => Library.Battle.Intelligence(nIndex);

    public static float GetMorale(int nSide) => Library.Battle.Morale(nSide);

    public static int GetActionCount() => Library.Battle.Actions.Count;

    public static void GetActionBaseInfo(int nIndex, out int pnWarriorID, out int pnActionType, out int pnActionValue)
    {
        var action = Library.Battle.Actions[nIndex];
        (pnWarriorID, pnActionType, pnActionValue) = (action.Actor, action.Type, action.Value);
    }

    public static void GetActionPosInfo(int nIndex, out float pfX, out float pfY)
    {
        var action = Library.Battle.Actions[nIndex];
        (pfX, pfY) = (action.X, action.Y);
    }

    public static int GetActionTargetsCount(int nIndex) => Library.Battle.Actions.TargetCount(nIndex);

    public static void GetActionTarget(
        int nActionIndex, int nTargetIndex, out int pnSkillIndex, out int pnParam1, out int pnTargetID, out float pfDetailValue)
    {
        var target = Library.Battle.Actions.Target(nActionIndex, nTargetIndex);
        (pnSkillIndex, pnParam1, pnTargetID, pfDetailValue) = (target.Part, target.Param, target.Id, target.Value);
    }

    public static int GetMoraleSpeedTime(int nSide) => Library.Battle.TiredRounds(nSide);

    public static float GetJianghunPercent(int side) => Library.Battle.SoulShare(side);

    public static bool CouldCast(int warrior) => Library.Battle.CouldCast(warrior);

    public static int GetWeatherID() => Library.Battle.WeatherId;

    public static bool GetWarriorState(int index, ref bool bDead, out int nFlag1, out int nFlag2, out int nFlag3, out int nFlag4)
    {
        var (low, high) = Library.Battle.PassiveKinds(index);
        (nFlag1, nFlag2, nFlag3, nFlag4) = ((int)low, (int)(low >> 32), (int)high, (int)(high >> 32));
        bDead = Library.Battle.IsDead(index);
        return !bDead;
    }

    public static float GetSkillConditionEffectParam(int nGlobalID, int nSkillId, int nConditionId) =>
        Library.Battle.ConditionEffect(nGlobalID, nSkillId, nConditionId);

    public static void GetRedSideSkillTagets(
        int nIndex, int nSkillIndex, out int pSide, out int idMask, out int centerWarriorID, out int nPositiveOrNagtive,
        out float fSkillRadius)
    {
        var preview = Library.Battle.Preview(nIndex, nSkillIndex);
        (pSide, idMask, centerWarriorID, nPositiveOrNagtive, fSkillRadius) =
            (preview.Side, preview.Mask, preview.Centre, preview.Helps ? 1 : 0, preview.Radius);
    }

    public static int GetSideAPI(int nGlobalID) => Library.Battle.SideOf(nGlobalID);

    public static int GetMilitypeAPI(int nGlobalID) => Library.Battle.MiliTypeOf(nGlobalID);

    public static void GetBattleStars(out int pStars, out int pnTroopScore, out int pnMiliScore) =>
        (pStars, pnTroopScore, pnMiliScore) = Library.Battle.Stars();

    public static int GetExtraStar(bool clear) => Library.Battle.ExtraStar(clear);

    public static int GetDrumHits(int nSide) => Library.Battle.DrumHits(nSide);

    public static void GetWarriorBattleResultStatistics(
        int nIndex, out float fOutputDamage, out float fInputDamage, out float fTotalCure, out float fMaxForce,
        out float fMaxIntelligence) =>
        (fOutputDamage, fInputDamage, fTotalCure, fMaxForce, fMaxIntelligence) = Library.Battle.Statistics(nIndex);

    public static int GetSkillCastCount(int nSide) => Library.Battle.Casts(nSide).Count;

    public static void GetSkillCastItem(int nSide, int nIndex, out int pnFrame, out int pnCasterID) =>
        (pnFrame, pnCasterID) = Library.Battle.Casts(nSide).ElementAtOrDefault(nIndex);

    public static bool DoServerVerify()
    {
        Library.Battle.Finish();
        return true;
    }

    public static int GetVerifyFrameCount() => Library.Battle.Verify.Count;

    public static int GetVerifyFrameDataCount(int frame) => Library.Battle.Verify.CountOf(frame);

    public static void GetVerifyData(
        int frame, int index, out int globalId, out int stateId, out float HP, out float Wu, out float Zhi, out float posx,
        out float posy, out float morale) =>
        (globalId, stateId, HP, Wu, Zhi, posx, posy, morale) = Library.Battle.Verify[frame, index];

    /// <summary>What a skill's text can name in brackets, by name.</summary>
    internal static Dictionary<string, decimal> GetSkillNumbers(
        int nSkillID, float fCasterForce, float fCasterIntelligence, float fCasterTroops) =>
            SkillNumbers.Of(Library.Rules, nSkillID, Fixed.Amount(fCasterForce), Fixed.Amount(fCasterIntelligence),
                Fixed.Amount(fCasterTroops));

    public static void GetSkillTime(
        int nSkillID, int nSkillIndex, float fCasterIntelligence, out int nBaseRound, out int nAddRound) =>
            (nBaseRound, nAddRound) = Library.Rules.SkillRounds(nSkillID, nSkillIndex, Fixed.Amount(fCasterIntelligence));

    public static void GetSkillDamage(int nSkillID, int nSkillIndex, float fCasterIntelligence, out float fDamage) =>
        fDamage = Fixed.Read(Library.Rules.SkillDamage(nSkillID, nSkillIndex, Fixed.Amount(fCasterIntelligence)));

    public static void GetSkillCure(int nSkillID, int nSkillIndex, float fCasterIntelligence, out float fCure) =>
        fCure = Fixed.Read(Library.Rules.SkillCure(nSkillID, nSkillIndex, Fixed.Amount(fCasterIntelligence)));
}
