using Engine;
using Widgets;

namespace Client;

/// <summary>Picks the generals that are given up for an advance, until their weight is what it takes.</summary>
public class UIAdvanceCardSelect : Component
{
    private const int PartOfNextLine = 76;

    [Layout] public UT_UIScrollView m_kList;
    [Layout] public SceneObject m_kItem;
    [Layout] public UILabel m_kLabWeight;
    [Layout] public SceneObject m_kNoCards;

    public Action? m_kCloseAction;

    private List<int> _candidates = [];
    private List<int> _chosen = [];
    private int _needed;
    private int _weight;

    public void SetData(List<int> kGuidList, List<int> kSelected, int nNeedWeight, int nSelectWeight)
    {
        (_candidates, _chosen, _needed, _weight) = (kGuidList, [.. kSelected], nNeedWeight, nSelectWeight);
        m_kNoCards.SetActive(_candidates.Count == 0);
        m_kList.mExtraClipSpace = PartOfNextLine;
        CardLook.Fill(m_kList, m_kItem, _candidates);
        ShowChoice();
    }

    public List<int> GetSelectCards() => [.. _chosen];

    public int GetSelectWeight() => _weight;

    public void AutoSelect()
    {
        if (_weight >= _needed)
        {
            return;
        }

        List<int> strongestFirst = [.. _candidates];
        CardChoices.Sorter(CardChoices.StrongestFirst()).Sort(strongestFirst, EFilterType.CFT_Normal);

        // The choice begins at the end, so the only one of his kind who can still star up is chosen last.
        strongestFirst = [.. strongestFirst.OrderByDescending(IsAwaited)];
        var answer = Owner.Get<UIScript>()!.CallMethod("AutoSelect", _weight, _needed, GetSelectCards(), strongestFirst);
        if (answer is [List<int> chosen, double weight])
        {
            (_chosen, _weight) = (chosen, (int)weight);
            ShowChoice();
        }
    }

    public void OnClose() => m_kCloseAction?.Invoke();

    internal bool IsChosen(int guid) => _chosen.Contains(guid);

    internal void Toggle(int guid)
    {
        var weight = SYSCardSystem.Instance().FindOneCard(guid)?.GetWeightByAdvLevel() ?? 0;
        if (_chosen.Remove(guid))
        {
            _weight -= weight;
        }
        else if (_weight + weight > _needed)
        {
            SYSInfoSystem.ToastKey("OfferingCardIsEnough");
        }
        else
        {
            _chosen.Add(guid);
            _weight += weight;
            CardLook.Play(UISelectCard.SelectSound);
        }

        ShowChoice();
    }

    private static bool IsAwaited(int guid)
    {
        var cards = SYSCardSystem.Instance();
        var general = cards.FindOneCard(guid)?.GetCsvId() ?? 0;
        return cards.GetAdvanceCardByParentId(general).Count > 0
            && cards.GetAllCardGuid().Count(other => cards.FindOneCard(other)?.GetCsvId() == general) == 1;
    }

    private void ShowChoice()
    {
        m_kLabWeight.text = ConstString.LanFormat("CardAdvance_Weight", _weight, _needed);
        foreach (var card in m_kList.Owner.GetAllBelow<UISmallCard>())
        {
            card.SetSelectState(IsChosen(card.GetGuid()));
        }
    }
}
