using System.Numerics;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;

namespace Client;

/// <summary>A box that a score in the dungeon opens, with the way to it.</summary>
public class UIRuneMedalItem : UIDragBaseItem
{
    private const string Effect = "Fx/UI/Fx2_UI_RunelMedal_Box";
    private const int EffectDepth = 20;

    private static readonly string[] _pictures =
        ["UI/Icon/pic_baoxiangan", "UI/Icon/pic_baoxiangliang", "UI/Icon/pic_baoxiangkai"];

    [Layout] public UISlider m_kSlider;
    [Layout] public UIPicture m_kTexBox;
    [Layout] public UILabel m_kLabScore;

    private SceneObject? m_kFx;
    private RewardState m_eState;
    private RewardTipData? m_kTipData;
    private RuneMedalItem? m_kItemData;

    private enum RewardState
    {
        CantGet = 0,
        CanGet = 1,
        Finished = 2,
    }

    private static SYSRuneLevel Road => SYSRuneLevel.Instance();

    public override void RefreshData()
    {
        if (Data is not RuneMedalItem data)
        {
            return;
        }

        m_kItemData = data;
        Owner.SetActive(data.curentMedal != 0);
        if (data.curentMedal == 0)
        {
            return;
        }

        Owner.Name = $"Medal{data.curentIndex}";
        m_kLabScore.text = $"{data.curentMedal}";
        var (score, before) =
            (Road.GetCurScore(), data.curentIndex == 0 ? 0 : data.GetMedalValueByIndex?.Invoke(data.curentIndex - 1) ?? 0);
        m_kSlider.value = score <= before ? 0 : MathF.Min(1, (score - before) / (data.curentMedal - before));
        m_eState = (RewardState)Road.GetMedalState(data.curentIndex, data.curentMedal);
        if (m_kFx == null)
        {
            m_kFx = UIEffects.Add(m_kTexBox.Owner, Effect, EffectDepth);
        }

        m_kFx.OrNull()?.SetActive(m_eState == RewardState.CanGet);
        RenderUtility.LoadUITextureColored(m_kTexBox, _pictures[(int)m_eState], true);
        m_kTipData ??= new RewardTipData
        {
            targetObj = m_kTexBox.Owner,
            targetWidget = m_kTexBox,
            offset = new Vector3(0, 80, 0),
            showBgCollider = true,
        };
        m_kTipData.datas = data.rewardDatas;
    }

    protected void OnClick()
    {
        if (m_eState == RewardState.CanGet)
        {
            Wire.Send(new GameEvent
            {
                eventtype = (int)ERuneEventType.RR_RUNE_LEVEL_REWARD_BOX,
                uintparam = [(uint)RuneType.FierceBattle],
                intparam = [m_kItemData!.curentIndex],
            }, ProtocolType.CS_RUNE_EVENT);
        }
        else
        {
            MessageHelper.Broadcast(MessageName.MN_ShowRewardTips, m_kTipData!);
        }
    }
}
