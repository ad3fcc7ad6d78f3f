using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using Shared;

namespace Client;

/// <summary>The bars over the warriors, by their global ids. A unit of its panels is a pixel of the screen.</summary>
public class UIHPBarMgr : Component
{
    private const float DesignWidth = 1136, DesignHeight = 640, HeadOfTheScreen = 88, LineUnderHead = 42;
    private const int Passes = 8;

    [Layout] public SceneObject m_kItem = null!;
    [Layout] public SceneObject m_kPanelRed = null!;
    [Layout] public SceneObject m_kPaneRedTeammates = null!;
    [Layout] public SceneObject m_kPanelBlue = null!;

    private readonly Dictionary<int, UIHPBarItem> m_kUIItems = [];
    private readonly List<(UIHPBarItem Bar, Vector2 Place)> _shown = [];
    private readonly ScreenRoom _room = new();
    private float m_fScale = 1;

    public UIHPBarMgr() => Numbers = new NumberRoom(_shown);

    public NumberRoom Numbers { get; }

    public UIHPBarItem? BarOf(int gid) => m_kUIItems.GetValueOrDefault(gid).OrNull();

    /// <summary>For one who joins during the fight.</summary>
    public void AddWarrior(int gid, ESide side) => Add(gid, side, false);

    public void Show(int nGID, bool bShow) => BarOf(nGID)?.SetLogicShown(bShow);

    public void ShowAll() => Each(bar => bar.LogicShow());

    public void HideAll() => Each(bar => bar.LogicHide());

    public void SetInUse(int nIndex, bool bInUse) => BarOf(nIndex)?.SetInUse(bInUse);

    public void ClearSkillTargetFlag() => ShowAllSkillTargetFlags(false, UIHPBarItem.COLOR.RED);

    public void ShowAllSkillTargetFlags(bool bShow, UIHPBarItem.COLOR eClr) => Each(bar => bar.ShowSkillTargetFlag(bShow, eClr));

    public void ShowSkillTagetFlag(ESide side, int nIndex, bool bShow, UIHPBarItem.COLOR eClr)
    {
        if (BarOf(nIndex) is { } bar)
        {
            bar.ShowSkillTargetFlag(bShow, eClr);
        }
        else
        {
            DebugEx.LogError($"UIHPBarMgr lost key:{nIndex}");
        }
    }

    public void PlayFx(int gid, string fx) => BarOf(gid)?.PlaySpecialFx(fx);

    public void ShowTeammatesHP(bool bShow) => m_kPaneRedTeammates.SetActive(bShow);

    protected override void OnCreated()
    {
        var warriors = Battlefield.Current.OrNull()?.GetWarriors();
        for (var side = ESide.SIDE_Red; side < ESide.SIDE_Count; side++)
        {
            var shown = (warriors?.GetMilitary(side)?.m_Warriors.Values.AsEnumerable() ?? [])
                .Where(warrior => !warrior.IsNeutral() && !SYSBattleSystem.Instance().IsAreaEquipment(warrior));
            foreach (var (i, warrior) in shown.Index())
            {
                Add(warrior.GetGlobalIndex(), side, side == ESide.SIDE_Red && warriors!.GetWarriorUnitSkill(side, i));
            }
        }

        m_kItem.SetActive(false);
        Fit();
    }

    /// <summary>A window on a desktop can change its size in a battle.</summary>
    protected override void OnEveryFrame() => Fit();

    /// <summary>
    /// In a melee the bars would lie on each other, far ones under the head of the battle screen, and those at its sides
    /// under the generals and the buttons. So they make way.
    /// </summary>
    protected override void OnAfterFrame()
    {
        _shown.Clear();
        _room.Measure(Transform);
        _shown.AddRange(m_kUIItems.Values.Where(bar => bar.Owner.ActiveInScene).Select(bar => (bar, Beside(bar))));
        _shown.Sort(static (one, other) => other.Place.Y.CompareTo(one.Place.Y));
        var head = Battlefield.Current.OrNull()?.m_kUIBattlefield.OrNull()?.m_kPanelNormal.HasLineUnderHead == true
            ? HeadOfTheScreen + LineUnderHead
            : HeadOfTheScreen;
        var top = (View.Height / m_fScale / 2) - head;
        var places = CollectionsMarshal.AsSpan(_shown);
        Span<float> ceilings = stackalloc float[places.Length];
        for (var i = 0; i < places.Length; i++)
        {
            var (bar, place) = places[i];
            ceilings[i] = bar.Transform.LocalPosition.Y < View.Height / 2
                ? MathF.Min(top - bar.UprightName, _room.CeilingOver(place.X, bar.ReachAside * 2) - bar.ReachUp)
                : float.PositiveInfinity;
        }

        for (var pass = 0; pass < Passes; pass++)
        {
            for (var i = 0; i < places.Length; i++)
            {
                var bar = places[i].Bar;
                ref var upper = ref places[i].Place;
                upper.Y = MathF.Min(upper.Y, ceilings[i]);
                foreach (ref var lower in places[(i + 1)..])
                {
                    var room = bar.ReachDown + lower.Bar.ReachUp;
                    var overlap = MathF.Abs(upper.X - lower.Place.X) < bar.ReachAside + lower.Bar.ReachAside
                        ? MathF.Max(0, room - (upper.Y - lower.Place.Y))
                        : 0;
                    var up = MathF.Min(overlap / 2, ceilings[i] - upper.Y);
                    (upper.Y, lower.Place.Y) = (upper.Y + up, lower.Place.Y - overlap + up);
                }
            }
        }

        _shown.ForEach(static shown => shown.Bar.MakeWay(shown.Place - shown.Bar.WantedPlace));
    }

    protected override void OnDestroyed() => Scenes.Destroy(Owner);

    private Vector2 Beside(UIHPBarItem bar)
    {
        var (place, size) = (bar.WantedPlace, new Vector2(bar.ReachAside * 2, bar.ReachUp + bar.ReachDown));
        return place + _room.WayOut(ScreenRoom.Around(place + new Vector2(0, (bar.ReachUp - bar.ReachDown) / 2), size));
    }

    private void Add(int gid, ESide side, bool unitSkill)
    {
        var isTeammates = SYSBattleSystem.Instance().IsTeamBattleType(-1)
            && Battlefield.Find(gid)?.GetData().m_nController != SYSBuzhen.Instance().GetGeneralTeamMyPos();
        var panel = side != ESide.SIDE_Red ? m_kPanelBlue : isTeammates ? m_kPaneRedTeammates : m_kPanelRed;
        Scenes.Destroy(BarOf(gid)?.Owner);
        var bar = m_kUIItems[gid] = Scenes.Copy(m_kItem, panel.Transform).Get<UIHPBarItem>()!;
        bar.Transform.LocalScale = new Vector3(m_fScale, m_fScale, 1);
        bar.SetGlobalIndex(gid, unitSkill);
        bar.Owner.SetActive(true);
    }

    private void Fit()
    {
        var scale = MathF.Min(View.Width / DesignWidth, View.Height / DesignHeight);
        if (scale != m_fScale && scale > 0)
        {
            m_fScale = scale;
            Array.ForEach([m_kPanelRed, m_kPaneRedTeammates, m_kPanelBlue],
                panel => panel.Transform.LocalScale = new Vector3(1 / scale, 1 / scale, 1));
            Each(bar => bar.Transform.LocalScale = new Vector3(scale, scale, 1));
        }
    }

    private void Each(Action<UIHPBarItem> act)
    {
        foreach (var bar in m_kUIItems.Values)
        {
            act(bar);
        }
    }
}
