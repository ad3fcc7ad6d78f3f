using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The card picker: lists what a generator gives and reports the guids that the player marks.</summary>
public class UICardSelect : Component
{
    private const int MarkFirstStep = 2;
    private const int ConfirmStep = 3;
    private const int TroopsOfGroup = 5;

    [Layout] public UT_UIScrollView m_kList;
    [Layout] public SceneObject m_kCardRoot;
    [Layout] public SceneObject m_kCardBack;
    [Layout] public SceneObject m_kNoCards;
    [Layout] public UILabel m_kLabPrompt;
    [Layout] public UILabel m_kLabCount;
    [Layout] public UICardFilter m_kFilter;
    [Layout] public SceneObject m_kBtnFilter;

    /// <summary>A script's function that hears the marked guids, on OK and on cancel.</summary>
    public string? m_strLuaModule;
    public string? m_strLuaFunction;

    private readonly List<int> _marked = [];
    private List<Entry> _entries = [];
    private CardListGenerator? _generator;
    private int _most = 1;
    private string _fullText = "";
    private bool _offersNobody;
    private bool _offersTools;
    private bool _isClosed;
    private SceneObject? _row;
    private UIRemoteCard? _card;

    public event OnListItemSelect? m_eventOnCardSelect;
    public event OnListItemSelectCancel? m_eventOnCardSelectCancel;

    public UICardData Purpose { get; private set; } = new();

    private bool ListsWarriors => SYSBuduiSystem.Instance().IsSpecialBattle(Purpose.eBattleType);

    /// <summary>Opens the picker for one card; nothing is heard when the player chooses none.</summary>
    public static void PickOne(CardListGenerator cards, string prompt, Action<int> chosen)
    {
        if (UIManager.Instance().ShowSelectCardUI()?.Get<UICardSelect>() is { } picker)
        {
            picker.SetParams(cards, ESelectMode.SM_Single, ESelectSortType.SST_None, false, prompt, false);
            picker.m_eventOnCardSelect += guids => guids.ForEach(chosen);
        }
    }

    /// <remarks>The rows keep the generator's order, whatever sort is named.</remarks>
    public void SetParams(
        CardListGenerator? kCardListGenerator, ESelectMode eSelectMode, ESelectSortType eDefSortType,
        bool bContainEmpty, string? defaultPrompt, bool bContainToolCard)
    {
        SetParams(kCardListGenerator, eSelectMode, eDefSortType, int.MaxValue, "", null, bContainEmpty, bContainToolCard);
        m_kLabPrompt.text = defaultPrompt ?? "";
        m_kLabPrompt.Owner.SetActive(!string.IsNullOrEmpty(defaultPrompt));
    }

    public void SetParams(
        CardListGenerator? kCardListGenerator, ESelectMode eSelectMode, ESelectSortType eDefSortType,
        int nMaxCount, string? strFullMsg, List<int>? kSelected, bool bContainEmpty, bool bContainToolCard)
    {
        (_generator, _fullText, _offersNobody, _offersTools) =
            (kCardListGenerator, strFullMsg ?? "", bContainEmpty, bContainToolCard);
        _most = eSelectMode == ESelectMode.SM_Single ? 1 : nMaxCount;
        _marked.Clear();
        _marked.AddRange((kSelected ?? []).Distinct().Take(_most));
        m_kLabPrompt.Owner.SetActive(false);
        List();
    }

    public void SetCommonderId(UICardData data)
    {
        Purpose = data;
        List();
    }

    /// <summary>The cards on offer, without the empty entry.</summary>
    public List<int> GetCardList() =>
        [.. _entries.Select(static entry => entry.Id).Where(static id => id != SYSCardSystem.INVALID_GUID)];

    public bool IsMarked(int id) => _marked.Contains(id);

    public void GuideBuduiSelect(int step)
    {
        if (step == MarkFirstStep)
        {
            _marked.Clear();
            _marked.AddRange(GetCardList().Take(1));
            ShowMarks();
        }
        else if (step == ConfirmStep)
        {
            OnBtnOK();
        }
    }

    public void OnBtnOK() => Close(guids =>
    {
        if (guids.Count == 0)
        {
            SYSInfoSystem.ToastKey("PleaseSelectCardFirst");
        }

        m_eventOnCardSelect?.Invoke(guids);
        ScriptMgr.Instance().CallLuaFunction("system_battle_formation", "OnWorriorChanged", guids);
    });

    public void OnBtnCancel() => Close(guids => m_eventOnCardSelectCancel?.Invoke(guids));

    public void OnReturn() => OnBtnCancel();

    protected override void OnFirstFrame()
    {
        m_kFilter.Confirmed += List;
        UIEventListener.Get(m_kBtnFilter).onClick = _ => m_kFilter.Open();
    }

    protected override void OnDestroyed() => UIManager.Instance().OnCloseSelectCardUI();

    private void Close(Action<List<int>> report)
    {
        if (_isClosed)
        {
            return;
        }

        _isClosed = true;
        Scenes.Destroy(Owner);
        report([.. _marked]);
        if (m_strLuaModule is { Length: > 0 } module && m_strLuaFunction is { Length: > 0 } function)
        {
            ScriptMgr.Instance().CallLuaFunction(module, function, _marked);
        }
    }

    private void List()
    {
        _entries = ListsWarriors ? Warriors() : HeldCards().ConvertAll(guid => new Entry(this, guid, null));
        m_kNoCards.SetActive(_entries.Count == 0 && !_offersNobody);
        m_kBtnFilter.SetActive(!ListsWarriors);
        if (_offersNobody)
        {
            _entries.Insert(0, new Entry(this, SYSCardSystem.INVALID_GUID, null));
        }

        _row = _row.OrNull() ?? UICardFactory.Make<UICardSelectItem>("Prefab/UICardItem_Prefab", m_kList.Owner)!.Owner;
        CardLook.Fill(m_kList, _row, _entries, (_, index) => Toggle(_entries[index].Id));
        ShowMarks();
    }

    private List<int> HeldCards()
    {
        var guids = _generator?.Run() ?? [];
        if (!_offersTools)
        {
            guids.RemoveAll(static guid => SYSCardSystem.Instance().FindOneCard(guid)?.GetUncommon() != 0);
        }

        var filters = new CardFilterController();
        filters.AddQualityFilter(m_kFilter.Chosen(ECardFilterRow.Quality));
        filters.AddMiliTypeFilter(m_kFilter.Chosen(ECardFilterRow.Arms));
        filters.AddAdvFilter(m_kFilter.Chosen(ECardFilterRow.Advance));
        filters.AddCountryFilter(m_kFilter.Chosen(ECardFilterRow.Country));

        // This filter removes the gender that it is given.
        filters.AddGenderFilter(m_kFilter.Chosen(ECardFilterRow.Gender).ConvertAll(static gender => gender == 1 ? 2 : 1));
        filters.Run(guids, EFilterType.CFT_Normal);
        return guids;
    }

    /// <summary>Troops of a special battle aren't made of held cards: they are listed by their table ids.</summary>
    private List<Entry> Warriors() =>
    [
        .. Enumerable.Range(0, TroopsOfGroup)
            .Select(troop => SYSBuduiSystem.Instance()
                .GetTroopWarrior(troop, Purpose.eBattleType, Purpose.nTroopGroup, Purpose.nFilterType, Purpose.nFilterValue))
            .OfType<WarriorDesc>().Where(static warrior => warrior.csvid != 0)
            .Select(warrior => new Entry(this, warrior.csvid, warrior)),
    ];

    private void Toggle(int id)
    {
        if (!_marked.Remove(id))
        {
            if (_most == 1)
            {
                _marked.Clear();
            }
            else if (_marked.Count >= _most)
            {
                SYSInfoSystem.Toast(_fullText);
                return;
            }

            _marked.Add(id);
            CardLook.Play(UISelectCard.SelectSound);
        }

        ShowMarks();
    }

    private void ShowMarks()
    {
        foreach (var row in m_kList.Owner.GetAllBelow<UICardSelectItem>())
        {
            row.ShowMark();
        }

        m_kLabCount.text = _most is > 1 and < int.MaxValue
            ? ConstString.LanFormat("FilterDescFormat2", _marked.Count, _most)
            : "";
        var last = _marked.LastOrDefault();
        var entry = _entries.Find(listed => listed.Id == last) ?? new Entry(this, last, null);
        var card = entry.Card();
        m_kCardBack.SetActive(card is null);
        m_kCardRoot.SetActive(card is not null);
        if (card is not null)
        {
            _card = _card.OrNull() ?? UICardFactory.RemoteCardIn(m_kCardRoot);
            _card.View.SetData(entry.Warrior is null ? last : 0, card, null, null, EBigCardDisplayType.DT_Big);
            UIMotion.TurnPage(m_kCardRoot);
        }
    }

    /// <summary>What the cards are picked for, which decides what their rows tell.</summary>
    public class UICardData
    {
        /// <summary>Whom the card would follow.</summary>
        public int commonderid;

        /// <summary>The ability that a follower would raise, the school, or the power of a general who is sent out.</summary>
        public ECardAbility eType;

        // In a special battle: whose troops are listed, and which of them.
        public EBattleType eBattleType;
        public int nTroopGroup;
        public BuduiFilterType nFilterType;
        public float nFilterValue;
    }

    internal sealed record Entry(UICardSelect Picker, int Id, WarriorDesc? Warrior)
    {
        public Card? Card()
        {
            if (Warrior is null)
            {
                return SYSCardSystem.Instance().FindOneCard(Id);
            }

            var card = new Card(Id, Warrior.nLevel, Warrior.nAdvLevel, Warrior.nCardSkin, 0, 0);
            card.SetWuli(Warrior.nForce);
            card.SetZhili(Warrior.nIntelligence);
            card.SetBingli(Warrior.nTroops);
            return card;
        }
    }
}
