using Shared;
using velmorprotocol;
using Desc = velmorprotocol.WarriorDesc;

namespace Client;

// The battle that the story shows before the player has an army; it needs no server.
public partial class SYSBattleSystem
{
    private static readonly (int Side, int Card, int Tactic, float X, float Y, int Priority)[] _demonstration =
    [
        (Red, 219, 5, -56, 0, 449), (Red, 220, 3, -56, 16, 8), (Red, 221, 3, -56, -16, 0), (Red, 222, 5, -46, 16, 0),
        (Red, 223, 5, -46, -16, 0), (Blue, 215, 1, 56, 0, 1), (Blue, 214, 1, 66, 0, 8), (Blue, 216, 5, 76, -16, 0),
        (Blue, 217, 5, 76, 16, 0), (Blue, 218, 3, 76, 0, 0),
    ];

    public void ShowLocalBattleInfo(int iBattleID)
    {
        ClearLocalBattleVars();
        InitBattleLogicCommon();
        LogicDllInterface.SetOpenedWarriorCount(TroopsPerSide, TroopsPerSide);
        m_bDemon = true;
        m_iBattleType = (int)EBattleType.EBT_RES_PRODUCE_PVP;
        m_kBattleData = new BattleData { attack = EvenTroop(), defence = EvenTroop(), npc = new BattleTroop { warriors = [] } };

        AddTechRestraint(Red, m_kBattleData.attack.tech);
        AddTechRestraint(Blue, m_kBattleData.defence.tech);
        foreach (var (side, id, tactic, x, y, priority) in _demonstration)
        {
            if (CSVCard.Instance().GetItem(id) is not { } card)
            {
                continue;
            }

            if (!IsExistSkill(card.nNormalSkill))
            {
                return;
            }

            var warrior = new Desc
            {
                nForce = card.fForce,
                nIntelligence = card.fIntelligence,
                nTroops = card.fTroops,
                nLevel = 1,
                nSkillID = card.nNormalSkill,
                nMiliType = card.nMiliType,
                nNation = card.nCountry,
                csvid = id,
                nZhanfa = tactic,
                fStartPosX = x,
                fStartPosY = y,
                nSkillPriority = priority,
            };
            AddBattleWarrior((ESide)side, warrior);
            AddWarriorInfo(side, warrior, false, 0);
        }

        LogicDllInterface.SetRunMode((int)EDllRunMode.RM_AUTO);
        LogicDllInterface.Fight(m_iRandNum, false);
        LoadField();
    }

    private static BattleTroop EvenTroop() =>
        new() { warriors = [], tech = new TechRestraint { fQiangToQi = 1, fQiToGong = 1, fGongToQiang = 1 } };
}
