using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// A short column that tells of traps, engines and quiet skills while the fight goes on.
/// Nothing is dropped: rows wait their turn.
/// </summary>
public class UIEquipmentTriggerInfo : Component
{
    /// <summary>Seconds between two looks at the rows, for a team's skills and otherwise.</summary>
    public const float FIXED_FRAME_TIME = .2f;
    private const float UsualStep = 1;

    [Layout] public SceneObject m_kContent = null!;
    [Layout] public List<UIEquipmentTriggerInfoFiller> m_kItem = [];
    [Layout(Optional = true)] public Vector3 m_vInterval = new(0, 60, 0);
    [Layout(Optional = true)] public float m_kPanelMoveDuration = .2f;

    private readonly Queue<TriggerInfo> mInfoList = [];
    private readonly Queue<UIEquipmentTriggerInfoFiller> mFreeFiller = [];
    private readonly List<UIEquipmentTriggerInfoFiller> mUsingFiller = [];
    private Vector3 m_vEndPosition;

    /// <summary>Where the column is on its way to.</summary>
    private Vector3 _contentPlace;
    private bool m_bTeamSkillCast;
    private float deltaTime;

    public void AddInfo(int cardID, string equipIcon, bool enemy, bool creatrue, int skillId, int skinID) =>
        AddSkillInfo(cardID, equipIcon, enemy, creatrue, skillId, skinID, false);

    /// <param name="skillIcon">For a team's row, the skill's name.</param>
    public void AddSkillInfo(int cardID, string skillIcon, bool enemy, bool creatrue, int skillId, int skinID, bool team) =>
        mInfoList.Enqueue(new(cardID, skillIcon, enemy, creatrue, team, skillId, skinID));

    public void SetTeamSkillMode(bool bTeam) => m_bTeamSkillCast = bTeam;

    protected override void OnFirstFrame()
    {
        _contentPlace = m_kContent.Transform.LocalPosition;
        m_kItem.ForEach(Free);
    }

    protected override void OnEveryFrame()
    {
        deltaTime += FrameTime.Delta;
        if (deltaTime < (m_bTeamSkillCast ? FIXED_FRAME_TIME : UsualStep))
        {
            return;
        }

        deltaTime = 0;
        if (mUsingFiller.FindAll(row => !row.IsPlaying()) is { Count: > 0 } ended)
        {
            ended.ForEach(Free);
            _contentPlace += m_vInterval * ended.Count;
            TweenMove.Begin(m_kContent, m_kPanelMoveDuration, _contentPlace);
        }

        while (mInfoList.Count > 0 && mFreeFiller.TryDequeue(out var row))
        {
            var info = mInfoList.Dequeue();
            row.Transform.LocalPosition = m_vEndPosition;
            row.Owner.SetActive(true);
            row.Fill(info.mCardID, info.mEquipIcon, info.mEnemy, info.mCreature, info.bTeam, info.mSkillId, info.mSkinID);
            MotorTools.ReplayAnimatioinForwards(row.Owner, 1);
            m_vEndPosition -= m_vInterval;
            mUsingFiller.Add(row);
        }
    }

    private void Free(UIEquipmentTriggerInfoFiller row)
    {
        row.Owner.SetActive(false);
        mUsingFiller.Remove(row);
        mFreeFiller.Enqueue(row);
    }

    private sealed record TriggerInfo(
        int mCardID, string mEquipIcon, bool mEnemy, bool mCreature, bool bTeam, int mSkillId, int mSkinID);
}
