using Engine;

namespace Client;

/// <summary>Pieces of other features that screens add to their windows.</summary>
public partial class UIManager
{
    public UIComRank? GetComRankUI(SceneObject? kParent) => LoadInto<UIComRank>(kParent, "Prefab/UI_Common_Rank_Prefab");
    public UIJigsawPanel? GetJigsawPanel(SceneObject? kParent) => LoadInto<UIJigsawPanel>(kParent, "Prefab/UI_Jigsaw_Prefab");
    public UIAnswerPanel? GetAnswerPanel(SceneObject? kParent) => LoadInto<UIAnswerPanel>(kParent, "Prefab/UI_Answer_Prefab");
    public UIPlayerReturnCDKey? GetPlayerReturnCDKeyPanel(SceneObject? kParent) =>
        LoadInto<UIPlayerReturnCDKey>(kParent, "Prefab/UI_PlayerReturn_CDKey_Prefab");
    public UIBuduiCommanderSelect? GetCommanderSelect(SceneObject? kParent) =>
        LoadInto<UIBuduiCommanderSelect>(kParent, "Prefab/UI_CommanderSelect_Prefab");
    public UIWeaponSelectWarrior? GetWeaponBearers(SceneObject? kParent) =>
        LoadInto<UIWeaponSelectWarrior>(kParent, "Prefab/UI_WeaponBearers_Prefab");
    public UIWeaponOperation? GetUIWeaponOperation(SceneObject? kParent) =>
        LoadInto<UIWeaponOperation>(kParent, "Prefab/UI_Weapon_Operation_Prefab");
    public UIRuneSmriti? GetRuneSmritiPanel(SceneObject? kParent) =>
        LoadInto<UIRuneSmriti>(kParent, "Prefab/UI_RuneSmriti_Prefab");
    public UIScript? GetGlobalBossBlood(SceneObject? kParent) => LoadInto<UIScript>(kParent, "Prefab/UI_GlobalBossBlood");
    public SceneObject? GetChatMiniPanel(SceneObject? kParent) => LoadInto(kParent, "Prefab/UI_ChatMini_Prefab");
    public SceneObject? GetGeneralTeamChatMiniPanel(SceneObject? kParent) =>
        LoadInto(kParent, "Prefab/UI_GeneralTeam_ChatMini_Prefab");

    public UIFriendListNew? GetCommonFriendList() => Load<UIFriendListNew>("Prefab/UI_FriendListNew_Prefab");
    public UIFriendSelectPanel? GetFriendSelectUI() => Load<UIFriendSelectPanel>("Prefab/UI_FriendSelect_Prefab");
    public UICommonVS? GetCommonVSUI() => Load<UICommonVS>("Prefab/UI_CommVS_Prefab");
    public UIUnitSkill? GetUnitSkillUI() => Load<UIUnitSkill>("Prefab/UI_UnitSkill_Prefab");
    public UIChangePlan? GetChangePlanUI() => Load<UIChangePlan>("Prefab/UI_ChangePlan_Prefab");
    public UIWarFactory? GetWarFactoryUI() => Load<UIWarFactory>("Prefab/UI_Buzhen_Factory_Prefab");
    public SceneObject? GetLoadingUI() => Load("Prefab/UI_LOADING_Prefab");

    /// <summary>A built-in layout: there before any download.</summary>
    public SceneObject? GetUIAnn() => Load("ForceBuildIn/UI_ANN_Prefab");

    public SceneObject? GetChatFaceSelect() => Load("Prefab/UI_Face_Select_Prefab");

    // The pages of the card screen, which places them itself.
    public UICardDetail? ShowCardDetail() => Load<UICardDetail>("Prefab/UI_Card_Detail_Prefab");
    public UICardUpgrade? ShowCardUpgrade() => Load<UICardUpgrade>("Prefab/UI_Card_Upgrade_Prefab");
    public UICardAdvance? ShowCardAdvance() => Load<UICardAdvance>("Prefab/UI_Card_Advance_Prefab");
    public UICardStone? ShowCardStone() => Load<UICardStone>("Prefab/UI_Card_Stone_Prefab");
    public UICardWarriorsOpreation? ShowCardTraining() => Load<UICardWarriorsOpreation>("Prefab/UI_Card_Training_Prefab");

    public UICardJueXing? ShowCardJueXing()
    {
        var page = Load("Prefab/UI_Card_JueXing_Prefab");
        SetDepth(page, 9);
        return page?.Get<UICardJueXing>();
    }

    public UIScript? ShowRebelFate() => Load<UIScript>("Prefab/UI_Card_RebelFate_Prefab");
    public UIScript? ShowDestiny() => Load<UIScript>("Prefab/UI_Card_Destiny_Prefab");
}
