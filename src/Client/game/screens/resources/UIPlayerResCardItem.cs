using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A cell for the pieces with which a general can be challenged.</summary>
public class UIPlayerResCardItem : UIDragBaseItem
{
    private const int CHALLENGE_ITEM_COUNT = 5;

    [Layout] public SceneObject m_kIconPos;
    [Layout] public UILabel m_kLabCardName;
    [Layout] public UILabel[] m_kLabChallenge = new UILabel[CHALLENGE_ITEM_COUNT];
    [Layout(Optional = true)] public SceneObject? kChallengeCard;

    private ERewardType m_eRewardType;
    private int m_iItemCsvID;
    private int m_nCardID;

    public sealed record ResourceItemData(ERewardType rewardType, int iCsvID);

    public override void RefreshData()
    {
        if (Data is ResourceItemData data)
        {
            (m_eRewardType, m_iItemCsvID) = (data.rewardType, data.iCsvID);
            TryGetCardIdByMaterialId(m_iItemCsvID, out m_nCardID);
            m_kLabCardName.text = SYSInfoSystem.Instance().GetResourceName(m_eRewardType, m_iItemCsvID, 0, 0);
        }
    }

    public void OnItemClicked(SceneObject kgo) =>
        UIManager.Instance().ShowConfirmAskUI(ConstString.Lan("UI_PlayerResource_AskChallenge"), OnConfirm, null);

    public void OnConfirm()
    {
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_BOSS_CHALLENGE, 0, 0)?.Get<UIChallenge>() is { } challenge)
        {
            challenge.ShowLevelPanel(m_nCardID);
            challenge.SetUICloseStyle(true);
        }
    }

    public bool TryGetCardIdByMaterialId(int nMaterialId, out int nCardId)
    {
        var card = CSVCard.Instance().m_kItems.Values.FirstOrDefault(row => row.nMaterialID == nMaterialId);
        nCardId = card?.id ?? 0;
        return card is not null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        UIEventListener.Get(Owner).onClick += OnItemClicked;
    }
}
