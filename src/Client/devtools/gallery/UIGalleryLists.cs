/*
 * Fills two scrolling lists, a number field with its counters, and a ticker. OnFirstFrame gives
 * the lists their callbacks and data and hands CountTo to the number field. OnEveryFrame only
 * keeps the ticker going.
 */
using Engine;
using Widgets;
using static Client.GallerySamples;

namespace Client;

/// <summary>
/// The gallery's lists and moving numbers: a long list to choose from, a strip,
/// and a number field whose value is counted up.
/// </summary>
public class UIGalleryLists : Component
{
    [Layout] public UT_UIScrollView m_kList;
    [Layout] public SceneObject m_kRow;
    [Layout] public UT_UIScrollView m_kStrip;
    [Layout] public UIInputNumber m_kNumber;
    [Layout] public UILabel m_kCount;
    [Layout] public UITextureNumber m_kDigits;
    [Layout] public RollText m_kTicker;

    protected override void OnFirstFrame()
    {
        FillList(m_kList);

        var goods = Goods(30);
        // The callback looks goods up by row index, so the list passed to SetCloneItemData has to
        // be this same one.
        m_kStrip.onUpdateItem = (row, i) => row.Get<UIResIcon>()!.SetResData(goods[i]);
        m_kStrip.SetCloneItemData(UIIcons.Make(Owner)?.Owner, goods);

        m_kNumber.SetParam(20, 1, Say("One at least.", "至少一个。"), Say("Twenty at most.", "最多二十个。"), CountTo);
        // Called by hand so that both counters have a value before the field is touched.
        CountTo(1);
        m_kTicker.m_kTime = 3;
    }

    protected override void OnEveryFrame()
    {
        // True before the first run as well, so this both starts the ticker and repeats it.
        if (!m_kTicker.Showing())
        {
            m_kTicker.SetData([Say("The ferry has come in.", "渡船已到。"), Say("The kilns are lit.", "窑火已燃。")],
                m_kTicker.m_kLabel.color);
        }
    }

    private void FillList(UT_UIScrollView list)
    {
        var rows = Enumerable.Range(1, 1000)
            .Select(static row => Say($"Row {row} of 1,000: choose up to three", $"第{row}行，共1000行：最多选三行")).ToList();
        // Set before the rows, because Show reads the selection. Indices count from 0, so index 1
        // is "Row 2".
        list.SetSelectMode(3, [1]);
        list.onUpdateItem = Show;
        list.SetCloneItemData(m_kRow, rows, Show);

        void Show(SceneObject row, int index)
        {
            row.GetBelow<UILabel>()!.text = rows[index];
            row.Transform.FindChild("Chosen")!.Owner.SetActive(list.GetSelected()!.Contains(index));
        }
    }

    private void CountTo(int number)
    {
        // Each count begins at the previous goal: after 1, a change to 3 runs from 1250 to 3750.
        var counter = m_kCount.Owner.Get<DigitalRolling>()!;
        (counter.from, counter.to) = (counter.to, number * 1250);
        counter.PlayAction(null);
        m_kDigits.SetNumber(number, -0.1f);
    }
}
