using System.Numerics;
using Engine;
using Widgets;
using static Client.MessageName;

namespace Client;

/// <summary>The board of the six runes that a troop plan or a rune plan has.</summary>
public class UIRuneSuits : Component
{
    public const int Max_Pos_Count = 6;

    private const string FullEffect = "Fx/UI/Rune/FX_BingFu_full";
    private const int EffectDepth = 30;

    [Layout] public SceneObject[] m_kSlots = [];
    [Layout] public SceneObject[] m_kAddTips = [];

    private readonly List<UIRuneIcon> m_kIcons = [];
    private Dictionary<int, RuneInfo> m_kSuitsData = [];
    private SceneObject? _fullEffect;
    private UIRuneIcon? m_kSelected;
    private int _selectedSlot;
    private bool m_bTip;
    private bool m_bShowTip = true;

    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    /// <param name="bTip">Taps choose a position and show its rune.</param>
    public void SetData(List<int>? runeSuits, bool bTip, bool bPlanState)
    {
        if (runeSuits?.Count > Max_Pos_Count)
        {
            return;
        }

        m_kSuitsData = new RuneTroopInfo(-1, runeSuits).GetRuneInfoPosDic();
        m_bTip = bTip;
        RefreshUI();
    }

    /// <summary>While a plan is edited nothing is marked.</summary>
    public void OnPlanEdit(bool state) => m_kSelected.OrNull()?.SetIconSelectActive(!state, _selectedSlot + 1);

    protected override void OnCreated()
    {
        foreach (var (place, slot) in m_kSlots.Index())
        {
            var icon = Runes.GetUIRuneIcon().PlaceUnder(slot)!;
            icon.IgnoreTaps();
            icon.Owner.SetActive(true);
            m_kIcons.Add(icon);
            UIEventListener.Get(slot).onClick += _ => OnSlotClick(place);
            m_kAddTips[place].SetActive(false);
        }

        _fullEffect = UIEffects.Add(Owner, FullEffect, EffectDepth);
        _fullEffect.OrNull()?.SetActive(false);
        this.Listen<int>(MN_RuneSuits_SelectPos, OnSelectPos);
    }

    private void RefreshUI()
    {
        for (var place = 0; place < Max_Pos_Count; place++)
        {
            var rune = m_kSuitsData.GetValueOrDefault(place + 1);
            m_kIcons[place].SetRune(rune, (int)UIRuneIcon.ERuneIconStyle.Single);
            m_kAddTips[place].SetActive(rune is null && Runes.IsShowAddTip(place + 1));
        }

        _fullEffect.OrNull()?.SetActive(m_kSuitsData.Count == Max_Pos_Count);
    }

    // A position that was chosen elsewhere is only marked here.
    private void OnSelectPos(int place)
    {
        m_bShowTip = false;
        OnSlotClick(place);
        m_bShowTip = true;
    }

    private void OnSlotClick(int place)
    {
        if (!m_bTip)
        {
            return;
        }

        m_kIcons.ForEach(static icon => icon.SetIconSelectActive(false, 1));
        m_kSelected = m_kIcons.ElementAtOrDefault(place);
        _selectedSlot = place;
        m_kSelected.OrNull()?.SetIconSelectActive(true, place + 1);
        if (!m_bShowTip || place < 0)
        {
            return;
        }

        MessageHelper.Broadcast(MN_RuneFilter_SelectPos, place);
        if (m_kSuitsData.TryGetValue(place + 1, out var rune))
        {
            MessageHelper.Broadcast(MN_Rune_ShowTip, rune.Guid, false);
        }
        else
        {
            MessageHelper.Broadcast(MN_Rune_HideTip);
        }
    }
}
