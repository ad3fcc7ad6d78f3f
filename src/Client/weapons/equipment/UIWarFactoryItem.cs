using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>One piece of war equipment in the factory's list.</summary>
public class UIWarFactoryItem : Component
{
    private const float HalfAStar = 16.5f * 0.7f;
    private const float SecondsToLookThere = 0.5f;

    private static readonly Vector3 _cameraOverEquipment = new(-45.6f, 50, -15.6f);

    [Layout] public UIWarFactory warFactory;
    [Layout] public UIPicture m_kTexIcon;
    [Layout] public UILabel m_kLabName;
    [Layout] public SceneObject m_kObjNew;
    [Layout] public UISprite m_kSpriteCount;
    [Layout] public SceneObject m_kStarParent;
    [Layout] public List<SceneObject> m_kStars = [];
    [Layout] public SceneObject m_kBtnSet;

    private CSVEquipment.Item? m_kItem;
    private int m_nLimitCount;
    private string m_kLabTipDesc = "";
    private UIBuzhenNew? m_kMainPanel;

    public static string Describe(CSVEquipment.Item row, List<int> levels) =>
        $"[fedc6f]{row.strName}[-]\n{SYSBuduiSystem.Instance().GetEquipmentAttDesc(row.id, levels)}";

    /// <param name="nDeployCount">How many with the same effect stand on the field.</param>
    public void SetData(EquipmentAssetData data, int nDeployCount, UIBuzhenNew? kMainPanel)
    {
        (m_kMainPanel, m_kItem) = (kMainPanel, CSVEquipment.Instance().GetItem(data.EquipmentTypeID));
        if (m_kItem?.Family is null)
        {
            Owner.SetActive(false);
            return;
        }

        m_kLabTipDesc = Describe(m_kItem, data.AttributeLevel ?? []);
        m_nLimitCount = m_kItem.nLimitCount - nDeployCount;
        m_kLabName.text = m_kItem.strName;
        m_kSpriteCount.Sprite = SYSInfoSystem.Instance().GetNumSet03Atlas(m_nLimitCount);
        m_kObjNew.SetActive(SYSBuduiSystem.Instance().GetNewEquipment().Contains(m_kItem.id));
        m_kBtnSet.SetActive(m_nLimitCount > 0);
        RenderUtility.LoadUITextureColored(m_kTexIcon, m_kItem.strIcon, true);
        ShowStar(m_kItem.nStar);
    }

    public void ShowStar(int nCount)
    {
        foreach (var (index, star) in m_kStars.Index())
        {
            star.SetActive(index < nCount);
        }

        m_kStarParent.Transform.LocalPosition =
            m_kStarParent.Transform.LocalPosition with { X = -HalfAStar * Math.Max(0, nCount - 1) };
    }

    public void OnClick()
    {
        warFactory.SelectTip(m_kLabTipDesc, Transform.LocalPosition.X);
        SYSBuduiSystem.Instance().SetNewEquipment(m_kItem?.id ?? 0, false);
        m_kObjNew.SetActive(false);
    }

    protected void OnSet()
    {
        if (m_kItem is null || m_kMainPanel == null)
        {
            return;
        }

        if (m_nLimitCount < 1 || warFactory.GetLimitCount() < 1)
        {
            SYSInfoSystem.Toast(m_nLimitCount < 1
                ? ConstString.LanFormat("UI_Buzhen_Notice03", m_kItem.strName)
                : ConstString.Lan("UI_Buzhen_Notice04"));
            return;
        }

        var place = m_kMainPanel.GetValidGridPos(
            (EGridType)SYSEquipmentSystem.Instance().GetEquipmentGridTypeByCSVID(m_kItem.id));
        if (SYSBuzhen.Instance().AddEquipmentRedData(m_kItem.id, place.X, place.Z, true) is { } piece)
        {
            Game.Instance()?.GetBattleBuzhen()?.AddEquipment(piece);
        }

        if (m_kMainPanel.GetMainCamera().OrNull()?.Owner is { } camera && camera.Get<TweenMove>() == null)
        {
            TweenMove.Begin(camera, SecondsToLookThere, _cameraOverEquipment + new Vector3(0, 0, SYSBuzhen.Instance().SeatOffset))
                .finished.Add(m_kMainPanel.ClearTweenScriptOnCamera);
        }
    }
}
