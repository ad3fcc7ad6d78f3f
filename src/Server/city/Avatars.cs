using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The head pictures and frames that a player has, and the one in use.</summary>
internal static class Avatars
{
    private const int Length = 100;
    private const int PlainFrame = 0;
    private const string RunsOut = "avatar.ends";

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_REQ_AVATAR_INFO, SendCollection);
        routes.On<SelfAvatar>(ProtocolType.CS_CHANGE_SELF_AVATAR, Change,
            turn => turn.Send(ProtocolType.SC_SELF_AVATAR, turn.Player.User.avatarInfo ?? new SelfAvatar()));
        routes.On<GameEvent>(ProtocolType.CS_AVATAR_HINT, (turn, request) =>
        {
            var hint = turn.Player.Part<SCAvatarHint>();
            (hint.bNewAvatarIcon, hint.bNewAvatarFrame) = (request.Number(0) != 0, request.Number(1) != 0);
        });
        routes.AtLogin(LoginStep.InCity, SendAll);
        routes.OnTimer(RunsOut, static (turn, _) => TakeOff(turn));
        routes.Gives(ERewardType.RT_Avatar, Rewards.OneByOne(Add));
    }

    public static SCAvatarInfo Of(Player player) =>
        player.Part(() => new SCAvatarInfo { arrAvatarIcon = new byte[Length], arrAvatarFrame = new byte[Length] });

    public static void SendAll(Turn turn)
    {
        TakeOff(turn);
        SendCollection(turn);
        turn.Send(ProtocolType.SC_AVATAR_HINT, turn.Player.Part<SCAvatarHint>());
    }

    /// <summary>
    /// Gives a head picture or a frame, a row of CSVAvatar. Given again, one that lasts for some days lasts that much longer,
    /// and any other turns into what it is worth.
    /// </summary>
    public static void Add(Turn turn, int id)
    {
        if (CSVAvatar.Instance().GetItem(id) is not { } row)
        {
            throw new InvalidDataException($"There is no avatar {id}.");
        }

        var own = Of(turn.Player);
        var hint = turn.Player.Part<SCAvatarHint>();
        var isFrame = IsFrame(row);
        if (WorthOf(turn.Player, id) is [_, ..] worth)
        {
            Rewards.Give(turn, worth);
            turn.Event(EGameEvent.GE_AVATAR_DECOMPOSE, id);
            return;
        }

        if (isFrame)
        {
            (own.arrAvatarFrame, hint.bNewAvatarFrame) = (Bits.With(own.arrAvatarFrame, row.nIndex), true);
        }
        else
        {
            (own.arrAvatarIcon, hint.bNewAvatarIcon) = (Bits.With(own.arrAvatarIcon, row.nIndex), true);
        }

        if (row.nDurationTime > 0)
        {
            var ends = Ends(own);
            ends[row.id] = (int)(Math.Max(ends.GetValueOrDefault(row.id), turn.Now)
                + (row.nDurationTime * TimeSpan.SecondsPerDay));
            own.arrExpiredTime = [.. ends.SelectMany(end => new[] { end.Key, end.Value })];
            turn.Later(ends[row.id] - turn.Now, RunsOut);
        }

        SendCollection(turn);
        turn.Event(EGameEvent.GE_AVATAR_ADD, id);
    }

    /// <summary>What somebody gets in place of a head picture or frame that he has for good; nothing for any other.</summary>
    public static List<Reward> WorthOf(Player player, int id) =>
        CSVAvatar.Instance().GetItem(id) is { nDurationTime: 0 } row && Of(player) is var own
        && Bits.Has(IsFrame(row) ? own.arrAvatarFrame : own.arrAvatarIcon, row.nIndex)
            ? Rewards.Read(row.strDecomposeReward)
            : [];

    private static bool IsFrame(CSVAvatar.Item row) => row.nType == (int)EAvatarInfoType.EAST_AVATAR_FRAME;

    private static Dictionary<int, int> Ends(SCAvatarInfo own) =>
        (own.arrExpiredTime ?? []).Chunk(2).ToDictionary(pair => pair[0], pair => pair[1]);

    private static bool HasRunOut(Turn turn, int avatar) =>
        Ends(Of(turn.Player)).TryGetValue(avatar, out var end) && end <= turn.Now;

    private static bool HasFrameRunOut(Turn turn, SelfAvatar avatar) => HasRunOut(turn, avatar.iAvatarFrame);

    private static bool HasIconRunOut(Turn turn, SelfAvatar avatar) =>
        avatar.iAvatarIconType == (int)EAvatarIconType.EAIT_NORMAL && HasRunOut(turn, avatar.iAvatarIcon);

    private static void TakeOff(Turn turn)
    {
        if (turn.Player.User.avatarInfo is { } worn && (HasFrameRunOut(turn, worn) || HasIconRunOut(turn, worn)))
        {
            TakeOffFrame(turn, worn);
            TakeOffIcon(turn, worn);
            turn.Send(ProtocolType.SC_SELF_AVATAR, worn);
        }
    }

    /// <summary>Replaces a frame that has run out with the plain one; the picture stays.</summary>
    private static void TakeOffFrame(Turn turn, SelfAvatar avatar)
    {
        if (HasFrameRunOut(turn, avatar))
        {
            avatar.iAvatarFrame = Default(turn.Player.User.avatarmodel).iAvatarFrame;
        }
    }

    private static void TakeOffIcon(Turn turn, SelfAvatar avatar)
    {
        if (HasIconRunOut(turn, avatar))
        {
            var own = Default(turn.Player.User.avatarmodel);
            (avatar.iAvatarIcon, avatar.iAvatarIconType) = (own.iAvatarIcon, own.iAvatarIconType);
        }
    }

    // Everybody has his own face and the plain frame.
    private static void SendCollection(Turn turn)
    {
        var own = Of(turn.Player);
        turn.Send(ProtocolType.SC_AVATAR_INFO, new SCAvatarInfo
        {
            arrAvatarIcon = Bits.With([.. own.arrAvatarIcon!], turn.Player.User.avatarmodel),
            arrAvatarFrame = Bits.With([.. own.arrAvatarFrame!], PlainFrame),
            arrExpiredTime = own.arrExpiredTime,
        });
    }

    /// <summary>The portrait of the character itself, in the plain frame.</summary>
    public static SelfAvatar Default(int character) => new()
    {
        iAvatarIcon = Row(EAvatarInfoType.EAST_AVATAR_ICON, character)?.id ?? 0,
        iAvatarIconType = (int)EAvatarIconType.EAIT_ROLE,
        iAvatarFrame = Row(EAvatarInfoType.EAST_AVATAR_FRAME, PlainFrame)?.id ?? 0,
    };

    private static void Change(Turn turn, SelfAvatar request)
    {
        // The game sends both together. If one of them stays the same but has run out meanwhile, the other can still be changed.
        if (turn.Player.User.avatarInfo is { } worn)
        {
            var (keepsFrame, keepsIcon) = (request.iAvatarFrame == worn.iAvatarFrame, request.iAvatarIcon == worn.iAvatarIcon);
            if (keepsFrame && !keepsIcon)
            {
                TakeOffFrame(turn, request);
            }
            else if (keepsIcon && !keepsFrame)
            {
                TakeOffIcon(turn, request);
            }
        }

        var own = Of(turn.Player);
        var icon = CSVAvatar.Instance().GetItem(request.iAvatarIcon);
        var mayUseIcon = (EAvatarIconType)request.iAvatarIconType switch
        {
            EAvatarIconType.EAIT_ROLE => icon?.nType == (int)EAvatarInfoType.EAST_AVATAR_ICON
                && icon.nIndex == turn.Player.User.avatarmodel,
            EAvatarIconType.EAIT_NORMAL => icon?.nType == (int)EAvatarInfoType.EAST_AVATAR_ICON
                && Bits.Has(own.arrAvatarIcon, icon.nIndex),
            EAvatarIconType.EAIT_CARD => Cards.HasCollected(turn.Player, request.iAvatarIcon),
            EAvatarIconType.EAIT_SKIN => Bits.Has(Cards.Of(turn.Player).arrSkinCollectFlag, request.iAvatarIcon),
            _ => false,
        };
        var frame = CSVAvatar.Instance().GetItem(request.iAvatarFrame);
        if (!mayUseIcon || HasFrameRunOut(turn, request) || HasIconRunOut(turn, request) || frame?.nType != (int)EAvatarInfoType.EAST_AVATAR_FRAME
            || (frame.nIndex != PlainFrame && !Bits.Has(own.arrAvatarFrame, frame.nIndex)))
        {
            throw new Refusal(Refusal.NotOwned);
        }

        turn.Player.User.avatarInfo = request;
    }

    private static CSVAvatar.Item? Row(EAvatarInfoType type, int index) =>
        CSVAvatar.Instance().m_kItems.Values.FirstOrDefault(row => row.nType == (int)type && row.nIndex == index);
}
