using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The commanders of the player's troops, and a way to let them cast their skills in that order again.</summary>
public class UICharacterInfoSkillPanel : Component
{
    public const int ms_nMaxWarrior = 5;
    public const int ms_nMaxLevelSelect = 6;

    [Layout] public SceneObject m_kWgtBase;
    [Layout] public SceneObject m_kBtnHelp;

    public List<UIPortraitByGuid> m_kWujianItems = [];
    public float fStartPos = -230;
    public float fOffsetPos = 115;
    public int m_iTroopsDirtyFlag = -1;

    private const int Help = 19;
    private const float Row = -140;

    private static List<SCDataTroops.OneTroop> Troops =>
        PlayerData.Instance().GetDataObject<SCDataTroops>(DataTypeIndex.DTI_Troops)?.troops ?? [];

    public void RefreshTroop()
    {
        int[] commanders = [.. Troops.Select(static troop => troop.commandercardguid)
            .Where(static guid => SYSCardSystem.Instance().FindOneCard(guid) is not null).Take(ms_nMaxWarrior)];
        UIRows.Fill(m_kWujianItems, UICardFactory.GetUIPortraitByGuid, commanders.Length, (portrait, i) =>
        {
            UIManager.Instance().AddChild(m_kWgtBase, portrait.Owner);
            portrait.Transform.LocalPosition = new Vector3(fStartPos + fOffsetPos * i, Row, 0);
            portrait.SetGuid(commanders[i]);
        });
    }

    /// <summary>In the order of the troops; the server gives each commander a group of his own.</summary>
    public void OnDefaultFight()
    {
        foreach ((int i, SCDataTroops.OneTroop troop) in Troops.Index())
        {
            if (troop.commandercardguid != VelmorDef.INVALID_CARD_GUID && troop.SkillPriority != i + 1)
            {
                Game.Instance()?.GetNetMsgSender()?.Send(new CSTroopsSetSkillPriority { troopindex = i, Priority = i + 1 },
                    ProtocolType.CS_REQ_SET_SKILL_PRIORITY);
            }
        }

        OnClose();
    }

    /// <summary>The sprite of a skill's level; levels beyond the last count as none.</summary>
    public string GetSkillLevelSprText(int iLevel) => $"n{(iLevel is >= 1 and < ms_nMaxLevelSelect ? iLevel : 0)}";

    public void OnClose() => Owner.SetActive(false);

    public void OnClickHelp(SceneObject? go) => UIManager.Instance().ShowUI(FULLSCREENUI.UI_HELP, false, Help, 0, null, null);

    protected override void OnFirstFrame() => UIEventListener.Get(m_kBtnHelp).onClick += OnClickHelp;

    protected override void OnEveryFrame()
    {
        int troops = PlayerData.Changes(DataTypeIndex.DTI_Troops);
        if (troops != m_iTroopsDirtyFlag)
        {
            m_iTroopsDirtyFlag = troops;
            RefreshTroop();
        }
    }
}
