using Engine;

namespace Client;

/// <summary>A list whose rows show a list of data objects.</summary>
public class ListContainerView : Component
{
    public void SetDatas(IEnumerable<object> datas, bool needRefresh) => Unfinished.Request();

    public void Refresh()
    {
    }
}
