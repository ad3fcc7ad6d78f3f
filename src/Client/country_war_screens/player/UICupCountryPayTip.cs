using Engine;
using Widgets;

namespace Client;

/// <summary>Tells of iron, wood and grain that were gained.</summary>
public class UICupCountryPayTip : Component
{
    private const float Shown = 3;

    [Layout] public UILabel[] m_kResources = [];

    public void SetData(int resource1, int resource2, int resource3)
    {
        if (m_kResources.Length != 3)
        {
            DebugEx.LogError("UICupCountryPayTip配置错误");
            return;
        }

        foreach (var (label, count) in m_kResources.Zip([resource1, resource2, resource3]))
        {
            label.text = $"+{count:N0}";
        }
    }

    protected override void OnFirstFrame() => CallLater(nameof(OnReturn), Shown);

    protected void OnReturn() => Scenes.Destroy(Owner);
}
