using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A power level as a title picture and a number: small over players in the city, larger in windows.</summary>
public class UIZhanliTitle : Component
{
    private const int OverPlayers = 1;

    private static readonly Dictionary<ELanguage, Vector3> _numberPlaces = new()
    {
        [ELanguage.zh_CN] = new(5, 1, 0),
        [ELanguage.zh_TW] = new(5, 1, 0),
        [ELanguage.ko] = new(5, 1, 0),
        [ELanguage.en] = new(37, 3, 0),
        [ELanguage.th] = new(23, 1, 0),
        [ELanguage.vi] = new(23, 1, 0),
        [ELanguage.ja] = new(30, 3, 0),
    };

    [Layout] public SceneObject m_kObjType1;
    [Layout] public UIPicture m_kTexZhanliBg;
    [Layout] public UIPicture m_kSprZhanliNum;
    [Layout] public SceneObject m_kObjType2;
    [Layout] public UIPicture m_kTexZhanliLevel;
    [Layout] public UIPicture m_kTexZhanliNum;

    private int m_nZhanliLevel;
    private int m_nType = OverPlayers;
    private CSVZhanliLevel.Item? itemZL;

    /// <summary>A level without a row shows as the first.</summary>
    public void SetData(int nZhanliLevel, int nType)
    {
        (m_nZhanliLevel, m_nType) = (nZhanliLevel, nType);
        itemZL = CSVZhanliLevel.Instance().GetItem(nZhanliLevel);
        if (itemZL is null)
        {
            m_nZhanliLevel = 1;
            itemZL = CSVZhanliLevel.Instance().GetItem(1);
        }

        RefreshUI();
        Owner.SetActive(true);
    }

    public void RefreshUI()
    {
        m_kObjType1.SetActive(m_nType == OverPlayers);
        m_kObjType2.SetActive(m_nType != OverPlayers);
        if (itemZL is null)
        {
            return;
        }

        if (m_nType == OverPlayers)
        {
            LoadInOwnSize(m_kTexZhanliBg, itemZL.strCityText);
            if (_numberPlaces.TryGetValue(Game.Instance().OrNull()?.Data?.GetCurrentLanguage(true) ?? default, out var place))
            {
                m_kSprZhanliNum.Transform.LocalPosition = place;
            }

            LoadInOwnSize(m_kSprZhanliNum, itemZL.strCityNumber);
            m_kTexZhanliBg.Transform.LocalPosition = m_kSprZhanliNum.Transform.LocalPosition
                - new Vector3(m_kTexZhanliBg.width / 2 + m_kSprZhanliNum.width * 0.42f, 0, 0);
            return;
        }

        LoadInOwnSize(m_kTexZhanliLevel, itemZL.strUITexName);
        m_kTexZhanliLevel.SetSize((int)(m_kTexZhanliLevel.width * 0.6f), (int)(m_kTexZhanliLevel.height * 0.6f));
        RenderUtility.LoadUITextureColored(m_kTexZhanliNum, $"UI/PlayerName/Zhanli{m_nZhanliLevel}", true);
        m_kTexZhanliNum.SetSize(40, 40);
        m_kTexZhanliNum.Transform.LocalPosition = m_kTexZhanliLevel.Transform.LocalPosition
            + new Vector3((m_kTexZhanliLevel.width + 40) * 0.5f - 5, 0, 0);
    }

    private static void LoadInOwnSize(UIPicture part, string path)
    {
        if (RenderUtility.LoadUITextureColored(part, path, true))
        {
            part.TakeOwnSize();
        }
    }
}
