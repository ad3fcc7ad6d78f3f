using Engine;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The gift boxes that a holiday leaves in the city.</summary>
public class CityGiftBox : Component
{
    [Layout] public CityGiftBoxItem m_kItem;
    public List<CityGiftBoxItem> m_kListBoxItem = [];
    public SCHolidayGiftBoxInfo? m_kGiftData;
    public int m_nMapId;
    public int m_nBoxID;

    private const float AskAfter = 0.1f;

    /// <summary>The name under which the registry finds a box.</summary>
    public static string NameOf(int box) => $"Item_GiftBox{box}";

    public void RefreshGiftBox()
    {
        m_kGiftData = SYSHoliday.Instance().GetGiftBoxInfo();
        List<int> boxes = m_kGiftData?.box_ids ?? [];
        m_kItem.Owner.SetActive(false);
        while (m_kListBoxItem.Count < boxes.Count)
        {
            if (UITree.Copy(Owner, m_kItem.Owner).Get<CityGiftBoxItem>() is not { } copy)
            {
                return;
            }

            m_kListBoxItem.Add(copy);
        }

        int shown = SYSHoliday.Instance().IsHolidayOpen() ? boxes.Count : 0;
        for (int i = 0; i < m_kListBoxItem.Count; i++)
        {
            CityGiftBoxItem item = m_kListBoxItem[i];
            item.Owner.SetLayerBelow((int)(i < shown ? EnumDefines.ELayer.NPC : EnumDefines.ELayer.Default));
            if (i < shown)
            {
                item.Owner.Name = NameOf(boxes[i]);
                item.SetData(boxes[i], m_nMapId);
            }
            else
            {
                item.HideBox();
            }
        }

        MessageHelper.Broadcast(MessageName.MN_Holiday_GiftInfoCity);
    }

    public void GetGiftBox(int nBoxId)
    {
        m_nBoxID = nBoxId;
        m_kListBoxItem.FindAll(b => b.GetBoxID() == nBoxId).ForEach(static b => b.HideBox());
        CallLater(nameof(ReqGiftBox), AskAfter);
    }

    public void ReqGiftBox() => SYSHoliday.Instance().OnReqGetGiftBox(m_nBoxID);

    protected override void OnFirstFrame()
    {
        m_nMapId = CityHelper.CurrentMap();
        RefreshGiftBox();
        this.Listen(MessageName.MN_Holiday_GiftInfo, RefreshGiftBox);
        this.Listen<int>(MessageName.MN_Holiday_ReqGiftBox, GetGiftBox);
    }
}
