using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>A message about one reward, gone after two seconds.</summary>
public class UIRewardMsg : Component
{
    public static float INTERVAL = 2;

    private const int LastRewardType = 999;

    // The screens of towns and of the guild's yard have a row of buttons at the lower edge.
    private static readonly Vector3 _overButtons = new(0, 96, 0);

    [Layout] public SceneObject m_kPlace;
    [Layout] public UILabel m_kRewardLabel;
    [Layout] public UILabel m_kTitleLabel;
    [Layout] public SceneObject m_ResInfo;
    [Layout] public UILabel m_ResNum;
    [Layout] public UIPicture m_ResIcon;

    public void SetRewardText(string strTitle, string strText)
    {
        m_kRewardLabel.text = strText;
        Show(strTitle, false);
    }

    /// <param name="iResClass">A reward type, or from 1000 on a resource of the country war.</param>
    public void SetRewardInfo(string strTitle, int iResClass, int iResValue, int iResType)
    {
        var (picture, name) = Find(iResClass, iResType);
        var line = ConstString.LanFormat("Res_Desc", name, Math.Max(iResValue, 1));
        m_kRewardLabel.text = $"{ConstString.Lan("GetWithSpan")}[FFCC33]{line}[-]";
        m_ResNum.text = line;
        if (picture.Length > 0)
        {
            var size = (ERewardType)iResClass is ERewardType.RT_Card or ERewardType.RG_CARD_SKIN ? 45 : 60;
            m_ResIcon.SetSize(size, size);
            RenderUtility.LoadUITextureColored(m_ResIcon, picture, true);
        }

        Show(strTitle, picture.Length > 0);
    }

    public void Close()
    {
        CancelCalls();
        Owner.SetActive(false);
        Scenes.Destroy(Owner);
    }

    private static (string Picture, string Name) Find(int kind, int id)
    {
        if (kind <= LastRewardType)
        {
            var hub = SYSInfoSystem.Instance();
            return (hub.GetResourceTextureName((ERewardType)kind, 0, id, 0), hub.GetResourceName((ERewardType)kind, id, 0, 0));
        }

        var war = SYSCupCountrySystem.Instance();
        var name = war.GetCupCountryResourceName(kind);
        if ((ECCRewardGroup)kind is ECCRewardGroup.E_CC_RG_ATTACK_BINGLI or ECCRewardGroup.E_CC_RG_DEFENCE_BINGLI
            && CSVCupCountryCitys.Instance().GetItem(id) is { } city)
        {
            name += ConstString.LanFormat("UI_CupCountry_Notice66", city.strName);
        }

        return (war.GetCupCountryResourceTexName(kind), name);
    }

    private void Show(string title, bool withPicture)
    {
        var screens = UIManager.Instance();
        m_kPlace.Transform.LocalPosition =
            screens.GetStackTopUIType() is FULLSCREENUI.UI_MAIN or FULLSCREENUI.UI_Guild_Scene && !screens.HasDialog()
                ? _overButtons
                : default;
        m_kTitleLabel.text = title;
        m_ResInfo.SetActive(withPicture);
        m_ResIcon.Owner.SetActive(withPicture);
        m_kRewardLabel.Owner.SetActive(!withPicture);
        Owner.SetActive(true);
        CallEvery(nameof(Close), INTERVAL, INTERVAL);
    }
}
