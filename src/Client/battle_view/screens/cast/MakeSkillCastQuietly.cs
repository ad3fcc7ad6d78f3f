using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The skills that come too often to stop the battle for them.</summary>
public class MakeSkillCastQuietly : Singleton<MakeSkillCastQuietly>
{
    private readonly Dictionary<int, CSVSkillCastQuietly.Item> m_mSkills = [];

    public MakeSkillCastQuietly() => Initialize();

    public bool IsNeedCastQuietly(int skillId) => m_mSkills.ContainsKey(skillId);

    public string GetSkillTopIcon(int skillId) => m_mSkills.GetValueOrDefault(skillId)?.strTopIcon ?? "";

    public string GetSkillRightIcon(int skillId) => m_mSkills.GetValueOrDefault(skillId)?.strRightIcon ?? "";

    /// <summary>Moves a quiet cast behind the deaths that directly follow it.</summary>
    public void RearrangeActions(List<SCBattleResult.Action> actions)
    {
        for (var at = 0; at < actions.Count - 1; at++)
        {
            var (cast, next) = (actions[at], actions[at + 1]);
            if (cast.actionType == (int)ActionType.AT_SKILLCAST && next.actionType == (int)ActionType.AT_DEAD
                && IsNeedCastQuietly(cast.actionValue))
            {
                (actions[at], actions[at + 1]) = (next, cast);
            }
        }
    }

    private void Initialize()
    {
        foreach (var row in CSVSkillCastQuietly.Instance().m_kItems.Values)
        {
            m_mSkills[row.nSkillID] = row;
        }
    }
}
