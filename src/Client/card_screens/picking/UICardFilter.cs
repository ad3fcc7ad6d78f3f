using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>
/// The dialog in which a player says which cards a list shows: a row of tick boxes for each question that its host asks.
/// A row without a tick lets all cards pass.
/// </summary>
public class UICardFilter : Component
{
    private const int RowHeight = 56;
    private const int BoxWidth = 138;

    private static readonly Dictionary<ECardFilterRow, Question> _questions = new()
    {
        [ECardFilterRow.Series] = new("SetDiamondSubQualityFilterList", 1,
            ["FilterDiamondSubQualityJueXin", "FilterDiamondSubQualityDuotian", "FilterDiamondSubQualityDisanxi",
                "FilterSubQualitChaoFan"]),
        [ECardFilterRow.Quality] = new("SetQualityFilterList", 1,
            ["FilterQualityWhite", "FilterQualityBlack", "FilterQualitySliver", "FilterQualityGold", "FilterQualityDiamond",
                "FilterQualityStarTelecom"]),
        [ECardFilterRow.Arms] = new("SetMiliTypeFilterList", 0, ["CardBrowse_Qiang", "CardBrowse_Gong", "CardBrowse_Qi"]),
        [ECardFilterRow.Advance] =
            new("SetAdvLevelFilterList", 0, ["CardBrowse_Pu", "CardBrowse_Zhen", "CardBrowse_Gui", "CardBrowse_Shen"]),
        [ECardFilterRow.Kind] =
            new("SetCommonFilterList", 2, ["UI_CardSheetShop_Tip11", "UI_CardSheetShop_Tip12", "UI_CardSheetShop_Tip13"]),
        [ECardFilterRow.Country] = new("SetCountryFilterList", 1,
            ["CountryName1", "CountryName2", "CountryName3", "CountryName4"]),
        [ECardFilterRow.Gender] = new("SetGenderFilterList", 1, ["CardFilter_Men", "CardFilter_Women"]),
    };

    [Layout] public ECardFilterRow[] m_arrRows = [];
    [Layout] public SceneObject m_kRows;
    [Layout] public UILabel m_kCaption;
    [Layout] public SceneObject m_kTickBox;

    private readonly List<(ECardFilterRow Row, int Value, UICheckBox Box)> _boxes = [];
    private HashSet<(ECardFilterRow Row, int Value)> _confirmed = [];

    /// <summary>For hosts that ask for the lists; all hosts are also sent each list by name.</summary>
    public event Action? Confirmed;

    /// <summary>The values ticked when the player last confirmed.</summary>
    public List<int> Chosen(ECardFilterRow row) =>
        [.. _confirmed.Where(tick => tick.Row == row).Select(static tick => tick.Value)];

    public void ClearList()
    {
        _confirmed.Clear();
        ShowTicks();
    }

    public void Open() => Owner.SetActive(true);

    public void OnClear() => _boxes.ForEach(static tick => tick.Box.value = false);

    public void OnCancel() => Owner.SetActive(false);

    public void OnConfirm()
    {
        _confirmed = [.. _boxes.Where(static tick => tick.Box.value).Select(static tick => (tick.Row, tick.Value))];
        foreach (var (row, question) in _questions)
        {
            Owner.SendUp(question.Method, Chosen(row));
        }

        Confirmed?.Invoke();
        Owner.SetActive(false);
    }

    protected override void OnSwitchedOn()
    {
        if (_boxes.Count == 0)
        {
            MakeRows();
        }

        ShowTicks();
    }

    private void ShowTicks() => _boxes.ForEach(tick => tick.Box.value = _confirmed.Contains((tick.Row, tick.Value)));

    private void MakeRows()
    {
        foreach (var (line, row) in m_arrRows.Index())
        {
            Add(m_kCaption.Owner, 0, line, $"CardFilter_{row}");
            foreach (var (place, key) in _questions[row].Keys.Index())
            {
                var (box, value) = (Add(m_kTickBox, place, line, key), _questions[row].First + place);
                box.Name = $"{row}{value}";
                _boxes.Add((row, value, box.Get<UICheckBox>()!));
            }
        }
    }

    private SceneObject Add(SceneObject template, int column, int line, string key)
    {
        var made = UITree.Copy(m_kRows, template);
        made.Transform.LocalPosition = template.Transform.LocalPosition + new Vector3(column * BoxWidth, -line * RowHeight, 0);
        made.SetActive(true);
        made.GetAllBelow<UILabel>()[0].text = ConstString.Lan(key);
        return made;
    }

    /// <param name="Method">Of the host, which gets the ticked values.</param>
    /// <param name="First">The value of the first box; the others count on.</param>
    private sealed record Question(string Method, int First, string[] Keys);
}
