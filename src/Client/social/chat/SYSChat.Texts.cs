using System.Numerics;
using Shared;
using velmorprotocol;
using Widgets;
using static Shared.EChatMsgType;

namespace Client;

/// <summary>How a message reads: its channel's title and colour, and the face in it.</summary>
public partial class SYSChat
{
    private const int Robbers = 99;

    /// <summary>A message, where there is one, adds its sender's office, country or room.</summary>
    public string GetChatTitleAndColor(EChatMsgType eType, out string strTitle, out string strColor, ChatMsg? kChatData)
    {
        (strTitle, strColor) = _channels.TryGetValue(eType, out var channel)
            ? (ConstString.Lan(channel.Title), channel.Colour)
            : ("", "");
        switch (eType)
        {
            case CMT_Country when kChatData is { iOfficer: > 0 }:
                strTitle = kChatData.iFaction > Countries ? ConstString.Lan("UI_CupCountry_Notice107")
                    : Format("UI_CupCountry_Notice115", strTitle,
                        UTF8String.GetCupCountryOfficerName((ECCOfficer)kChatData.iOfficer));
                break;
            case CMT_AllCountry when kChatData is not null:
                strColor = CSVCupCountryFaction.Instance().GetItem(kChatData.iFaction) is { } country
                    ? $"[{string.Concat(country.nTextColor.Take(3).Select(static part => $"{part:x2}"))}]"
                    : "";
                strTitle = Format("UI_CupCountry_Notice115", strTitle, UTF8String.GetCountryName(kChatData.iFaction));
                break;
            case CMT_Date when kChatData?.iParams is [_, var room, ..]:
                strTitle += Format("UI_Inherit_Notice12", room);
                break;
        }

        return strTitle;
    }

    /// <summary>The one line of the small chat panels.</summary>
    public string FormatMsg(ChatMsg msg)
    {
        EChatMsgType type = (EChatMsgType)msg.iChatType;
        if (type == CMT_Friend)
        {
            return msg.iSrcID == OwnId
                ? Format("UI_ChatNotice06", msg.strTargetName, msg.strContent)
                : Format("UI_ChatNotice05", msg.strSrcName, msg.strContent);
        }

        GetChatTitleAndColor(type, out string title, out string colour, msg);
        return Format("UI_CupCountry_Notice28", colour, title, type == CMT_System ? "" : msg.strSrcName, msg.strContent);
    }

    /// <summary>The general's name in brackets, if it stands in the text.</summary>
    public string GetWarriornameInMsg(string msg, Card kCard) =>
        $"[{kCard.Name()}]" is var name && msg.Contains(name, StringComparison.Ordinal) ? name : "";

    public string GetChatCountryText(int nNationType)
    {
        var colour = nNationType switch
        {
            >= 1 and <= Countries => ENormalColor.ENC_Nation_Wei + nNationType - 1,
            Robbers => ENormalColor.ENC_CC_Nation_Zei,
            _ => ENormalColor.ENC_White,
        };
        StringHelper.GetNormalColor(colour, $"[{UTF8String.GetCountryName(nNationType)}]", out var text);
        return text;
    }

    public string GetFaceNameInMsg(string msg) =>
        CSVChatFace.Instance().m_kItems.Values.FirstOrDefault(face =>
            face.StrIndex.Length > 0 && msg.Contains(face.StrIndex, StringComparison.Ordinal))?.StrIndex ?? "";

    public string GetFacePath(string tag) => Face(tag)?.strPath ?? "";

    public int GetFaceOffset(string tag) => Face(tag)?.iOffset ?? 0;

    public int GetFaceId(string tag) => Face(tag)?.id ?? 0;

    /// <param name="vecFormat">How far right and down from the label's corner the first face begins, and its id.</param>
    /// <param name="strFormatMsg">The text with blanks in the place of the face.</param>
    public void GetFacePosByLabel(string strMsg, UILabel label, out Vector3 vecFormat, out string strFormatMsg)
    {
        string tag = GetFaceNameInMsg(strMsg);

        // Blanks that don't break keep the room in one piece.
        strFormatMsg = tag.Length == 0 ? strMsg
            : strMsg.Replace(tag, new string('\u00A0', GetFaceOffset(tag)), StringComparison.Ordinal);
        vecFormat = new Vector3(label.PlaceIn(strFormatMsg, strMsg.IndexOf(tag, StringComparison.Ordinal)), GetFaceId(tag));
    }

    private static CSVChatFace.Item? Face(string tag) =>
        CSVChatFace.Instance().m_kItems.Values.FirstOrDefault(face => face.StrIndex == tag);

    private static string Format(string key, params object?[] values) =>
        StringHelper.SafeStringFormat(ConstString.Lan(key), values!);
}
