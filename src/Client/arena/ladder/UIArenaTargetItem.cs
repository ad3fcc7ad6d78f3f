using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>Somebody who can be fought in the arena.</summary>
public class UIArenaTargetItem : Component
{
    [Layout] public UISprite m_kSpriteBg;
    [Layout] public SceneObject m_kHeadRoot;
    [Layout] public UILabel m_kLabName;
    [Layout] public UILabel m_kLabTitle;
    [Layout] public UILabel m_kLabLevel;
    [Layout] public UIArmyHeads m_kCards;
    [Layout] public UILabel m_kLabPoints;
    [Layout] public UILabel m_kLabBuff;

    private UIPlayerAvatarIcon? _head;

    /// <param name="points">What a win is worth; null during a promotion series.</param>
    public void SetData(ArenaTarget target, int? points, bool isChosen)
    {
        Owner.Name = $"Opponent{target.iPlayerId}";
        m_kSpriteBg.Sprite = isChosen ? "bg_RowOn_Tex" : "bg_Row_Tex";
        _head = PlayerHeads.Show(_head, m_kHeadRoot, target.avatarInfo, target.iCsvCards?.FirstOrDefault() ?? 0);
        m_kLabName.text = target.strName ?? "";
        m_kLabTitle.text = SYSInfoSystem.Instance().GetZhanliTitle(target.iZhanli);
        m_kLabLevel.text = SYSArenaSystem.Instance().GetArenaLevelName(target.iArenaLevel);
        m_kLabPoints.text = points is { } worth ? $"+{worth}" : "";
        m_kLabBuff.text = BuffOf(target);
        m_kCards.SetCards(target.iCsvCards, target.iCardSkinIds);
    }

    private static string BuffOf(ArenaTarget target) => (EArenaBuff)target.iBuffType switch
    {
        EArenaBuff.Strong => ConstString.Lan("Arena_Strong"),
        EArenaBuff.Revenge => ConstString.Lan("Arena_Revenge"),
        EArenaBuff.Reward when CSVArenaBuffReward.Instance().GetItem(target.iBuffParam) is { } row
            && SYSInfoSystem.Instance().FillResData(row.strReward) is var reward =>
            ConstString.LanFormat("Arena_Prize", SYSInfoSystem.Instance().GetResourceName(reward.eType, reward.kParam[0], 0, 0),
                reward.nCount),
        _ => "",
    };
}
