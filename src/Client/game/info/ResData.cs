using Shared;

namespace Client;

/// <summary>A reward or resource of any kind, with how many of it. The first parameter names the thing within its kind.</summary>
public class ResData
{
    public ERewardType eType;
    public List<int> kParam = [];
    public int nCount;
    public ResIconData? resIconData;
    /// <summary>It arrives in pieces.</summary>
    public bool m_bDecompose;

    public int EType => (int)eType;

    public string strIcon =>
        kParam.Count == 0 ? "" : SYSInfoSystem.Instance().GetResourceTextureName(eType, SYSInfoSystem.IconTexture, kParam[0], 0);

    public string strBorderIcon
    {
        get
        {
            var (id, second) = (kParam.ElementAtOrDefault(0), kParam.ElementAtOrDefault(1));
            return eType == ERewardType.RG_Spirit && CSVMagicWeaponSpirit.Instance().GetItem(id) is { } spirit
                ? spirit.strBorder
                : SYSInfoSystem.Instance().GetResourceTextureName(eType, SYSInfoSystem.BorderTexture, id,
                    eType == ERewardType.RT_Rune && id > 0 ? 0 : second);
        }
    }
}
