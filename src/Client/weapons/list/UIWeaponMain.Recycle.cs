using System.Globalization;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>Choosing weapons to decompose, what they give back, and the question before it is done.</summary>
public partial class UIWeaponMain
{
    private const int HelpTopic = 21;
    private const int IconsInView = 12;
    private const float IconScale = 0.82f;

    [Layout] public SceneObject m_kPanelRecycle;
    [Layout] public SceneObject m_kObjNoChoice;
    [Layout] public UISprite m_kCheckAllSprite;
    [Layout] public UIGridBox m_kRecycleGrid;
    [Layout] public UIScrollArea m_kRecycleSpring;
    [Layout] public SceneObject m_kObjRecycleTip;
    [Layout] public SceneObject m_kObjRecycleBg;
    [Layout] public SceneObject m_kObjRecycleMore;

    private readonly List<UIResIcon> m_kResList = [];

    // From this enhance level on, a good weapon is worth a louder warning; 0 for never.
    private static int noticeLevel =>
        int.TryParse(CSVMiscConfig.Instance().GetItem("DecomposeNoticeLevel".ToFNV1a32S())?.strConfig,
            CultureInfo.InvariantCulture, out var level)
            ? level
            : 0;

    private bool m_bSelectAll => m_kWeaponDataList.Count > 0 && m_kSelectItemList.Count == m_kWeaponDataList.Count;

    protected void OnCheckAll()
    {
        if (m_bSelectAll)
        {
            m_kUIDragPanel.ClearSelected();
        }
        else
        {
            m_kUIDragPanel.SelecteAll();
        }

        RefreshRecycleReward();
    }

    protected void OnDecompose()
    {
        var weapons = GetSelectWeapon();
        if (weapons.Count == 0)
        {
            SYSInfoSystem.ToastKey("UI_Weapon_PlsSelectOneWeapon");
            return;
        }

        var good = weapons.FindAll(static weapon => weapon.GetQuality() >= WeaponStages.Gold);
        var enhanced = noticeLevel > 0 ? good.Count(static weapon => weapon.GetEnhanceLev() >= noticeLevel) : 0;
        var question = good.Count == 0 ? ConstString.Lan("UI_Card_DecomposeCheck")
            : enhanced == 0 ? ConstString.LanFormat("UI_Weapon_DecomposeDesc", Red(good.Count))
            : ConstString.LanFormat("UI_Weapon_DecomposeDesc_Plus", Red(good.Count), Red(enhanced), Red(noticeLevel));
        var windows = UIManager.Instance();
        _ = good.Count == 0 ? windows.ShowConfirmAskUI(question, Decompose, null) : windows.AskBeforeLoss(question, Decompose);

        void Decompose() => Weapons.Decompose(weapons.ConvertAll(static weapon => weapon.Guid));
    }

    private static string Red(int number) => $"[FF0000]{number}[-]";

    private List<MagicWeapon> GetSelectWeapon() => m_kSelectItemList.ConvertAll(index => m_kWeaponDataList[index].mg!);

    private void RefreshRecycleReward()
    {
        m_kCheckAllSprite.Sprite = m_bSelectAll ? "ButtonChoose_Tex" : "ButtonNot_Tex";
        m_kObjRecycleTip.Get<UILabel>()?.text =
            ConstString.Lan(m_kWeaponDataList.Count == 0 ? "Weapon_NoneSpare" : "Weapon_RecycleTip");
        m_kObjRecycleTip.SetActive(m_kSelectItemList.Count == 0);
        m_kObjRecycleBg.SetActive(m_kSelectItemList.Count > 0);

        var returned = WeaponReturns.Of(GetSelectWeapon().ConvertAll(static weapon => weapon.Record));
        UIRows.Fill(m_kResList, () => UIIcons.Make(m_kRecycleGrid.Owner, IconScale), returned.Count, (icon, i) =>
            icon.SetResData(SYSInfoSystem.Instance().FillResData(returned[i].Kind, returned[i].Parameter, returned[i].Count)));
        m_kRecycleGrid.Reposition();
        m_kRecycleSpring.ResetPosition();
        m_kObjRecycleMore.SetActive(returned.Count > IconsInView);
    }
}
