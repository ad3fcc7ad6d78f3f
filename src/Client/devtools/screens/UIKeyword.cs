using System.Globalization;
using Engine;
using Widgets;

namespace Client;

/// <summary>Keys for the access code of the developers' controls.</summary>
public class UIKeyword : UIScriptBase
{
    [Layout] public List<SceneObject> m_kListBtn;
    [Layout] public List<UISprite> m_kListBtnLabel;
    [Layout] public SceneObject m_kBtnConfirm;
    [Layout] public SceneObject m_kBtnClose;
    [Layout] public SceneObject m_kBtnDelete;
    [Layout] public UILabel m_kLabContent;

    private string m_strKeyNum = "";

    private string Entry
    {
        get => m_strKeyNum;
        set => m_kLabContent.text = m_strKeyNum = value;
    }

    /// <summary>The back key.</summary>
    public void OnReturn() => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Keyword);

    protected override void OnFirstFrame()
    {
        Entry = "";
        foreach (var (digit, face) in m_kListBtnLabel.Index())
        {
            face.Sprite = $"A{digit}";
        }

        foreach (var button in m_kListBtn)
        {
            UIEventListener.Get(button).onClick = OnDigit;
        }

        UIEventListener.Get(m_kBtnDelete).onClick = _ => Entry = Entry.Length > 0 ? Entry[..^1] : "";
        UIEventListener.Get(m_kBtnConfirm).onClick = _ => OnConfirm();
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnReturn();
    }

    private void OnDigit(SceneObject button)
    {
        if (m_kListBtn.LastIndexOf(button) is var digit and >= 0 && Entry.Length < PlayerData.Instance().GetMaxKeywordNum())
        {
            Entry += digit.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void OnConfirm()
    {
        if (int.TryParse(Entry, CultureInfo.InvariantCulture, out int code) && code == PlayerData.Instance().GetKeyword())
        {
            PlayerData.Instance().SetKeywordState(true);
            OnReturn();
            return;
        }

        SYSInfoSystem.Toast("key word error");
        Entry = "";
    }
}
