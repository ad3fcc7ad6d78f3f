using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The name and power title over one figure.</summary>
public class UIPlayerNameBarItem : Component
{
    [Layout] public UILabel m_kName;
    [Layout] public SceneObject m_kObjTitle;
    public UIZhanliTitle? m_kItemZhanli;
    public int m_iLevel;
    public float mScale;

    private const float Over = 1.9f;
    private const float Sight = 40;
    private const float TitleWidth = 84;
    private const float Height = 36;

    private static readonly Color _gold = new(254 / 255f, 220 / 255f, 0);

    private FloatingName? _floating;

    public Transform? m_kTrans { get; set; }

    public bool m_bInUse { get; set; }

    public static float ScreenScale() =>
        MathF.Min(View.Width / (float)UIScreenRoot.DesignWidth, View.Height / (float)UIScreenRoot.DesignHeight);

    /// <summary>From pixels of the screen to a place under the root of the bars.</summary>
    public static Vector3 PlaceOf(Vector3 onScreen, float scale, float z) =>
        new((onScreen.X - View.Width / 2) / scale, (onScreen.Y - View.Height / 2) / scale, z);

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
        if (isSeen)
        {
            // The window may have changed its size.
            mScale = ScreenScale();
            bool isOwn = owner == CityHelper.mPlayer.OrNull()?.Transform;
            _floating ??= new FloatingName(Transform);
            isSeen = _floating.Follow(place, mScale, new Vector2(MathF.Max(m_kName.TextSize.X, TitleWidth), Height),
                isOwn ? FloatingName.Rank.Own : FloatingName.Rank.Other);
        }

        m_kName.Owner.SetActive(isSeen);
        m_kObjTitle.SetActive(isSeen);
    }
}
