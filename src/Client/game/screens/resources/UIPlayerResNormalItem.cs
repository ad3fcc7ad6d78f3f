using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A thing in the warehouse: picture, name and how many.</summary>
public class UIPlayerResNormalItem : UIDragBaseItem
{
    private const float WeaponItemScale = 1.1025641f;

    [Layout] public SceneObject m_kIconPos;
    [Layout] public UILabel m_kResName;
    [Layout] public UILabel m_kResCount;

    private UIResIcon? m_resIcon;
    private ERewardType m_eRewardType;
    private int m_nItemCsvID;

    public sealed record ResourceItemData(ERewardType rewardType, int iCsvID);

    public override void RefreshData()
    {
        if (Data is not ResourceItemData data)
        {
            return;
        }

        (m_eRewardType, m_nItemCsvID) = (data.rewardType, data.iCsvID);
        if (m_eRewardType == ERewardType.RT_ChallengeItems)
        {
            return;
        }

        var hub = SYSInfoSystem.Instance();
        Scenes.Destroy(m_resIcon.OrNull()?.Owner);
        m_resIcon = hub.GetResIcon();
        if (m_resIcon.OrNull() is { } icon)
        {
            UIManager.Instance().AddChild(m_kIconPos, icon.Owner);
            icon.Owner.SetActive(true);
            icon.SetResData(hub.SetNewResData(m_eRewardType, m_nItemCsvID, 0, 0));
            icon.Transform.LocalScale = new Vector3(m_eRewardType == ERewardType.RT_WeaponItem ? WeaponItemScale : 1);
        }

        m_kResName.text = hub.GetResourceName(m_eRewardType, m_nItemCsvID, 0, 0);
        m_kResCount.text = $"x{StringHelper.NumberShorthand(hub.GetResourceNum(m_eRewardType, m_nItemCsvID))}";
    }

    public void OnItemClicked(SceneObject kgo) =>
        UIManager.Instance().ShowTip(false, false)?.Get<UITip>()?.SetItem((int)m_eRewardType, m_nItemCsvID);

    protected override void OnCreated()
    {
        base.OnCreated();
        UIEventListener.Get(Owner).onClick += OnItemClicked;
    }
}
