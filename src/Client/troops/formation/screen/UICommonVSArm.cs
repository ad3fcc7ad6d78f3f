using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Over an enemy's portrait in the banner: the sign of his arm, and a tap that tells how he fights.</summary>
public class UICommonVSArm : Component
{
    [Layout] public UIPicture m_kTexArm;

    private int _id;
    private Action<int>? _tapped;

    public void SetData(int id, Action<int>? tapped)
    {
        (_id, _tapped) = (id, tapped);
        var arm = CSVLevelWarriors.Instance().GetItem(id)?.nType ?? CSVCard.Instance().GetItem(id)?.nMiliType ?? 0;
        RenderUtility.LoadUITextureColored(m_kTexArm, CSVUtility.ArmIcon((EMiliType)arm), true);
    }

    protected void OnTap() => _tapped?.Invoke(_id);
}
