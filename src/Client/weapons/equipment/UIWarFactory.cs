using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>The panel of the formation screen from which machines and traps are set on the field.</summary>
public class UIWarFactory : Component
{
    private const float NoTip = -1;
    private const int TipMargins = 30;

    private static readonly Vector3 _tipOverFirstRow = new(-225, 180, 0);

    [Layout] public UILabel m_kLabType;
    [Layout] public UILabel m_kLabCount;
    [Layout] public UIWarFactoryItem m_kItem;
    [Layout] public UIGridBox m_kGrid;
    [Layout] public UIScrollArea m_kScroll;
    [Layout] public SceneObject m_kObjEmpty;
    [Layout] public SceneObject m_kObjTip;
    [Layout] public UILabel m_kLabTip;
    [Layout] public UISprite m_kSpriteTipBg;

    private readonly List<UIWarFactoryItem> _rows = [];
    private EEquipmentType m_nType = EEquipmentType.EET_JG;
    private float m_nDefaultPos = NoTip;
    private int m_nLimitCount;
    private List<int> m_kLimitCountList = [];
    private UIBuzhenNew? m_kBuzhen;

    private static List<EquipmentManager.Equip> Placed => SYSBuzhen.Instance().GetBuzhenEquipmentData(ESide.SIDE_Red);

    /// <param name="kParent">The formation screen.</param>
    public void SetData(EBattleType eType, int nPlanIndex, SceneObject? kParent)
    {
        if ((m_kBuzhen = kParent.OrNull()?.Get<UIBuzhenNew>()) != null)
        {
            ShowLayer();
            InitData();
        }
    }

    public void InitData()
    {
        m_kLimitCountList = SYSBuduiSystem.Instance().GetLimitCountList(SYSInfoSystem.Instance().GetMaxZhanli()) ?? [];
        RefreshUI();
    }

    public void RefreshUI()
    {
        var equipment = SYSEquipmentSystem.Instance();
        m_nLimitCount = Math.Max(0, m_kLimitCountList.ElementAtOrDefault((int)m_nType - 1))
            - Placed.Count(piece => equipment.GetEquipmentByCSVID(piece.GetEquipCSVID()) == (int)m_nType);
        m_kLabType.text = SYSInfoSystem.Instance().GetEquipmentNameByType((int)m_nType);
        m_kLabCount.text = $"({m_nLimitCount})";
        var owned = equipment.GetEquipmentByType((int)m_nType) ?? [];
        UIRows.Fill(_rows, m_kItem, m_kGrid.Owner, owned.Count, (row, i) =>
        {
            var effect = SYSBuduiSystem.Instance().GetEffectIDByEquipmentId(owned[i].EquipmentTypeID);
            row.SetData(owned[i], Placed.Count(piece => piece.GetEffectCSVID() == effect), m_kBuzhen);
        });
        m_kObjEmpty.SetActive(owned.Count == 0);
        m_kGrid.Reposition();
        m_kScroll.ResetPosition();
    }

    /// <summary>Shows a row's description over it; asked again for the same row, hides it.</summary>
    public void SelectTip(string desc, float fx)
    {
        var show = desc.Length > 0 && fx != m_nDefaultPos;
        m_nDefaultPos = show ? fx : NoTip;
        m_kObjTip.SetActive(show);
        if (show)
        {
            m_kLabTip.text = desc;
            m_kSpriteTipBg.height = (int)m_kLabTip.TextSize.Y + TipMargins;
            m_kObjTip.Transform.LocalPosition = _tipOverFirstRow + new Vector3(fx, 0, 0);
        }
    }

    public void SaveEquipmentData()
    {
        var army = SYSBuduiSystem.Instance();
        var places = Placed.ConvertAll(piece =>
        {
            var place = army.BattlePos2RelativePos(new(piece.GetPos().X, piece.GetPos().Z - SYSBuzhen.Instance().SeatOffset));
            return new EquipmentDeployData { EquipmentTypeID = piece.GetEquipCSVID(), fPosx = place.X, fPosy = place.Y };
        });
        var astray = army.GetErrorPosOffSet(places.FindLast(place => army.IsErrorPos(place.fPosx))?.fPosx ?? 0);
        places.ForEach(place => place.fPosx -= astray);
        army.SaveWarItemPos(new EquipmentDeployAsset { DeployData = places });
    }

    /// <summary>How many more of the shown type may be placed.</summary>
    public int GetLimitCount() => m_nLimitCount;

    public void CloseUI() => Owner.SetActive(false);

    /// <summary>A piece was set on the field by other means than the panel's own.</summary>
    public void OnSetItem(Vector3 position, int id) => CloseUI();

    /// <summary>The formation screen moves the panels that it holds; this one stays where it is.</summary>
    public void MoveMainUI(Vector3 position)
    {
    }

    public Vector3 GetMainUIPos() => Vector3.Zero;

    protected void OnSwitchType()
    {
        m_nType = m_nType == EEquipmentType.EET_XJ ? EEquipmentType.EET_JG : EEquipmentType.EET_XJ;
        SelectTip("", NoTip);
        RefreshUI();
        ShowLayer();
    }

    protected void OnInfo() => UIManager.Instance().ShowTip(
        false, false)?.Get<UITip>()?.SetCommonText(SYSInfoSystem.Instance().GetEquipmentTextData(), false);

    protected void OnCloseClick()
    {
        CloseUI();
        SYSBattleSystem.Instance().m_bIsShowChat = true;
    }

    protected override void OnCreated() => this.Listen(MessageName.MN_NewBuzhen_SetEquipment, RefreshUI);

    private void ShowLayer() =>
        m_kBuzhen.OrNull()?.ChangeGridType(m_nType == EEquipmentType.EET_XJ ? EGridType.EGT_Trap : EGridType.EGT_Equipment);
}
