using Engine;
using Widgets;

namespace Client;

/// <summary>Gives the label on its object a text of the current language.</summary>
public class LabelLocalizeMgr : Component
{
    [Layout]
    public string nameInCSV = "";

    protected override void OnCreated()
    {
        if (Owner.Get<UILabel>() is { } label)
        {
            label.text = ConstString.Lan(nameInCSV, true);
        }
    }
}
