using System.Numerics;
using Engine;
using TVG;

namespace Client;

/// <summary>The ring on the ground that shows how far a skill reaches around a warrior.</summary>
public class SkillTargetCircle : Component
{
    public enum Color { UNKNOWN = -1, GREEN, RED, Blue, COUNT }

    /// <summary>For a radius of 1; the templates of rings make up for it.</summary>
    public static readonly Vector3 scaleNormal = new(.159f, .159f, .0159f);

    private static readonly string[] MATERIALS_NAMES =
        ["Misc/fx_m_round_battle02", "Misc/fx_m_round_battle01", "Misc/fx_m_round_battle03"];

    [Layout(Optional = true)] public SceneObject? m_kObjRound;

    private Color _lastColor = Color.COUNT;

    public void SetColor(Color color, float range)
    {
        if (MATERIALS_NAMES.ElementAtOrDefault((int)color) is not { } material || m_kObjRound == null)
        {
            return;
        }

        Transform.LocalScale = scaleNormal * range;
        if (color != _lastColor)
        {
            _lastColor = color;
            m_kObjRound.Get<Drawable>()?.SharedMaterial = ResourceMgr.SyncLoadMaterial(material, false);
        }
    }
}
