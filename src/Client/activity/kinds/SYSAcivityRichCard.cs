using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Secret battles that pay souls for every enemy by his quality, and for luck.</summary>
public class SYSAcivityRichCard : SYSAcivityBase
{
    private const int WithoutOrders = -1;
    private const int SweepsAtOnce = 5;
    private const float WaitShowsAfter = 0.5f;
    private const float WaitEndsAfter = 5;

    /// <summary>The factor by which luck multiplied the last single battle; 1 for none.</summary>
    public int m_nLuckNum;

    /// <summary>In thousandths, as the arena's.</summary>
    public int m_nLevelRatio;

    public int m_nLevel;

    /// <summary>0 without a title there.</summary>
    public int m_nTopArenaRatio;

    /// <summary>The luck of each battle of a fivefold sweep.</summary>
    public List<int> m_lLuckList = [];

    public int LuckNum { get => m_nLuckNum; set => m_nLuckNum = value; }

    public int LevelRatio { get => m_nLevelRatio; set => m_nLevelRatio = value; }

    public int Level { get => m_nLevel; set => m_nLevel = value; }

    public int TopArenaRatio { get => m_nTopArenaRatio; set => m_nTopArenaRatio = value; }

    public List<int> MultiLuckList { get => m_lLuckList; set => m_lLuckList = value; }

    public override bool JoinIn()
    {
        SendActivityReq();
        return true;
    }

    public void SendActivityReq()
    {
        Send(EActivityRichCardMsgType.RCMT_Level);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForGameEvent((int)EGameEvent.GE_Activity, WaitShowsAfter,
            WaitEndsAfter, 0, 0);
    }

    public void OnReqRepeatRichCard(int nTimes)
    {
        if (nTimes == 1)
        {
            OnReqRepeatRichCardOnce();
        }
        else
        {
            OnReqRepeatRichCardMulti();
        }
    }

    public void OnReqRepeatRichCardOnce() => Send(EActivityRichCardMsgType.RCMT_Repeat);

    public void OnReqRepeatRichCardMulti() => Send(EActivityRichCardMsgType.RCMT_RepeatFive);

    public void OnReqDeductOrder() => Send(EActivityRichCardMsgType.RCMT_DeductOrder);

    public override void OnAcivityEvent(GameEvent? kEvent)
    {
        switch (kEvent?.intparam)
        {
            case null when kEvent is null:
                break;
            case [var id, (int)EActivityRichCardMsgType.RCMT_Level, var level, ..]:
                OnLevel(id, level);
                break;
            case [_, (int)EActivityRichCardMsgType.RCMT_Luck, var luck, var rank, var arena, ..]:
                Take(luck, rank, arena);
                break;
            case [_, (int)EActivityRichCardMsgType.RCMT_Repeat, var luck, var rank, var arena, ..]:
                Take(luck, rank, arena);
                UIManager.Instance().ShowUI(FULLSCREENUI.UI_RichCard, 0, 0);
                break;
            case null or { Count: < 2 }:
                DebugEx.LogError("Activity RichCard GameEvent param not enough. server error");
                break;
        }
    }

    /// <summary>An interrupted battle goes on. The server doesn't repeat what the arena adds.</summary>
    public void OnBattleRestartUpdate(GameEvent? kEvent)
    {
        if (kEvent?.intparam is [_, var level, var luck, ..])
        {
            (m_nLevel, m_nLuckNum) = (level, luck);
            m_nLevelRatio = RichCardPay.LevelRatio(SYSInfoSystem.Instance().GetZhanliLevel()) ?? m_nLevelRatio;
        }
    }

    public void Clear() => (m_nLuckNum, m_nLevelRatio, m_nLevel, m_nTopArenaRatio) = (0, 0, 0, 0);

    private void Send(EActivityRichCardMsgType kind) =>
        Wire.Send(Wire.Numbers(m_iAcivityID, (int)kind), ProtocolType.CS_ACTIVITY_EVENT);

    private void Take(int luck, int rank, int arena)
    {
        m_lLuckList = [];
        (m_nLuckNum, m_nLevelRatio, m_nTopArenaRatio) = (luck, rank, arena);
    }

    private void OnLevel(int id, int level)
    {
        if (level == WithoutOrders)
        {
            SYSInfoSystem.ToastKey("MilitaryOrdersNotEnough");
            return;
        }

        m_nLevel = level;
        if (CSVLevel.Instance().GetItem(level) is null || CSVActivity.Instance().GetItem(id) is not { } activity)
        {
            return;
        }

        var info = new LevelInfo
        {
            m_nLevelId = level,
            m_strLevelName = ConstString.Lan("UI_LevelInfo_Notice07"),
            m_strDropDesc = ConstString.Lan("UI_LevelInfo_Notice05"),
            m_nRepeatMilityMulti = SweepsAtOnce,
            m_kListConsumeInfo = [new RepeatConsumeInfo()],
            m_kListConditionInfo = [new RepeatConditionInfo
            {
                m_nRepeatTypeParam1 = (int)ELevelRepeatCondition.ERC_Zhanli,
                m_nRepeatTypeParam2 = activity.nParam11,
            }],
            m_kListRewardItem = [Souls()],
        };
        if (UIManager.Instance().ShowUI(FULLSCREENUI.UI_Activity_RichCardInfo, 0, 0) is { } window)
        {
            window.Transform.LocalPosition = default;
            UIManager.Instance().SetDepth(window, 1);
            window.Get<UIActivityLevelInfo>()?.SetData([info], id);
        }
    }

    /// <summary>How many there will be is a secret.</summary>
    private static ResData Souls()
    {
        var hub = SYSInfoSystem.Instance();
        return new ResData
        {
            eType = ERewardType.RT_None,
            resIconData = new ResIconData
            {
                strName = ConstString.Lan("UI_RichCard01"),
                strIcon = hub.GetResourceTextureName(ERewardType.RT_CardSoul, SYSInfoSystem.IconTexture, 0, 0),
                strBorder = hub.GetResourceTextureBorder(ERewardType.RT_CardSoul, 0),
                strDesc = hub.GetResourceDesc((int)ERewardType.RT_CardSoul, 0),
            },
        };
    }
}
