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

    private const int OutsideDepth = 5;

    private bool checkChannel;

    /// <param name="outside">Whether what asks for it stands outside the window manager.</param>
    public static void Open(string title, string text, bool outside)
    {
        var panel = outside
            ? TVG.ResourceMgr.SyncLoadResource("ForceBuildIn/UI_Agreement_Info_Panel", true, false)
            : UIManager.Instance().ShowUI(FULLSCREENUI.UI_Agreement_Info_Panel, false, 0, 0, null, null);
        if (outside)
        {
            UIManager.Instance().SetDepth(panel, OutsideDepth);
        }

        if (panel?.Get<UIAgreementInfo>() is { } info)
        {
            info.SetData(title, text, "");
            info.SetCheck(outside);
        }
    }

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
