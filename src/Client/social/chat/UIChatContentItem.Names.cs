using Shared;
using velmorprotocol;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>Who speaks, with what the channel makes of him.</summary>
public partial class UIChatContentItem
{
    public string SetNameTitle(ChatMsg msg)
    {
        if (Channel is CMT_System or CMT_Kungfu_System)
        {
            return $"[{ConstString.Lan("UI_Chat_Title01")}]";
        }

        var name = $"[fedc6f]{msg.strSrcName}[-]";
        var title = SYSInfoSystem.Instance().GetZhanliTitle(msg.iZhanliLevel) is { Length: > 0 } known ? $"[{known}]" : "";
        var rank = msg is { iRankType: >= 0, iRankNum: >= 1 and <= RankedPlaces }
            ? UTF8String.GetChatRankDesc(msg.iRankType, msg.iRankNum)
            : "";
        var server = InBrackets(SYSInfoSystem.Instance().GetAllRegionServerName(msg.iServerID));
        var officer = "";
        if (msg is { iOfficer: not 0, iFaction: <= Countries })
        {
            StringHelper.GetNormalColor(ENormalColor.ENC_Red,
                InBrackets(UTF8String.GetCupCountryOfficerName((ECCOfficer)msg.iOfficer)), out officer);
        }

        string[] parts = Channel switch
        {
            CMT_Country => [officer, name, title, msg.iServerID == 0 ? "" : WarServer()],
            CMT_Kungfu => [name, title, rank, server],
            CMT_AllCountry => [Chat.GetChatCountryText(msg.iFaction), officer, name, WarServer()],
            CMT_Global_World => [name, title, server],
            _ => [name, title, rank],
        };
        return string.Join(' ', parts.Where(static part => part.Length > 0));

        string WarServer() =>
            InBrackets(SYSCupCountrySystem.Instance().GetCSVCupCountryServersItemByServerID(msg.iServerID)?.nServerName ?? "");

        static string InBrackets(string text) => text.Length > 0 ? $"[{text}]" : "";
    }
}
