using Shared;

namespace Client;

// The design tables reach the rules once a run; the screens keep what they read of them.
public partial class SYSBattleSystem
{
    /// <summary>A passive skill's parameters are thousandths, even where they name a skill.</summary>
    private const int Thousandths = 1000;

    private void LoadTables()
    {
        LogicDllInterface.LoadTables();
        _initCSVSkills();
        LoadSoulSkills();
        InitTeamBattleBuff();
        LoadFormationSkills();
    }

    private void LoadSoulSkills()
    {
        m_JianghunSkills.Clear();
        foreach (var row in CSVPassiveSkill.Instance().m_kItems.Values)
        {
            if (row.nType == (int)EPassiveSkill.ES_Jianghun)
            {
                m_JianghunSkills.AddRange(Numbers(row.strParams, '|').Skip(2).Take(2)
                    .Select(static skill => skill / Thousandths));
            }
        }
    }

    private void LoadFormationSkills()
    {
        m_kBattleFormationExPSkills.Clear();
        foreach (var row in CSVBattleFormationExtraPassiveSkill.Instance().m_kItems.Values)
        {
            m_kBattleFormationExPSkills[PairKey(row.nBFType1, row.nBFType2)] =
                row.nBFType1 <= row.nBFType2 ? (row.nExPSkill1, row.nExPSkill2) : (row.nExPSkill2, row.nExPSkill1);
        }
    }
}
