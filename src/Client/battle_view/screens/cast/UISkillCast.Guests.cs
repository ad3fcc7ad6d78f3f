using System.Numerics;
using Engine;

namespace Client;

// Effects that others put into this screen. They set a flag, and once the effect has loaded it is put in place.
public partial class UISkillCast
{
    [Layout] public SceneObject m_kExBigCardFxPb;
    [Layout] public SceneObject m_kExSkillFxPb;
    [Layout] public SceneObject m_kExEdgeFxPb;

    public bool m_bStartLoadExternalPrefab;
    public bool m_bStartLoadExSkillFxPb;
    public bool m_bStartLoadExEdgeFxPb;

    protected override void OnEveryFrame()
    {
        Receive(ref m_bStartLoadExternalPrefab, m_kExBigCardFxPb, "FX load finish", Owner.Layer, new(-33, 0, 0),
            new(2.4f, 2.4f, 1));
        Receive(ref m_bStartLoadExSkillFxPb, m_kExSkillFxPb, "FX SkillCastFx load finish", m_kDisanxiCardRoot.Layer,
            default, new(320));
        Receive(ref m_bStartLoadExEdgeFxPb, m_kExEdgeFxPb, "FX RFEdge load finish", Owner.Layer, new(-151.8f, 0, 0),
            new(352.9f, 494.9f, 1));
    }

    protected override void OnSwitchedOff() => Tk.DestroyAllChildren(m_kExBigCardFxPb);

    private static void Receive(ref bool isAwaited, SceneObject holder, string notice, int layer, Vector3 place, Vector3 scale)
    {
        if (!isAwaited || holder.Transform.ChildCount == 0)
        {
            return;
        }

        isAwaited = false;
        SYSInfoSystem.Instance().ShowDebugInfo(notice);
        holder.SetActive(true);
        MotorTools.SetLayerRecursively(holder, layer);
        (holder.Transform.LocalPosition, holder.Transform.LocalScale) = (place, scale);
    }
}
