using System.Globalization;
using Engine;
using Shared;

namespace Client;

/// <summary>
/// The one selection of the card browser, with books of the precious and the special cards in it, and the base of the widgets
/// that mark a card. Generals are known by guid, materials by table id and place.
/// </summary>
public abstract class UISelectCard : Component
{
    public const string SelectSound = "Audio/UIAudio/CardSelect";

    private const int None = -1;

    private static readonly Dictionary<int, (MessageName Added, MessageName Removed)> _qualityEvents = new()
    {
        [CardLook.Gold] = (MessageName.MN_AddSelectedGoldCardNum, MessageName.MN_RemoveSelectedGoldCardNum),
        [CardLook.Diamond] = (MessageName.MN_AddSelectedDiamondCardNum, MessageName.MN_RemoveSelectedDiamondCardNum),
        [CardLook.ShiningStar] = (MessageName.MN_AddSelectedShineStarCardNum, MessageName.MN_RemoveSelectedShineStarCardNum),
    };

    /// <summary>Precious cards, by their place in the list.</summary>
    private static readonly Dictionary<int, int> kDecSelectedCardType = [];

    /// <summary>Special cards, by their place in the list.</summary>
    private static readonly Dictionary<int, int> kDecSelectedCardName = [];

    /// <summary>How many are selected of each card that the settings call special.</summary>
    private static readonly Dictionary<int, int> kCardDecompose = [];

    private static List<int> kSelectedList = [];
    private static List<int> kSelectedIndex = [];
    private static bool m_bMilt;

    private int m_kIndex;

    /// <summary>Of the marked card; 0 while there is none.</summary>
    protected abstract int CardId { get; }

    protected abstract Card? Card { get; }

    protected bool IsSelected => kSelectedList.Contains(CardId) && kSelectedIndex.Contains(m_kIndex);

    public static List<int> GetSelectedList() => kSelectedList;

    /// <summary>While it is off a tap makes the card the one that other players see.</summary>
    public static void SetMilt(bool bMilt) => m_bMilt = bMilt;

    public static Dictionary<int, int> GetSpecialTip() => kCardDecompose;
    public static int GetDecSelectedCardNameCount() => kDecSelectedCardName.Count;
    public static int GetDecSelectedCardTypeCount() => kDecSelectedCardType.Count;
    public static int GetDecSelectedCardNameTip() => kDecSelectedCardName.Values.FirstOrDefault();
    public static int GetDecSelectedCardTypeTip() => kDecSelectedCardType.Values.FirstOrDefault();

    /// <summary>An id of -1 takes the place out of the book.</summary>
    public static void SetDicDecCardType(int nIndex, int nId) => Book(kDecSelectedCardType, nIndex, nId);

    public static void SetDicDecCardName(int nIndex, int nId) => Book(kDecSelectedCardName, nIndex, nId);

    public static void SetSpecialTip(int nId, bool bAdd)
    {
        if (kCardDecompose.Count == 0)
        {
            foreach (var word in UT_IniConfigSystem.Instance().GetText("CardDecompose", "card_id").Split('|'))
            {
                if (int.TryParse(word, CultureInfo.InvariantCulture, out var special))
                {
                    kCardDecompose[special] = 0;
                }
            }
        }

        if (kCardDecompose.TryGetValue(nId, out var count))
        {
            kCardDecompose[nId] = count + (bAdd ? 1 : -1);
        }
    }

    public static void ClearSelected()
    {
        kSelectedList.Clear();
        kSelectedIndex.Clear();
        ClearDecSelected();
    }

    public static void ClearDecSelected()
    {
        kDecSelectedCardName.Clear();
        kDecSelectedCardType.Clear();
        kCardDecompose.Clear();
    }

    /// <summary>Takes the precious and the special cards out of the selection.</summary>
    public static void CancelDecSelected()
    {
        foreach (var (place, id) in kDecSelectedCardName.Concat(kDecSelectedCardType))
        {
            // A card may stand in both books, and an equal material at another place.
            if (kSelectedIndex.Remove(place))
            {
                kSelectedList.Remove(id);
            }

            MessageHelper.Broadcast(MessageName.MN_RefreshCardCheckState, id);
        }

        MessageHelper.Broadcast(MessageName.MN_CardSelectChange);
        ClearDecSelected();
    }

    /// <summary>Replaces the selection and takes the lists over. It stops at a guid that the player doesn't hold.</summary>
    public static void OnSelectAll(List<int> nIds, List<int> index, ECardType cardType)
    {
        var before = kSelectedList;
        (kSelectedList, kSelectedIndex) = (nIds, index);
        if (!Announce(before, cardType, false))
        {
            return;
        }

        ClearDecSelected();
        if (Announce(nIds, cardType, true))
        {
            MessageHelper.Broadcast(MessageName.MN_CardSelectChange);
        }
    }

    public void SetIndex(int index) => m_kIndex = index;

    public abstract void SetSelectActive(bool isActive);

    public void OnCardClick(SceneObject? go) => UpdataCardSelectState(CardId, Card);

    public void OnRefreshCardCheckState(int nid)
    {
        if (nid == CardId)
        {
            Redraw();
        }
    }

    public void UpdataCardSelectState(int nid, Card? kCard)
    {
        if (kCard?.CsvCard is not { } row)
        {
            return;
        }

        if (!m_bMilt)
        {
            SYSCardSystem.Instance().OnReqSetShowCard(nid);
        }
        else if (kSelectedList.Contains(nid) && kSelectedIndex.Remove(m_kIndex))
        {
            kSelectedList.Remove(nid);
            AnnounceQuality(row, false);
            nid = None;
        }
        else
        {
            CardLook.Play(SelectSound);
            kSelectedList.Add(nid);
            kSelectedIndex.Add(m_kIndex);
            AnnounceQuality(row, true);
        }

        KeepBooks(m_kIndex, nid, row);
        MessageHelper.Broadcast(MessageName.MN_CardSelectChange);
        Redraw();
    }

    protected abstract void Redraw();

    protected override void OnCreated() => this.Listen<int>(MessageName.MN_RefreshCardCheckState, OnRefreshCardCheckState);

    private static bool Announce(List<int> ids, ECardType type, bool added)
    {
        foreach (var (place, id) in ids.Index())
        {
            if ((type == ECardType.CT_Normal ? SYSCardSystem.Instance().FindOneCard(id)?.GetCsvId() : id) is not { } csvId)
            {
                return false;
            }

            if (CSVCard.Instance().GetItem(csvId) is { } row)
            {
                AnnounceQuality(row, added);
                if (added)
                {
                    KeepBooks(place, id, row);
                }
            }

            MessageHelper.Broadcast(MessageName.MN_RefreshCardCheckState, id);
        }

        return true;
    }

    private static void AnnounceQuality(CSVCard.Item row, bool added)
    {
        if (_qualityEvents.TryGetValue(row.nQuality, out var events))
        {
            MessageHelper.Broadcast(added ? events.Added : events.Removed);
        }
    }

    private static void KeepBooks(int place, int id, CSVCard.Item row)
    {
        if (row.nQuality >= CardLook.Gold)
        {
            SetDicDecCardType(place, id);
        }

        SetSpecialTip(row.id, id != None);
        if (kCardDecompose.ContainsKey(row.id))
        {
            SetDicDecCardName(place, id);
        }
    }

    private static void Book(Dictionary<int, int> book, int place, int id) =>
        _ = id == None ? book.Remove(place) : book.TryAdd(place, id);
}
