using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>
/// Offers the generals that other players lend for a battle.
/// The panel is kept, and gets new callbacks each time it is shown.
/// </summary>
public class UIFriendSelectPanel : Component
{
    public delegate void FuncSelectFriend(int iPlayerID);
    public delegate void FuncSelectFriendBase();
    public delegate void FuncSetAuto(bool bAuto);

    [Layout] public SceneObject m_kPanelMain;
    [Layout] public SceneObject m_kObjNobody;
    [Layout] public SceneObject m_kAutoBt;
    [Layout] public SceneObject m_kAutoSetIcon;

    public UIFriendListNew? m_kPanelFriendList;
    public UICommonButton? m_kBtnBase;

    private FuncSelectFriend? m_kHandlerFunc;
    private FuncSelectFriendBase? m_kFuncBase;
    private FuncSelectFriendBase? m_kFuncAuto;
    private FuncSetAuto? m_kChangeAutoSet;

    /// <summary>The player has asked not to be asked: the first lender is taken.</summary>
    public static bool TakesAny
    {
        get => ConfigSystem.Instance().GetBoolDynamic(AutoKey, false);
        private set => ConfigSystem.Instance().SetBoolDynamic(AutoKey, value);
    }

    private static string AutoKey => ConfigSystem.AutoFriend + PlayerData.Instance().GetPlayerID();

    private static bool MayTakeAny => ELimitIndex.LI_AutoFriend.IsOpen();

    public void SetSelectFriendFunc(FuncSelectFriend? kFunc) => m_kHandlerFunc = kFunc;

    /// <summary>For going without an ally.</summary>
    public void SetSelectFriendBaseFunc(FuncSelectFriendBase? kFunc, Vector3 position)
    {
        m_kFuncBase = kFunc;
        if (m_kBtnBase == null)
        {
            m_kBtnBase = UIManager.Instance().GetCommonButton(m_kPanelMain, position);
            m_kBtnBase.OrNull()?.Owner.Name = "NoAlly";
            m_kBtnBase.OrNull()?.SetStaticData(
                EButtonBgType.EBBT_NormalYellow, SelectFriendBase, ConstString.Lan("UI_Buzhen_Notice07"), ConstString.Lan("OK"),
                "", false, false);
        }
    }

    public void SetSelectFriendAutoFunc(FuncSelectFriendBase? kFunc) => m_kFuncAuto = kFunc;

    public void SetChangedAutoFunc(FuncSetAuto? kFunc) => m_kChangeAutoSet = kFunc;

    public void CloseUI() => Owner.SetActive(false);

    public void SelectFriendBase() => m_kFuncBase?.Invoke();

    protected void OnBtnAutoClick()
    {
        if (!MayTakeAny)
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc((int)ELimitIndex.LI_AutoFriend));
            return;
        }

        TakesAny = !TakesAny;
        m_kAutoSetIcon.SetActive(TakesAny);
        if (TakesAny)
        {
            m_kFuncAuto?.Invoke();
        }

        m_kChangeAutoSet?.Invoke(TakesAny);
    }

    protected override void OnFirstFrame()
    {
        InitUI();
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_StrangerSkill), ShowLenders);
    }

    private void InitUI()
    {
        if (m_kPanelFriendList == null
            && (m_kPanelFriendList = UIManager.Instance().GetCommonFriendList().PlaceUnder(m_kPanelMain)) is { } list)
        {
            list.m_kUIDragPanel.mRow = 3;
            list.m_kUIDragPanel.mExtraLines = 2;
            list.m_kUIDragPanel.mExtraClipSpace = 98;
            list.OnRegisterButtonFunc(OnBtnOKClick, null, null, "", "", "");
        }

        m_kAutoBt.SetActive(SYSBuzhen.Instance().IsCanAutoFriendLevel());
        m_kAutoSetIcon.SetActive(TakesAny);
        UIManager.Instance().SetWidgetGray(m_kAutoBt, !MayTakeAny);
    }

    private void ShowLenders()
    {
        m_kPanelFriendList.OrNull()?.SetData(EFriendListType.EFLT_AllyPlayer, null, false);
        m_kObjNobody.SetActive(SYSFriendSystem.Instance().GetStrangerList() is null);
    }

    private void OnBtnOKClick(FriendData lender)
    {
        m_kHandlerFunc?.Invoke(lender.iPlayerID);
        CloseUI();
    }
}
