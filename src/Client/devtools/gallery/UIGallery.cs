/*
 * Runs the gallery window: a column of tabs and, beside it, one page of samples at a time. Open
 * loads the window, OnFirstFrame adds title, bottom bar and tabs, and a chosen tab calls ShowPage
 * with its place in Pages. ShowPage empties m_kPage, lets the page's Fill put pieces there and
 * adds a button for each exhibit. Caption and Put place things for it and for the Fill methods.
 * OnTitleReturn destroys the window and shows the main screen.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>
/// All common pieces of the interface in their states.
/// Small ones stand on its pages; popups open from them as they do in the game.
/// </summary>
public partial class UIGallery : UIScriptBase
{
    private const float Left = -440, Top = 232;

    /// <summary>
    /// Holds only what the current page shows, since ShowPage destroys each of its children.
    /// m_kCaption and m_kOpener are copied again for later pages, so they must stand outside it.
    /// </summary>
    [Layout] public SceneObject m_kPage;
    [Layout] public UILabel m_kCaption;
    [Layout] public SceneObject m_kOpener;

    /// <summary>A page shows pieces itself and offers popups.</summary>
    public sealed record Page(string Name, string Chinese, Action<UIGallery>? Fill, Exhibit[] Exhibits);

    public sealed record Exhibit(string Name, string Chinese, Action Open);

    /// <summary>
    /// A page's place in this array is its tab's key and the number that ShowPage gets, so another
    /// order also changes which page m_nParam1 opens. The array is built anew at each access.
    /// </summary>
    public static Page[] Pages =>
    [
        new("Buttons", "按钮", static gallery => gallery.FillButtons(), []),
        new("Icons", "图标", static gallery => gallery.FillIcons(), []),
        new("Rewards", "奖励", static gallery => gallery.FillRewards(), []),
        new("Lists", "列表", static gallery => gallery.Put(Load("Devtools/GalleryLists"), 0, 0), []),
        new("Dialogs", "对话框", null, GalleryExhibits.Dialogs),
        new("Tips", "提示框", null, GalleryExhibits.Tips),
        new("Notices", "消息", null, GalleryExhibits.Notices),
        new("Windows", "窗口", null, GalleryExhibits.Windows),
        new("Tools", "工具", static gallery => gallery.Put(Load("Devtools/TapTest"), Left + 146, -100), GalleryExhibits.Tools),
    ];

    private static UIManager Manager => UIManager.Instance();

    /// <summary>In place of the windows that are open. Closing it brings the main screen back.</summary>
    public static void Open()
    {
        Manager.ClearUI();

        // The name of a copy would keep the tools from finding the places that they wrote down.
        Load("Devtools/Gallery")!.Name = "Gallery";
    }

    internal static SceneObject? Load(string path) => TVG.ResourceMgr.SyncLoadResource(path, true, false);

    protected override void OnFirstFrame()
    {
        Manager.AddTitleToPanel(Owner, ERewardType.RT_CardSoul, ERewardType.RT_Junling, ERewardType.RT_Money, false)
            ?.SetTitleText(Say("Gallery", "陈列馆"));
        Manager.AddAnchorButtomToPanel(Owner, UIHelp.HelpItem.HI_Store)
            ?.SetContent(Say("Everything here can be tapped.", "这里的一切都可以点击。"));
        var tabs = Pages.Index().ToDictionary(static page => page.Index,
            static page => Manager.GetTabData(Say(page.Item.Name, page.Item.Chinese), false, true, page.Index, null));
        Manager.AddAnchorLeftToPanel(Owner)?.SetLeftTabData(tabs, ShowPage, m_nParam1);
        // Tabs are named by the page's Name and not by the text from Say, so the object's name
        // doesn't depend on what the tab displays.
        foreach (var tab in Owner.GetAllBelow<UIAnchorLeftItem>())
        {
            tab.Owner.Name = Pages[tab.GetKey()].Name;
        }
    }

    protected internal void OnTitleReturn()
    {
        Scenes.Destroy(Owner);
        Manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0);
    }

    private void ShowPage(int place)
    {
        foreach (var child in m_kPage.Transform)
        {
            Scenes.Destroy(child.Owner);
        }

        var page = Pages[place];
        page.Fill?.Invoke(this);
        foreach (var (i, exhibit) in page.Exhibits.Index())
        {
            // Three openers stand in a row: i = 4 gives x = -440 + 146 + 294 = 0 and y = 232 - 28
            // - 68 = 136.
            var opener = Put(UITree.Copy(m_kPage, m_kOpener), Left + 146 + i % 3 * 294, Top - 28 - i / 3 * 68)!;
            opener.Name = exhibit.Name;
            // Switched on by hand, so the template itself may stay off.
            opener.SetActive(true);
            opener.GetBelow<UILabel>()!.text = Say(exhibit.Name, exhibit.Chinese);
            UIEventListener.Get(opener).onClick = _ => exhibit.Open();
            UIMotion.RaiseRow(opener, i / 3);
        }

        UIMotion.TurnPage(m_kPage);
    }

    private void Caption(string text, float y, float x = Left)
    {
        var caption = Put(UITree.Copy(m_kPage, m_kCaption.Owner), x, y)!;
        caption.SetActive(true);
        caption.Get<UILabel>()!.text = text;
    }

    private SceneObject? Put(SceneObject? piece, float x, float y, float scale = 1)
    {
        // Place and scale are local to the page, so they are set after the piece has become its
        // child. The piece goes back to the caller even if it wasn't added, and null comes back as
        // null.
        if (Manager.AddChild(m_kPage, piece) is not null)
        {
            (piece!.Transform.LocalPosition, piece.Transform.LocalScale) = (new Vector3(x, y, 0), new Vector3(scale, scale, 1));
        }

        return piece;
    }
}
