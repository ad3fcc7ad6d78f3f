using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What a resource is and how much of it the player has.</summary>
public class UITipCommon : Component
{
    [Layout] public UILabel m_kName;
    [Layout] public UILabel m_kDetail;
    [Layout] public UILabel m_kLabNum;
    [Layout] public UILabel m_kTimeLab;
    [Layout] public SceneObject m_kObjTitle;
    [Layout] public UIWidget m_kBg;
    [Layout] public UIWidget m_kBgShadow;

    /// <summary>A longer description makes the background grow.</summary>
    [Layout] public float m_fMinHeight = 90;

    [Layout] public string numUtf8 = "UI_Own_Number";

    private UIResIcon? m_kIcon;
    private ulong m_EndTime;

    /// <summary>"Owned: 12"; without a count for kinds of which each piece is one of its own.</summary>
    public static string OwnedText(ResData data, string format)
    {
        var id = data.kParam.Count > 0 ? data.kParam[0] : 0;
        var count = SYSInfoSystem.Instance().GetResourceNum(data.eType, id);
        if (data.eType == ERewardType.RG_CARD_SKIN)
        {
            count += SYSCardSystem.Instance().GetEquipedSkinNumber(id);
        }

        return ConstString.LanFormat(format, StringHelper.NumberShorthand(count));
    }

    public void SetData(ResData? data)
    {
        if (data is null)
        {
            return;
        }

        Owner.SetActive(true);
        m_kName.text = data.resIconData?.strName ?? "";
        m_kDetail.text = (data.resIconData?.strDesc ?? "")
            + SYSInfoSystem.Instance().GetResourceUse(data.eType, data.kParam.FirstOrDefault())
            + (data.resIconData is { strNote.Length: > 0 } look ? $"\n{look.strNote}" : "");
        var longer = m_kDetail.height * m_kDetail.Transform.LocalScale.Y - m_fMinHeight;
        if (longer > 0)
        {
            m_kBg.height += (int)longer;
            m_kBgShadow.height += (int)longer;
        }

        if (UIIcons.Show(ref m_kIcon, m_kObjTitle, data) is { } icon)
        {
            icon.Transform.LocalPosition = new Vector3(-114, 44, 0);
            icon.Transform.LocalScale = new Vector3(0.8f, 0.8f, 1);
        }

        SetNumberLan(data);
        m_kTimeLab.text = "";
        var place = SYSInfoSystem.Instance().IsSpecialResource(data.eType) ? 0 : 1;
        m_EndTime = place < data.kParam.Count
            ? SYSInfoSystem.Instance().GetResLimitEndTime((int)data.eType, data.kParam[place])
            : 0;
    }

    public void SetNumberLan(ResData data) =>
        m_kLabNum.text =
            data.eType is ERewardType.RT_None or ERewardType.RT_Card or ERewardType.RT_Weapon or ERewardType.RT_Rune or ERewardType.RT_Avatar
                ? ""
                : OwnedText(data, numUtf8);

    protected override void OnEveryFrame()
    {
        if (m_EndTime != 0)
        {
            m_kTimeLab.text = TimeLimit.Text(m_EndTime, out _);
        }
    }
}
