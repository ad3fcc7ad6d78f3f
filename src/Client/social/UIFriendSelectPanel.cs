/*
 * Lists the lenders from SYSFriendSystem and reports the player's choice through callbacks that
 * the owner sets beforehand. Choosing a row passes the lender's id and hides the panel; the base
 * button reports going without an ally. The auto button switches a setting that is stored per
 * player and read through TakesAny.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Offers the generals that other players lend for a battle. It is kept, and gets its callbacks anew each time it is shown.</summary>
public class UIFriendSelectPanel : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIAllyItem m_kItem;
    [Layout] public SceneObject m_kObjNobody;
    [Layout] public SceneObject m_kAutoBt;
    [Layout] public SceneObject m_kAutoSetIcon;
    [Layout] public SceneObject m_kBtnBase;

    private readonly List<UIAllyItem> _rows = [];
    private Action<int>? m_kHandlerFunc;
    private Action? m_kFuncBase;
    private Action? m_kFuncAuto;
    private Action<bool>? m_kChangeAutoSet;

    /// <summary>The player has asked not to be asked: the first lender is taken.</summary>
    public static bool TakesAny
    {
        get => ConfigSystem.Instance().GetBoolDynamic(AutoKey, false);
        private set => ConfigSystem.Instance().SetBoolDynamic(AutoKey, value);
    }

    /// <summary>
    /// The player's id is part of the key, so players who share a device have separate choices.
    /// </summary>
    private static string AutoKey => ConfigSystem.AutoFriend + PlayerData.Instance().GetPlayerID();

    private static bool MayTakeAny => SYSInfoSystem.Instance().IsOpened((int)ELimitIndex.LI_AutoFriend, false);

    public void SetSelectFriendFunc(Action<int> kFunc) => m_kHandlerFunc = kFunc;

    /// <summary>For going without an ally.</summary>
    public void SetSelectFriendBaseFunc(Action kFunc, Vector3 position) =>
        (m_kFuncBase, m_kBtnBase.Transform.LocalPosition) = (kFunc, position);

    public void SetSelectFriendAutoFunc(Action? kFunc) => m_kFuncAuto = kFunc;

    public void SetChangedAutoFunc(Action<bool> kFunc) => m_kChangeAutoSet = kFunc;

    /// <summary>
    /// Hides the panel without destroying it, so its rows and callbacks remain for the next
    /// showing.
    /// </summary>
    public void CloseUI() => Owner.SetActive(false);

    /// <summary>
    /// Does not hide the panel; that is left to the callback.
    /// </summary>
    protected void SelectFriendBase() => m_kFuncBase?.Invoke();

    protected void OnBtnAutoClick()
    {
        if (!MayTakeAny)
        {
            SYSInfoSystem.Toast(SYSInfoSystem.Instance().GetSystemOpenDesc((int)ELimitIndex.LI_AutoFriend));
            return;
        }

        // Stored before the callbacks run, so that they already read the new value from TakesAny.
        TakesAny = !TakesAny;
        m_kAutoSetIcon.SetActive(TakesAny);
        if (TakesAny)
        {
            // Runs on switching on alone; m_kChangeAutoSet below is told of both directions.
            m_kFuncAuto?.Invoke();
        }

        m_kChangeAutoSet?.Invoke(TakesAny);
    }

    protected override void OnFirstFrame()
    {
        m_kAutoBt.SetActive(SYSBuzhen.Instance().IsCanAutoFriendLevel());
        m_kAutoSetIcon.SetActive(TakesAny);
        // Grey but still tappable, so that OnBtnAutoClick can say when the feature opens.
        UIManager.Instance().SetGray(m_kAutoBt, !MayTakeAny);
        // The list depends on server data that may arrive after the panel is shown, hence the
        // watch on its dirty flag.
        this.Watch(() => PlayerData.Instance().GetDataDirtyFlag(DataTypeIndex.DTI_StrangerSkill), ShowLenders);
    }

    private void ShowLenders()
    {
        var lenders = SYSFriendSystem.Instance().GetStrangerList() ?? [];
        m_kObjNobody.SetActive(lenders.Count == 0);
        // Each action captures this call's list and its own index, so a tap reports the lender
        // that the row was filled with.
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, lenders.Count, (row, i) => row.SetData(lenders[i], () =>
        {
            m_kHandlerFunc?.Invoke(lenders[i].iPlayerID);
            CloseUI();
        }));
        m_kGrid.Reposition();
    }
}
