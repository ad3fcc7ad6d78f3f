using System.Text.Json.Nodes;
using Shared;

namespace Server;

/// <summary>The platform with a gift a day for each friend, and invitations.</summary>
internal static class LineFriends
{
    private const int GiftsADay = 10;
    private const int InviteCoolDown = 3 * ServerClock.SecondsADay;
    private const int GiftLetter = 451;
    private const int TakenMark = 1;

    public static IEnumerable<Callback> Answer(PlatformCall call, string method)
    {
        if (call.Player is not { } player)
        {
            return [];
        }

        PlatformAddress.Introduce(call, player);
        if (ServerClock.Day(call.World) is var today && call.Member.day < today)
        {
            (call.Member.day, call.Member.taken) = (today, 0);
        }

        return method switch
        {
            "OvLineGetAppFriends" => [Friends(call)],
            "OvLineGetInvitableFriends" => [Strangers(call)],
            "OvLineSendGift" => [Send(call, call.Word(0))],
            "OvLineReceiveGift" => Receive(call, player, call.Word(0), call.Word(1)),
            "OvLineGetInviteFriend" => [Invite(call, call.Word(0))],
            _ => [],
        };
    }

    private static Callback Friends(PlatformCall call) => new("OnSdkGetAppFriends", Day(call, new JsonObject
    {
        ["has_more_data"] = false,
        ["app_friends"] = new JsonArray([.. PlatformAddress.People(call, call.Member.friends).Select(friend =>
        {
            var about = Describe(call, friend);
            about["orvel_id"] = friend.Id;
            about["send_cooldown"] = Mark(call, call.Member.sent, friend.Id);
            about["receive_cooldown"] = MayReceive(call, friend.Id) ? 0 : TakenMark;
            return about;
        })]),
    }));

    private static Callback Strangers(PlatformCall call) => new("OnSdkGetInvitableFriends", new JsonObject
    {
        ["has_more_data"] = false,
        ["invitable_friends"] = new JsonArray([.. PlatformAddress.People(call, call.Member.strangers).Select(stranger =>
        {
            var about = Describe(call, stranger);
            about["invite_cooldown"] = Left(call, stranger.Id);
            return about;
        })]),
    });

    private static JsonObject Describe(PlatformCall call, Person person) => new()
    {
        ["line_id"] = person.Id,
        ["line_name"] = person.Nickname,
        ["line_profile_url"] = person.Picture(call.Address),
    };

    private static JsonObject Day(PlatformCall call, JsonObject data)
    {
        data["day_received_num"] = call.Member.taken;
        data["day_total_receive_num"] = GiftsADay;
        data["day_receive_rate_description"] = "";
        return data;
    }

    // Until tomorrow: a gift that was sent or taken today can't be again.
    private static int Mark(PlatformCall call, Dictionary<string, long> times, string id) =>
        times.GetValueOrDefault(id) > call.Turn.Now ? TakenMark : 0;

    private static int Left(PlatformCall call, string stranger) =>
        (int)Math.Max(0, call.Member.invited.GetValueOrDefault(stranger) - call.Turn.Now);

    private static long Tomorrow(PlatformCall call) => ServerClock.Days(call.World).StartOf(ServerClock.Day(call.World) + 1);

    private static Callback Send(PlatformCall call, string friend)
    {
        var sends = call.Member.friends!.Contains(friend) && Mark(call, call.Member.sent, friend) == 0;
        if (sends)
        {
            call.Member.sent[friend] = Tomorrow(call);
        }

        return new("OnSdkSendGift", new JsonObject { ["friendId"] = friend, ["send_cooldown"] = TakenMark }, sends ? EPlatformResult.Done : EPlatformResult.Refused);
    }

    private static bool MayReceive(PlatformCall call, string friend) =>
        Mark(call, call.Member.asked, friend) == 0 && call.Member.taken < GiftsADay;

    private static IEnumerable<Callback> Receive(PlatformCall call, Player player, string friend, string playerId)
    {
        var takes = call.Member.friends!.Contains(friend) && MayReceive(call, friend) && playerId == $"{player.Id}";
        if (takes)
        {
            call.Member.asked[friend] = Tomorrow(call);
            call.Member.taken++;
            Mails.Send(call.Turn.For(player), GiftLetter, null, Person.Find(call.World, friend)?.Nickname ?? "");
        }

        yield return new("OnSdkReceiveGift",
            Day(call, new JsonObject { ["friendId"] = friend, ["receive_cooldown"] = TakenMark }),
            takes ? EPlatformResult.Done : EPlatformResult.Refused);
        if (takes && call.Member.taken == GiftsADay)
        {
            // The last one of the day: the others' gifts wait until tomorrow.
            yield return Friends(call);
        }
    }

    private static Callback Invite(PlatformCall call, string stranger)
    {
        var invites = call.Member.strangers!.Contains(stranger) && Left(call, stranger) == 0;
        if (invites)
        {
            call.Member.invited[stranger] = call.Turn.Now + InviteCoolDown;
        }

        return new("OnSdkGetInviteFriends", new JsonObject
        {
            ["friendId"] = stranger,
            ["invite_cooldown"] = Left(call, stranger),
            ["invited_num"] = call.Member.strangers!.Count(one => Left(call, one) > 0),
            ["total_invite_num"] = call.Member.strangers!.Count,
            ["invite_rate_description"] = "",
        }, invites ? EPlatformResult.Done : EPlatformResult.Refused);
    }
}
