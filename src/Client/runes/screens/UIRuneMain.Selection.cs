using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Runes that are tapped: their tips, and those that are chosen to be taken apart.</summary>
public partial class UIRuneMain
{
    private const int BestWithoutQuestion = 3, BestOfMany = 4;
    private const float OutputScale = 0.926f;

    // Where the tips stand: over the side that the rune isn't on.
    private const int TipOfBag = 110, TipOfLeftSlots = 350, TipOfRightSlots = 100, TipOfWorn = 360;

    [Layout] public UICheckBox m_kOneToFourToggle;
    [Layout] public UICheckBox m_kCheckAllToggle;
    [Layout] public SceneObject[] m_kObjRecycleOutPuts = [];
    [Layout] public SceneObject m_kBtnRecycle;
    [Layout] public SceneObject m_kTipRoot;

    private readonly List<UIRuneTip> m_kUIRuneDetail = [];
    private readonly List<UIResIcon> _outputs = [];
    private bool _isClearing;

    private IEnumerable<RuneInfo> Selected => (m_kUIDragPanel.GetSelected() ?? [])
        .Where(index => index < _listed.Count).Select(index => _listed[index].rune!);

    public void ClearAllSelected()
    {
        _isClearing = true;
        m_kUIDragPanel.ClearSelected();
        (m_kOneToFourToggle.value, m_kCheckAllToggle.value) = (false, false);
        _isClearing = false;
    }

    public void HideRuneTip() => m_kUIRuneDetail.ForEach(static tip => tip.Owner.SetActive(false));

    /// <param name="bTip">Shows it as a rune of the bag, with nothing to compare.</param>
    public void ShowRuneTip(int guid, bool bTip)
    {
        if (Runes.GetOneRune(guid) is not { } rune)
        {
            return;
        }

        MakeTips();
        var (tip, other) = (m_kUIRuneDetail[0], m_kUIRuneDetail[1]);
        if (bTip)
        {
            other.Owner.SetActive(false);
            Place(tip, TipOfBag);
            tip.SetData(rune, true, false, 0, true);
            UIMotion.TurnPage(tip.Owner);
            return;
        }

        var plan = m_bPlanEditState ? m_kPlanData : null;
        var slot = plan is null ? Runes.GetRuneTroopPos(guid, true) : SYSRunePlan.Instance().GetTroopPosInPlan(plan, guid);
        if ((plan?.runeInfo ?? Runes.GetRuneTroopInfo(Army.GetUsingPlan())) is not { } worn)
        {
            return;
        }

        var inPlace = slot == None ? worn.GetRuneInfoPosDic().GetValueOrDefault(rune.Pos) : null;
        Place(tip, slot switch { None => TipOfBag, >= 1 and <= 3 => TipOfLeftSlots, >= 4 and <= 6 => TipOfRightSlots, _ => 0 });
        tip.SetRunePlanEditState(m_bPlanEditState);
        tip.SetData(rune, m_kRunePlan.Owner.Active && !m_bPlanEditState, false, 0, true);
        UIMotion.TurnPage(tip.Owner);
        tip.updateBtns(slot == None ? 0 : 1, inPlace is not null);

        other.Owner.SetActive(inPlace is not null);
        other.SetRunePlanEditState(m_bPlanEditState);
        if (inPlace is not null)
        {
            other.SetData(inPlace, true, false, 0, true);
            UIMotion.TurnPage(other.Owner);
        }

        static void Place(UIRuneTip tip, int x) => tip.Transform.LocalPosition = tip.Transform.LocalPosition with { X = x };
    }

    private void MakeTips()
    {
        while (m_kUIRuneDetail.Count < 2)
        {
            var tip = Runes.GetUIRuneTip(false).PlaceUnder(m_kTipRoot, new Vector3(m_kUIRuneDetail.Count * TipOfWorn, 0, 0))!;
            tip.HideColseBt();
            m_kUIRuneDetail.Add(tip);
        }
    }

    private void PrepareRecycle()
    {
        UIEventListener.Get(m_kBtnRecycle).onClick = OnRecycle;
        m_kOneToFourToggle.changed.Add(OnToggle);
        m_kCheckAllToggle.changed.Add(OnToggle);
    }

    private void OnItemClick(SceneObject row, int index)
    {
        var (guid, isSelected) = (_listed[index].rune!.Guid, m_kUIDragPanel.GetSelected()?.Contains(index) == true);
        switch ((ERuneRightViewType)m_nRightViewIndex)
        {
            case ERuneRightViewType.Smriti when isSelected:
                m_kSmriti.OrNull()?.ShowTip(guid, 1);
                return;
            case ERuneRightViewType.Smriti:
                MessageHelper.Broadcast(MessageName.MN_Rune_HideTip);
                return;
            case ERuneRightViewType.Recycle:
                ShowOutputs();
                break;
        }

        if (isSelected)
        {
            ShowRuneTip(guid, IsShown(ERuneRightViewType.Recycle));
        }
        else
        {
            HideRuneTip();
        }
    }

    // A rune of a plan is only chosen after a question.
    private bool MaySelect(int index)
    {
        var rune = _listed[index].rune!;
        if (rune.GetPlanCount() < 1)
        {
            return true;
        }

        var plan = SYSRunePlan.Instance().GetPlanFormID(rune.GetFirstPlanId())?.GetName();
        Windows.ShowConfirmAskUI(ConstString.LanFormat("UI_Rune_Plan_Determine", plan), () =>
        {
            m_kUIDragPanel.SetSelect(index, true);
            m_kUIDragPanel.UpdateAllItems();
            OnItemClick(Owner, index);
        }, null);
        return false;
    }

    private void OnToggle()
    {
        if (_isClearing || _listed.Count == 0)
        {
            return;
        }

        if (m_kOneToFourToggle.value)
        {
            m_kUIDragPanel.SetSelecteIndexList([.. _listed.Index().Where(static entry => entry.Item.rune!.Quality <= BestOfMany)
                .Select(static entry => entry.Index)]);
        }
        else if (m_kCheckAllToggle.value)
        {
            m_kUIDragPanel.SelecteAll();
        }
        else
        {
            ClearAllSelected();
        }

        // Common runes are taken apart without a question.
        if (PlansOfSelected() is { Length: > 0 } plans)
        {
            SYSInfoSystem.Toast(plans);
        }

        ShowOutputs();
    }

    // The plans that would lose runes; empty for none.
    private string PlansOfSelected()
    {
        var plans = Selected.Where(static rune => rune.GetPlanCount() > 0)
            .Select(static rune => SYSRunePlan.Instance().GetPlanFormID(rune.GetFirstPlanId())?.GetName()).Distinct().ToList();
        return plans.Count == 0 ? "" : ConstString.LanFormat("Rune_OfPlans", string.Join(ConstString.Lan("UI_Tip_And"), plans));
    }

    // What the chosen runes are worth.
    private void ShowOutputs()
    {
        var (souls, stones) = (0L, 0);
        foreach (var rune in Selected)
        {
            var worth = Runes.GetRuneUpgradeCost(rune.GetRuneLevel(), rune.Quality);
            (souls, stones) = (Math.Min(int.MaxValue, souls + worth[0]), stones + worth[1]);
        }

        while (_outputs.Count < m_kObjRecycleOutPuts.Length
            && SYSInfoSystem.Instance().GetResIcon().PlaceUnder(m_kObjRecycleOutPuts[_outputs.Count], default, OutputScale)
                is { } icon)
        {
            _outputs.Add(icon);
        }

        Show(0, ERewardType.RT_CardSoul, 0, (int)souls);
        Show(1, ERewardType.RG_NORMAL, RuneGoods.Dust, stones);

        void Show(int slot, ERewardType kind, int id, int count)
        {
            m_kObjRecycleOutPuts[slot].SetActive(count > 0);
            _outputs[slot].SetResData(SYSInfoSystem.Instance().FillResData(kind, id, count));
        }
    }

    private void OnRecycle(SceneObject? go)
    {
        HideRuneTip();
        List<RuneInfo> chosen = [.. Selected];
        if (chosen.Count == 0)
        {
            SYSInfoSystem.ToastKey("Rune_NothingChosen");
            return;
        }

        var guids = chosen.ConvertAll(static rune => rune.Guid);
        if (chosen.Exists(static rune => rune.Quality > BestWithoutQuestion))
        {
            Windows.AskBeforeLoss($"{ConstString.Lan("UI_Rune_Recycle_Tip03")}\n{PlansOfSelected()}".TrimEnd(), () => Runes.OnReqDecompose(guids),
                Windows.OnCloseConfirmAskUI);
        }
        else
        {
            Runes.OnReqDecompose(guids);
        }
    }
}
