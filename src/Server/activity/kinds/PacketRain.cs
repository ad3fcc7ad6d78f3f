using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Once a day red packets fall. What is in them is drawn and paid before the first one does;
/// the last holds a lucky code.
/// </summary>
internal static class PacketRain
{
    private const int Window = 198;
    private const int LetterOfTheCode = 99;

    public static void Register(Routes routes) =>
        routes.On<GameEvent>(ProtocolType.CS_ACTIVITY_EVENT, EActivityType.EAT_Advertisement, Start);

    /// <summary>
    /// The activity says how often a day (nParam1), how many packets (nParam2),
    /// what may be in them (strParam4) and what the code is worth (strParam5).
    /// </summary>
    private static void Start(Turn turn, GameEvent request)
    {
        var activity = Activities.Asked(turn, request);
        Refusal.Unless(CellNumbers.First(activity.strUIIndex) == Window, Refusal.Malformed);
        Daily.Use(turn, $"red packets {activity.id}", activity.nParam1, reason: "PacketRain_Over");
        var packets = activity.strParam4.Split('&');
        string[] drawn = [.. Enumerable.Range(0, activity.nParam2).Select(_ => turn.Random.One(packets))];
        Rewards.Give(turn, Rewards.Read(drawn));
        var code = Codes.Make(turn, activity.strParam5);
        Mails.Send(turn, LetterOfTheCode, [], code);
        turn.Event(EGameEvent.GE_Activity, [activity.id], [string.Join('&', [code, .. drawn])]);
    }
}
