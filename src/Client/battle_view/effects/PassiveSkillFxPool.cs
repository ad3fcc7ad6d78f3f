using Engine;
using Shared;
using TVG;

namespace Client;

/// <summary>Shows the talents that are in force on each warrior, as the rules tell them in every round.</summary>
public class PassiveSkillFxPool : Component
{
    /// <summary>What can happen to a warrior in a round.</summary>
    public enum ShowTime { Moving, BeHurted, GetPhysicalDamage, GetMagicDamage, PhysicalAttacking, Count }

    private const int BitsOfAWord = 32, Words = 4;

    /// <summary>These are seen only at their moment, all others always.</summary>
    private static readonly Dictionary<EPassiveSkill, ShowTime> m_kShowTime = new()
    {
        [EPassiveSkill.ES_ShenSu] = ShowTime.Moving,
        [EPassiveSkill.ES_DamageResist] = ShowTime.BeHurted,
        [EPassiveSkill.ES_HandAreaAttrDamage] = ShowTime.PhysicalAttacking,
        [EPassiveSkill.ES_BloodSuck] = ShowTime.PhysicalAttacking,
    };

    /// <summary>The first row of each kind that has an effect.</summary>
    private readonly Dictionary<EPassiveSkill, CSVPassiveSkill.Item> m_kPassiveSkillFx = [];
    private readonly List<PassiveFxState> m_kFxPool = [];

    public static bool checkValid(Warrior w, EPassiveSkill eType) =>
        !m_kShowTime.TryGetValue(eType, out var moment) || w.GetSelfState(moment);

    public void OnMSGBattleFrameChanged(int nCurFrame) => UpdateRound();

    public void UpdateRound()
    {
        UpdateWarriors(ESide.SIDE_Red);
        UpdateWarriors(ESide.SIDE_Blue);
    }

    public void UpdateWarriors(ESide eSide) => Battlefield.Current.OrNull()?.GetWarriors()?.GetMilitary(eSide)?.Each(Refresh);

    protected override void OnCreated()
    {
        this.Listen<int>(MessageName.MN_BattleFrameChanged, OnMSGBattleFrameChanged);
        foreach (var row in CSVPassiveSkill.Instance().m_kItems.Values)
        {
            if (row.strFx is not (null or "" or "null")
                && row.nType is >= 0 and < BitsOfAWord * Words and not (int)EPassiveSkill.ES_Reflect)
            {
                m_kPassiveSkillFx.TryAdd((EPassiveSkill)row.nType, row);
            }
        }
    }

    protected override void OnEveryFrame()
    {
        foreach (var state in m_kFxPool)
        {
            state.Follow();
        }
    }

    protected override void OnDestroyed()
    {
        m_kFxPool.ForEach(state => Scenes.Destroy(state.m_kFx.OrNull()?.Owner));
        m_kFxPool.Clear();
    }

    private void Refresh(Warrior warrior)
    {
        Span<int> flags = stackalloc int[Words];
        SYSBattleSystem.Instance().GetWarriorState(warrior.GetGlobalIndex(), out var isDead, out flags[0], out flags[1],
            out flags[2], out flags[3]);
        foreach (var (kind, row) in m_kPassiveSkillFx)
        {
            var inForce = !isDead && (flags[(int)kind / BitsOfAWord] & (1 << ((int)kind % BitsOfAWord))) != 0;
            var shown = StateOf(row, warrior);
            if (inForce && shown is null)
            {
                (StateOf(row, null) ?? Make(row)).Bearer = warrior;
            }
            else if (!inForce)
            {
                shown?.LetGo(atOnce: isDead);
            }
        }
    }

    private PassiveFxState? StateOf(CSVPassiveSkill.Item row, Warrior? bearer)
    {
        foreach (var state in m_kFxPool)
        {
            if (state.Row == row && state.Bearer == bearer)
            {
                return state;
            }
        }

        return null;
    }

    private PassiveFxState Make(CSVPassiveSkill.Item row)
    {
        var effect = ResourceMgr.SyncLoadResource(row.strFx, true, false);
        effect?.SetActive(false);
        m_kFxPool.Add(new PassiveFxState(row, effect?.Add<CP_FxBinder>()));
        return m_kFxPool[^1];
    }

    private sealed class PassiveFxState(CSVPassiveSkill.Item row, CP_FxBinder? binder)
    {
        public readonly CP_FxBinder? m_kFx = binder;

        /// <summary>It doesn't end by itself.</summary>
        private readonly bool m_bLasting = binder?.Owner.Get<HideSelfAfterTime>() is null;
        private Warrior? _boundTo;

        public CSVPassiveSkill.Item Row { get; } = row;

        /// <summary>None while it is free.</summary>
        public Warrior? Bearer { get; set; }

        public void LetGo(bool atOnce)
        {
            Bearer = null;
            Hide(atOnce);
        }

        public void Follow()
        {
            if (m_kFx == null || Bearer?.GetCommander() is not { } commander)
            {
                return;
            }

            if (!checkValid(Bearer, (EPassiveSkill)Row.nType))
            {
                Hide(atOnce: false);
                return;
            }

            if (_boundTo != Bearer)
            {
                _boundTo = Bearer;
                m_kFx.SetTarget(commander.GetTransform(), 0, true, (EPosition)(1 << Row.nPostion),
                    (EDirection)(1 << Row.nDirection));
            }

            m_kFx.ManualUpdate();
            m_kFx.Owner.SetActive(true);
        }

        private void Hide(bool atOnce)
        {
            if (atOnce || m_bLasting)
            {
                m_kFx.OrNull()?.Owner.SetActive(false);
            }
        }
    }
}
