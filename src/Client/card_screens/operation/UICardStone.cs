using Engine;
using Widgets;

namespace Client;

/// <summary>The page of a general's four stones, and of the light that they give him.</summary>
public class UICardStone : Component, ICardPage
{
    [Layout] public UISiShengShiItem[] m_kStones;
    [Layout] public UISlider m_kLightBar;
    [Layout] public UILabel m_kLabLight;
    [Layout] public UILabel m_kLabLightLevel;

    private int _guid;
    private int _light;

    public void SetCardData(int nGuid)
    {
        var cards = SYSCardSystem.Instance();
        var card = cards.FindOneCard(nGuid);
        var (light, next) = (cards.CurrentLight(card), cards.NextLightLimit(card));
        if (nGuid == _guid && light > _light)
        {
            CardLook.Play(ResourcePaths.AudioPath.UI_UPGRADE);
        }

        (_guid, _light) = (nGuid, light);
        m_kLightBar.value = next == 0 ? 1 : (float)light / next;
        m_kLabLight.text = next == 0 ? $"{light}" : $"{light}/{next}";
        m_kLabLightLevel.text = ConstString.LanFormat("CardStone_Light", cards.LightLevel(card));
        for (var type = 0; type < m_kStones.Length; type++)
        {
            m_kStones[type].SetGuid(nGuid, type);
        }
    }

    protected override void OnFirstFrame()
    {
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_StoneUpgradeSuccess),
            () => SetCardData(_guid));
        this.Watch(static () => PlayerData.Changes(DataTypeIndex.DTI_SmritiCard),
            () => Array.ForEach(m_kStones, static stone => stone.ResetNoticeFlag()));
    }
}
