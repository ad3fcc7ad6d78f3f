using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>Shows the player's transfer code, and takes that of another character.</summary>
public class UIStoreInherit : UIDragBaseItem
{
    [Layout(Optional = true)] public UILabel? m_kLabInherit;
    [Layout] public UILabel m_kLabStatic;
    [Layout] public UILabel m_kLabNotice;
    [Layout] public SceneObject m_kBtnOk;
    [Layout] public UITextInput m_kInput;

    private static SYSInfoSystem Hub => SYSInfoSystem.Instance();

    public void OnReqInherit(SceneObject? go)
    {
        if (m_kInput.value.Length > 0)
        {
            UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_Inherit_Notice04"), OnConfirm,
                UIManager.Instance().OnCloseConfirmAskUI);
        }
    }

    public void OnConfirm() => Hub.OnReqInherit(m_kInput.value);

    protected override void OnFirstFrame()
    {
        m_kLabStatic.text = ConstString.LanFormat("UI_Inherit_Notice02", ConstString.Lan("UI_Inherit_Notice01"));
        m_kLabNotice.text = ConstString.LanFormat("UI_Inherit_Notice03", Hub.GetInherit());
        UIEventListener.Get(m_kBtnOk).onClick = OnReqInherit;
        UIManager.Instance().SetGrayAndInteractable(m_kBtnOk, Hub.m_bHasExtraInherit || IsTooStrong());
    }

    /// <summary>Without a limit in the settings nobody is.</summary>
    private static bool IsTooStrong() =>
        int.TryParse(UT_IniConfigSystem.Instance().GetText("Inherit", "ZhanliLimit"), CultureInfo.InvariantCulture, out var limit)
        && SYSRemotePlayerSystem.Instance().FillCommonPlayerInfo(PlayerData.Instance().GetPlayerID())?.m_nMaxZhanli > limit;
}
