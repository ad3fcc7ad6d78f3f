using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The name and power title over one figure.</summary>
public class UIPlayerNameBarItem : Component
{
    [Layout] public UILabel m_kName = null!;
    [Layout] public SceneObject m_kObjTitle = null!;
    public UIZhanliTitle? m_kItemZhanli;
    public int m_iLevel;
    public float mScale;

    private const float Over = 1.9f;
    private const float Sight = 40;

    private static readonly Color _gold = new(254 / 255f, 220 / 255f, 0);

    public Transform? m_kTrans { get; set; }

    public bool m_bInUse { get; set; }

    public static float ScreenScale() => MathF.Min(View.Width / (float)UIScreenRoot.DesignWidth, View.Height / (float)UIScreenRoot.DesignHeight);

    /// <summary>From pixels of the screen to a place under the root of the bars.</summary>
    public static Vector3 PlaceOf(Vector3 onScreen, float scale, float z) => new((onScreen.X - View.Width / 2) / scale, (onScreen.Y - View.Height / 2) / scale, z);

    /// <summary>Puts a name over a point of the screen. Far names are smaller, so that a crowd stays readable.</summary>
    public static void Follow(Transform name, Vector3 onScreen, float scale)
    {
        name.LocalPosition = PlaceOf(onScreen, scale, name.LocalPosition.Z);
        name.LocalScale = new Vector3(Math.Clamp(1.15f - onScreen.Z / 60, 0.7f, 1));
    }

    public void SetName(string strName, Transform? kTrans, int nZhanliLevel, string strGuildName)
    {
        Owner.SetActive(true);
        m_bInUse = true;
        m_kTrans = kTrans;
        m_kName.text = strName;
        if (m_kItemZhanli == null && SYSInfoSystem.Instance().GetZhanliItem() is { } title)
        {
            m_kItemZhanli = title;
            title.Transform.SetParent(m_kObjTitle.Transform, false);
            title.Transform.LocalScale = new Vector3(1.2f, 1.2f, 1);
            title.Transform.LocalPosition = new Vector3(0, 40, 0);
        }

        m_iLevel = nZhanliLevel < 0 ? 1 : nZhanliLevel;
        m_kItemZhanli.OrNull()?.SetData(m_iLevel, 1);
    }

    public void SetNameLabColor() => m_kName.color = _gold;

    protected override void OnAfterFrame()
    {
        if (!m_bInUse || Camera.Main.OrNull() is not { } camera || m_kTrans.OrNull() is not { } owner)
        {
            return;
        }

        Vector3 place = camera.WorldToScreen(owner.Position + new Vector3(0, Over, 0));
        bool isSeen = place.Z is > 0 and < Sight;
        m_kName.Owner.SetActive(isSeen);
        m_kObjTitle.SetActive(isSeen);
        if (isSeen)
        {
            // The window may have changed its size.
            mScale = ScreenScale();
            Follow(Transform, place, mScale);
        }
    }
}
