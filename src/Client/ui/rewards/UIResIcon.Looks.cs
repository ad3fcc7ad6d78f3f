using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the icon draws for each kind of reward.</summary>
public partial class UIResIcon
{
    private const string SpiritEffect = "Fx/UI/Weapon/Fx_UI_UnitSkill_SpiritUltra";

    /// <summary>Over the pictures, under the count.</summary>
    private const int EffectDepth = 9;

    /// <summary>The texture kinds of the information hub.</summary>
    private const int Picture = 0, Frame = 10;

    /// <summary>Goods are drawn to the edge of their pictures, and would lie over the rim of their tile.</summary>
    private const float GoodsScale = 0.8f;
    private const int GoodsSize = 98;

    private SceneObject? m_kFx;
    private SceneObject? m_kRareFx;
    private int currentRare;

    /// <summary>Shows a reward that is made up of its pictures and texts. Empty ones leave what is there.</summary>
    public void SetFakeRes(string strBorder, string strIcon, string strName, string strDesc, int nCount)
    {
        var data = m_kData ??= new ResData();
        data.resIconData = new ResIconData { strBorder = strBorder, strIcon = strIcon, strName = strName, strDesc = strDesc };
        Load(m_kResBorder, strBorder);
        Load(m_kResIcon, strIcon);
        if (nCount != 0)
        {
            data.nCount = nCount;
        }

        SetCountText(CountText(nCount));
        // The icon may have shown a rune or a spirit before.
        m_kResBroderEx.Owner.SetActive(false);
        HideSpirit();
        m_kTexSp.OrNull()?.Owner.SetActive(false);
        ShowRes(data);
        SetSpecialTag(data);
        Owner.SetActive(true);
    }

    /// <summary>The glow of a rare reward.</summary>
    public void ShowRareFx(bool show)
    {
        if (m_kData is null)
        {
            return;
        }

        var rare = SYSInfoSystem.Instance().GetResRareFx((int)m_kData.eType, Param(m_kData, 0));
        if (rare != currentRare)
        {
            DropRareFx();
            currentRare = rare;
        }

        MakeRareFx(show ? SYSInfoSystem.Instance().GetResIconRareFxPath(rare) : "");
        m_kRareFx.OrNull()?.SetActive(show);
    }

    /// <summary>The glow of the rarest, whatever the reward.</summary>
    public void ShowBorderFx(bool show)
    {
        DropRareFx();
        MakeRareFx(show ? SYSInfoSystem.Instance().GetResIconRareFxPath(1) : "");
        m_kRareFx.OrNull()?.SetActive(show);
    }

    private static void Load(UIPicture? part, string path)
    {
        if (path.Length > 0)
        {
            RenderUtility.LoadUITextureColored(part, path, true);
        }
    }

    private void SetTrueRes(ResData data)
    {
        var hub = SYSInfoSystem.Instance();
        var look = data.resIconData ??= new ResIconData();
        var (id, second) = (Param(data, 0), Param(data, 1));
        look.strName = data.eType == ERewardType.RT_Card && data.kParam.Count >= 3
            ? hub.GetResourceName(data.eType, id, second, data.kParam[2])
            : hub.GetResourceName(data.eType, id, 0, 0);
        if (data.kParam.Count > 0 && look.strDesc.Length == 0)
        {
            look.strDesc = hub.GetResourceDesc((int)data.eType, id);
        }

        look.strBorder = hub.GetResourceTextureName(data.eType, Frame, id, second);
        look.strIcon = hub.GetResourceTextureName(data.eType, Picture, id, second);
        m_kResBroderEx.Owner.SetActive(false);
        if (data.eType == ERewardType.RT_Rune && id >= 1 && !ShowRuneFrame(look, id))
        {
            return;
        }

        if (data.eType == ERewardType.RG_Spirit)
        {
            ShowSpirit(look, id);
        }
        else
        {
            HideSpirit();
            Load(m_kResBorder, look.strBorder);
            Load(m_kResIcon, look.strIcon);
        }

        if (m_kResName != null)
        {
            m_kResName.text = look.strName;
            m_kResName.Owner.SetActive(false);
        }

        m_kTexSp.OrNull()?.Owner.SetActive(false);
        SetCountText(data.eType == ERewardType.RG_Spirit ? "" : CountText(data.nCount));
        SetTip(0, ETipPosititon.ETC_Nomarl);
        ShowRes(data);
        ShowPSkillName(data);
        m_kObjDecompose.SetActive(data.m_bDecompose);
        SetIsShowCountText(!data.m_bDecompose);
        SetSpecialTag(data);
        Owner.SetActive(true);
    }

    private bool ShowRuneFrame(ResIconData look, int id)
    {
        look.strBorder = SYSInfoSystem.Instance().GetResourceTextureName(ERewardType.RT_Rune, Frame, id, 0);
        look.strIconEx = SYSInfoSystem.Instance().GetResourceTextureName(ERewardType.RT_Rune, Frame, id, 1);
        Load(m_kResBroderEx, look.strIconEx);
        if (CSVRune.Instance().GetItem(id) is not { } row)
        {
            return false;
        }

        m_kResBroderEx.Transform.LocalEuler = SYSRuneSystem.PosRotation.ElementAtOrDefault(row.nPos - 1);
        m_kResBroderEx.Owner.SetActive(true);
        return true;
    }

    private void HideSpirit()
    {
        m_kFxParent.OrNull()?.SetActive(false);
        m_kResBorderTop.OrNull()?.Owner.SetActive(false);
        if (m_kResIconTop != null)
        {
            m_kResIconTop.Texture = null;
        }

        m_kGrid.OrNull()?.Owner.SetActive(false);
    }

    private void ShowSpirit(ResIconData look, int id)
    {
        if (m_kFxParent == null || m_kResBorderTop == null || m_kResIconTop == null || m_kGrid == null)
        {
            return;
        }

        if (CSVMagicWeaponSpirit.Instance().GetItem(id) is not { } row)
        {
            HideSpirit();
            return;
        }

        (look.strName, look.strBorder, look.strIcon) = (row.strName, row.strBorder, row.strSprite);
        (look.strBorderEx, look.strIconEx) = (row.strBottomBorder, row.strBottomSprite);
        for (var i = 0; i < m_kStars.Length; i++)
        {
            m_kStars[i].SetActive(i < row.nStar);
        }

        m_kGrid.Owner.SetActive(true);
        m_kGrid.Reposition();
        m_kResBorderTop.Owner.SetActive(true);

        // The picture widget lies above the frame: it takes the border, the frame the sprite.
        Load(m_kResIcon, look.strBorder);
        Load(m_kResBorder, look.strIcon);
        Load(m_kResBorderTop, look.strBorderEx);
        Load(m_kResIconTop, look.strIconEx);
        if (row.nShowFx == 1 && m_kFx == null)
        {
            m_kFx = UIEffects.Add(m_kFxParent, SpiritEffect, EffectDepth);
        }

        m_kFxParent.SetActive(row.nShowFx == 1);
    }

    /// <summary>Places and sizes the parts for the kind of reward.</summary>
    private void ShowRes(ResData data)
    {
        ShowSpecialRoot(data);
        var size = SizesOf(data);
        var (frame, picture) = (m_kResBorder, m_kResIcon);
        frame.Transform.LocalPosition = new Vector3(0, size.FrameY, 0);
        picture.Transform.LocalPosition = size.PictureAt;
        picture.Transform.LocalScale = size.Picture == GoodsSize && data.eType != ERewardType.RG_Spirit
            ? new Vector3(GoodsScale, GoodsScale, 1)
            : Vector3.One;
        if (m_kLabResCount != null)
        {
            m_kLabResCount.Transform.LocalPosition = new Vector3(
                size.FrameOnTop && data.eType != ERewardType.RT_Weapon ? 20 : 40, -34, 0);
        }

        if (data.eType == ERewardType.RT_Rune)
        {
            if (Param(data, 0) != 0)
            {
                (frame.depth, m_kResBroderEx.depth, picture.depth) = (6, 7, 8);
                m_kResBroderEx.SetSize(58, 58);
                picture.SetSize(53, 53);
                frame.SetSize(90, 90);
            }
        }
        else
        {
            (frame.depth, picture.depth) = size.FrameOnTop ? (7, 6) : (6, 7);
            picture.SetSize(size.Picture, size.Picture);
            frame.SetSize(size.Frame, size.Frame);
        }

        m_kSitter.OrNull()?.Owner.SetActive(data.eType == ERewardType.RT_Avatar
            && CSVAvatar.Instance().GetItem(Param(data, 0)) is { nType: (int)EAvatarInfoType.EAST_AVATAR_FRAME });
        ResetResCount(data.eType, data.nCount);
    }

    private static (bool FrameOnTop, int Picture, int Frame, float FrameY, Vector3 PictureAt) SizesOf(
        ResData data) => data.eType switch
        {
            ERewardType.RT_Card or ERewardType.RG_REBEL_FATE_PIECE or ERewardType.RG_CARD_SKIN or ERewardType.RG_RESONANCE_CHIP =>
                (true, 85, 108, 0, default),
            ERewardType.RG_TIANMIN_PIECE when Param(data, 0) != 0 => (true, 85, 108, 0, default),
            ERewardType.RT_None or ERewardType.RG_TIANMIN_PIECE => (false, 80, 108, 0, default),
            ERewardType.RT_Weapon => (true, 86, 95, -1.5f, new Vector3(0, -1.5f, 0)),
            ERewardType.RT_WeaponItem => (false, 78, 100, 0, new Vector3(1, -2, 0)),
            ERewardType.RT_Rune when Param(data, 0) != 0 => (false, 53, 90, -1.5f, default),
            ERewardType.RT_Avatar => (false, 78, 108, 0, new Vector3(0, -2, 0)),
            ERewardType.RG_REBEL_FATE_RESOUCE => (false, 78, 108, 0, default),
            _ => (false, GoodsSize, 108, 0, default),
        };

    /// <summary>The small mark of special kinds.</summary>
    private void ShowSpecialRoot(ResData data)
    {
        var id = Param(data, 0);
        m_kSpecialRoot.SetActive(data.eType == ERewardType.RT_WeaponItem);
        var mark = data.eType switch
        {
            ERewardType.RT_Card when CSVCard.Instance().GetItem(id) is { } card =>
                SYSCardSystem.Instance().IsSpecialCard(id) ? "UI/BigCard/Icon_CardSpeical_Tex"
                    : card.nUncommon == 2 ? "UI/Icon/icon_small_juexing_Tex"
                    : card.nUncommon == 3 ? "UI/Icon/icon_small_duotian_Tex" : "",
            ERewardType.RG_REBEL_FATE_PIECE => "UI/Icon/icon_small_niming_Tex",
            ERewardType.RG_TIANMIN_PIECE when id != 0 => "UI/Icon/icon_small_chaofan_Tex",
            _ => "",
        };
        if (mark.Length > 0 && m_kTexSp != null)
        {
            m_kTexSp.Owner.SetActive(true);
            Load(m_kTexSp, mark);
        }
    }

    /// <summary>Portraits for a limited time say so.</summary>
    private void SetSpecialTag(ResData data)
    {
        var isLimited = data.eType == ERewardType.RT_Avatar
            && CSVAvatar.Instance().GetItem(Param(data, 0)) is { nDurationTime: > 0 };
        m_kLabSpecial.Owner.SetActive(isLimited);
        if (isLimited)
        {
            m_kLabSpecial.text = ConstString.Lan("UI_ActivityNotice09");
        }
    }

    private void ShowPSkillName(ResData data)
    {
        if (m_kLabPSkillName == null)
        {
            return;
        }

        var id = Param(data, 0);
        var isShown = data.eType == ERewardType.RG_PSKILL_EXP && !SYSMagicWeapon.Instance().IsOtherPSkill(id);
        m_kLabPSkillName.Owner.SetActive(isShown);
        if (isShown)
        {
            m_kLabPSkillName.text = CSVMagicWeaponPassiveSkillClient.Instance().GetItem(id)?.strName ?? "";
        }
    }

    private void MakeRareFx(string path)
    {
        if (path.Length > 0)
        {
            DropRareFx();
            m_kRareFx = UIEffects.Add(Owner, path, EffectDepth);
        }
    }

    private void DropRareFx()
    {
        Scenes.Destroy(m_kRareFx);
        m_kRareFx = null;
    }
}
