using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>Writing a line: its face, the one thing that goes along, and what it costs.</summary>
public partial class UIChat
{
    private const string NoFace = "UI/Chat/icon_dx_Tex";
    private const int FlyersOffered = 10;

    [Layout] public UITextInput m_kWordInput;
    [Layout] public SceneObject m_kBtnSendTextMsg;
    [Layout] public SceneObject m_kBtnSendMsg;
    [Layout] public UILabel m_kLabCD;
    [Layout] public SceneObject m_kBtnFace;
    [Layout] public UIPicture m_kTexCurFace;
    [Layout] public SceneObject m_kBtnWarriors;
    [Layout] public SceneObject m_kBtnWeapon;
    [Layout] public SceneObject m_kBtnFlyer;
    [Layout] public UILabel m_kLabFlyerCount;

    private EChatMode m_eChatMode;
    private SingleCard? m_kOneCard;
    private int m_nCardGuid;
    private OneMagicWeapon? m_kOneWeapon;

    /// <summary>The attached thing's name, as it stands in the text.</summary>
    private string strItemName = "";

    /// <summary>The field's text while it is on its way.</summary>
    private string? _sent;

    /// <summary>What the field takes.</summary>
    public enum EChatMode
    {
        ECM_Text = 0,
    }

    private int m_nNextUIDepth => UIManager.Instance().GetDepth(Owner) + 1;

    private int FlyersNeeded => Chat.GetMsgCostFlyerByType(Channel);

    private string Written
    {
        get => m_kWordInput.value;
        set => m_kWordInput.value = value;
    }

    public string GetWeaponFixName(MagicWeapon? weapon) =>
        ChatAttachment.NameOf(weapon) is { Length: > 0 } name ? $"[{name}]" : "";

    public void OnSendText()
    {
        // The button has taken the focus, and the next line may follow.
        m_kWordInput.Focused = true;
        if (!IsSendable())
        {
            return;
        }

        // What was written for one channel isn't sent to another that was chosen while the service checked the text.
        var channel = (m_nSelectChannleType, m_nSelectChannelId);
        Game.Instance()?.RunRoutine(Game.Instance()!.YunDunCheck(m_kBtnSendTextMsg, Written, _ =>
        {
            if (channel == (m_nSelectChannleType, m_nSelectChannelId))
            {
                Send();
            }
        }));
    }

    public void OnChooseFace()
    {
        if (UIManager.Instance().GetChatFaceSelect().OrNull() is { } picker)
        {
            UIManager.Instance().SetDepth(picker, m_nNextUIDepth);
            picker.Get<UIFaceSelect>()!.m_eventOnFaceSelect += OnFaceSelect;
        }
    }

    public void OnChooseCard()
    {
        if (UIManager.Instance().ShowSelectCardUI().OrNull() is not { } window || window.Get<UICardSelect>() is not { } picker)
        {
            return;
        }

        UIManager.Instance().SetDepth(window, m_nNextUIDepth);
        picker.m_eventOnCardSelect += OnCardSelect;
        picker.SetParams(
            CardChoices.Where(static (_, _) => true).SortedBy(
                new CardQualityComparer(CardQualityComparer.QUALITY_SORT_TYPE.QST_BIG_IN_FRONT),
                new CardAbilityComparer(ECardAbility.CA_Zhanli, CardAbilityComparer.ABILITY_SORT_TYPE.ZST_BIG_IN_FRONT, 0),
                new CardLevelComparer(CardLevelComparer.LEVEL_SORT_TYPE.LST_BIG_IN_FRONT),
                new CardIdComparer(CardIdComparer.ID_SORT_TYPE.IST_SML_IN_FRONT)),
            ESelectMode.SM_Single, ESelectSortType.SST_None, false, null, false);
    }

    public void OnChooseWeapon()
    {
        if (UIManager.Instance().ShowSelectWeaponUI().OrNull() is not { } window || window.Get<UIWeaponList>() is not { } picker)
        {
            return;
        }

        var offered = SYSMagicWeapon.Instance().GetMagicWeaponList().Values.ToList();
        MagicWeaponSort.Sort(offered, false);
        UIManager.Instance().SetDepth(window, m_nNextUIDepth);
        picker.SetUiType(UIWeaponList.WeaponListType.NoCurrent);
        picker.SetMulitySelect(false);
        picker.SetWeaponList(offered, "");
        picker.m_eventOnWeaponSelect += OnWeaponSelect;
    }

    /// <summary>Offers what is missing for one line more than the player can pay for already.</summary>
    public void OnBuyFlyer()
    {
        var held = SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, ChatRules.Flyer);
        var wanted = ((held / FlyersOffered) + 1) * FlyersOffered;
        UIManager.Instance().ShowBuyGoodsUI(Owner, ERewardType.RG_NORMAL, ChatRules.Flyer, wanted);
    }

    public void RefreshFlyer()
    {
        var held = SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, ChatRules.Flyer);
        var shown = $"{held}";
        if (held < FlyersNeeded)
        {
            StringHelper.GetNormalColor(ENormalColor.ENC_Red, shown, out shown);
        }

        m_kLabFlyerCount.text = ConstString.LanFormat("UI_BattleArray_Text15", shown, FlyersNeeded);
    }

    /// <summary>A line has one face: a new one takes the old one's place.</summary>
    public void OnFaceSelect(List<int> faces)
    {
        if (CSVChatFace.Instance().GetItem(faces.FirstOrDefault()) is { } face)
        {
            var old = Chat.GetFaceNameInMsg(Written);
            Written = old.Length > 0 ? Written.Replace(old, face.StrIndex, StringComparison.Ordinal) : Written + face.StrIndex;
            m_kWordInput.Focused = true;
        }
    }

    public void OnCardSelect(List<int> guids)
    {
        if (guids is [var guid, ..] && SYSCardSystem.Instance().FindOneCard(guid) is { } card)
        {
            SYSCardSystem.Instance().SetSingleCard(guid, out var record, 0, null);
            Attach($"[{card.Name()}]", () => (m_nCardGuid, m_kOneCard, m_kOneWeapon) = (guid, record, null));
        }
    }

    public void OnWeaponSelect(List<int> guids)
    {
        if (guids is [var guid, ..] && SYSMagicWeapon.Instance().GetMagicWeapon(guid) is { } weapon)
        {
            Attach(GetWeaponFixName(weapon),
                () => (m_kOneCard, m_kOneWeapon) = (null, SYSMagicWeapon.Instance().FillWeaponProto(weapon)));
        }
    }

    /// <summary>A thing goes along only while its name is in the text.</summary>
    private void OnInputChange()
    {
        SetMode(EChatMode.ECM_Text);
        var face = Chat.GetFaceNameInMsg(Written);
        RenderUtility.LoadUITextureColored(m_kTexCurFace, face.Length > 0 ? Chat.GetFacePath(face) : NoFace, true);
        if (strItemName.Length > 0 && !Written.Contains(strItemName, StringComparison.Ordinal))
        {
            DebugEx.LogWarning(m_kOneCard is not null ? "card = null" : "weapon = null");
            (m_kOneCard, m_kOneWeapon, strItemName) = (null, null, "");
        }
    }

    private void Attach(string name, Action take)
    {
        var isSecond = strItemName.Length > 0;
        var text = isSecond ? Written.Replace(strItemName, name, StringComparison.Ordinal) : name + Written;
        strItemName = name;
        take();
        Written = text;

        // A name that is broken apart would leave the thing behind.
        m_kWordInput.Whole = name;
        m_kWordInput.Focused = true;
        if (isSecond)
        {
            SYSInfoSystem.ToastKey("UI_ChatNotice12");
        }
    }

    private bool IsSendable()
    {
        var why = Written.Trim().Length == 0 ? "Chat_EmptyInput"
            : Written.Length > Chat.GetMaxWordNum() ? "Chat_WordNumLimit"
            : null;
        if (why is not null)
        {
            SYSInfoSystem.ToastKey(why);
        }

        return why is null;
    }

    private void Send()
    {
        if (Chat.CheckCondition(m_nSelectChannleType) is { Length: > 0 } why)
        {
            SYSInfoSystem.Toast(why);
            return;
        }

        if (FlyersNeeded > 0 && !DrawSteps.Holds(FlyersNeeded, ERewardType.RG_NORMAL, ChatRules.Flyer))
        {
            var flyer = SYSInfoSystem.Instance().GetResourceName(ERewardType.RG_NORMAL, ChatRules.Flyer, 0, 0);
            DrawSteps.Ask(ConstString.LanFormat("UI_CardShop02", flyer), OnBuyFlyer);
            return;
        }

        if (!IsSendable())
        {
            return;
        }

        // A conversation with somebody who is no friend knows only his number and name; he lives on this server.
        var talk = Channel == CMT_Friend ? m_kChannelData : null;
        _sent = Chat.SendMsg(m_nSelectChannleType, talk?.channelName ?? "",
            talk?.channelID ?? 0, Written.Replace("\n", "", StringComparison.Ordinal),
            talk is null ? 0 : talk.kFriendData?.iServerID ?? SYSServerSystem.Instance().GetRealServerID(), Attachments(),
            strItemName, null, 0, null) ? Written : null;
    }

    /// <summary>A line that was refused stays in the field, to be sent again.</summary>
    private void ClearWhatWasSaid()
    {
        if (Written == _sent)
        {
            (m_kOneCard, m_kOneWeapon, strItemName) = (null, null, "");
            Written = "";
        }

        _sent = null;
    }

    private List<ChatItem> Attachments() =>
        m_kOneCard is not null
            ? [Item(EChatItemType.ECIT_Card, m_kOneCard),
                new ChatItem { iType = SYSCardSystem.Instance().FindOneCard(m_nCardGuid)?.GetSkinId() ?? 0 }]
            : m_kOneWeapon is not null ? [Item(EChatItemType.ECIT_Weapon, m_kOneWeapon)] : [];

    private static ChatItem Item(EChatItemType kind, object record) =>
        new() { iType = (int)kind, item = NetReciever.Serializer.Serialize(record).ToArray() };

    /// <summary>The buttons beside the field, by what the channel takes.</summary>
    private void RefreshTools()
    {
        m_kBtnFlyer.SetActive(FlyersNeeded > 0);
        var takesThings = FlyersNeeded == 0 && Channel is not (CMT_Kungfu_System or CMT_Kungfu or CMT_Date);
        m_kBtnWarriors.SetActive(takesThings);
        m_kBtnWeapon.SetActive(takesThings);
        RefreshFlyer();
    }

    /// <summary>Each kind of message has a button of its own to send it.</summary>
    private void SetMode(EChatMode mode)
    {
        m_eChatMode = mode;
        m_kBtnSendTextMsg.SetActive(m_eChatMode == EChatMode.ECM_Text);
        m_kBtnSendMsg.SetActive(m_eChatMode != EChatMode.ECM_Text);
    }

    private void ShowPause()
    {
        var left = Chat.GheckMsgCDByType(Channel) ? Chat.GetChatCD() : 0;
        m_kLabCD.text = left > 0 ? $"{left}s" : "";
        UIManager.Instance().SetGray(m_kBtnSendTextMsg, left > 0);
        UIManager.Instance().SetGray(m_kBtnSendMsg, left > 0);
    }
}
