using Engine;
using Widgets;

namespace Client;

/// <summary>A titled text with one button.</summary>
public class UIAgreementInfo : UIScriptBase
{
    [Layout] public UILabel labTitle;
    [Layout] public UILabel labMain;
    [Layout] public UILabel labOk;
    [Layout] public SceneObject btnClose;

    private bool checkChannel;

    public void SetData(string title, string desc, string ok)
    {
        labTitle.text = title;
        labMain.text = desc;
        labOk.text = ok.Length > 0 ? ok : ConstString.Lan("OK");
    }

    /// <summary>Whether the panel stands outside the window manager.</summary>
    public void SetCheck(bool check) => checkChannel = check;

    public void ClickClose(SceneObject go)
    {
        if (checkChannel)
        {
            Scenes.Destroy(Owner);
        }
        else
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Agreement_Info_Panel, true);
        }
    }

    /// <summary>The back key.</summary>
    public void OnReturn() => ClickClose(Owner);

    protected override void OnCreated() => UIEventListener.Get(btnClose).onClick = ClickClose;
}
