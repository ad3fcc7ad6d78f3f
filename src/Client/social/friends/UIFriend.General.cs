using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The player himself, and the general whom he shows and lends to his friends.</summary>
public partial class UIFriend
{
    private const string Gold = "[fed655]";
    private const int PickerDepth = 9;

    [Layout] public SceneObject m_kObjMyInfo;
    [Layout] public UILabel m_kCardName;
    [Layout] public UILabel m_kLabSkillDesc;
    [Layout] public SceneObject m_kBtnChangeCore;

    private UIPlayerAvatarIcon? m_kHeadIcon;

    public void ShowPlayerAvatarIcon()
    {
        m_kHeadIcon = m_kHeadIcon.OrNull() ?? Windows.GetPlayerAvatarIcon(m_kObjMyInfo).PlaceAt(new Vector3(-220, 191, 0), 0.8f);
        m_kHeadIcon.OrNull()?.SetData(SYSPlayerAvatarIconSystem.Instance().GetSelfAvatarData());
    }

    public void RefreshPanelCore()
    {
        ShowPlayerAvatarIcon();
        var shown = PlayerData.Instance().GetShowCardID();
        shown = shown != 0 ? shown : SYSBuduiSystem.Instance().GetMaxZhanliGuiIDInTroops();
        if (shown < 1 || SYSCardSystem.Instance().FindOneCard(shown) is not { } general)
        {
            m_kLabSkillDesc.text = "";
            return;
        }

        m_kCardName.text = $"{Gold}{ConstString.Lan("UI_FRIEND_MyFriendCard")} [-]{general.Name()}";
        if (SYSBattleSystem.Instance().GetCSVSkill(general.FriendSkillId(), SkillType.NormalSkill) is { } skill)
        {
            m_kLabSkillDesc.text = $"{Gold}{ConstString.Lan("FriendSkill")}[-]{skill.strName}\n{skill.strBrife}";
        }
    }

    public void OnCardSelectUIOK(List<int> kList)
    {
        if (kList is [var general, ..])
        {
            SYSCardSystem.Instance().OnReqSetShowCard(general);
        }
    }

    public void OnCardSelectUICancel(List<int> kList) => Windows.OnCloseConfirmAskUI();

    /// <summary>Any general but the one who is shown now, the best first.</summary>
    protected void OnChangeCore()
    {
        if (Windows.ShowSelectCardUI().OrNull() is not { } window || window.Get<UICardSelect>() is not { } picker)
        {
            return;
        }

        Windows.SetDepth(window, PickerDepth);
        var others = new CardUsingFilter(CardUsingFilter.USING_FILTER_TYPE.UTF_REMOVE, false);
        others.AddUsingState(ECardUsingState.CUS_ShowCard);
        var generals = new CardListGenerator();
        generals.AddFilterToController(others);
        picker.m_eventOnCardSelect += OnCardSelectUIOK;
        picker.m_eventOnCardSelectCancel += OnCardSelectUICancel;
        picker.SetParams(
            generals.SortedBy(
                CardChoices.BestQualityFirst(), CardChoices.StrongestFirst(),
                new CardLevelComparer(CardLevelComparer.LEVEL_SORT_TYPE.LST_BIG_IN_FRONT)),
            ESelectMode.SM_Single, ESelectSortType.SST_None, false, null, false);
    }
}
