/*
 * Shows the common interface pieces one page at a time. OnFirstFrame adds the title, the bottom
 * bar and a tab for each entry of _pages, with ShowPage as the tabs' callback. ShowPage clears
 * m_kPage and runs the entry's Fill, which draws its goods from Sample and sets its pieces down
 * through Put.
 */
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>All common pieces of the interface in their states, on a few pages. They can be tapped.</summary>
public partial class UIGallery : UIScriptBase
{
    [Layout] public SceneObject? m_kPage;
    [Layout] public UILabel? m_kName;

    /// <summary>
    /// The position in this list is the page number and the key of its tab. The actions take the
    /// gallery as an argument because a field initializer cannot use the instance.
    /// </summary>
    private readonly (string Name, Action<UIGallery> Fill)[] _pages =
    [
        ("Buttons, icons, dots", static page => page.FillButtons()),
        ("Dialogs", static page => page.FillDialogs()),
        ("Tips", static page => page.FillTips()),
        ("Rewards", static page => page.FillRewards()),
        ("Windows", static page => page.FillWindows()),
        ("Notices", static page => page.FillNotices()),
        ("Reward window", static page => page.FillRewardWindow()),
        ("Score rewards", static page => page.FillRewardWindow(ComRewardPanelType.ECRPT_PersonalScore)),
    ];

    public int PageCount => _pages.Length;

    private static UIManager Manager => UIManager.Instance();

    public void ShowPage(int page)
    {
        // The old pieces go first, or the new page would be drawn over them.
        foreach (var child in m_kPage!.Transform)
        {
            Scenes.Destroy(child.Owner);
        }

        m_kName!.text = _pages[page].Name;
        _pages[page].Fill(this);
    }

    protected override void OnFirstFrame()
    {
        Manager.AddTitleToPanel(Owner, ERewardType.RT_CardSoul, ERewardType.RT_Junling, ERewardType.RT_Money, false)?.SetTitleName("UI/_Word/icon_Title_KaCe_Tex");
        Manager.AddAnchorButtomToPanel(Owner, UIHelp.HelpItem.HI_Store)?.SetContent("Every common piece in its states");
        var tabs = Enumerable.Range(0, PageCount).ToDictionary(i => i, i => Manager.GetTabData(_pages[i].Name, i == 3, i != 9, i, null));
        Manager.AddAnchorLeftToPanel(Owner)?.SetLeftTabData(tabs, ShowPage, m_nParam1);
    }

    protected void OnTitleReturn() => Scenes.Destroy(Owner);

    /// <summary>The first goods of the resource table, with their own pictures and texts.</summary>
    private static ResData Sample(int place, int count = 1)
    {
        // Rows without a big icon are left out before counting, so place is not the row's position
        // in the table. A place beyond the remaining rows throws.
        var row = CSVResources.Instance().m_kItems.Values.Where(static row => row.strIconBig.Length > 0).ElementAt(place);
        return new ResData
        {
            nCount = count,
            resIconData = new ResIconData { strBorder = row.strBorder, strIcon = row.strIconBig, strName = row.strTitle, strDesc = row.strDesc },
        };
    }

    /// <summary>
    /// The counts grow by seven: four samples have 1, 8, 15 and 22.
    /// </summary>
    private static List<ResData> Samples(int count) => [.. Enumerable.Range(0, count).Select(i => Sample(i, i * 7 + 1))];

    /// <summary>Puts a piece on the page. A window of its own goes in without its veil and the tap area that covers the screen.</summary>
    private SceneObject? Put(SceneObject? piece, float x, float y, float scale = 1)
    {
        // Null passes through, so callers can hand over a failed load and chain on the result.
        if (piece is null)
        {
            return null;
        }

        if (piece.Get<UIScreenRoot>() is { } root)
        {
            root.Enabled = false;
            Scenes.DestroyNow(piece.Get<BoxCollider>());
            MotorTools.FindChild(piece, "Veil")?.SetActive(false);
        }

        // The parent comes first, since the position and scale that follow are relative to the
        // page.
        Manager.AddChild(m_kPage, piece);
        piece.Transform.LocalPosition = new Vector3(x, y, 0);
        piece.Transform.LocalScale = new Vector3(scale);
        return piece;
    }
}
