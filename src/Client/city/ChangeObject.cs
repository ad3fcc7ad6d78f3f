using Engine;
using Shared;

namespace Client;

/// <summary>Swaps or adds an object of the scene while the server's date lies in the time that a table row gives.</summary>
public class ChangeObject : Component
{
    [Layout(Optional = true)] public int m_nCsvID;

    protected override void OnCreated()
    {
        if (CSVChangeObject.Instance().GetItem(m_nCsvID) is { } row)
        {
            ObjectChanger.Apply(row, Owner);
        }
    }
}
