using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

public partial class UIRichCard
{
    /// <summary>One battle: its enemies by quality, and its luck when there are several battles.</summary>
    public class SpeceGroupItem
    {
        private readonly SceneObject m_kGroup;
        private readonly int m_nLevel;
        private readonly int m_nLuck;
        private readonly UILabel m_kLuckLabel;
        private readonly UILabel m_kLuckNum;
        private readonly List<UIRichCardItem> m_lCards;
        private readonly int[] m_nCardCount = new int[RichCardPay.Slots];
        private readonly int[] m_nCardPrice;
        private readonly Vector3[] m_vInitPos;
        private bool m_bIsShowLuck;

        public SpeceGroupItem(SceneObject kGroup, int nLevel, int nLuck, int nActivityID)
        {
            (m_kGroup, m_nLevel, m_nLuck) = (kGroup, nLevel, nLuck);
            m_kLuckLabel = kGroup.Transform.FindChild("Hongfu")!.Owner.Get<UILabel>()!;
            m_kLuckNum = kGroup.Transform.FindChild("HongfuNum")!.Owner.Get<UILabel>()!;
            m_lCards = [.. Enumerable.Range(0, RichCardPay.Slots)
                .Select(slot => kGroup.Transform.Child(slot).Owner.Get<UIRichCardItem>()!)];
            m_vInitPos = [.. m_lCards.Select(static card => card.Transform.LocalPosition)];
            m_nCardPrice = RichCardPay.Prices(CSVActivity.Instance().GetItem(nActivityID));
        }

        public void SetData(bool bShowLuck)
        {
            m_bIsShowLuck = bShowLuck;
            AddCountFormItem();
            Refresh();
        }

        public void AddCountFormItem()
        {
            Array.Clear(m_nCardCount);
            if (CSVLevel.Instance().GetItem(m_nLevel) is { } level)
            {
                Array.ForEach([level.nWarrior0, level.nWarrior1, level.nWarrior2, level.nWarrior3, level.nWarrior4], AddCount);
            }
        }

        public void AddCount(int nWarriorId)
        {
            if (CSVLevelWarriors.Instance().GetItem(nWarriorId) is { } enemy
                && RichCardPay.SlotOf(enemy.nQuality) is >= 0 and var slot)
            {
                m_nCardCount[slot]++;
            }
        }

        /// <summary>The slots that have somebody close up to the left.</summary>
        public void Refresh()
        {
            var place = 0;
            foreach (var (slot, card) in m_lCards.Index())
            {
                card.Owner.SetActive(m_nCardCount[slot] > 0);
                if (m_nCardCount[slot] > 0)
                {
                    card.SetData(m_nCardPrice[slot], m_nCardCount[slot]);
                    card.Transform.LocalPosition = m_vInitPos[place++];
                }
            }

            ShowLuck();
        }

        public void ShowLuck()
        {
            if (m_bIsShowLuck && m_nLuck > 1)
            {
                m_kLuckLabel.text = UTF8String.ActivitySFSTianjiangAdd(m_nLuck);
                m_kLuckNum.text = "";
            }
        }

        public void ShowAction()
        {
            foreach (var card in m_lCards.Where(static card => card.Owner.Active))
            {
                card.ShowAction();
            }
        }

        public int GetResult() => m_nCardPrice.Zip(m_nCardCount, static (price, count) => price * count).Sum();

        public int GetTotalResult() => GetLuckNum() * GetResult();

        public int GetLuckNum() => m_nLuck;

        public SceneObject GetGroup() => m_kGroup;

        /// <summary>
        /// How far the row must move to the right to stand in the middle,
        /// as slots without anybody are left out.
        /// </summary>
        public float GetSpare() => m_nCardCount.Count(static count => count == 0) * (m_vInitPos[1].X - m_vInitPos[0].X) / 2;
    }
}
