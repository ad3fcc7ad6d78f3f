using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Somebody met in the city, with the general who leads his army.</summary>
public class UIRemotePlayerBaseItem : Component
{
    private static readonly Vector3 _portraitPlace = new(-200, 0, 0);

    [Layout] public UIRemotePlayers m_kPanelBase;
    [Layout] public UILabel m_kLabPlayerName;
    [Layout] public UILabel m_kLabZhanliLevel;
    [Layout] public UILabel m_kLabCardName;

    public uint m_uiPlayerID;
    private UIPortraitById? m_kPortrait;

    public void FillRemotePlayerBaseItem(SYSRemotePlayerSystem.RemotePlayer kPlayer)
    {
        m_uiPlayerID = kPlayer.playerid;
        m_kLabPlayerName.text = kPlayer.playername;
        m_kLabZhanliLevel.text = SYSInfoSystem.Instance().GetZhanliLevelTitle(kPlayer.zhanLevel);
        m_kPortrait = m_kPortrait.OrNull() ?? UICardFactory.GetUIPortraitById().PlaceUnder(Owner, _portraitPlace);
        m_kPortrait.OrNull()?.Owner.SetActive(kPlayer.coreWarriorCardId != 0);
        if (kPlayer.coreWarriorCardId == 0)
        {
            m_kLabCardName.text = "";
            return;
        }

        ShowPortrait(kPlayer);
        if (CSVCard.Instance().GetItem(kPlayer.coreWarriorCardId) is { } general)
        {
            m_kLabCardName.text = ConstString.Lan("UI_CharInfContent8") + general.strName + SkillOf(kPlayer.coreWarriorSkillId);
        }
    }

    protected void OnClick() => m_kPanelBase.OnReqRemotePlayerDetailedInfo(m_uiPlayerID);

    /// <summary>The general as that player has raised him, where that is known.</summary>
    private void ShowPortrait(SYSRemotePlayerSystem.RemotePlayer player)
    {
        var known = SYSRemotePlayerSystem.Instance().GetRemotePlayerDetailedInfo(player.playerid)?.m_kWarriorCards;
        if (Array.Find(known ?? [], card => card?.GetCsvId() == player.coreWarriorCardId) is { } general)
        {
            m_kPortrait.OrNull()?.SetCard(general);
        }
        else
        {
            m_kPortrait.OrNull()?.SetId(player.coreWarriorCardId, 0, null, 0);
        }
    }

    /// <summary>In some languages there is only room for the name.</summary>
    private static string SkillOf(int id)
    {
        if (SYSBattleSystem.Instance().GetCSVSkill(id, SkillType.NormalSkill) is not { } skill)
        {
            return "";
        }

        var words = CardLook.Language is ELanguage.en or ELanguage.th or ELanguage.vi ? skill.strName : skill.strBrife;
        return "\n" + ConstString.LanFormat("FriendTroopSkillDesFormat", ConstString.Lan("FriendSkill"), words);
    }
}
