using System.Globalization;
using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>
/// The icon with which every screen shows a reward or a resource: its frame, picture, count and marks.
/// A tap explains it, or does what its owner wants.
/// </summary>
public partial class UIResIcon : Component
{
    /// <summary>Longer names are drawn narrower.</summary>
    private const int RoomOfName = 130;

    private static readonly Color _grey = new(0.5f, 0.5f, 0.5f);

    [Layout] public UIPicture m_kResBorder;

    /// <summary>The second frame of a rune, turned as its position wants.</summary>
    [Layout] public UIPicture m_kResBroderEx;

    [Layout] public UIPicture m_kResIcon;

    /// <summary>Whoever sits in a portrait frame that is a reward.</summary>
    [Layout(Optional = true)] public UIPicture? m_kSitter;

    [Layout] public UIPicture m_kResBorderTop;
    [Layout] public UIPicture m_kResIconTop;
    [Layout(Optional = true)] public UIPicture? m_kTexSp;
    [Layout] public SceneObject m_kSpecialRoot;
    [Layout(Optional = true)] public UILabel? m_kLabResCount;
    [Layout(Optional = true)] public UILabel? m_kLabPSkillName;
    [Layout(Optional = true)] public UILabel? m_kResName;
    [Layout] public SceneObject m_kObjSelect;
    [Layout] public SceneObject m_kObjDecompose;
    [Layout] public UILabel m_kLabSpecial;
    [Layout(Optional = true)] public SceneObject? m_kFxParent;
    [Layout(Optional = true)] public UIGridBox? m_kGrid;
    [Layout] public SceneObject[] m_kStars = [];

    private int m_nTipType;
    private ETipPosititon m_eShowType;
    private int nFunParam1 = -1;

    public delegate void OnConfirm(int param);

    /// <summary>In place of the tip.</summary>
    public event OnConfirm? m_eventOnConfirm;

    /// <summary>The caller's own record.</summary>
    public ResData? m_kData { get; private set; }

    /// <summary>Its pictures and texts as they were when it was handed in.</summary>
    public ResIconData? m_kIconData { get; private set; }

    public BoxCollider? m_kCollider => Owner.Get<BoxCollider>();

    /// <summary>
    /// A record without a type must bring its pictures and texts;
    /// for all others they are looked up and kept in the record.
    /// </summary>
    public void SetResData(ResData? data)
    {
        (m_kData, m_kIconData) = (data, data?.resIconData);
        if (data is null)
        {
            return;
        }

        if (data.eType != ERewardType.RT_None)
        {
            SetTrueRes(data);
        }
        else if (data.resIconData is { } look)
        {
            SetFakeRes(look.strBorder, look.strIcon, look.strName, look.strDesc, data.nCount);
        }
    }

    /// <param name="nType">0 for no tip, 2 for the item tip, else what suits the reward.</param>
    public void SetTip(int nType, ETipPosititon eShowType)
    {
        (m_nTipType, m_eShowType) = (nType, eShowType);
        EnableTaps(nType != 0);
    }

    public void SetTipForLua(int nType, int nShowType) => SetTip(nType, (ETipPosititon)nShowType);

    public void SetClickFunc(OnConfirm? fun, int nIndex)
    {
        (m_eventOnConfirm, nFunParam1) = (fun, nIndex);
        EnableTaps(true);
    }

    public void SetEnable(bool bActive)
    {
        var color = bActive ? Color.White : _grey;
        foreach (var part in new UIWidget?[] { m_kResBorder, m_kResIcon, m_kLabResCount, m_kTexSp, m_kResBroderEx, m_kSitter })
        {
            if (part != null)
            {
                part.color = color;
            }
        }
    }

    public void SetEnableNoBroder(bool bActive) => m_kResIcon.color = bActive ? Color.White : _grey;

    public void SetGray(bool bFlag)
    {
        Tint<UIPicture>(bFlag ? _grey : Color.White);
        Tint<UISprite>(bFlag ? new Color(0.7f, 0.7f, 0.7f, 0.8f) : Color.White);
    }

    public void SetSelect(bool bActive, bool bAnimation)
    {
        m_kObjSelect.SetActive(bActive);
        if (m_kObjSelect.Get<UIClips>() is { } motion)
        {
            motion.Enabled = bAnimation;
        }
    }

    public void SetSceneObjectScale(float scale) => Transform.LocalScale = new Vector3(scale);

    /// <summary>The picture takes exactly this size, whatever it showed before.</summary>
    public void SetIconScale(float x, float y, float z)
    {
        m_kResIcon.Transform.LocalScale = Vector3.One;
        m_kResIcon.SetSize((int)x, (int)y);
    }

    public void SetBorderScale(float x, float y, float z) => m_kResBorder.Transform.LocalScale = new Vector3(x, y, z);

    public void SetTextureSize(UIPicture? texture, Vector2 size) => texture.OrNull()?.SetSize((int)size.X, (int)size.Y);

    /// <summary>Without a frame, with the name below; cards and weapons keep theirs.</summary>
    public void SetNoBroderType()
    {
        if (m_kData is null || m_kData.eType is ERewardType.RT_Card or ERewardType.RT_Weapon or ERewardType.RT_WeaponItem)
        {
            return;
        }

        m_kResBorder.Owner.SetActive(false);
        if (m_kLabResCount != null)
        {
            m_kLabResCount.Transform.LocalPosition = new Vector3(65, 22, 0);
            m_kLabResCount.fontSize = 20;
        }

        if (m_kResName != null)
        {
            m_kResName.Transform.LocalPosition = new Vector3(0, -50, 0);
            SetBorderResIconName();
        }
    }

    /// <summary>Shows the name.</summary>
    public void SetBorderResIconName()
    {
        if (m_kResName != null)
        {
            m_kResName.fontSize = 22;
            m_kResName.Fitting = UILabel.Fit.GrowBoth;
            m_kResName.mAdaptiveWidth = RoomOfName;
            m_kResName.adaptiveSize = true;
            m_kResName.Owner.SetActive(true);
        }
    }

    public void SetIsShowCountText(bool isShow)
    {
        if (!isShow)
        {
            SetCountText("");
        }
    }

    /// <summary>A single card or weapon goes without a count.</summary>
    public void ResetResCount(ERewardType eType, int count)
    {
        if (eType is ERewardType.RT_Weapon or ERewardType.RT_Card && count == 1)
        {
            SetCountText("");
        }
    }

    /// <summary>Green when the player has as many, red when not.</summary>
    public void SetColorIsResCountEnough()
    {
        if (m_kLabResCount != null && m_kData is not null)
        {
            var isEnough = SYSInfoSystem.Instance().GetResourceNum(m_kData.eType, Param(m_kData, 0)) >= m_kData.nCount;
            m_kLabResCount.color = isEnough ? new Color(0, 1, 0) : new Color(1, 0, 0);
        }
    }

    /// <summary>Has frame and picture built again.</summary>
    public void ResetTex()
    {
        foreach (var part in new[] { m_kResBorder, m_kResIcon })
        {
            part.Owner.SetActive(false);
            part.Owner.SetActive(true);
        }
    }

    public void SetSpecialString(string s)
    {
        m_kLabSpecial.text = s;
        m_kLabSpecial.Owner.SetActive(true);
    }

    /// <summary>The tip tells this name and description; the pictures stay.</summary>
    public void ResSetFakeRes(string strName, string strDesc)
    {
        if (m_kData is not null)
        {
            m_kData.resIconData = new ResIconData { strName = strName, strDesc = strDesc };
        }
    }

    private static int Param(ResData data, int place) => place < data.kParam.Count ? data.kParam[place] : 0;

    private void EnableTaps(bool on)
    {
        if (m_kCollider.OrNull() is { } area)
        {
            area.Enabled = on;
        }
    }

    private void Tint<T>(Color color) where T : UIWidget
    {
        foreach (var part in Owner.GetAllBelow<T>(true))
        {
            part.color = color;
        }
    }

    private void SetCountText(string text)
    {
        if (m_kLabResCount != null)
        {
            m_kLabResCount.text = text;
        }
    }

    private static string CountText(int count) =>
        count < 1 ? "" : "x" + StringHelper.NumberShorthand(count) + (count == int.MaxValue ? "+" : "");
}
