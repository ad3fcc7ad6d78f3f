/*
 * Shows one chat message with an optional face picture and makes it tappable when something is
 * attached. SetData formats the text, places the face, colours the attachment's name and then
 * measures the label for m_fOffsetY and the collider. A tap goes to ShowAttachment, which reads
 * the attachment again from m_kInfo and opens the tip for its kind.
 */
using System.Numerics;
using Engine;
using Shared;
using TVG;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One line of the chat strip. A tap on a line with an attachment shows what is attached.</summary>
public class UIMainChatContentItem : Component
{
    [Layout] public UILabel m_kLabContent;
    [Layout] public UIPicture m_kTexFaceIcon;
    [Layout] public BoxCollider m_kCollider;

    public ChatMessage? m_kInfo;
    public float m_fOffsetY;

    private const int Gap = 7;
    private const int BehindTitle = 75;

    /// <summary>
    /// Items after the first are ignored.
    /// </summary>
    private ChatItem? Attachment => m_kInfo?.m_extraInfo.items?.FirstOrDefault();

    public void SetData(ChatMessage kInfo)
    {
        SYSChat chat = SYSChat.Instance();
        // Must be set before WithAttachment and the collider, since Attachment reads it.
        m_kInfo = kInfo;
        string text = chat.FormatMsg(kInfo.m_extraInfo);
        string face = chat.GetFaceNameInMsg(text);
        m_kTexFaceIcon.Owner.SetActive(face.Length > 0);
        if (face.Length > 0)
        {
            // The text comes back changed and is the one used from here on. The face is placed
            // relative to the label with y negated: a place of (30, 12) shifts it by (30, -12).
            chat.GetFacePosByLabel(text, m_kLabContent, out Vector3 place, out text);
            m_kTexFaceIcon.Transform.LocalPosition = m_kLabContent.Transform.LocalPosition + new Vector3(place.X, -place.Y, 0);
            RenderUtility.LoadUITextureColored(m_kTexFaceIcon, chat.GetFacePath(face), true);
        }

        m_kLabContent.text = WithAttachment(text);
        m_kLabContent.UpdateWKitText();
        // Read after the text is set, as the height depends on it: a label 40 high gives 47.
        m_fOffsetY = m_kLabContent.height + Gap;
        m_kCollider.Enabled = Attachment is not null;
        string title = chat.GetChatTitleAndColor((EChatMsgType)kInfo.m_extraInfo.iChatType, out _, out _, null);
        // The centre moves with the width of the channel's title: 60 wide puts it at 135.
        m_kCollider.Centre = new Vector3(m_kLabContent.Measure(title).X + BehindTitle, 0, 0);
    }

    /// <summary>
    /// The handler reads m_kInfo at the moment of the tap, so it is registered once and serves
    /// later messages too.
    /// </summary>
    protected override void OnFirstFrame() => UIEventListener.Get(m_kCollider.Owner).onClick = _ => ShowAttachment();

    private static Card CardOf(SingleCard record) => new(record.cardID, record.caredLevel, record.cardAdvLevel, 0, 0, 0);

    /// <summary>
    /// Null when nothing is attached, the bytes are missing or the kind differs, so callers can try
    /// one kind after another.
    /// </summary>
    private T? Attached<T>(EChatItemType kind) where T : class =>
        Attachment is { item: { } bytes } item && item.iType == (int)kind ? NetReciever.DeserializeResetPosition<T>(new MemoryStream(bytes), true) : null;

    private string WithAttachment(string text)
    {
        (string? name, string colour) =
            Attached<SingleCard>(EChatItemType.ECIT_Card) is { } card ? (CardOf(card).Name(), "[FF0033]")
            : Attached<OneMagicWeapon>(EChatItemType.ECIT_Weapon) is { } weapon
                ? (SYSMagicWeapon.Instance().ParseWeapon(weapon, true)?.GetName() + (weapon.enhanceLev > 0 ? $"+{weapon.enhanceLev}" : ""), "[0000FF]")
            : (null, "");
        // Just the name in brackets is coloured: for a weapon Sword enhanced by 3, "[Sword+3]"
        // becomes "[0000FF][Sword+3][-]". At enhancement 0 the suffix is dropped. Runes have no
        // case above and leave the text as it is.
        return name is null ? text : text.Replace($"[{name}]", $"{colour}[{name}][-]", StringComparison.Ordinal);
    }

    private void ShowAttachment()
    {
        UIManager screens = UIManager.Instance();
        // Each branch needs both the matching kind and its tip; if the tip can't be had, the other
        // kinds don't match and the tap does nothing.
        if (Attached<Item>(EChatItemType.ECIT_Rune) is { } rune && SYSRuneSystem.Instance().GetUIRuneTip(true) is { } runeTip)
        {
            screens.SetDepth(runeTip.Owner, 1);
            runeTip.SetData(SYSRuneSystem.Instance().ParseRune(rune), true, true, 0, true);
        }
        else if (Attached<OneMagicWeapon>(EChatItemType.ECIT_Weapon) is { } weapon && screens.ShowTip(false, false) is { } weaponTip)
        {
            screens.SetDepth(weaponTip, 1);
            weaponTip.Get<UITip>()?.SetWeapon(SYSMagicWeapon.Instance().ParseWeapon(weapon, true));
        }
        else if (Attached<SingleCard>(EChatItemType.ECIT_Card) is { } card && ResourceMgr.SyncLoadResource("Prefab/UI_Card_Tip_Prefab", true, false) is { } cardTip)
        {
            screens.SetDepth(cardTip, 1);
            cardTip.Get<UICardTip>()?.SetData(card, CardOf(card), 0, false, false);
        }
    }
}
