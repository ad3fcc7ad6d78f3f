using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A player's portrait with its frame; also an entry of the choosers of portraits and frames.</summary>
public class UIPlayerAvatarIcon : Component
{
    private const int CardPortrait = 2;

    /// <summary>The kind of frames in the avatar table.</summary>
    private const int FrameType = 2;

    [Layout] public SceneObject m_kIcon;
    [Layout] public UIPicture m_kTexHead;
    [Layout] public UIPicture m_kTexFrame;
    [Layout] public UICustomWidget m_kFx;
    [Layout(Optional = true)] public UIPicture? m_kTexSp;
    [Layout] public SceneObject m_kItemChoose;
    [Layout] public SceneObject m_kObjSelect;
    [Layout(Optional = true)] public SceneObject? m_kObjHightLight;

    private PlayerAvatarIconData? m_kIconData;
    private string m_IconPath = "";
    private string m_FrameFxPath = "";
    private SceneObject? m_kFrameFx;
    private bool? _isGrey;

    /// <summary>What an icon shows.</summary>
    public class PlayerAvatarIconData
    {
        public int nIconCsvId;
        public int nIconType;
        public int nFrameCsvId;
        public int nSort;
        public bool bCurSelect;
        public bool bCollected;

        /// <summary>Just a portrait, no entry of a chooser.</summary>
        public bool bSingle = true;

        public bool bNew;

        /// <summary>Server second at which it expires.</summary>
        public int nOutDateTime;
    }

    public string m_FramePath { get; private set; } = "";

    /// <summary>Whether the last head and the last frame could be loaded.</summary>
    public bool m_bLoadHead { get; private set; }
    public bool m_bLoadFrame { get; private set; }

    private static SYSPlayerAvatarIconSystem Avatars => SYSPlayerAvatarIconSystem.Instance();

    private BoxCollider? m_kCollider => Owner.Get<BoxCollider>();

    public void SetData(SelfAvatar? avatarInfo)
    {
        if (avatarInfo is not null)
        {
            RefreshData(Avatars.ParseAvatarIconData(avatarInfo));
        }
    }

    public void SetDataForLua(int AvatarFrame, int AvatarIcon, int AvatarIconType) =>
        SetData(new SelfAvatar { iAvatarFrame = AvatarFrame, iAvatarIcon = AvatarIcon, iAvatarIconType = AvatarIconType });

    public void SetDataFromIconForSingle(PlayerAvatarIconData? iconData)
    {
        if (iconData is not null)
        {
            RefreshData(new PlayerAvatarIconData
            {
                nIconCsvId = iconData.nIconCsvId,
                nIconType = iconData.nIconType,
                nFrameCsvId = iconData.nFrameCsvId,
            });
        }
    }

    public void RefreshData(PlayerAvatarIconData? iconData)
    {
        if (iconData is not null)
        {
            m_kIconData = iconData;
            RefreshUI(iconData);
        }
    }

    /// <summary>Shows pictures by their paths. An empty frame is the usual one.</summary>
    public void SetFakeAvatatIcon(string strHead, string strFrame, string strFrameEffect)
    {
        EnableCollider(false);
        m_kItemChoose.SetActive(false);
        m_kTexSp.OrNull()?.Owner.SetActive(false);
        ShowHead(strHead);
        ShowFrame(strFrame.Length > 0
            ? strFrame
            : Avatars.GetAvatarTex(Avatars.GetAvatarCsvIdByIndex(FrameType, SYSPlayerAvatarIconSystem.DEFULT_FRAME_INDEX)));
        if (strFrameEffect.Length > 0)
        {
            ShowEffect(strFrameEffect);
        }
    }

    public void UpdateSelect(bool bSelected)
    {
        m_kObjHightLight.OrNull()?.SetActive(bSelected);
        if (bSelected && m_kIconData is { bNew: true })
        {
            m_kIconData.bNew = false;
            UIPromptManager.BindPromptForButton(Owner, false, false);
        }
    }

    public void EnableCollider(bool bEnable)
    {
        if (m_kCollider.OrNull() is { } area)
        {
            area.Enabled = bEnable;
        }
    }

    /// <summary>Entries that the player doesn't have, or no longer, are grey.</summary>
    protected override void OnEveryFrame()
    {
        if (m_kIconData is not { bSingle: false } data)
        {
            return;
        }

        var id = data.nFrameCsvId >= 1 ? data.nFrameCsvId : data.nIconCsvId;
        var isLimited = id >= 1 && CSVAvatar.Instance().GetItem(id) is { nDurationTime: > 0 };
        var isGrey = isLimited ? data.nOutDateTime - (long)UT_TimeSystem.Instance().GetServerTime() < 1 : !data.bCollected;
        if (isGrey != _isGrey)
        {
            _isGrey = isGrey;
            UIManager.Instance().SetGray(m_kIcon, isGrey);
        }
    }

    private void RefreshUI(PlayerAvatarIconData data)
    {
        _isGrey = null;
        EnableCollider(!data.bSingle);
        m_kItemChoose.SetActive(!data.bSingle);
        if (!data.bSingle)
        {
            m_kObjSelect.SetActive(data.bCurSelect);
            UIPromptManager.BindPromptForButton(Owner, data.bNew, false);
        }

        ShowHead(Avatars.GetAvatarIconTex(data.nIconType, data.nIconCsvId));
        if (m_kTexSp != null)
        {
            m_kTexSp.Owner.SetActive(data.nIconType == CardPortrait && SYSCardSystem.Instance().IsSpecialCard(data.nIconCsvId));
            RenderUtility.LoadUITextureColored(m_kTexSp, "UI/BigCard/Icon_CardSpeical_Tex", true);
        }

        ShowFrame(Avatars.GetAvatarTex(data.nFrameCsvId));
        var effect = Avatars.GetHeadEffectTex(data.nFrameCsvId);
        if (effect != m_FrameFxPath)
        {
            ShowEffect(effect);
        }
    }

    private void ShowHead(string path)
    {
        if (path != m_IconPath)
        {
            // Another picture starts its motions from the beginning.
            m_IconPath = path;
            m_kIcon.SetActive(false);
        }

        m_kIcon.SetActive(true);
        m_bLoadHead = RenderUtility.LoadUITextureColoredORDefult(m_kTexHead, path, "Character/Card/swho", true);
        RenderUtility.LoadUITextureMaterial(m_kTexHead, RenderUtility.MATERIALTYPE.MT_UNLIT_TRANSPARENT_COLORED_ALHPA_CLIP);
    }

    private void ShowFrame(string path) =>
        (m_FramePath, m_bLoadFrame) = (path, RenderUtility.LoadUITextureColored(m_kTexFrame, path, true));

    private void ShowEffect(string path)
    {
        Scenes.Destroy(m_kFrameFx);
        m_kFrameFx = path.Length > 0
            ? UIManager.Instance().AddChild(m_kFx.Owner, TVG.ResourceMgr.SyncLoadResource(path, true, false))
            : null;
        m_kFrameFx.OrNull()?.SetLayerBelow(Owner.Layer);
        m_FrameFxPath = path;

        // The holder takes in what is below it when it is switched on.
        m_kFx.Owner.SetActive(false);
        m_kFx.Owner.SetActive(true);
    }
}
