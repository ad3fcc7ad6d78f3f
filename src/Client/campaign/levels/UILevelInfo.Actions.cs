using Shared;
using static Shared.EBattleType;

namespace Client;

/// <summary>Fighting and sweeping, and what is checked before.</summary>
public partial class UILevelInfo
{
    private static int Cards => SYSCardSystem.Instance().GetAllCardGuid().Count;

    private static int Power => Hub.GetMyZhanLi();

    public void EnterBattfield()
    {
        if (Entry is not { } entry || !CheckResourceEx(1) || !Allows(EFightType.EFT_Fight, 1)
            || SYSBuzhen.Instance().AsksBeforeOther(EnterBattfield))
        {
            return;
        }

        if (m_eBattleType == EBT_Challenge && Condition is { } ladder)
        {
            SYSChallengeSystem.Instance().SetLevelTypeIndex(ladder.m_nRepeatTypeParam3);
            SYSChallengeSystem.Instance().SetChallengeIndex(ladder.m_nRepeatTypeParam2);
        }
        else if (m_eBattleType == EBT_RichCard)
        {
            RichCard()?.OnReqDeductOrder();
        }

        EBattleType? battle = m_eBattleType switch
        {
            EBT_PVE or EBT_TuiTu => EBT_PVE,
            EBT_Activity or EBT_GongFang => EBT_Activity,
            EBT_MASTER_LEVEL or EBT_MASTER_MIRROR or EBT_Challenge or EBT_RichCard => m_eBattleType,
            _ => null,
        };
        if (battle is { } type)
        {
            SYSBuzhen.Instance().EnterBuzhenScene(type, entry.m_nLevelId, false, type == EBT_RichCard, false, 0);
            if (type != EBT_RichCard)
            {
                var enemies = SYSLevelSystem.Instance().GetLevelWarriors(entry.m_nLevelId);
                SYSBuzhen.Instance().SetBuzhenDataHead(ESide.SIDE_Blue, m_kLevelItem?.strSectionName ?? "", enemies,
                    null, 0, null);
            }
        }

        GameGlobalData.Instance().SetSelectedLevel(entry.m_nLevelId, Decomposes);
        OnClose();
    }

    /// <param name="multiTimes">1 from the first sweep button, 5 from the second.</param>
    public void OnRepeat(int multiTimes)
    {
        if (Entry is not { } entry || !CheckResourceEx(m_eBattleType == EBT_Challenge ? 1 : CampaignLevels.RunsOfASweep)
            || !Allows(EFightType.EFT_Repeat, multiTimes))
        {
            return;
        }

        switch (m_eBattleType)
        {
            case EBT_Challenge when Condition is { } ladder:
                SYSChallengeSystem.Instance().onReqRepeatChallenge(ladder.m_nRepeatTypeParam2);
                break;
            case EBT_TuiTu:
                Wire.Send(Wire.Numbers(entry.m_nLevelId, Decomposes ? 1 : 0), ProtocolType.CS_REQ_REPEAT_BATTLE);
                break;
            case EBT_MASTER_LEVEL:
                Wire.Send(Wire.Numbers(entry.m_nLevelId), ProtocolType.CS_MASTER_LEVEL_REPEAT_BATTLE);
                break;
            case EBT_GongFang:
                Wire.Send(Wire.Numbers(SYSEquipmentSystem.Instance().m_CurModeType, m_nActivityID),
                    ProtocolType.SC_Equipment_Repeat);
                break;
            case EBT_RichCard when m_kParant != null:
                RichCard()?.OnReqRepeatRichCard(multiTimes);
                break;
        }
    }

    /// <summary>Why the player can't fight or sweep, or an empty text. Of several reasons the last one is given.</summary>
    public string CheckCondition(EFightType eType, int multiTimes)
    {
        if (m_kLevelItem is not { } level)
        {
            return "";
        }

        var isSweep = eType == EFightType.EFT_Repeat;
        if (level.nType == (int)EGuanQiaType.CQ_Holiday
            && SYSHoliday.Instance().GetHolidayChallengeCount() < (isSweep ? m_nRepeatTimes : 1))
        {
            return ConstString.Lan("UI_Kungfu_EnterCountOut_Tip");
        }

        var runs = !isSweep && m_eBattleType is EBT_TuiTu or EBT_MASTER_LEVEL or EBT_MASTER_MIRROR ? 1
            : multiTimes == 1 ? m_nRepeatTimes : m_nRepeatMultiTimes;
        var reasons = m_eBattleType switch
        {
            EBT_PVE or EBT_TuiTu or EBT_MASTER_LEVEL => CampaignReasons(level, isSweep, runs),
            EBT_Challenge => ChallengeReasons(isSweep),
            EBT_GongFang or EBT_RichCard => ActivityReasons(isSweep, runs),
            _ => [],
        };
        return CommonReasons(level, isSweep, runs).Concat(reasons).LastOrDefault("");
    }

    /// <summary>Whether there is room for what this many battles can bring. If not, offers the way to the bag.</summary>
    public bool CheckResourceEx(int nTimes)
    {
        if (m_eBattleType is not (EBT_PVE or EBT_Challenge or EBT_TuiTu))
        {
            return true;
        }

        var screens = UIManager.Instance();
        if (CardsAreFull(nTimes))
        {
            screens.ShowConfirmAskUI(ConstString.Lan("CardCopiesFull"), OnGoCardBrowseUI, screens.OnCloseConfirmAskUI);
            return false;
        }

        if (m_eBattleType != EBT_Challenge && m_kLevelItem is { } level && WeaponsAreFull(level, nTimes))
        {
            screens.ShowConfirmAskUI(ConstString.Lan("WeaponFull"), OnGoWeaponUI, screens.OnCloseConfirmAskUI);
            return false;
        }

        return true;
    }

    public void OnGoCardBrowseUI() => LeaveFor(FULLSCREENUI.UI_CARD_BROWSE);

    public void OnGoWeaponUI() => LeaveFor(FULLSCREENUI.UI_Weapon);

    private static bool CardsAreFull(int runs) => Cards >= SYSCardSystem.MAX_CARD_COUNT - runs;

    private static bool WeaponsAreFull(CSVLevel.Item level, int runs) => level.nDropBagID != 0
        && SYSMagicWeapon.Instance().GetMagicWeaponList().Count >= SYSMagicWeapon.Instance().MAX_WEAPON_COUNT
            - (runs * level.nDropMaxCount);

    private SYSAcivityRichCard? RichCard() => SYSActivitySystem.Instance().GetAcivity(m_nActivityID) as SYSAcivityRichCard;

    private void LeaveFor(FULLSCREENUI window)
    {
        UIManager.Instance().ShowUI(window, 1, 0);
        OnClose();
    }

    private bool Allows(EFightType action, int multiTimes)
    {
        var reason = CheckCondition(action, multiTimes);
        if (reason.Length > 0)
        {
            SYSInfoSystem.Toast(reason);
        }

        return reason.Length == 0;
    }

    private RepeatConditionInfo? ConditionOf(ELevelRepeatCondition kind) =>
        Condition?.m_nRepeatTypeParam1 == (int)kind ? Condition : null;

    private IEnumerable<string> CommonReasons(CSVLevel.Item level, bool isSweep, int runs)
    {
        if (Hub.GetMilitaryOrder() < level.nNeedMilitaryOrder * runs)
        {
            yield return ConstString.Lan("MilitaryOrdersNotEnough");
        }

        if (isSweep && Data.m_iRepeatBattleCount < runs)
        {
            yield return ConstString.LanFormat("RepeatBattleCountNotEnough", runs);
        }
        else if (!isSweep && Power < level.nNeedZhanli)
        {
            yield return ConstString.Lan("UI_EquipmentNotice09");
        }
        else if (m_eBattleType == EBT_MASTER_LEVEL && Data.GetMasterLevelChance() < runs)
        {
            yield return ConstString.Lan("UI_Challenge_CountNotEnough");
        }
    }

    private IEnumerable<string> CampaignReasons(CSVLevel.Item level, bool isSweep, int runs)
    {
        if (isSweep && ConditionOf(ELevelRepeatCondition.ERC_Star) is { } stars
            && Data.GetLevelStar(level.nSectionID, stars.m_nRepeatTypeParam2) < stars.m_nRepeatTypeParam3)
        {
            yield return ConstString.LanFormat("UI_LevelInfo_Notice03", stars.m_nRepeatTypeParam3);
        }

        if (m_eBattleType == EBT_TuiTu && CardsAreFull(runs))
        {
            yield return ConstString.Lan("CardCopiesFull");
        }

        if (WeaponsAreFull(level, runs))
        {
            yield return ConstString.Lan("RepeatBattleWeaponFull");
        }
    }

    private IEnumerable<string> ChallengeReasons(bool isSweep)
    {
        var challenges = SYSChallengeSystem.Instance();
        if (Entry?.m_nLevelId < 0)
        {
            yield return ConstString.Lan("UI_Challenge_YouFinished");
        }

        if (challenges.GetChallengeCount() <= 0)
        {
            yield return ConstString.Lan("UI_Challenge_CountNotEnough");
        }

        if (CardsAreFull(0))
        {
            yield return ConstString.Lan("CardCopiesFull");
        }

        if (isSweep && ConditionOf(ELevelRepeatCondition.ERC_FinishIndex) is { m_nRepeatTypeParam2: var ladder }
            && challenges.GetChallengeMaxLevelIndex(ladder) < challenges.GetChallengeLevel(ladder))
        {
            yield return ConstString.Lan("UI_Challenge_CannotRepeat");
        }
    }

    private IEnumerable<string> ActivityReasons(bool isSweep, int runs)
    {
        if (m_eBattleType == EBT_GongFang && Entry?.m_kListConsumeInfo.FirstOrDefault()?.m_nConsumeTypeParam2 < runs)
        {
            yield return ConstString.Lan("UI_WarEquipment_No_Chance");
        }

        if (isSweep && ConditionOf(ELevelRepeatCondition.ERC_Zhanli) is { m_nRepeatTypeParam2: var needed } && Power < needed)
        {
            yield return ConstString.LanFormat("UI_LevelInfo_Notice04", needed);
        }
    }
}
