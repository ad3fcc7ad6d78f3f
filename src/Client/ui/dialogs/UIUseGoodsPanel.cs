/*
 * Lets the player pick a number of a held item and sends it as a use request. SetData shows the
 * item, reads how many are held and starts at one; the four buttons work out a new number and pass
 * it to Choose, which stores it and renews the texts and the gray state. Confirm sends the stored
 * number, and the panel stays open until MN_UseGoods arrives or OnReturn closes it.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Asks how many of a held item to use.</summary>
public class UIUseGoodsPanel : UIScriptBase
{
    /// <summary>Further sweeps: the one kind of goods that is used from here.</summary>
    private const int RepeatBattles = 76;

    [Layout] public SceneObject m_kAnchor;
    [Layout] public SceneObject m_kBtnAddOne;
    [Layout] public SceneObject m_kBtnAddPress;
    [Layout] public SceneObject m_kBtnDelOne;
    [Layout] public SceneObject m_kBtnDelPress;
    [Layout] public UILabel m_kLabBuyCount;
    [Layout] public UILabel m_kLabeNameText;
    [Layout] public UILabel m_kLabelTipsText;
    [Layout] public UICommonButton m_kComBtnOK;
    [Layout] public UICommonButton m_kComBtnCancel;

    private UIResIcon? m_kResIcon;
    private CSVResources.Item? m_kItem;
    private int m_nMaxCount;
    private int m_nCurrentCount = 1;

    /// <param name="useCount">Not used: the panel always begins with one.</param>
    public void SetData(CSVResources.Item item, string label, int useCount)
    {
        MakeIcon();
        m_kItem = item;
        var hub = SYSInfoSystem.Instance();
        var type = (ERewardType)item.nType;
        m_kResIcon.OrNull()?.SetResData(hub.SetNewResData(type, item.nSubType, 0, 0));
        m_kLabeNameText.text = label;
        m_nMaxCount = hub.GetResourceNum(type, item.nSubType);
        Choose(1);
    }

    protected override void OnFirstFrame()
    {
        // Has no limit of its own: Choose grays the button once the number reaches the held count.
        UIEventListener.Get(m_kBtnAddOne).onClick = _ => Choose(m_nCurrentCount + 1);
        // With 95 chosen and 100 held this gives 100, not 105.
        UIEventListener.Get(m_kBtnAddPress).onClick = _ => Choose(Math.Min(m_nCurrentCount + 10, m_nMaxCount));
        UIEventListener.Get(m_kBtnDelOne).onClick = _ => Choose(Math.Max(m_nCurrentCount - 1, 1));
        // From 7 this goes to 1, the lowest number on offer.
        UIEventListener.Get(m_kBtnDelPress).onClick = _ => Choose(Math.Max(m_nCurrentCount - 10, 1));
        this.Listen(MessageName.MN_UseGoods, Close);
    }

    protected void OnReturn() => Close();

    private void MakeIcon()
    {
        // The icon outlives a single SetData, so a second one would lie over the first. After a
        // failed attempt the field is still null and the next call tries again.
        if (m_kResIcon != null)
        {
            return;
        }

        m_kResIcon = UIIcons.Make(m_kAnchor, 0.5f);
        if (m_kResIcon != null)
        {
            m_kResIcon.Transform.LocalPosition = new Vector3(-150, -60, 0);
        }
    }

    private void Choose(int count)
    {
        m_nCurrentCount = count;
        m_kLabelTipsText.text = ConstString.LanFormat("UI_Bandit_Tip03", count);
        m_kLabBuyCount.text = count.ToString(System.Globalization.CultureInfo.InvariantCulture);
        UIManager.Instance().SetGrayAndInteractable(m_kBtnAddOne, count >= m_nMaxCount);
        UIManager.Instance().SetGrayAndInteractable(m_kBtnAddPress, count >= m_nMaxCount);
    }

    protected void Confirm()
    {
        // For any other kind, or before SetData, nothing is sent.
        if (m_kItem?.nSubType == RepeatBattles)
        {
            SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_REQ_ADD_REPEAT_BATTLE_COUNT, m_nCurrentCount);
        }
    }

    private void Close() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_UseGoodsPanel);
}
