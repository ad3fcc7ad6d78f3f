using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The boxes that the player holds, the best first.</summary>
public class UICardShopBoxes : Component
{
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UICardShopBox m_kItem;
    [Layout] public SceneObject m_kNoBoxes;

    public readonly List<UICardShopBox> Rows = [];

    protected override void OnFirstFrame() => this.Watch(DrawSteps.AssetsChange, Draw);

    private void Draw()
    {
        var held = CSVTreasureBoxConf.Instance().m_kItems.Values.Where(static box => UICardShopBox.Held(box) > 0)
            .OrderByDescending(static box => (box.nQuality, box.id)).ToList();
        UIRows.Fill(Rows, m_kItem, m_kGrid.Owner, held.Count, (row, place) => row.Show(held[place]));
        m_kGrid.Reposition();
        m_kNoBoxes.SetActive(held.Count == 0);
    }
}

/// <summary>One kind of box, to be opened once or all together.</summary>
public class UICardShopBox : Component
{
    [Layout] public SceneObject m_kIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabKind;

    private CSVTreasureBoxConf.Item _box = new();

    public static int Held(CSVTreasureBoxConf.Item box) =>
        SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_COMMON_BOX, box.id);

    public void Show(CSVTreasureBoxConf.Item box)
    {
        _box = box;
        new Reward(ERewardType.RG_COMMON_BOX, box.id, Held(box)).Shown().ShowIn(m_kIcon);
        m_kLabName.text = SYSInfoSystem.Instance().GetResourceName(ERewardType.RG_COMMON_BOX, box.id, 0, 0);
        m_kLabKind.text = ConstString.Lan(box.nSelfSelect > 0 ? "Draw_BoxChoice" : "Draw_BoxChance");
    }

    protected void OpenOne() => Open(1);

    protected void OpenAll() => Open(Math.Min(Held(_box), _box.nMax));

    private void Open(int count)
    {
        var box = _box;
        if (box.nSelfSelect > 0)
        {
            // One choice holds for all boxes, so it shows what they give together.
            var choices = DrawPools.Bag(CellNumbers.All(box.strLootBag).At(0))
                .ConvertAll(prize => (prize.Reward with { Count = prize.Reward.Count * count }).Shown());
            UIManager.Instance().ShowChooseRewardUI(choices, Send);
        }
        else
        {
            Send(0);
        }

        void Send(int choice) =>
            Wire.Ask(Wire.Numbers(box.id, count, choice), ProtocolType.CS_OPEN_TREASURE_BOX, ProtocolType.SC_OPEN_TREASURE_BOX);
    }
}
