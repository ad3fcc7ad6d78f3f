using System.Collections;
using System.Numerics;
using Engine;
using Shared;
using Widgets;
using static Client.ItemDataTypeIndex;
using static Client.UIRuneSmriti.ERuneSelectType;

namespace Client;

/// <summary>The transfer itself, and how its success or failure is shown.</summary>
public partial class UIRuneSmriti
{
    private const float LongestWait = 5;
    private const string EffectPath = "Fx/UI/Rune/Fx_UI_Rune";
    private const string TargetClip = "UI_RuneSmriti_Obj_Target01", ConsumeClip = "UI_RuneSmriti_Obj_Consume";
    private const int EffectDepth = 60;

    private int m_nTmpTargetIndex = -1;
    private float fColliderShowTime;
    private bool bClickHide;
    private SceneObject? kTargetClone;
    private SceneObject? m_kFxSuccess;
    private SceneObject? m_kFxSuccessAttr;

    /// <summary>How the show that runs ends.</summary>
    private Action? _end;

    /// <summary>A window over this one has cut the show short.</summary>
    protected override void OnSwitchedOn() => _end?.Invoke();

    protected override void OnEveryFrame()
    {
        var (success, failure) = (Runes.GetDataDirtyFlag(IDTI_RuneSmritiSuccess), Runes.GetDataDirtyFlag(IDTI_RuneSmritiFail));
        if (success != m_nSuccessFlag)
        {
            (fColliderShowTime, m_nSuccessFlag) = (0, success);
            RunRoutine(ShowSuccess());
        }

        if (failure != m_nFailFlag)
        {
            (fColliderShowTime, m_nFailFlag) = (0, failure);
            RunRoutine(ShowFailure());
        }

        if (fColliderShowTime > 0 && FrameTime.Now - fColliderShowTime > LongestWait)
        {
            ShowBlocker(false);
            fColliderShowTime = 0;
        }
    }

    private void OnConfirm()
    {
        var (consume, target) = (GetRuneInfo(ERST_Consume), GetRuneInfo(ERST_Target));
        if (consume is null || target is null)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip17");
        }
        else if (m_nConsumeKey == NoKey || m_nTargetKey == NoKey)
        {
            SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip18");
        }
        else if (!RuneRules.IsGain(m_nConsumeKey, consume.SecondAttr.get_value(m_nConsumeKey), m_nTargetKey,
            target.SecondAttr.get_value(m_nTargetKey)))
        {
            SYSInfoSystem.ToastKey("UI_Rune_NoGain");
        }
        else if (HasEnough(consume, ERewardType.RG_NORMAL, RuneGoods.TransferStone)
            && HasEnough(consume, ERewardType.RT_SmritiReel, 0))
        {
            UIManager.Instance().ShowConfirmAskUI(UICost.Question(ConstString.Lan("UI_Rune_Operation_Tip22"),
                new Reward(ERewardType.RG_NORMAL, RuneGoods.TransferStone, Price(consume, ERewardType.RG_NORMAL)),
                new Reward(ERewardType.RT_SmritiReel, 0, Price(consume, ERewardType.RT_SmritiReel))), Send, null);
        }
    }

    private static bool HasEnough(RuneInfo consume, ERewardType kind, int id)
    {
        var shortage = Hub.CheckResource(Price(consume, kind), kind, id);
        if (shortage.Length > 0)
        {
            UIManager.Instance().ShowTip(false, true)?.Get<UITip>()?.SetItem((int)kind, id == 0 ? -1 : id);
            SYSInfoSystem.Toast(shortage);
        }

        return shortage.Length == 0;
    }

    private void Send() => Runes.CheckAndDeleteRuneInPlan(ConstString.Lan("UI_Rune_Operation_Tip34"), [m_nConsumeGuid], () =>
    {
        ShowBlocker(true);
        m_nTmpTargetIndex = GetRuneInfo(ERST_Target)?.SecondAttr.m_arr_value_list.Take(Rows).ToList()
            .FindIndex(pair => pair.m_key == m_nTargetKey) ?? -1;
        Runes.OnReqSmriti(m_nConsumeGuid, m_nConsumeKey, m_nTargetGuid, m_nTargetKey);
        fColliderShowTime = FrameTime.Now;
    });

    private void ShowBlocker(bool isShown) => m_kCollider.Owner.SetActive(isShown);

    private IEnumerator ShowSuccess()
    {
        (bClickHide, _end) = (false, EndSuccess);
        SetRune(m_nTargetGuid, ERST_Target);
        yield return new WaitSeconds(0.3f);
        AudioPlayer.Play(AUDIO_TYPE.AT_Smriti, "Audio/UIAudio/Smriti01", false, 1, null);
        var row = CopyTarget();
        yield return new WaitSeconds(0.7f);
        MakeEffect();
        Replay(m_kFxSuccess);
        yield return new WaitSeconds(1);
        row?.PlayAnimator(false);
        if (row is not null && m_kFxSuccessAttr.OrNull() is { } light)
        {
            light.Transform.Position = row.Transform.Position;
        }

        Replay(m_kFxSuccessAttr);
        yield return new WaitSeconds(1);
        (bClickHide, _end) = (true, null);
    }

    // The target comes forward; the row that changes is still empty.
    private UIRuneSmritiAttrItem? CopyTarget()
    {
        var copy = UITree.Copy(Owner, m_kObjTarget);
        kTargetClone = copy;
        m_kObjTarget.SetActive(false);
        copy.Get<BoxCollider>()?.Enabled = false;
        copy.Transform.FindChild("Tex_Shadow")?.Owner.SetActive(true);
        copy.Transform.LocalPosition = new Vector3(0, 140, 0);
        UIManager.Instance().SetDepth(copy, UIManager.Instance().GetDepth(Owner) + 2);
        if (copy.Get<ClipPlayer>() is { } player)
        {
            player.Enabled = true;
            player.Play(TargetClip);
        }

        var row = copy.Transform.FindChild($"Obj_Rune/Grid_Target/Item{m_nTmpTargetIndex}")?.Owner.Get<UIRuneSmritiAttrItem>();
        row?.SetAlpha(0);
        return row;
    }

    private void MakeEffect()
    {
        if (m_kFxSuccess == null)
        {
            m_kFxSuccess = UIEffects.Add(Owner, EffectPath, EffectDepth);
            m_kFxSuccess.OrNull()?.SetActive(false);
            m_kFxSuccessAttr = m_kFxSuccess.OrNull()?.Transform.FindChild("AtrFx")?.Owner;
        }
    }

    private static void Replay(SceneObject? effect)
    {
        effect.OrNull()?.SetActive(false);
        effect.OrNull()?.SetActive(true);
    }

    private void OnColliderClick()
    {
        if (bClickHide)
        {
            EndSuccess();
        }
    }

    private void EndSuccess()
    {
        (bClickHide, _end) = (false, null);
        Scenes.Destroy(kTargetClone);
        m_kObjTarget.SetActive(true);
        ShowBlocker(false);
        ChooseTargetAgain();
        m_kFxSuccess.OrNull()?.SetActive(false);
    }

    private IEnumerator ShowFailure()
    {
        _end = EndFailure;
        m_kConsumeAnimator.Enabled = true;
        m_kConsumeAnimator.Stop();
        m_kConsumeAnimator.Play(ConsumeClip);
        foreach (var row in m_kListConsumeItem)
        {
            yield return new WaitSeconds(0.4f);
            row.PlayAnimator(true);
        }

        EndFailure();
    }

    private void EndFailure()
    {
        _end = null;
        ChooseTargetAgain();
        ShowBlocker(false);
        SYSInfoSystem.ToastKey("UI_Rune_Operation_Tip24");
    }

    private void ChooseTargetAgain()
    {
        if (GetRuneInfo(ERST_Target) is { } target)
        {
            SetSmritiTarget(target);
        }
    }
}
