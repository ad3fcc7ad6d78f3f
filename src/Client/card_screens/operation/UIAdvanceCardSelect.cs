using Engine;

namespace Client;

/// <summary>Picks the cards that are given up for an advance.</summary>
public class UIAdvanceCardSelect : Component
{
    public Action? m_kCloseAction;

    public void SetData(List<int> kGuidList, List<int> kSelected, int nNeedWeight, int nSelectWeight) => Unfinished.Request();
    public List<int> GetSelectCards() => [];
    public int GetSelectWeight() => 0;
    public void AutoSelect() => Unfinished.Request();
}
