using System.Globalization;
using System.Numerics;
using Engine;

namespace Client;

/// <summary>The player's power in the title bar.</summary>
public partial class UITitle
{
    private UIZhanliTitle? m_kItemZhanli;
    private int m_iCurShowZhanli = -1;
    private int m_nNextZhanli = -1;
    private int m_iZhanliLevel = -1;
    private int m_nMaxZhanli;

    private static int HighestPower => PlayerData.Instance().GetReservedInt32Value(0);

    protected override void OnEveryFrame()
    {
        if (HighestPower > m_nMaxZhanli)
        {
            ShowPower();
        }
    }

    private void ShowBadge()
    {
        if (m_kItemZhanli == null)
        {
            m_kItemZhanli = SYSInfoSystem.Instance().GetZhanliItem();
            UIManager.Instance().AddChild(m_kBtnDetail, m_kItemZhanli.OrNull()?.Owner);
            if (m_kItemZhanli != null)
            {
                m_kItemZhanli.Transform.LocalScale = new Vector3(0.85f, 0.85f, 1);
                m_kItemZhanli.Transform.LocalPosition = new Vector3(-13, 0, 0);
            }
        }

        if (m_iZhanliLevel < 0)
        {
            m_iZhanliLevel = SYSInfoSystem.Instance().GetZhanliLevel();
        }

        m_kItemZhanli.OrNull()?.SetData(m_iZhanliLevel, 2);
    }

    private void ShowPower()
    {
        var power = m_nMaxZhanli = m_iCurShowZhanli = HighestPower;
        m_lblTotalForce.text = StringHelper.NumberSpilt(power);
        SYSInfoSystem.Instance().GetNextLevelZhanli(power, out var reached, out m_nNextZhanli);

        // Nothing lies above the highest title.
        m_kLabNextForce.text = m_nNextZhanli > 0 ? $"/{m_nNextZhanli:N0}" : "";
        m_kLabNextForce.Transform.LocalPosition = m_kLabNextForce.Transform.LocalPosition with
        {
            X = m_lblTotalForce.Transform.LocalPosition.X + m_lblTotalForce.width + 2,
        };
        if (m_nNextZhanli - reached >= 1)
        {
            m_kTexZhanliFg.SetSize((int)((float)(power - reached) / (m_nNextZhanli - reached) * m_kTexZhanliBg.width), 2);
        }

        m_kItemZhanli.OrNull()?.SetData(SYSInfoSystem.Instance().GetZhanliLevel(power), 2);
    }

    internal void ExplainPower(SceneObject? go) =>
        UIManager.Instance().ShowTip(false, false)?.Get<UITip>()?.SetCommonText(new TipTextData
        {
            eType = ETipType.ETT_Text,
            strTitle = ConstString.Lan("UI_SystemNotice13"),
            strContent = $"{ConstString.Lan("Title_MaxZhanli")} {m_iCurShowZhanli:N0}"
                + (m_nNextZhanli > 0 ? $"\n{ConstString.Lan("UI_SystemNotice14")} {m_nNextZhanli:N0}" : ""),
        }, false);
}
