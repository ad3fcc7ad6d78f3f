using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>What came with the chosen mail, and taking it.</summary>
public partial class UIMail
{
    /// <summary>More icons than these are drawn smaller.</summary>
    private const int MostLargeIcons = 5;

    private const int TipOfReward = 1;

    private static readonly (float Scale, int Cell) _largeIcons = (0.83f, 83), _smallIcons = (0.6f, 60);

    [Layout] public SceneObject m_kObjAttach;
    [Layout] public UIGridBox m_kGirdReward;
    [Layout] public UICommonButton m_kBtnClearReward;

    public readonly List<UIResIcon> m_ListMailAffix = [];

    /// <summary>
    /// Asks for every attachment that waits, up to the first that finds no room.
    /// Only the answers change what is shown.
    /// </summary>
    public void ClearReward()
    {
        if (Mailbox.GetMail(m_iSelectMailID) is not { } mail)
        {
            return;
        }

        foreach (var place in mail.Waiting)
        {
            if (!CheckRoom(mail.AttachmentAt(place)!.Kind))
            {
                return;
            }

            OnGetReward(place);
        }
    }

    public void OnGetReward(int nIndex)
    {
        if (m_iSelectMailID >= 0)
        {
            SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_MAIL_GET_AFFIX, m_iSelectMailID, nIndex);
        }
    }

    /// <summary>Counts all attachments of the shown mail, taken or not.</summary>
    /// <param name="dicCard">Gets the number of each kind of card.</param>
    public void GetResNumInAttachments(Dictionary<int, int> dicCard, out int nCardNum, out int nWeaponNum, out int nRuneNum)
    {
        var byKind = (m_kDetailData?.attachments ?? []).ToLookup(static attachment => attachment.Kind);
        foreach (var card in byKind[ERewardType.RT_Card])
        {
            dicCard[card.ItemId] = dicCard.GetValueOrDefault(card.ItemId) + card.iCount;
        }

        int Total(ERewardType kind) => byKind[kind].Sum(static attachment => attachment.iCount);
        (nCardNum, nWeaponNum, nRuneNum) = (Total(ERewardType.RT_Card), Total(ERewardType.RT_Weapon), Total(ERewardType.RT_Rune));
    }

    /// <summary>Whether the bag holds all that the mail has of this kind; if not, the player is told.</summary>
    private bool CheckRoom(ERewardType kind)
    {
        Dictionary<int, int> cards = [];
        GetResNumInAttachments(cards, out _, out var weapons, out var runes);
        var generals = cards.Where(static card => !SYSCardSystem.IsResCard(card.Key)).Sum(static card => card.Value);
        var (runeBag, weaponBag) = (SYSRuneSystem.Instance(), SYSMagicWeapon.Instance());
        switch (kind)
        {
            case ERewardType.RT_Rune when runeBag.GetRuneList().Count + runes > runeBag.MAX_RUNE_COUNT:
                SYSInfoSystem.ToastKey("UI_Rune_Level16");
                return false;
            case ERewardType.RT_Weapon when weaponBag.GetMagicWeaponList().Count + weapons > weaponBag.MAX_WEAPON_COUNT:
                SYSInfoSystem.ToastKey("WeaponFull");
                return false;
            case ERewardType.RT_Card
                when SYSCardSystem.Instance().GetAllCardGuid().Count + generals > SYSCardSystem.MAX_CARD_COUNT:
                UIManager.Instance().ShowMessageUI(ConstString.Lan("CardCopiesFull"), MessageBoxType.Normal);
                return false;
            default:
                return true;
        }
    }

    private void ShowAttachments(MailData mail)
    {
        var shown = Enumerable.Range(0, SYSMailSystem.Max_Affix_Count)
            .Where(place => mail.AttachmentAt(place) is not null).ToList();
        var (scale, cell) = shown.Count > MostLargeIcons ? _smallIcons : _largeIcons;
        m_kObjAttach.SetActive(mail.attachments is not null);
        while (m_ListMailAffix.Count < SYSMailSystem.Max_Affix_Count && UIIcons.Make(m_kGirdReward.Owner) is { } made)
        {
            m_ListMailAffix.Add(made);
        }

        foreach (var (place, icon) in m_ListMailAffix.Index())
        {
            icon.Owner.SetActive(shown.Contains(place));
            icon.SetSceneObjectScale(scale);
            if (mail.AttachmentAt(place) is { } attachment)
            {
                icon.SetResData(SYSInfoSystem.Instance().SetNewResData(attachment.Kind, attachment.ItemId, 0, attachment.iCount));
                icon.SetEnable(!mail.IsTaken(place));
                icon.SetTip(TipOfReward, ETipPosititon.ETC_Nomarl);
            }
        }

        m_kGirdReward.CellWidth = cell;
        m_kGirdReward.Reposition();
        m_kBtnClearReward.Owner.SetActive(mail.Waiting.Any());
    }
}
