using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Chooses the kind of attribute by which the bag is narrowed and ordered.</summary>
public class UIRuneAttrFilter : Component
{
    private const int None = -1;
    private const int RowHeight = 60, Margin = 10;
    private const string Plain = "UI/Common/Button/icon_button01_tex", Marked = "UI/Common/Button/icon_button02_tex";

    [Layout] public SceneObject m_kBtnClose;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public SceneObject m_kItem;
    [Layout] public UIWidget m_kBg;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public int maxHeight = 310;

    private readonly Dictionary<int, UIPicture> mShowBgDic = [];
    private List<(int Id, string Text)> mDataList = [];
    private int currentSelect = None;
    private int lastSelect = None;

    public void OnItemClick(int id)
    {
        (lastSelect, currentSelect) = (currentSelect, id == currentSelect ? 0 : id);
        Mark(lastSelect, Plain);
        Mark(currentSelect, Marked);
        MessageHelper.Broadcast(MessageName.MN_RuneAttrFilter, currentSelect);
        Owner.SetActive(false);
    }

    public void CancelFilter() => OnItemClick(0);

    public void OnCloseClick() => Owner.SetActive(false);

    protected override void OnCreated()
    {
        UIEventListener.Get(m_kBtnClose).onClick = _ => OnCloseClick();
        var types = CSVRuneAttr.Instance().m_kItems.Values.Select(static row => row.nPassive).Distinct()
            .Select(static id => CSVPassiveSkill.Instance().GetItem(id)?.attrType ?? 0).Distinct()
            .Select(CSVAttrType.Instance().GetItem).OfType<CSVAttrType.Item>();
        mDataList = [(0, ConstString.Lan("UI_Rune_Filter_Normal")), .. types.Select(static type => (type.id, type.strInfo))];
        m_kItem.SetActive(false);
        foreach (var (id, text) in mDataList)
        {
            AddRow(id, text);
        }

        m_kGrid.Reposition();
        m_kBg.height = Math.Min(maxHeight, (RowHeight * ((mDataList.Count + 1) / 2)) + Margin);
        m_kScroll.Enabled = m_kBg.height >= maxHeight;
    }

    private void AddRow(int id, string text)
    {
        var row = UITree.Copy(m_kGrid.Owner, m_kItem);
        row.SetActive(true);
        row.Name = $"Attr{id}";
        row.Transform.FindChild("Lab")?.Owner.Get<UILabel>()?.text = text;
        if (row.Transform.FindChild("bg")?.Owner.Get<UIPicture>() is { } ground)
        {
            mShowBgDic.TryAdd(id, ground);
        }

        UIEventListener.Get(row).onClick = _ => OnItemClick(id);
    }

    private void Mark(int id, string picture) =>
        RenderUtility.LoadUITextureColoredORDefult(mShowBgDic.GetValueOrDefault(id), picture, "UI/Bg/Transparent", true);
}
