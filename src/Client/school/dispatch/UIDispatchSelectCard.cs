using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Chooses the generals who go to the map that is shown, ten on a page.</summary>
public class UIDispatchSelectCard : Component
{
    private const int Default_Count_EverPage = 10;
    private const float CardScale = 0.45f;

    [Layout] public UIDispatch m_kDispatch;
    [Layout] public UILabel m_kLabPageNum;
    [Layout] public UILabel m_kLabCardNum;
    [Layout] public UILabel m_kDispatchTarget;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kObjNone;
    [Layout] public SceneObject m_kClose;
    [Layout] public SceneObject m_kConfirm;
    [Layout] public SceneObject m_kLeft;
    [Layout] public SceneObject m_kRight;

    private readonly List<UIPlayerCard> kCardItemList = [];
    private List<int> kList = [];
    private int m_nPageNum = 1;

    internal static int FreePlaces => SysDispatch.Instance().GetMaxCardCount() - SysDispatch.Instance().GetAccreditCardNum();

    private int m_nMaxPageNum => Math.Max(1, (kList.Count + Default_Count_EverPage - 1) / Default_Count_EverPage);

    public void SetData(int nMapId)
    {
        kList = SysDispatch.Instance().OnGetCardGuidListByZhanli(SysDispatch.Instance().GetMapZhanLiLimit(nMapId));
        RefreshUI();
    }

    public void RefreshUI()
    {
        InitUI();
        foreach (var (place, card) in kCardItemList.Index())
        {
            var guid = kList.ElementAtOrDefault(((m_nPageNum - 1) * Default_Count_EverPage) + place);
            card.Owner.SetActive(guid != SYSCardSystem.INVALID_GUID);
            if (guid != SYSCardSystem.INVALID_GUID)
            {
                card.SetCardGuid(guid, [ECardBonusType.CBT_Retinue], EBigCardDisplayType.DT_Simple);
                card.Owner.Get<UIDispatchSelectItemCard>()!.updateCheckState();
            }
        }

        m_kObjNone.SetActive(kList.Count == 0);
        m_kGrid.Reposition();
        m_kDispatchTarget.text = ConstString.LanFormat("UI_Dispatch_TargetArea", m_kDispatch.GetCurMapName())
            + (m_kDispatch.GetCurMapZhanliLimit() is > 0 and var limit ? ConstString.LanFormat("UI_DispatchMapLimit", limit) : "");
    }

    protected override void OnFirstFrame()
    {
        UIEventListener.Get(m_kClose).onClick = _ => OnClose();
        UIEventListener.Get(m_kLeft).onClick = _ => OnChangePage(-1);
        UIEventListener.Get(m_kRight).onClick = _ => OnChangePage(1);
        UIEventListener.Get(m_kConfirm).onClick = _ => OnConfirm();
    }

    protected override void OnEveryFrame()
    {
        m_kLabPageNum.text = $"{m_nPageNum}/{m_nMaxPageNum}";
        m_kLabCardNum.text = ConstString.LanFormat("UI_Dispatch_Selected",
            UIDispatchSelectItemCard.GetSelectedCount(), FreePlaces);
    }

    protected override void OnSwitchedOff()
    {
        UIDispatchSelectItemCard.ClearSelected();
        m_nPageNum = 1;
    }

    private void InitUI()
    {
        while (kCardItemList.Count < Default_Count_EverPage)
        {
            var card = UICardFactory.PlayerCardIn(m_kGrid.Owner);
            card.Transform.LocalScale = new Vector3(CardScale, CardScale, 1);
            card.Owner.Add<UIDispatchSelectItemCard>();
            kCardItemList.Add(card);
        }
    }

    private void OnClose() => Owner.SetActive(false);

    private void OnChangePage(int step)
    {
        m_nPageNum = Math.Clamp(m_nPageNum + step, 1, m_nMaxPageNum);
        RefreshUI();
    }

    private void OnConfirm()
    {
        if (UIDispatchSelectItemCard.GetSelectedCount() == 0)
        {
            SYSInfoSystem.ToastKey("UI_Dispatch_NotSelect");
            return;
        }

        UIManager.Instance().AddDepth(
            Owner, UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_Dispatch_SelectedConfirm"), OnConfirmSelectCard,
                OnCloseAskUI));
    }

    private void OnConfirmSelectCard()
    {
        SysDispatch.Instance().OnReqSelectDispatch(UIDispatchSelectItemCard.GetSelectedList(), m_kDispatch.GetCurMapId());
        OnClose();
    }

    private static void OnCloseAskUI() => UIManager.Instance().OnCloseConfirmAskUI();
}
