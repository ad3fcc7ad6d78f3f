using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>One general of the challenges: the five kinds of token that he needs, and the ladder that gives each.</summary>
public class UIChallengeLevel : Component
{
    public const int MAXItemNum = ChallengeLadder.OfALine;

    private static readonly string[] _kinds = ["Yong", "Zhi", "Li", "Ti", "Xin"];

    [Layout] public SceneObject m_kPanel;
    [Layout] public UILabel m_labCardName;

    /// <summary>How many of what is made here the player already has.</summary>
    [Layout] public UILabel m_kLabHeld;
    [Layout] public List<UILabel> m_kItemsNum = [];
    [Layout] public List<UIChallengeLevelItem> m_kLevelItems = [];
    [Layout] public SceneObject m_kCompoundBtn;

    public int m_nCardID;

    private readonly int[] m_nItemsNum = new int[MAXItemNum];
    private int[] m_nNeedItemsNum = [];
    private string[] m_strItemsName = [];
    private EDiamondSubQuality eCardType;
    private UIRemoteCard? nRemotecard;
    private string strTargetCardName = "";
    private int nMaterialCardId;

    public void ShowCard(int nCardID)
    {
        m_nCardID = nCardID;
        if (nRemotecard == null)
        {
            nRemotecard = UICardFactory.GetUIRemoteCard();
            UIManager.Instance().AddChild(m_kPanel, nRemotecard.OrNull()?.Owner)
                ?.Transform.LocalPosition = new Vector3(-295, -35, 0);
        }

        nRemotecard.OrNull()?.SetReomoteCard(new Card(nCardID, 1, 0, 0, 0, 0), null, null, EBigCardDisplayType.DT_Big);
        nRemotecard.OrNull()?.Owner.SetActive(true);
        if (CSVCard.Instance().GetItem(nCardID) is not { } card || CSVCard.Instance().GetItem(card.nMaterialID) is not { } target)
        {
            return;
        }

        (nMaterialCardId, eCardType, strTargetCardName) = (target.id, (EDiamondSubQuality)target.nSubQuality, target.strName);
        var line = eCardType == EDiamondSubQuality.DSQ_DuoTian ? "DuoTian" : "JueXing";
        m_strItemsName = Array.ConvertAll(_kinds, kind => ConstString.Lan($"UI_Challenge_{line}_{kind}"));
        if (CSVChallengeCost.Instance().GetItem(target.id) is { } cost)
        {
            m_nNeedItemsNum =
                [cost.nNeedItemNumYong, cost.nNeedItemNumZhi, cost.nNeedItemNumLi, cost.nNeedItemNumTi, cost.nNeedItemNumXin];
            RefreshLevelUI();
        }
    }

    public void RefreshLevelUI()
    {
        m_labCardName.text = ConstString.LanFormat("UI_Challenge_CompoundNeed", strTargetCardName);
        m_kLabHeld.text =
            ConstString.LanFormat("UI_Own_Number", SYSCardSystem.Instance().GetCardCountByCsvID(nMaterialCardId, false));
        foreach (var (kind, needed) in m_nNeedItemsNum.Index())
        {
            var ladder = eCardType == EDiamondSubQuality.DSQ_DuoTian ? kind + MAXItemNum : kind;
            var held = m_nItemsNum[kind] = SYSChallengeSystem.Instance().GetChallengeItems(ladder);
            m_kItemsNum[kind].text = m_strItemsName[kind]
                + (held < needed ? $": [FF0000]{held}[-]/{needed}" : $": {held}/{needed}");
            m_kLevelItems[kind].SetLevelItem(ladder, m_strItemsName[kind], kind);
        }
    }

    public void DeleteRemoteCard() => nRemotecard.OrNull()?.Owner.SetActive(false);

    // The record also changes without a sweep: at midnight, or when tokens come by mail.
    protected override void OnFirstFrame() => this.Watch(
        static () => (PlayerData.Changes(DataTypeIndex.DTI_ChallengeRepeat),
            PlayerData.Changes(DataTypeIndex.DTI_Challenge), SYSCardSystem.Instance().GetDirtyFlag()),
        RefreshLevelUI);

    protected void OnConfirm()
    {
        if (m_nItemsNum.Zip(m_nNeedItemsNum).Any(static tokens => tokens.First < tokens.Second))
        {
            SYSInfoSystem.ToastKey("UI_Challenge_ItemNotEnough");
            return;
        }

        var question = ConstString.LanFormat("UI_Challenge_Compound", strTargetCardName);
        UIManager.Instance().ShowConfirmAskUI(question, Compound, UIManager.Instance().OnCloseConfirmAskUI);
    }

    private void Compound()
    {
        if (nMaterialCardId > 0)
        {
            SYSCardSystem.Instance().Compound(nMaterialCardId);
        }
    }
}
