using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a warrior's name tells besides: his title with the signs of what it does, and whether he is tired.</summary>
public class UIGuildWarPlayerInfoItem : Component
{
    [Layout] public UILabel m_kTitleLab;
    [Layout] public UISprite[] m_kSpriteList = [];
    [Layout(Optional = true)] public SceneObject? tiredSprite;

    public int playerID;

    private static SYSGuildAndGlobleInterface War => SYSGuildAndGlobleInterface.Instance();

    public void SetPlayerInfo(int tPlayerID)
    {
        playerID = tPlayerID;
        RefreshUI();
    }

    public void RefreshUI()
    {
        var warrior = War.GetWarriorDataByID(playerID);
        var title = CSVGuildWarTitle.Instance().GetItem(warrior?.m_iTitleID ?? 0);
        if (warrior is not null)
        {
            m_kTitleLab.text = title is null ? "" : title.strTitleName + "·";
        }

        var icons = title?.strTitleIcon.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [];
        for (var place = 0; place < m_kSpriteList.Length; place++)
        {
            m_kSpriteList[place].Owner.SetActive(place < icons.Length);
            if (place < icons.Length)
            {
                m_kSpriteList[place].Sprite = icons[place];
            }
        }

        tiredSprite.OrNull()?.SetActive(warrior is { m_iTiredLayer: not 0 });
    }

    protected override void OnFirstFrame() => this.Watch(() => War.GetBattleDirty(), RefreshUI);
}
