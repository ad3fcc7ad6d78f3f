using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// A general card at full size, 344 x 492. With a guid it follows the held card; with 0 it draws the object it is given.
/// </summary>
public partial class UICard : Component
{
    public const string strChecked = "check_on";
    public const string strUncheck = "check_off";

    private int _guid;
    private Card? m_kCard;
    private MagicWeapon? m_kWeapon;
    private List<ECardBonusType> m_kRemoveBonusList = [];
    private EBigCardDisplayType m_eDisplayType = EBigCardDisplayType.DT_Big;
    private List<int> m_kPassiveSkillList = [];
    private bool bInitialized;
    private bool m_bPress;

    private bool IsBig => m_eDisplayType == EBigCardDisplayType.DT_Big;

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    private bool IsHeld => _guid != SYSCardSystem.INVALID_GUID;

    /// <param name="kRemoveList">With the followers in it, nothing that comes from the troop is counted.</param>
    public void SetData(
        int nGuid, Card? kCard, MagicWeapon? kWeapon, List<ECardBonusType>? kRemoveList, EBigCardDisplayType eType)
    {
        if ((IsHeld && nGuid != _guid) || (kCard is not null && m_kCard is not null && !LookAlike(kCard, m_kCard)))
        {
            for (var i = m_kObjExternalPb.Transform.ChildCount - 1; i >= 0; i--)
            {
                Scenes.Destroy(m_kObjExternalPb.Transform.Child(i).Owner);
            }
        }

        (_guid, m_kCard, m_kWeapon, m_kRemoveBonusList, m_eDisplayType) = (nGuid, kCard, kWeapon, kRemoveList ?? [], eType);
        Draw();
    }

    public void SetDataForLua(int nCsvId, int nLevel, int nAdvLevel)
    {
        var card = SYSCardSystem.ReSourceCard(nCsvId);
        card?.SetLevel(nLevel);
        card?.SetAdvancedLevel(nAdvLevel);

        // A clone works out the values of the new level.
        SetData(SYSCardSystem.INVALID_GUID, card?.Clone(), null, null, EBigCardDisplayType.DT_Big);
        Owner.SetActive(true);
    }

    /// <summary>From then on it shows the held card's values, once that has come.</summary>
    public void SetNgui(int nGuid)
    {
        _guid = nGuid;
        if (Cards.FindOneCard(nGuid) is not null)
        {
            Draw();
        }
    }

    public void SetClickEvent(Action<SceneObject>? action) => UIEventListener.Get(Owner).onClick = go => action?.Invoke(go);

    /// <summary>True shows what is written on the card, false leaves the picture alone.</summary>
    public void SetInfoHide(bool bShow)
    {
        ShowNames(bShow);
        ShowDetails(bShow && IsBig);
        m_kLabZhanli.Owner.SetActive(bShow);
    }

    public void SkillCastHide()
    {
        m_kLabDisanxiLevel.Owner.SetActive(false);
        disanxiEffect.SetActive(false);
        m_kLabZhanli.Owner.SetActive(false);
    }

    public List<int> GetPassiveSkill() => m_kPassiveSkillList;

    /// <summary>A long press has begun and the finger is still down.</summary>
    public bool GetPressState() => m_bPress;

    public void RefreshOneCard(int nGuid, bool bLock)
    {
        if (IsHeld && nGuid == _guid)
        {
            m_kCard?.SetLock(bLock);
            Draw();
        }
    }

    public void OnPressCard(SceneObject? go, bool bPress) => m_bPress &= bPress;

    public void OnPressLock(SceneObject? go)
    {
        m_bPress = true;
        if (!m_kCheckBox.Active)
        {
            CardLook.ToggleLock(_guid, m_kCard);
        }
    }

    protected override void OnCreated()
    {
        ArrangePassiveSkills();
        m_kStarGrid.Owner.SetActive(true);
        var listener = UIEventListener.Get(Owner);
        listener.onPress += OnPressCard;
        listener.onLongPress += OnPressLock;
        this.Listen<int, bool>(MessageName.MN_Refresh_Card, RefreshOneCard);
        this.Watch(Changes, () =>
        {
            if (IsHeld)
            {
                Draw();
            }
        });
        bInitialized = true;
    }

    private static (int Cards, int Troops, int Training) Changes() => (
        Cards.GetDirtyFlag(),
        PlayerData.Changes(DataTypeIndex.DTI_Troops),
        PlayerData.Changes(DataTypeIndex.DTI_TrainingCardUpdate));

    private static bool LookAlike(Card a, Card b) =>
        a.GetCsvId() == b.GetCsvId() && a.GetIsFinishRebelFate() == b.GetIsFinishRebelFate();

    private void Draw()
    {
        if (!bInitialized)
        {
            return;
        }

        if (IsHeld)
        {
            // The store replaces a card's object when the server sends the card again.
            (m_kCard, m_kWeapon) = (Cards.FindOneCard(_guid), Cards.FindOneWeapon(_guid));
        }

        m_kCardFace.SetActive(IsHeld || m_kCard is not null);
        ShowValues();
        if (m_kCard is not { } card)
        {
            return;
        }

        ShowFrame(card);
        var skill = CardLook.Skill(card)?.strName;
        if (card.CsvCard is not { } row || (skill is null && SYSCardSystem.IsNormalCard(row.nType)))
        {
            return;
        }

        ShowTexts(card, skill ?? "");
        ShowArt(card, row);
        ShowArms(card);
        ShowPassiveSkills(card);
        ShowDisplayType(card, row);
        ShowFrameEffects(card, row);
        ShowMarks(card);
    }

    private void ShowValues()
    {
        var sources = m_kRemoveBonusList.Contains(ECardBonusType.CBT_Retinue)
            ? SYSCardSystem.ExceptTroopAbilityBonusType
            : SYSCardSystem.FullAbilityBonusType;
        var values = m_kCard is null ? default
            : IsHeld ? CardValues.Of(_guid, null, sources)
            : CardValues.OfStranger(m_kCard, m_kWeapon);
        (m_kLabWuli.text, m_kLabZhili.text, m_kLabBingli.text) =
            ($"{values.Force:N0}", $"{values.Intelligence:N0}", $"{values.Troops:N0}");
        m_kLabZhanli.text = ConstString.Before("BuduiUI_ZhanliColon", values.Power);
    }
}
