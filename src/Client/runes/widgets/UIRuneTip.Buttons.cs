using System.Numerics;
using Engine;
using static Client.MessageName;

namespace Client;

/// <summary>What the buttons of the tip do; most of them only say so, and the screen around does it.</summary>
public partial class UIRuneTip
{
    private static readonly Vector3 _closeAlone = new(0, 0, -10), _closeInside = new(0, 0, 19);

    private static UIManager Windows => UIManager.Instance();

    public void OnEnhance(SceneObject? go)
    {
        MessageHelper.Broadcast(MN_Rune_HideTip);
        Windows.ShowUI(FULLSCREENUI.UI_RuneOperation, 0, 0)?.Get<UIRuneOperation>()?.SetRune(_guid);
    }

    public void OnEquip(SceneObject? go)
    {
        if (m_bPlanEditState)
        {
            MessageHelper.Broadcast(MN_RunePlanEdit, m_kRune!.Pos, m_nEditGuid);
            return;
        }

        MessageHelper.Broadcast(MN_Rune_HideTip);
        var guid = _guid;
        if (m_bConfirm && Runes.GetErrorBuZhenAreaTip(guid, out var warning))
        {
            Windows.ShowConfirmAskUI(warning, () => Runes.OnReqPlanRuneConfig(guid), Windows.OnCloseConfirmAskUI);
        }
        else
        {
            Runes.OnReqPlanRuneConfig(guid);
        }
    }

    public void OnConsume(SceneObject? go)
    {
        if (m_kRune!.Locked)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip31");
        }
        else if (Runes.GetRuneTroopPos(_guid, false) != NotWorn)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip32");
        }
        else
        {
            MessageHelper.Broadcast(MN_RuneSmriti_Consume, m_kRune);
            MessageHelper.Broadcast(MN_Rune_HideTip);
        }
    }

    public void OnTarget(SceneObject? go)
    {
        MessageHelper.Broadcast(MN_RuneSmriti_Target, m_kRune!);
        MessageHelper.Broadcast(MN_Rune_HideTip);
    }

    public void OnClear(SceneObject? go)
    {
        MessageHelper.Broadcast(MN_RuneSmriti_Reset);
        Owner.SetActive(false);
    }

    public void OnClose(SceneObject? go)
    {
        m_kBtnClose.Get<BoxCollider>()?.Centre = m_bRoot ? _closeAlone : _closeInside;
        if (m_bRoot)
        {
            Scenes.Destroy(Owner);
        }
        else
        {
            MessageHelper.Broadcast(MN_Rune_HideTip);
        }
    }
}
