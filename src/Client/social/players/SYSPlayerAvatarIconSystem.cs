using System.Globalization;
using Shared;
using velmorprotocol;
using static Client.UIPlayerAvatarIcon;
using static Shared.EAvatarIconType;
using static Shared.EAvatarInfoType;

namespace Client;

/// <summary>
/// The pictures and frames by which players show themselves:
/// the player's own choice, and what any player's record looks like.
/// </summary>
public partial class SYSPlayerAvatarIconSystem : GameSystem<SYSPlayerAvatarIconSystem>
{
    public static int DEFULT_FRAME_INDEX;

    public SelfAvatar? m_kSelfAvatar;
    public int m_nDirtySelfAvatar;

    private static bool IsOpen => ELimitIndex.LI_Avatar.IsOpen();

    private static IEnumerable<CSVAvatar.Item> Rows => CSVAvatar.Instance().m_kItems.Values;

    private int PlainFrame => GetAvatarCsvIdByIndex((int)EAST_AVATAR_FRAME, DEFULT_FRAME_INDEX);

    public override void Init()
    {
        MessageDispatcher dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_AVATAR_INFO, OnGetAvatarInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_SELF_AVATAR, OnGetSelfAvatar);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_AVATAR_HINT, OnGetAvatarHint);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_AVATAR_ADD, OnAddNewAvatar);
        dispatcher.RegeditEventFunc((int)EGameEvent.GE_AVATAR_DECOMPOSE, OnDecomposeAvatar);
    }

    public void Clear()
    {
        m_kSelfAvatar = null;
        m_kNewAvatar.Clear();
    }

    public int GetSelfAvatarDirtyFlag() => m_nDirtySelfAvatar;

    public SelfAvatar GetSelfAvatarData()
    {
        if (!IsOpen)
        {
            return GetDefultSelfAvatar();
        }

        m_kSelfAvatar ??= PlayerData.Instance().GetSelfAvatarInfo();
        if (m_kSelfAvatar is null)
        {
            m_kSelfAvatar = GetDefultSelfAvatar();
            RequestChangeAvatar(m_kSelfAvatar);
        }

        return m_kSelfAvatar;
    }

    public void RequestChangeAvatar(SelfAvatar avatar) => Send(avatar, ProtocolType.CS_CHANGE_SELF_AVATAR);

    public void OnGetSelfAvatar(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<SelfAvatar>(kStream, true) is { } avatar)
        {
            m_kSelfAvatar = avatar;
            m_nDirtySelfAvatar++;
        }
    }

    public SelfAvatar GetDefultSelfAvatar() => GetDefultAvatar(PlayerData.Instance().GetCharAvatarID(), (int)EAIT_ROLE)!;

    /// <param name="nIcon">A card, or for the kind of the character's own face its model.</param>
    public SelfAvatar? GetDefultAvatar(int nIcon, int nType) => FillSelfAvatar(
        (EAvatarIconType)nType switch
        {
            EAIT_CARD => nIcon,
            EAIT_ROLE => GetAvatarCsvIdByIndex((int)EAST_AVATAR_ICON, nIcon),
            _ => 0,
        }, nType, PlainFrame);

    public SelfAvatar? FillSelfAvatar(int nIcon, int nType, int nFrame) =>
        ValidAvatarByIconType(nType)
            ? new SelfAvatar { iAvatarIcon = nIcon, iAvatarIconType = nType, iAvatarFrame = nFrame }
            : null;

    /// <summary>Reads "icon|kind|frame", or a lone number of the given kind.</summary>
    public SelfAvatar? FillSelfAvatarForPhp(string? text, int nType)
    {
        switch (text?.Split('|').Select(static piece =>
            int.TryParse(piece, CultureInfo.InvariantCulture, out int number) ? number : (int?)null).ToArray())
        {
            case null:
                return null;
            case [int lone]:
                return GetDefultAvatar(lone, nType);
            case [int icon, int kind, int frame, ..]:
                return FillSelfAvatar(icon, kind, frame);
            default:
                DebugEx.LogError("error FillSelfAvatarForPhp: " + text);
                return null;
        }
    }

    public string ParseSelfAvatarForPhp(SelfAvatar? avatar) =>
        avatar is null
            ? ""
            : string.Create(CultureInfo.InvariantCulture, $"{avatar.iAvatarIcon}|{avatar.iAvatarIconType}|{avatar.iAvatarFrame}");

    public bool ValidSelfAvatar(SelfAvatar? avatar) => avatar is not null && ValidAvatarByIconType(avatar.iAvatarIconType);

    public bool ValidAvatarByIconType(int nType) => (EAvatarIconType)nType is >= EAIT_ROLE and < EAIT_Count;

    public int GetAvatarCsvIdByIndex(int nType, int nIndex) =>
        Rows.FirstOrDefault(row => row.nType == nType && row.nIndex == nIndex)?.id ?? -1;

    public PlayerAvatarIconData? ParseAvatarIconData(SelfAvatar? avatar)
    {
        if (avatar is null)
        {
            return null;
        }

        SelfAvatar shown = ValidSelfAvatar(avatar) ? avatar : GetDefultAvatar(0, (int)EAIT_ROLE)!;
        return new PlayerAvatarIconData
        {
            nIconCsvId = shown.iAvatarIcon,
            nIconType = (EAvatarIconType)shown.iAvatarIconType is EAIT_CARD or EAIT_SKIN ? shown.iAvatarIconType
                : KindOf(shown.iAvatarIcon) == EAST_AVATAR_ICON ? CSVAvatar.Instance().GetItem(shown.iAvatarIcon)!.nSubType
                : 0,
            nFrameCsvId = KindOf(shown.iAvatarFrame) == EAST_AVATAR_FRAME ? shown.iAvatarFrame : PlainFrame,
        };
    }

    public string GetAvatarIconTex(int nType, int nIcon) => (EAvatarIconType)nType switch
    {
        EAIT_ROLE or EAIT_NORMAL => GetAvatarTex(nIcon),
        EAIT_CARD => CSVCard.Instance().GetItem(nIcon)?.strSprite ?? Missing(nameof(CSVCard), nIcon, "Character/Card/swho"),
        EAIT_SKIN => GetAvatarTex(SkinRow(nIcon)?.id ?? 0),
        _ => "",
    };

    public string GetAvatarTex(int nAvatarId) =>
        CSVAvatar.Instance().GetItem(nAvatarId)?.strAvatar ?? Missing(nameof(CSVAvatar), nAvatarId, "");

    public string GetHeadEffectTex(int nAvatarId) =>
        CSVAvatar.Instance().GetItem(nAvatarId)?.strEffect ?? Missing(nameof(CSVAvatar), nAvatarId, "");

    public static CSVAvatar.Item? SkinRow(int index) =>
        Rows.FirstOrDefault(row => row.nIndex == index && row.nSubType == (int)EAIT_SKIN);

    private static EAvatarInfoType? KindOf(int id) => (EAvatarInfoType?)CSVAvatar.Instance().GetItem(id)?.nType;

    private static string Missing(string table, int id, string instead)
    {
        DebugEx.LogError($"Can not find {table} id: {id}");
        return instead;
    }
}
