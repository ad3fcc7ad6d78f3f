using Shared;
using velmorprotocol;
using static Client.UIPlayerAvatarIcon;
using static Shared.EAvatarIconType;
using static Shared.EAvatarInfoType;

namespace Client;

/// <summary>The pictures and frames that the player has, which of them are new, and the lists to choose from.</summary>
public partial class SYSPlayerAvatarIconSystem
{
    public byte[]? m_kIconCollectArray = new byte[100];
    public byte[]? m_kFrameCollectArray = new byte[100];
    public bool m_bNewAvatarIcon;
    public bool m_bNewAvatarFrame;
    public List<int> m_kNewAvatar = [];
    public Dictionary<int, int> m_kAvatarAndFrameTimeLimitDataDic = [];

    private const int CollectedFirst = 10000;

    /// <summary>Rises when the server has told what the player has.</summary>
    public int CollectionChanges { get; private set; }

    public void RequestAvatarInfo() => Send(null, ProtocolType.CS_REQ_AVATAR_INFO);

    public bool HasNotice() => IsOpen && (m_bNewAvatarIcon || m_bNewAvatarFrame);
    public bool GetNewAvatarIconFlag() => m_bNewAvatarIcon;
    public bool GetNewAvatarFrameFlag() => m_bNewAvatarFrame;
    public int GetLimitTime(int nKey) => m_kAvatarAndFrameTimeLimitDataDic.GetValueOrDefault(nKey);

    public bool IsCollected(int nAvatarId) => m_kIconCollectArray is not null
        && CSVAvatar.Instance().GetItem(nAvatarId) is { } row && BitOperator.GetBitFlag(BitsOf(row), row.nIndex);

    public void OnGetAvatarInfo(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<SCAvatarInfo>(kStream, true) is { } info)
        {
            (m_kIconCollectArray, m_kFrameCollectArray) = (info.arrAvatarIcon, info.arrAvatarFrame);
            ParseFrameLimitData(info.arrExpiredTime);
            CollectionChanges++;
        }
    }

    public void ParseFrameLimitData(List<int>? kPairs)
    {
        m_kAvatarAndFrameTimeLimitDataDic.Clear();
        foreach (int[] pair in (kPairs ?? []).Chunk(2))
        {
            if (pair is not [var key, var end] || !m_kAvatarAndFrameTimeLimitDataDic.TryAdd(key, end))
            {
                DebugEx.LogError($"parse frame time data error:{pair[0]} has no time, or two");
                return;
            }
        }
    }

    public void OnGetAvatarHint(int iMsgType, Stream kStream)
    {
        if (NetReciever.DeserializeResetPosition<SCAvatarHint>(kStream, true) is { } hint)
        {
            (m_bNewAvatarIcon, m_bNewAvatarFrame) = (hint.bNewAvatarIcon, hint.bNewAvatarFrame);
        }
    }

    public void OnAddNewAvatar()
    {
        if (AvatarOf(EGameEvent.GE_AVATAR_ADD) is { } id && !m_kNewAvatar.Contains(id))
        {
            m_kNewAvatar.Add(id);
            SetNewFlag(true);
        }
    }

    public void OnDecomposeAvatar()
    {
        if (AvatarOf(EGameEvent.GE_AVATAR_DECOMPOSE) is { } id && CSVAvatar.Instance().GetItem(id) is { } row)
        {
            string kind = KindOf(id) switch
            {
                EAST_AVATAR_FRAME => ConstString.Lan("UI_Player_Avatar_Tip03"),
                EAST_AVATAR_ICON => ConstString.Lan("UI_Player_Avatar_Tip02"),
                _ => "",
            };
            SYSInfoSystem.Toast(StringHelper.SafeStringFormat(ConstString.Lan("UI_Player_Avatar_Tip06"), kind, row.strName,
                SYSInfoSystem.Instance().GetResourceNumDesc(row.strDecomposeReward)));
        }
    }

    /// <param name="bKeepWhenEmpty">Without new pieces, what the server has said stays.</param>
    public void SetNewFlag(bool bKeepWhenEmpty)
    {
        if (!bKeepWhenEmpty || m_kNewAvatar.Count > 0)
        {
            m_bNewAvatarIcon = m_kNewAvatar.Exists(static id => KindOf(id) == EAST_AVATAR_ICON);
            m_bNewAvatarFrame = m_kNewAvatar.Exists(static id => KindOf(id) == EAST_AVATAR_FRAME);
        }
    }

    public void ResetNewFlag(EAvatarInfoType eType)
    {
        if (m_kNewAvatar.Count == 0)
        {
            m_bNewAvatarIcon &= eType != EAST_AVATAR_ICON;
            m_bNewAvatarFrame &= eType != EAST_AVATAR_FRAME;
        }
    }

    /// <summary>The player has looked at a new piece.</summary>
    public void SetCollectArray(int nAvatarId)
    {
        if (m_kIconCollectArray is null || m_kFrameCollectArray is null || !m_kNewAvatar.Remove(nAvatarId))
        {
            return;
        }

        SetNewFlag(false);
        if (CSVAvatar.Instance().GetItem(nAvatarId) is { } row)
        {
            BitOperator.SetBitFlag(BitsOf(row), row.nIndex, true);
        }
    }

    public void RequestSetHint()
    {
        SetNewFlag(true);
        SYSEventSystem.Instance().SendGameEvent((int)ProtocolType.CS_AVATAR_HINT, m_bNewAvatarIcon ? 1 : 0,
            m_bNewAvatarFrame ? 1 : 0);
    }

    /// <summary>The character's own face, then the pictures of the table, then the generals.</summary>
    public List<PlayerAvatarIconData> GetAllAvatarIconUIData()
    {
        PlayerAvatarIconData own = ParseAvatarIconData(GetSelfAvatarData())!;
        int face = GetDefultSelfAvatar().iAvatarIcon;
        List<PlayerAvatarIconData> pieces =
        [
            .. Rows.Where(static row => ((EAvatarInfoType)row.nType, (EAvatarIconType)row.nSubType)
                is (EAST_AVATAR_ICON, EAIT_NORMAL) or (EAST_SKIN_AVATAR, EAIT_SKIN))
                .Select(row => Piece(row.id, row.nSubType == (int)EAIT_SKIN ? row.nIndex : row.id, row.nSubType)),
        ];
        pieces.Sort(CompareFunc);
        List<PlayerAvatarIconData> icons = [Piece(face, face, (int)EAIT_ROLE), .. pieces, .. CardPortraits()];
        foreach (PlayerAvatarIconData icon in icons)
        {
            icon.nFrameCsvId = own.nFrameCsvId;
            icon.bCurSelect = icon.nIconCsvId == own.nIconCsvId && icon.nIconType == own.nIconType;
        }

        return icons;
    }

    public List<PlayerAvatarIconData> GetAllAvatarFrameUIData()
    {
        PlayerAvatarIconData own = ParseAvatarIconData(GetSelfAvatarData())!;
        List<PlayerAvatarIconData> frames = [];
        foreach (CSVAvatar.Item row in Rows.Where(static row => row.nType == (int)EAST_AVATAR_FRAME))
        {
            PlayerAvatarIconData frame = Piece(row.id, row.id, own.nIconType);
            (frame.nIconCsvId, frame.nFrameCsvId, frame.bCurSelect) = (own.nIconCsvId, row.id, row.id == own.nFrameCsvId);
            frames.Add(frame);
        }

        frames.Sort(CompareFunc);
        return frames;
    }

    public int CompareFunc(PlayerAvatarIconData a, PlayerAvatarIconData b)
    {
        static int Key(PlayerAvatarIconData entry) => entry.nSort + (entry.bCollected ? CollectedFirst : 0);
        return Key(b) - Key(a);
    }

    private static int? AvatarOf(EGameEvent kind) =>
        PlayerData.Instance().GetGameEvent() is { intparam: [var id, ..] } told && told.eventtype == (int)kind ? id : null;

    private byte[]? BitsOf(CSVAvatar.Item row) => (EAvatarInfoType)row.nType switch
    {
        EAST_AVATAR_ICON => m_kIconCollectArray,
        EAST_AVATAR_FRAME => m_kFrameCollectArray,
        EAST_SKIN_AVATAR => SYSCardSystem.Instance().GetSkinArr(),
        _ => null,
    };

    /// <param name="key">How the server names the piece: by its id, a skin by its index.</param>
    private PlayerAvatarIconData Piece(int id, int key, int kind) => new()
    {
        nIconCsvId = key,
        nIconType = kind,
        nSort = id,
        nOutDateTime = GetLimitTime(key),
        bNew = m_kNewAvatar.Contains(key),
        bCollected = m_kNewAvatar.Contains(key) || IsCollected(id),
        bSingle = false,
    };

    /// <summary>Each picture once, by a card that the player has where there is one.</summary>
    private List<PlayerAvatarIconData> CardPortraits()
    {
        SYSCardSystem cards = SYSCardSystem.Instance();
        List<int> ids = cards.GetCardPhotoList([], [], [], [], [], cards.GetAllAvatarCSVCardList());
        List<PlayerAvatarIconData> portraits = [];
        Dictionary<string, PlayerAvatarIconData> dicCardIcon = [];
        foreach ((int i, int id) in ids.Index())
        {
            PlayerAvatarIconData entry = new()
            {
                nIconCsvId = id,
                nIconType = (int)EAIT_CARD,
                nSort = ids.Count - i,
                bCollected = cards.Collected(id),
                bSingle = false,
            };
            if (cards.IsSpecialCard(id))
            {
                portraits.Add(entry);
            }
            else if (CSVCard.Instance().GetItem(id)?.strSprite is { Length: > 0 } picture
                && (entry.bCollected || !dicCardIcon.ContainsKey(picture)))
            {
                dicCardIcon[picture] = entry;
            }
        }

        portraits.AddRange(dicCardIcon.Values);
        portraits.Sort(CompareFunc);
        return portraits;
    }
}
