using Shared;
using velmorprotocol;
using static Shared.EGameEvent;
using static Shared.GuildError;

namespace Client;

/// <summary>What came of a request, where the server says it by a code.</summary>
public partial class SYSGuild
{
    private static readonly Dictionary<GuildError, string> _applying = new()
    {
        [APPLIED_GUILD_NOT_EXIST] = "UI_GuildApplyMsg01",
        [APPLIED_GUILD_NOT_ACTIVE] = "UI_GuildApplyMsg01",
        [APPLIED_GUILD_FULL] = "UI_Guild_GuildIsFull",
        [APPLIED_GUILD_ALREADY] = "UI_Guild_ApplyAlready",
        [APPLY_NOT_PASS_MIN_JOIN_TIME] = "UI_GuildApplyMsg02",
        [CREATE_GUILD_EXIST_NAME] = "UI_Guild_Exist_Name",
        [APPLYED_MAX_GUILDS] = "UI_Guild_Applyed_Max",
        [ALREADY_HAS_GUILD] = "UI_Guild_HasGuild",
    };

    private static readonly Dictionary<GuildError, string> _accepting = new()
    {
        [APPLICANT_ALREADY_PASSED] = "UI_Guild_PassedAlready",
        [APPLICANT_ALREADY_PASSED_OTHER] = "UI_Guild_PassedOther",
        [APPLICANT_ALREADY_NOT_APPLIED] = "UI_Guild_Cancel_Applied",
        [APPLICANT_PASSED_SUCCESS] = "UI_Guild_Apply_Success",
        [APPLIED_PASSED_SUCCESS] = "UI_GuildApplied",
        [GUILD_MEMBER_FULL] = "UI_Guild_MemberMax",
    };

    private static readonly Dictionary<GuildError, string> _visiting = new()
    {
        [VISITING_PLAYER_NOT_SELF_GUILD] = "UI_GuildVisitErr02",
        [VISITING_PLAYER_MAX] = "UI_GuildVisitErr03",
        [VISITED_PLAYER_MAX] = "UI_GuildVisitErr01",
        [VISITED_PLAYER_NOT_ACTIVE] = "UI_GuildVisitErr04",
    };

    private static readonly Dictionary<GuildError, string> _expelling = new()
    {
        [PLAYER_NOT_SELF_GUILD] = "UI_GuildExileErr02",
        [KICK_PLAYER_NOT_ALLOWED] = "UI_GuildExileErr01",
        [PLAYER_KICKED_SUCCESS] = "UI_GuildBeKick",
    };

    private static readonly Dictionary<GuildError, string> _promoting = new()
    {
        [PLAYER_NOT_SELF_GUILD] = "UI_GuildExileErr02",
        [OP_VICE_MASTER_NOT_ALLOWED] = "UI_GuildExileErr01",
        [GUILD_ALREADY_MAX_VICE_COUNT] = "UI_GuildExileErr03",
        [CAN_NOT_UP_AS_NOT_COMM] = "UI_Guild_PromoteErr01",
        [CAN_NOT_DOWN_AS_NOT_VICE] = "UI_Guild_PromoteErr02",
        [DOWN_TODAY_VICE_MASTER] = "UI_GuildExileErr05",
        [TRANS_TODAY_MASTER] = "UI_GuildExileErr06",
    };

    private static readonly Dictionary<GuildError, string> _donating = new()
    {
        [DONATE_NOT_PASS_MIN_JOIN_TIME] = "UI_Guild_CannotDonation",
        [DONATE_ALREADY_TODAY] = "UI_Guild_HasDonation",
    };

    private static readonly Dictionary<GuildError, string> _investing = new()
    {
        [INVEST_JUBAOPEN_SUCCESS] = "UI_Guild_CornucopiaNotice01",
        [INVEST_JUBAOPEN_ALREADY] = "UI_Guild_CornucopiaNotice02",
    };

    private void ListenToEvents()
    {
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditEventFunc((int)GE_APPLY_JOIN_GUILD, OnRecApplyMsg);
        dispatcher.RegeditEventFunc((int)GE_PASS_GUILD_APPLICANT, OnRecRatifyMsg);
        dispatcher.RegeditEventFunc((int)GE_VISIT_GUILD_MEMBER, OnRecVisit);
        dispatcher.RegeditEventFunc((int)GE_KICK_GUILD_MEMBER, OnRecExile);
        dispatcher.RegeditEventFunc((int)GE_CHANGE_GUILD_VICE_MEMBER_TITLE, OnRecPromote);
        dispatcher.RegeditEventFunc((int)GE_DONATE_TO_GUILD, OnRecContributeEvent);
        dispatcher.RegeditEventFunc((int)GE_GUILD_INVEST_JUBAOPEN, OnRecCornucopia);
        dispatcher.RegeditEventFunc((int)GE_GUILD_REWARD_JUBAOPEN, OnRecCornucopiaReward);
        dispatcher.RegeditEventFunc((int)GE_GUILD_REFUSE_ALL_APPLICANTS, OnRecApplyRefuseAll);
        dispatcher.RegeditEventFunc((int)GE_CREATE_GUILD, OnRecApplyRefuseAll);
    }

    private void OnRecApplyMsg()
    {
        EndWait();
        Tell(Result(GE_APPLY_JOIN_GUILD), _applying);
        if (allGuildList is { guild_infos: [] })
        {
            // The application has emptied the list, and no other answer fills it again.
            ReqAllGuildList();
        }
    }

    private void OnRecRatifyMsg()
    {
        var result = Result(GE_PASS_GUILD_APPLICANT);
        if (result == APPLIED_PASSED_SUCCESS && UIManager.Instance().IsUIOpen(FULLSCREENUI.UI_Guild_List, true))
        {
            UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_List);
        }

        Tell(result, _accepting);
    }

    private void OnRecVisit()
    {
        var result = Result(GE_VISIT_GUILD_MEMBER);
        if (result == VISITED_PLAYER_NOTIFIED && Named() is { } visitor)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_Guild_BeVisit", visitor));
        }
        else
        {
            EndWait();
        }

        Tell(result, _visiting);
    }

    private void OnRecExile()
    {
        var result = Result(GE_KICK_GUILD_MEMBER);
        if (result == KICK_PLAYER_SUCCESS && Named() is { } member)
        {
            SYSInfoSystem.Toast(ConstString.LanFormat("UI_GuildExileErr04", member));
            Raise(DataTypeIndex.DTI_GuildMemberChange);
        }

        Tell(result, _expelling);
        if (result == PLAYER_KICKED_SUCCESS)
        {
            LeaveGuildScene();
        }
    }

    private void OnRecPromote()
    {
        if (Result(GE_CHANGE_GUILD_VICE_MEMBER_TITLE) is { } result)
        {
            EndWait();
            SYSInfoSystem.ToastKey(_promoting.GetValueOrDefault(result, "UI_Guild_DoFail"));
        }
    }

    private void OnRecContributeEvent()
    {
        EndWait();
        Tell(Result(GE_DONATE_TO_GUILD), _donating);
    }

    private void OnRecCornucopia()
    {
        var result = Result(GE_GUILD_INVEST_JUBAOPEN);
        Tell(result, _investing);
        if (result == INVEST_JUBAOPEN_SUCCESS)
        {
            Raise(DataTypeIndex.DTI_GuildCornucopia);
        }
    }

    private void OnRecCornucopiaReward()
    {
        switch (Result(GE_GUILD_REWARD_JUBAOPEN))
        {
            case JUBAOPEN_REWARD_SUCCESS when PlayerData.Instance().GetGameEvent() is { intparam: [_, var basic, var extra, ..] }:
                SYSInfoSystem.Toast(extra != 0
                    ? ConstString.LanFormat("UI_Guild_CornucopiaNotice03", basic, extra)
                    : ConstString.LanFormat("UI_Guild_CornucopiaNotice05", basic));
                break;
            case JUBAOPEN_REWARD_ALREADY:
                SYSInfoSystem.ToastKey("UI_Guild_CornucopiaNotice04");
                break;
        }
    }

    private void OnRecApplyRefuseAll()
    {
        if (PlayerData.Instance().GetGameEvent() is { eventtype: (int)GE_GUILD_REFUSE_ALL_APPLICANTS })
        {
            SYSInfoSystem.ToastKey("UI_Guild_DoSuccess");
            Raise(DataTypeIndex.DTI_GuildRefuseAll);
        }
    }

    /// <summary>For an event that refuses a request: the answer for which its wait is up doesn't come.</summary>
    private static void EndWait() => SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();

    /// <summary>The code of the event that is being heard; null for another event or one without a code.</summary>
    private static GuildError? Result(EGameEvent type) =>
        PlayerData.Instance().GetGameEvent() is { intparam: [var code, ..] } told && told.eventtype == (int)type
            ? (GuildError)code
            : null;

    private static string? Named() => PlayerData.Instance().GetGameEvent()?.strparam?.FirstOrDefault();

    private static void Tell(GuildError? result, Dictionary<GuildError, string> texts)
    {
        if (result is { } code && texts.TryGetValue(code, out var key))
        {
            SYSInfoSystem.ToastKey(key);
        }
    }
}
