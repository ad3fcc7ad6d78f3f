using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The three ways in which an event can end.</summary>
public class UIAdventureEventChoose : Component
{
    [Layout] public List<UIAdventureEventChooseItem> m_kList = [];

    public void SetData(int nGuid, int nEventShowId)
    {
        if (CSVEventShow.Instance().GetItem(nEventShowId) is { } row && m_kList is [var first, var second, var third, ..])
        {
            first.SetData(row.strOption1, nGuid, 1);
            second.SetData(row.strOption2, nGuid, 2);
            third.SetData(row.strOption3, nGuid, 3);
            Owner.SetActive(true);
        }
    }
}

public class UIAdventureEventChooseItem : Component
{
    [Layout] public UILabel m_kText;
    [Layout] public UIAdventureEventChoose m_kChoose;

    public int m_nEventIndex;

    private int _guid;

    public void SetData(string strText, int nGuid, int nIndex) => (m_kText.text, _guid, m_nEventIndex) = (strText, nGuid, nIndex);

    public void OnClick()
    {
        SysAdventureEvent.Instance().OnReqCompleteDispatchEvent(_guid, m_nEventIndex);
        m_kChoose.Owner.SetActive(false);
    }
}
