using Shared;

namespace Client;

/// <summary>A reward or resource of any kind, with how many of it.</summary>
public class ResData
{
    public ERewardType eType;
    public List<int> kParam = [];
    public int nCount;
    public ResIconData? resIconData;
    public bool m_bDecompose;
}
