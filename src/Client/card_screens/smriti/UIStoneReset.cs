using Engine;
using Shared;

namespace Client;

/// <summary>Takes a general's stones back to their first level, and returns all that went into them.</summary>
public class UIStoneReset : UIScriptBase
{
    [Layout] public UICardSlot m_kSlot;
    [Layout] public UIValueChange m_kValues;
    [Layout] public UICost[] m_kStonesBack;
    [Layout] public UICost m_kSoulsBack;
    [Layout] public SceneObject m_kNothingBack;
    [Layout] public UISmritiPrice m_kPrice;

    private bool _hasSent;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public void OnReset()
    {
        if (m_kSlot.Card is null)
        {
            SYSInfoSystem.ToastKey("PleaseSelectCardFirst");
            return;
        }

        m_kPrice.Ask("CardSmriti_AskReset",
            () => _hasSent = Cards.SmritiCard(m_kSlot.Guid, 0, Smriti.Level, ECardSmritiType.CST_STONE_RETURN));
    }

    protected override void OnFirstFrame()
    {
        m_kSlot.Tapped = () => UICardSelect.PickOne(
            CardChoices.Where(static (_, card) => Cards.CurrentLight(card) > 0).SortedBy(CardChoices.StrongestFirst()),
            ConstString.Lan("CardSmriti_PickStones"), Show);
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_SmritiCard), () =>
        {
            if (_hasSent)
            {
                _hasSent = false;
                Owner.SendUp(nameof(UISmriti.OnSmritiDone));
            }
        });
        this.Watch(static () => (Cards.GetDirtyFlag(), SYSInfoSystem.Instance().GetAssetDirty()), () => Show(m_kSlot.Guid));
    }

    private void Show(int guid)
    {
        var light = Cards.CurrentLight(Cards.FindOneCard(guid));
        m_kSlot.Show(light > 0 ? guid : 0);
        var card = m_kSlot.Card;
        var bare = card?.Clone();
        for (var type = 0; type < CardStones.Types; type++)
        {
            m_kStonesBack[type].ShowGain(
                new Reward(CardStones.Kind(type), 0, card is null ? 0 : CardStones.Spent(card.Record, type)));
            bare?.SetStoneLevel(type, CardStones.FirstLevel);
            bare?.SetStoneStar(type, 0);
        }

        m_kSoulsBack.ShowGain(new Reward(ERewardType.RT_CardSoul, 0, Cards.GetStoneCostCardSoul(m_kSlot.Guid)));
        m_kNothingBack.SetActive(card is null);
        m_kValues.Show(card is null ? null : [light, .. CardValues.Of(guid).ToArray()],
            card is null ? null : [0, .. CardValues.Of(guid, bare).ToArray()]);
        m_kPrice.Show(card is null ? 0 : SYSCardSystem.GetStoneResetCost(light));
    }
}
