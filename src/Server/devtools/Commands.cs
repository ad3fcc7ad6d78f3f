using System.Globalization;
using Shared;
using velmorprotocol;

namespace Server;

/// <summary>What a developer can type into the game's command line, to get somewhere without playing there.</summary>
internal static class Commands
{
    private const int MostThings = 20;
    private const int MostHours = 24 * 366;
    private const int AllStars = 3;
    private const int RewardSource = 0;

    public static void Register(Routes routes) => routes.On<GMClientUpdateRequest>(ProtocolType.GM_CS_REQ_CMD, Run);

    private static void Run(Turn turn, GMClientUpdateRequest request)
    {
        if (!turn.Session.IsDeveloper)
        {
            throw new Refusal(Refusal.General);
        }

        var words = (request.strparam?.FirstOrDefault() ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int Number(int place, int most = int.MaxValue) =>
            int.TryParse(words[place], NumberStyles.None, CultureInfo.InvariantCulture, out var number) && number <= most ? number : throw Usage(turn);

        switch (words)
        {
            case ["give", _, _, _]:
                var kind = (ERewardType)Number(1);
                Give(turn, new Reward(kind, Number(2), Number(3, kind is ERewardType.RT_Card or ERewardType.RT_Weapon or ERewardType.RT_Rune ? MostThings : int.MaxValue)));
                break;
            case ["level", _]:
                Campaign.WinFirst(turn.Player, Number(1), _ => AllStars);
                Story.CatchUp(turn.Player);
                SendProgress(turn);
                break;
            case ["story", _]:
                Story.Of(turn.Player).finishedtaskid = Number(1, CSVStory.Instance().m_kItems.Keys.Max());
                SendProgress(turn);
                break;
            case ["time", _]:
                turn.World.Skip(TimeSpan.FromHours(Number(1, MostHours)));
                ServerClock.ToAll(turn, ServerClock.Send);
                break;
            case ["mail", _] when CSVMail.Instance().GetItem(Number(1)) is { } letter:
                turn.Send(ProtocolType.SC_MAIL_BASE_INFO, new MailDataList { mail = [Mails.Put(turn, letter.id)] });
                break;
            case ["bot", _, ..] when turn.World.Players.Bots.FirstOrDefault() is { } bot:
                Chat.Whisper(turn, bot, turn.Player, string.Join(' ', words[1..]));
                break;
            default:
                throw Usage(turn);
        }
    }

    private static Refusal Usage(Turn turn) => new(turn.World.Texts["commands"]);

    private static void Give(Turn turn, Reward reward) => Rewards.Grant(turn, Enum.IsDefined(reward.Kind) ? [reward] : throw Usage(turn), RewardSource);

    private static void SendProgress(Turn turn)
    {
        Campaign.SendAll(turn);
        Story.SendAll(turn);
        Limits.OpenDue(turn);
    }
}
